#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>
#include <string>

class Label;

// Replaces the page on which another service asks its users whether they want to sign in with it.
class UISignInDialogBox : public UIDialogBox {
public:
    COMPONENT(UISignInDialogBox, UIDialogBox, titleText, contentText, confirmButton, confirmLabel)
    Required<Label> titleText, contentText, confirmLabel;
    Required<Button> confirmButton;

    using OnAnswer = std::function<void(bool isAgreed)>;
    void Show(const std::string& inService, const std::string& inUser, OnAnswer inOnAnswer);
    void OnStart() override;
    void OnCloseButton() override { Answer(false); }
    using UIDialogBox::Show;

private:
    void Answer(bool isAgreed);

    OnAnswer mOnAnswer;
};
