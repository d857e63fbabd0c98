/*
 * Keeps the callback given to Show and runs it when the dialog is closed with its close button;
 * the decline button calls Hide instead.
 */
#include "ui/shell/tutorial/UISkipTutorialDialogBox.h"

#include "platform/ui/Button.h"

#include <utility>

COMPONENT_TYPE(UISkipTutorialDialogBox)

void UISkipTutorialDialogBox::OnStart() {
    UIDialogBox::OnStart();
    declineButton->onClick.ListenAlways([this] { Hide(); });
}

void UISkipTutorialDialogBox::Show(std::function<void()> inOnComplete) {
    mOnComplete = std::move(inOnComplete);
    UIDialogBox::Show();
}

void UISkipTutorialDialogBox::OnCloseButton() {
    UIDialogBox::OnCloseButton();
    // Emptied before the call, so a second close finds nothing to run.
    if (auto onComplete = std::exchange(mOnComplete, nullptr)) onComplete();
}
