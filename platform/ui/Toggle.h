#pragma once
// What is on or off: a switch, a tab, a chip, one of several segments.

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Rectangle.h"

class ToggleGroup;

class Toggle : public Control, public PressHandler, public ClickHandler {
public:
    COMPONENT(Toggle, Control, mValue, mGroup, mKnob, mMarks, mIgnoresSecondTap, mIsGuarded)

    bool Value() const { return mValue; }
    // Raises onChange when it is a change. Its group may refuse.
    void SetValue(bool inValue);
    void SetValueSilently(bool inValue);
    Event<bool> onChange;

    // The nearest one above, unless it was given another.
    ToggleGroup* Group() const;
    void SetGroup(ToggleGroup* inGroup);

    void SetKnob(Rectangle& inKnob) { mKnob = inKnob; }

    // Who overrides these replaces what a finger does.
    void PointerPressed(const PointerEvent&) override {}
    void PointerReleased(const PointerEvent&) override {}
    void PointerClicked(const PointerEvent& inEvent) override;
    std::optional<Guard> GetGuard() const override;

protected:
    void Created() override;
    void Enabled() override;
    void LateStep() override;
    bool IsLit() const override { return mValue; }

private:
    friend class ToggleGroup;
    void ShowValue();

    bool mValue = false;
    Ref<ToggleGroup> mGroup;
    Ref<Rectangle> mKnob;            // slides to the right when it is on
    std::vector<Ref<Object>> mMarks; // shown only when it is on
    bool mIgnoresSecondTap = false;  // of two quick ones, which would take back the first
    bool mIsGuarded = false;         // from the second tap on something else
    double mClickedAt = -1;          // game seconds
    float mSlide = 0;
};

// Of the toggles below it one is on.
class ToggleGroup : public Component {
public:
    COMPONENT(ToggleGroup, Component, mAllowsNone)

    // Else the last one cannot be switched off, and a press on it raises its onChange with true again. A
    // state without any that is on stays when this changes.
    bool AllowsNone() const { return mAllowsNone; }
    void SetAllowsNone(bool inAllows) { mAllowsNone = inAllows; }

    // Those below it, hidden ones too, and who joined from elsewhere.
    std::vector<Toggle*> Toggles() const;
    Toggle* Lit() const; // the first that is on; null if none is
    void SwitchAllOff(); // whatever the rule says, with their events

private:
    friend class Toggle;

    bool mAllowsNone = false;
    std::vector<Ref<Toggle>> mGuests;
};
