#pragma once

#include "platform/ui/Slider.h"
#include "ui/framework/GridList.h"

class Image;

// A slider whose value also fills an image, as it is: not as a share of the range.
class SliderVAV : public Slider {
public:
    COMPONENT(SliderVAV, Slider, fillImage)
    Ref<Image> fillImage;

protected:
    void Set(float inValue, bool inRaises) override;
};

// A slider with a mark at each whole step between its ends.
class UISegmentSlider : public Component {
public:
    COMPONENT(UISegmentSlider, Component, slider, segmentList)
    Required<Slider> slider;
    Required<GridList> segmentList;

    void Setup(int32_t inMin, int32_t inMax, bool inWholeNumbers, bool inIsInteractable);
    void SetValue(float inValue) { slider->SetValue(inValue); }
    void SetNormalisedValue(float inShare) { slider->SetShare(inShare); }
};

// Two bars that meet where two sliders stand; where these have passed each other, both fill what lies
// between.
class UISliderImageResizer : public Component {
public:
    COMPONENT(UISliderImageResizer, Component, firstSlider, secondSlider, target, secondTarget)
    Ref<Rectangle> firstSlider, secondSlider; // their right anchors count
    Ref<Rectangle> target, secondTarget;

protected:
    void LateStep() override;
};
