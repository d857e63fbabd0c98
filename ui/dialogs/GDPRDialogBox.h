#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Label;

// Information and questions for the user about adverts.
class GDPRDialogBox : public UIDialogBox {
public:
    CLASS_ENUM(Form, Android, TargetedAd, PreIDFA, RevokePerm, OSRevoke, OSEnable)

    COMPONENT(GDPRDialogBox, UIDialogBox, title, text, cancelLabel, confirmLabel, ConfirmButton, CancelButton)
    Required<Label> title, text, cancelLabel, confirmLabel;
    Required<Button> ConfirmButton, CancelButton;

    using Action = std::function<void()>;
    // It can be cancelled if the form has a text for the cancel button, or a cancel action is given.
    void Show(Form inForm, Action inConfirmAction, Action inCancelAction);
    void OnStart() override;
    void OnCloseButton() override;
    using UIDialogBox::Show;

private:
    void Answer(Action GDPRDialogBox::*inAction);

    Action OnConfirm, OnCancel;
    bool mCanCancel = false;
};
