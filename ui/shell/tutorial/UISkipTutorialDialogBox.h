#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Button;

// Offers to complete a step of the tutorial if the user takes long.
class UISkipTutorialDialogBox : public UIDialogBox {
public:
    COMPONENT(UISkipTutorialDialogBox, UIDialogBox, declineButton)
    Required<Button> declineButton; // the user wants to do it alone

    void OnStart() override;
    void Show(std::function<void()> inOnComplete);
    void OnCloseButton() override;
    using UIDialogBox::Show;

private:
    std::function<void()> mOnComplete;
};
