#pragma once

#include "platform/ui/Toggle.h"

class Image;
class Label;

// A toggle that shows other parts and colours when it is on: <toggle class="ToggleVAV"/>
class ToggleVAV : public Toggle {
public:
    COMPONENT(ToggleVAV, Toggle, text, images, offContainers, onContainers, disabledContainers, selectedColor,
              deselectedColor, turnOffContainersWhenDisabled, onlyTrueWhileHeld)

    std::vector<Ref<Label>> text;
    std::vector<Ref<Image>> images; // tinted, as the texts
    std::vector<Ref<Object>> offContainers, onContainers, disabledContainers;
    Colour selectedColor{0.99f, 0.75f, 0.06f};
    Colour deselectedColor{1, 1, 1, 0.82f};
    bool turnOffContainersWhenDisabled = false;
    bool onlyTrueWhileHeld = false; // on as long as a finger presses it

    void Refresh() { OnToggle(Value()); }

    void PointerPressed(const PointerEvent& inEvent) override;
    void PointerReleased(const PointerEvent& inEvent) override;
    void PointerClicked(const PointerEvent& inEvent) override;

protected:
    void Enabled() override;
    void LateStep() override;

private:
    void OnToggle(bool inIsOn);
    void ShowContainers(bool inIsOn);

    // What is shown. Not a listener of onChange: others may remove all of those.
    bool mShownValue = false;
    bool mInteractable = true;
};
