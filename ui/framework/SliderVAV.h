#pragma once

// Bars and lines that follow other elements.

#include "platform/ui/Slider.h"

class Image;

// A slider whose value also fills an image, as it is: not as a share of the range.
class SliderVAV : public Slider {
public:
    COMPONENT(SliderVAV, Slider, fillImage)
    Ref<Image> fillImage;

protected:
    void Set(float inValue, bool inRaises) override;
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

// Lays a flat element as a line from one anchor to another.
class UILineAnchored : public Component {
public:
    COMPONENT(UILineAnchored, Component, startingAnchor, targetAnchor, lineTransform)
    Ref<Rectangle> startingAnchor, targetAnchor, lineTransform;

    void SetData();

protected:
    void LateStep() override;
};
