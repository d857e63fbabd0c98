#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Label;

// Shown if this version is too old to play. It only leads to the app store.
class UIUpdateGameDialogBox : public UIDialogBox {
public:
    COMPONENT(UIUpdateGameDialogBox, UIDialogBox)
    void OnCloseButton() override;
};

// Offers a newer version, with a reward for updating.
class UISoftUpdateGameDialogBox : public UIDialogBox {
public:
    COMPONENT(UISoftUpdateGameDialogBox, UIDialogBox, confirmButton, rewardIcons, rewardAmount)

    Required<Button> confirmButton;
    std::vector<Ref<Object>> rewardIcons; // by Currency
    Ref<Label> rewardAmount;

    void Show(std::function<void()> onSkipped); // the action may be empty
    using UIDialogBox::Show;
    void OnStart() override;
    void OnCloseButton() override;

private:
    void onConfirmButton();

    std::function<void()> OnSkipButton;
};
