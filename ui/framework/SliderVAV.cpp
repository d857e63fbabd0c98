#include "ui/framework/SliderVAV.h"

#include "platform/ui/Image.h"
#include "platform/ui/Rectangle.h"

COMPONENT_TYPE(SliderVAV)
COMPONENT_TYPE(UISegmentSlider)
COMPONENT_TYPE(UISliderImageResizer)

void SliderVAV::Set(float inValue, bool inRaises) {
    Slider::Set(inValue, inRaises);
    if (fillImage) fillImage->SetFill(inValue);
}

void UISegmentSlider::Setup(int32_t inMin, int32_t inMax, bool inWholeNumbers, bool inIsInteractable) {
    slider->SetRange(static_cast<float>(inMin), static_cast<float>(inMax));
    segmentList->HideAllEntries();
    if (segmentList->prefab) segmentList->prefab->SetActive(true);
    for (int32_t i = 0; i < inMax - inMin - 1; i++)
        if (auto* mark = segmentList->GetOrCreateItem<Object>(i)) mark->SetActive(true);
    slider->SetWhole(inWholeNumbers);
    slider->SetInteractable(inIsInteractable);
}

void UISliderImageResizer::LateStep() {
    if (!firstSlider || !secondSlider || !target || !secondTarget) return;
    auto span = [](Rectangle& rectangle, float from, float to) {
        if (rectangle.AnchorMin().x == from && rectangle.AnchorMax().x == to) return;
        rectangle.SetAnchors({from, rectangle.AnchorMin().y}, {to, rectangle.AnchorMax().y});
        rectangle.SetOffsets({0, rectangle.OffsetMin().y}, {0, rectangle.OffsetMax().y});
    };
    float second = std::min(1.0f, secondSlider->AnchorMax().x);
    float first = std::max(0.0f, firstSlider->AnchorMax().x);
    bool areApart = second > first;
    span(*target, areApart ? 0 : second, first);
    span(*secondTarget, second, areApart ? 1 : first);
}
