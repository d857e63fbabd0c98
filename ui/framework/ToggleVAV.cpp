/*
 * Shows the containers that match the toggle's value and usability, and can turn the toggle into a
 * hold button. LateStep compares both with what was shown last and refreshes the containers only
 * on a difference. In hold mode the pointer methods set the value themselves instead of passing
 * events to Toggle.
 */
#include "ui/framework/ToggleVAV.h"

#include "ui/framework/HapticManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(ToggleVAV)

void ToggleVAV::Enabled() {
    Toggle::Enabled();
    ShowContainers();
}

void ToggleVAV::LateStep() {
    Toggle::LateStep();
    if (mShownValue != Value() || mInteractable != IsInteractable()) ShowContainers();
}

void ToggleVAV::ShowContainers() {
    mShownValue = Value();
    mInteractable = IsInteractable();
    // Unusable and on, the onContainers stay visible beside the disabledContainers, unless
    // turnOffContainersWhenDisabled hides them.
    bool isShown = mInteractable || !turnOffContainersWhenDisabled;
    GameUtility::SetActive(disabledContainers, !mInteractable);
    GameUtility::SetActive(offContainers, isShown && !mShownValue);
    GameUtility::SetActive(onContainers, isShown && mShownValue);
}

void ToggleVAV::PointerPressed(const PointerEvent& inEvent) {
    if (!onlyTrueWhileHeld) return Toggle::PointerPressed(inEvent);
    if (!CanBeUsed()) return;
    HapticManager::Vibrate(HapticManager::MMVibration::Low);
    SetValue(true);
}

void ToggleVAV::PointerReleased(const PointerEvent& inEvent) {
    onlyTrueWhileHeld ? SetValue(false) : Toggle::PointerReleased(inEvent);
}

void ToggleVAV::PointerClicked(const PointerEvent& inEvent) {
    // In hold mode press and release alone decide the value, so the click is dropped.
    if (!onlyTrueWhileHeld) Toggle::PointerClicked(inEvent);
}
