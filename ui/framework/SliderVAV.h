#pragma once

// Bars and lines that follow other elements.

#include "platform/ui/Slider.h"

class Image;

// A slider whose value also fills an image. The value is used directly, not as a share of the range.
class SliderVAV : public Slider {
public:
    COMPONENT(SliderVAV, Slider, fillImage)
    Ref<Image> fillImage;

protected:
    void Set(float inValue, bool inRaises) override;
};

// Two bars, from the left edge to the first slider and from the second one to the right edge. If the sliders
// have passed each other, both bars fill the gap between them.
class UISliderImageResizer : public Component {
public:
    COMPONENT(UISliderImageResizer, Component, firstSlider, secondSlider, target, secondTarget)
    Ref<Rectangle> firstSlider, secondSlider; // only their right anchors are used
    Ref<Rectangle> target, secondTarget;

protected:
    void LateStep() override;
};

// Places a flat element as a line from one anchor to another.
class UILineAnchored : public Component {
public:
    COMPONENT(UILineAnchored, Component, startingAnchor, targetAnchor, lineTransform)
    Ref<Rectangle> startingAnchor, targetAnchor, lineTransform;

    void SetData();

protected:
    void LateStep() override;
};
