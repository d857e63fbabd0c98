/*
 * Keeps a value within a range and shows it as the fill of a bar and the place of a knob. Presses
 * and drags go through Follow to SetShare, and so end in Set like changes from code. Set stores
 * and shows the value before it raises onChange, so listeners find the slider up to date.
 */
#include "platform/ui/Slider.h"

#include "platform/base/Maths.h"
#include "platform/ui/Image.h"

COMPONENT_TYPE(Slider)

float Slider::ShareOf(float inValue) const { return Maths::InverseLerp(mMin, mMax, inValue); }
float Slider::Share() const { return ShareOf(mValue); }

void Slider::Set(float inValue, bool inRaises) {
    // Rounds first and then clamps, so the result is never outside the range. std::clamp needs a
    // high end that isn't below the low one; with a range from 10 to 5, every value becomes 10.
    float value = std::clamp(mIsWhole ? std::nearbyint(inValue) : inValue, mMin, std::max(mMin, mMax));
    if (value == mValue) return;
    mValue = value;
    ShowValue();
    if (inRaises) onChange(value);
}

void Slider::SetRange(float inMin, float inMax) {
    mMin = inMin;
    mMax = inMax;
    Set(mValue, true);
    // Set returns early if the value is the same, but its share may have changed: 5 is half of 0
    // to 10 and a quarter of 0 to 20.
    ShowValue();
}

Image* Slider::FillImage() const { return mFill.Find(); }

void Slider::SetParts(Image& inFill, Rectangle* inKnob) {
    mFill = inFill;
    mKnob = inKnob;
}

void Slider::Enabled() {
    Control::Enabled();
    ShowValue();
}

void Slider::ShowValue() {
    if (mFill) mFill->SetFill(Share());
    if (!mKnob) return;
    // The knob's middle stays half its width away from the ends.
    float room = GetRectangle().Width(), width = mKnob->Width();
    mKnob->SetAnchors({Share(), 0.5f});
    // A knob 40 wide is shifted by 20 at share 0, by nothing in the middle and by -20 at share 1.
    mKnob->SetOffset({room > 0 ? width * (0.5f - Share()) : 0, 0});
}

void Slider::PointerPressed(const PointerEvent& inEvent) { Follow(inEvent); }
void Slider::Dragged(const PointerEvent& inEvent) { Follow(inEvent); }

bool Slider::TakesDrag(const PointerEvent& inEvent) {
    glm::vec2 way = inEvent.position - inEvent.pressedAt;
    return mKnob && std::abs(way.x) >= std::abs(way.y);
}

void Slider::Follow(const PointerEvent& inEvent) {
    // A bar without a knob can't be moved.
    if (!mKnob || !CanBeUsed()) return;
    const Rectangle& rectangle = GetRectangle();
    float half = mKnob->Width() / 2;
    Area own = rectangle.Own();
    // The reverse of ShowValue: on a bar from 0 to 200 with a knob of 40, x = 20 gives 0, 60 gives
    // 0.25 and 180 gives 1.
    SetShare(
        Maths::InverseLerp(own.min.x + half, own.max.x - half, rectangle.PointFromWorld(inEvent.position).x));
}
