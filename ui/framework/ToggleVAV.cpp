#include "ui/framework/ToggleVAV.h"

#include "ui/framework/HapticManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(ToggleVAV)

void ToggleVAV::Enabled() {
    Toggle::Enabled();
    mInteractable = IsInteractable();
    GameUtility::SetActive(disabledContainers, !mInteractable);
    Refresh();
}

void ToggleVAV::LateStep() {
    Toggle::LateStep();
    if (mShownValue != Value()) Refresh();
    if (std::exchange(mInteractable, IsInteractable()) == mInteractable) return;
    GameUtility::SetActive(disabledContainers, !mInteractable);
    if (turnOffContainersWhenDisabled) ShowContainers(Value());
}

void ToggleVAV::OnToggle(bool inIsOn) {
    mShownValue = inIsOn;
    ShowContainers(inIsOn);
    const Colour& colour = inIsOn ? selectedColor : deselectedColor;
    GameUtility::SetColor(text, colour);
    GameUtility::SetColor(images, colour);
}

void ToggleVAV::ShowContainers(bool inIsOn) {
    bool isShown = IsInteractable() || !turnOffContainersWhenDisabled;
    GameUtility::SetActive(offContainers, isShown && !inIsOn);
    GameUtility::SetActive(onContainers, isShown && inIsOn);
}

void ToggleVAV::PointerPressed(const PointerEvent& inEvent) {
    if (!onlyTrueWhileHeld) return Toggle::PointerPressed(inEvent);
    HapticManager::Vibrate(HapticManager::MMVibration::Low);
    SetValue(true);
}

void ToggleVAV::PointerReleased(const PointerEvent& inEvent) {
    onlyTrueWhileHeld ? SetValue(false) : Toggle::PointerReleased(inEvent);
}

void ToggleVAV::PointerClicked(const PointerEvent& inEvent) {
    if (!onlyTrueWhileHeld) Toggle::PointerClicked(inEvent);
}
