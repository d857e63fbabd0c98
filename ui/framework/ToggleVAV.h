#pragma once

#include "platform/ui/Toggle.h"

// A toggle that also shows something while it is off or can't be used, or that is on only while a finger
// holds it: <toggle class="ToggleVAV"/>
class ToggleVAV : public Toggle {
public:
    COMPONENT(ToggleVAV, Toggle, offContainers, onContainers, disabledContainers,
              turnOffContainersWhenDisabled, onlyTrueWhileHeld)

    std::vector<Ref<Object>> offContainers, onContainers, disabledContainers;
    bool turnOffContainersWhenDisabled = false; // hides offContainers and onContainers
    bool onlyTrueWhileHeld = false;

    void PointerPressed(const PointerEvent& inEvent) override;
    void PointerReleased(const PointerEvent& inEvent) override;
    void PointerClicked(const PointerEvent& inEvent) override;

protected:
    void Enabled() override;
    void LateStep() override;

private:
    void ShowContainers();

    // The state shown last. It is compared in each frame, because others may remove all listeners of
    // onChange.
    bool mShownValue = false;
    bool mInteractable = true;
};
