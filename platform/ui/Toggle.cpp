/*
 * Switches toggles on and off and keeps the rule of their group. A click ends in SetValue, which
 * asks the group for the other lit toggles, refuses to switch off the last one unless none is
 * allowed, and then switches the others off. Marks change at once, while LateStep moves the knob
 * after the value.
 */
#include "platform/ui/Toggle.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Ease.h"
#include "platform/ui/Rectangle.h"

#include <algorithm>
#include <utility>

COMPONENT_TYPE(Toggle)
COMPONENT_TYPE(ToggleGroup)

namespace {

constexpr float slideSeconds = 0.18f;

}

void Toggle::SetValue(bool inValue) {
    if (mValue == inValue) return;
    ToggleGroup* group = Group();
    // Collected as Refs before anything changes, because a handler of onChange may destroy a
    // toggle in the list.
    std::vector<Ref<Toggle>> others;
    if (group)
        for (Toggle* toggle : group->Toggles())
            if (toggle != this && toggle->mValue) others.emplace_back(*toggle);
    if (!inValue && group && !group->AllowsNone() && others.empty()) return;
    // Must come before the others are switched off: each of them then finds this one lit, and the
    // group lets it go.
    mValue = inValue;
    ShowValue();
    // The toggles that go off report it before this one does.
    if (inValue)
        for (auto& toggle : others)
            if (toggle) toggle->SetValue(false);
    onChange(inValue);
}

void Toggle::SetValueSilently(bool inValue) {
    mValue = inValue;
    ShowValue();
}

ToggleGroup* Toggle::Group() const { return mGroup ? mGroup.Find() : GetObject().FindAbove<ToggleGroup>(); }

void Toggle::SetGroup(ToggleGroup* inGroup) {
    mGroup = inGroup;
    if (inGroup) inGroup->mGuests.emplace_back(*this);
}

void Toggle::PointerClicked(const PointerEvent&) {
    constexpr double doubleTap = 0.4; // seconds
    if (!CanBeUsed()) return;
    // An ignored tap counts as well: of taps at 1.0, 1.3 and 1.6 seconds only the first has an
    // effect.
    double now = Clock::GameSeconds(), since = now - std::exchange(mClickedAt, now);
    if (mIgnoresSecondTap && since < doubleTap) return;
    const ToggleGroup* group = Group();
    bool staysOn = mValue && group && !group->AllowsNone();
    staysOn ? onChange(true) : SetValue(!mValue);
}

std::optional<ClickHandler::Guard> Toggle::GetGuard() const {
    return mIsGuarded ? std::optional(Guard()) : std::nullopt;
}

void Toggle::Created() {
    Control::Created();
    // A copy is in the group of its original.
    if (mGroup) SetGroup(mGroup.Find());
}

void Toggle::Enabled() {
    Control::Enabled();
    // Starts at the end that fits the value, so that a toggle doesn't slide when it appears.
    mSlide = mValue ? 1 : 0;
    ShowValue();
}

void Toggle::LateStep() {
    Control::LateStep();
    if (!mKnob) return;
    mSlide = Maths::MoveTowards(mSlide, mValue ? 1 : 0, Clock::UnscaledFrameSeconds() / slideSeconds);
    // The knob slides from one end to the other, as far from the ends as it is from the upper edge.
    float room = GetRectangle().Width(), height = GetRectangle().Height(), width = mKnob->Width();
    // With a toggle of 100 by 50 and a knob of 40 by 40 the margin is 5, and `left` runs from 5 to
    // 55.
    float margin = (height - mKnob->Height()) / 2;
    float left = Maths::Lerp(margin, room - margin - width, Ease(EaseKind::InOut, mSlide));
    mKnob->SetAnchors({0, 0.5f});
    mKnob->SetOffset({left + width * mKnob->Pivot().x, (mKnob->Pivot().y - 0.5f) * mKnob->Height()});
}

void Toggle::ShowValue() {
    for (auto& mark : mMarks)
        if (mark) mark->SetActive(mValue);
}

std::vector<Toggle*> ToggleGroup::Toggles() const {
    std::vector<Toggle*> toggles;
    auto add = [&](Toggle& toggle) {
        // Leaves out toggles that belong to a nearer group or were given another, and guests
        // already found below.
        if (toggle.Group() == this && std::find(toggles.begin(), toggles.end(), &toggle) == toggles.end())
            toggles.push_back(&toggle);
    };
    for (auto& toggle : GetObject().FindAllBelow<Toggle>(Hidden::Include))
        add(*toggle);
    for (auto& toggle : mGuests)
        if (toggle) add(*toggle);
    return toggles;
}

Toggle* ToggleGroup::Lit() const {
    for (Toggle* toggle : Toggles())
        if (toggle->Value()) return toggle;
    return nullptr;
}

void ToggleGroup::SwitchAllOff() {
    std::vector<Ref<Toggle>> lit;
    for (Toggle* toggle : Toggles())
        if (toggle->Value()) lit.emplace_back(*toggle);
    for (auto& toggle : lit) {
        if (!toggle) continue;
        // SetValue would refuse to switch off the last one, so the value is set silently and the
        // event raised by hand.
        toggle->SetValueSilently(false);
        toggle->onChange(false);
    }
}
