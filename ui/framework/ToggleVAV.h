#pragma once

#include "platform/ui/Toggle.h"

// A toggle that also shows something while it is off or can't be used, or that is on only while a finger
// holds it: <toggle class="ToggleVAV"/>
class ToggleVAV : public Toggle {
public:
    COMPONENT(ToggleVAV, Toggle, offContainers, onContainers, disabledContainers,
              turnOffContainersWhenDisabled, onlyTrueWhileHeld)

    std::vector<Ref<Object>> offContainers, onContainers, disabledContainers;
    bool turnOffContainersWhenDisabled = false; // the first two
    bool onlyTrueWhileHeld = false;

    void PointerPressed(const PointerEvent& inEvent) override;
    void PointerReleased(const PointerEvent& inEvent) override;
    void PointerClicked(const PointerEvent& inEvent) override;

protected:
    void Enabled() override;
    void LateStep() override;

private:
    void ShowContainers();

    // As they are shown. Not a listener of onChange: others may remove all of those.
    bool mShownValue = false;
    bool mInteractable = true;
};
