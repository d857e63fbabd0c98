#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Label;

// What the user is told and asked about adverts.
class GDPRDialogBox : public UIDialogBox {
public:
    CLASS_ENUM(Form, Android, TargetedAd, PreIDFA, RevokePerm, OSRevoke, OSEnable)

    COMPONENT(GDPRDialogBox, UIDialogBox, title, text, cancelLabel, confirmLabel, ConfirmButton, CancelButton)
    Required<Label> title, text, cancelLabel, confirmLabel;
    Required<Button> ConfirmButton, CancelButton;

    using Action = std::function<void()>;
    // It can be cancelled where the form has a word for it or somebody waits for that.
    void Show(Form inForm, Action inConfirmAction, Action inCancelAction);
    void OnStart() override;
    void OnCloseButton() override;
    using UIDialogBox::Show;

private:
    void Answer(Action GDPRDialogBox::*inAction);

    Action OnConfirm, OnCancel;
    bool mCanCancel = false;
};
