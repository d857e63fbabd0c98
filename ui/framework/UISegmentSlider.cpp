/*
 * Sets a slider's range and switches on marks from a list to match it.
 */
#include "ui/framework/UISegmentSlider.h"

COMPONENT_TYPE(UISegmentSlider)

void UISegmentSlider::Setup(int32_t inMin, int32_t inMax, bool inWholeNumbers, bool inIsInteractable) {
    slider->SetRange(static_cast<float>(inMin), static_cast<float>(inMax));
    slider->SetWhole(inWholeNumbers);
    slider->SetInteractable(inIsInteractable);
    segmentList->HideAllEntries();
    if (segmentList->prefab) segmentList->prefab->SetActive(true);
    // The ends get no mark: 1 to 5 needs three, for 2, 3 and 4.
    for (int32_t i = 0; i < inMax - inMin - 1; i++)
        if (auto* mark = segmentList->GetOrCreateItem<Object>(i)) mark->SetActive(true);
}
