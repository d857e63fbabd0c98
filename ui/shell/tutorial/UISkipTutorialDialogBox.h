#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

class Button;

// Offers to do a step of the tutorial for who stays long on it.
class UISkipTutorialDialogBox : public UIDialogBox {
public:
    COMPONENT(UISkipTutorialDialogBox, UIDialogBox, declineButton)
    Required<Button> declineButton; // he wants to do it himself

    void OnStart() override;
    void Show(std::function<void()> inOnComplete);
    void OnCloseButton() override;
    using UIDialogBox::Show;

private:
    std::function<void()> mOnComplete;
};
