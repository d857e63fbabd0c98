#pragma once
// A value in a range: a bar that shows it and, with a knob, lets the user change it.

#include "platform/base/Event.h"
#include "platform/ui/Control.h"
#include "platform/ui/Pointer.h"

class Slider : public Control, public PressHandler, public DragHandler {
public:
    COMPONENT(Slider, Control, mMin, mMax, mValue, mIsWhole, mFill, mKnob)

    float Value() const { return mValue; }
    void SetValue(float inValue) { Set(inValue, true); }
    void SetValueSilently(float inValue) { Set(inValue, false); }
    float Share() const; // of the range, from 0 to 1
    void SetShare(float inShare) { SetValue(mMin + (mMax - mMin) * inShare); }
    Event<float> onChange;

    float Min() const { return mMin; }
    float Max() const { return mMax; }
    void SetRange(float inMin, float inMax);
    void SetWhole(bool inIsWhole) { mIsWhole = inIsWhole; }

    // To change its colour; null for a bar that doesn't show its value.
    Image* FillImage() const;

    void SetParts(Image& inFill, Rectangle* inKnob);

    void PointerPressed(const PointerEvent& inEvent) override;
    void Dragged(const PointerEvent& inEvent) override;
    bool TakesDrag(const PointerEvent& inEvent) override;

protected:
    // All changes of the value come through here.
    virtual void Set(float inValue, bool inRaises);
    void Enabled() override;

private:
    void Follow(const PointerEvent& inEvent);
    void ShowValue();
    float ShareOf(float inValue) const;

    float mMin = 0;
    float mMax = 1;
    float mValue = 0;
    bool mIsWhole = false;
    Ref<Image> mFill;
    Ref<Rectangle> mKnob;
};
