#pragma once

#include "ui/framework/UIDialogBox.h"

#include <functional>

// Offers to go on to who stays long on one step of the tutorial.
class UISkipTutorialDialogBox : public UIDialogBox {
public:
    COMPONENT(UISkipTutorialDialogBox, UIDialogBox)

    void Show(std::function<void()> inOnComplete);
    void OnCloseButton() override;
    using UIDialogBox::Show;

private:
    std::function<void()> mOnComplete;
};
