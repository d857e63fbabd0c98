#pragma once

#include "platform/ui/Slider.h"
#include "ui/framework/GridList.h"

// A slider with a mark at each whole step between its ends.
class UISegmentSlider : public Component {
public:
    COMPONENT(UISegmentSlider, Component, slider, segmentList)
    Required<Slider> slider;
    Required<GridList> segmentList; // its template is the first mark

    void Setup(int32_t inMin, int32_t inMax, bool inWholeNumbers, bool inIsInteractable);
    void SetValue(float inValue) { slider->SetValue(inValue); }
    void SetNormalisedValue(float inShare) { slider->SetShare(inShare); }
};
