#pragma once

#include "platform/ui/Button.h"

class Label;

// A button that shows other parts and colours while it can't be used: <button class="ButtonVAV"/>
class ButtonVAV : public Button {
public:
    COMPONENT(ButtonVAV, Button, colorTextWithInteractability, imagesWhenDisabled, imagesWhenInteractable,
              nonInteractableTextColor)

    std::vector<Ref<Label>> colorTextWithInteractability;
    std::vector<Ref<Object>> imagesWhenDisabled, imagesWhenInteractable;
    Colour nonInteractableTextColor{1, 1, 1};

    // Can also force the look of the other state.
    void SetInteractabilityState(bool inIsInteractable);
    void UpdateInteractabilityChanges();

protected:
    void Created() override;
    void Enabled() override;
    void LateStep() override;

private:
    std::vector<Colour> mDefaultTextColors;
    bool mInteractability = true;
};

// Put beside a button or a toggle, it plays a click when that is tapped.
class ButtonClickSound : public Component, public ClickHandler {
public:
    COMPONENT(ButtonClickSound, Component)
    // Adds one to every button and toggle below that has none, and a PageTurnSound to pages.
    static void AddToAll(Object& inRoot);
    void PointerClicked(const PointerEvent& inEvent) override;
};

class PageTurnSound : public Component {
public:
    COMPONENT(PageTurnSound, Component)

protected:
    void Created() override;
};
