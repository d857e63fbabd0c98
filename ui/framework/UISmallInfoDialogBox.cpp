/*
 * Shows a brief message in a dialog, which Step hides again once its animation is over.
 */
#include "ui/framework/UISmallInfoDialogBox.h"

#include "platform/ui/Animator.h"
#include "platform/ui/Label.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(UISmallInfoDialogBox)

void UISmallInfoDialogBox::Show(const std::string& inMessage) {
    if (!UIManager::instance || !UIManager::instance->dialogBoxManager) return;
    if (auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UISmallInfoDialogBox>())
        dialog->Open(inMessage);
}

// A new message at time 0.5 shares the time that is left; at 0.95 the animation restarts, or Step
// would hide it almost at once.
void UISmallInfoDialogBox::Open(const std::string& inMessage) {
    Show();
    label->SetText(inMessage);
    // A message that is still showing only changes its text.
    if (animator->Time() > 0.9f) animator->PlayAgain();
}

void UISmallInfoDialogBox::Step() {
    if (animator->Time() > 1) Hide();
}
