#include "platform/ui/Toggle.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Ease.h"
#include "platform/ui/Rectangle.h"

#include <algorithm>

COMPONENT_TYPE(Toggle)
COMPONENT_TYPE(ToggleGroup)

namespace {

constexpr float slideSeconds = 0.18f;

}

void Toggle::SetValue(bool inValue) {
    if (mValue == inValue) return;
    ToggleGroup* group = mGroup.Find();
    if (!inValue && group && !group->AllowsNone() && !group->HasOtherLit(*this)) return;
    mValue = inValue;
    ShowValue();
    // Who goes off reports before who comes on.
    if (inValue && group) group->SwitchOffOthers(*this);
    onChange(inValue);
}

void Toggle::SetValueSilently(bool inValue) {
    mValue = inValue;
    ShowValue();
}

ToggleGroup* Toggle::Group() const { return mGroup.Find(); }

void Toggle::SetGroup(ToggleGroup* inGroup) {
    mGroup = inGroup;
    if (inGroup) inGroup->Join(*this);
}

void Toggle::PointerClicked(const PointerEvent&) {
    if (!CanBeUsed()) return;
    bool staysOn = mValue && mGroup && !mGroup->AllowsNone();
    staysOn ? onChange(true) : SetValue(!mValue);
}

void Toggle::Created() {
    Control::Created();
    SetGroup(mGroup ? mGroup.Find() : GetObject().FindAbove<ToggleGroup>());
}

void Toggle::Enabled() {
    Control::Enabled();
    mSlide = mValue ? 1 : 0;
    ShowValue();
}

void Toggle::LateStep() {
    Control::LateStep();
    if (!mKnob) return;
    mSlide = Maths::MoveTowards(mSlide, mValue ? 1 : 0, Clock::UnscaledFrameSeconds() / slideSeconds);
    // From one end of its room to the other, as far from the ends as it is from the upper edge.
    float room = GetRectangle().Width(), height = GetRectangle().Height(), width = mKnob->Width();
    float margin = (height - mKnob->Height()) / 2;
    float left = Maths::Lerp(margin, room - margin - width, Ease(EaseKind::InOut, mSlide));
    mKnob->SetAnchors({0, 0.5f});
    mKnob->SetOffset({left + width * mKnob->Pivot().x, (mKnob->Pivot().y - 0.5f) * mKnob->Height()});
}

void Toggle::ShowValue() {
    for (auto& mark : mMarks)
        if (mark) mark->SetActive(mValue);
}

void ToggleGroup::Join(Toggle& inToggle) {
    std::erase_if(mToggles, [&](auto& toggle) { return !toggle || toggle == &inToggle; });
    mToggles.emplace_back(inToggle);
}

Toggle* ToggleGroup::Lit() const {
    for (auto& toggle : mToggles)
        if (toggle && toggle->Group() == this && toggle->Value()) return toggle.Find();
    return nullptr;
}

bool ToggleGroup::HasOtherLit(const Toggle& inToggle) const {
    return std::any_of(mToggles.begin(), mToggles.end(), [&](auto& toggle) {
        return toggle && toggle != &inToggle && toggle->Group() == this && toggle->Value();
    });
}

void ToggleGroup::SwitchOffOthers(const Toggle& inToggle) {
    for (auto& toggle : std::vector(mToggles))
        if (toggle && toggle != &inToggle && toggle->Group() == this) toggle->SetValue(false);
}

void ToggleGroup::SwitchAllOff() {
    for (auto& toggle : std::vector(mToggles)) {
        if (!toggle || toggle->Group() != this || !toggle->Value()) continue;
        toggle->SetValueSilently(false);
        toggle->onChange(false);
    }
}
