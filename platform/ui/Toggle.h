#pragma once
// Something that is on or off: a switch, a tab, a chip, one of several segments.

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/Rectangle.h"

class ToggleGroup;

class Toggle : public Control, public PressHandler, public ClickHandler {
public:
    COMPONENT(Toggle, Control, mValue, mGroup, mKnob, mMarks, mIgnoresSecondTap, mIsGuarded)

    bool Value() const { return mValue; }
    // Raises onChange if the value changes. The group may refuse.
    void SetValue(bool inValue);
    void SetValueSilently(bool inValue);
    Event<bool> onChange;

    // The nearest one above, unless it was given another.
    ToggleGroup* Group() const;
    void SetGroup(ToggleGroup* inGroup);

    void SetKnob(Rectangle& inKnob) { mKnob = inKnob; }

    // Overrides replace the reaction to a finger.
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
    bool mIgnoresSecondTap = false;  // the second of two quick taps would undo the first
    bool mIsGuarded = false;         // ignores quick taps that were meant for something else
    double mClickedAt = -1;          // game seconds
    float mSlide = 0;
};

// Keeps one of the toggles below it on.
class ToggleGroup : public Component {
public:
    COMPONENT(ToggleGroup, Component, mAllowsNone)

    // If false, the last one that is on can't be switched off, and a press on it raises its onChange with
    // true again. Changing this doesn't switch any toggle on.
    bool AllowsNone() const { return mAllowsNone; }
    void SetAllowsNone(bool inAllows) { mAllowsNone = inAllows; }

    // The toggles below it, hidden ones included, and those that joined by SetGroup.
    std::vector<Toggle*> Toggles() const;
    Toggle* Lit() const; // the first that is on; null if none is
    void SwitchAllOff(); // even if AllowsNone is false; raises their events

private:
    friend class Toggle;

    bool mAllowsNone = false;
    std::vector<Ref<Toggle>> mGuests;
};
