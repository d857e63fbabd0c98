/*
 * Moves a number linearly from the value on show to a target and draws each stage through
 * SetVisualValue, which the subclasses implement for a label, an image fill and a slider. SetValue
 * starts a move, and OnUpdate carries it on until the current value equals the target.
 */
#include "ui/framework/UIChangeOverTime.h"

#include "data/NumberFormat.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Image.h"
#include "platform/ui/Label.h"
#include "platform/ui/Slider.h"

COMPONENT_TYPE(UIChangeOverTime)
COMPONENT_TYPE(UIChangeTextMeshOverTime)
COMPONENT_TYPE(UIChangeImageFillOverTime)
COMPONENT_TYPE(UIChangeSliderOverTime)

void UIChangeOverTime::SetValue(float inValue) {
    if (!mCurrentValue) mCurrentValue = inValue;
    mCurrentTick = 0;
    // A move that is interrupted goes on from the value on show, without a jump.
    mStartingValue = *mCurrentValue;
    mTargetValue = inValue;
    SetVisualValue(*mCurrentValue);
}

void UIChangeOverTime::SetValueInstant(float inValue) {
    mStartingValue = mTargetValue = inValue;
    mCurrentValue = inValue;
    SetVisualValue(inValue);
}

void UIChangeOverTime::OnUpdate() {
    if (!mCurrentValue || *mCurrentValue == mTargetValue) return;
    mCurrentTick = std::min(mCurrentTick, changeTime);
    // From 10 to 20 with a changeTime of 1, a tick of 0.25 shows 12.5. At the full time the target
    // itself is taken, so the comparison above ends the move exactly, and a changeTime of 0 never
    // reaches the division.
    mCurrentValue = mCurrentTick < changeTime
                        ? Maths::Lerp(mStartingValue, mTargetValue, mCurrentTick / changeTime)
                        : mTargetValue;
    SetVisualValue(*mCurrentValue);
    mCurrentTick += Clock::FrameSeconds();
}

// Takes effect the next time a value is drawn; the text on show stays until then.
void UIChangeTextMeshOverTime::SetTextPreferances(std::string inPrefix, std::string inFormat,
                                                  std::string inSuffix) {
    mPrefix = std::move(inPrefix);
    mFormat = std::move(inFormat);
    mSuffix = std::move(inSuffix);
}

Colour UIChangeTextMeshOverTime::GetColour() const { return text->GetColour(); }
void UIChangeTextMeshOverTime::SetColour(const Colour& inColour) { text->SetColour(inColour); }

void UIChangeTextMeshOverTime::SetVisualValue(float inValue) {
    text->SetText(mPrefix + GameUtility::ToLanguage(Numbers::Format(inValue, mFormat)) + mSuffix);
}

void UIChangeImageFillOverTime::SetVisualValue(float inValue) {
    image->SetFill(inValue);
    if (mGradient) image->SetColour(mGradient->At(inValue));
}

void UIChangeSliderOverTime::SetVisualValue(float inValue) { slider->SetValue(inValue); }
