/*
 * Keeps an image, two bars and a line in step with other elements. The slider hands its value on
 * as it is set, the bars are compared with their sliders in each LateStep, and the line is laid
 * again when its own object has moved.
 */
#include "ui/framework/SliderVAV.h"

#include "platform/ui/Image.h"
#include "platform/ui/Rectangle.h"

#include <cmath>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(SliderVAV)
COMPONENT_TYPE(UISliderImageResizer)
COMPONENT_TYPE(UILineAnchored)

void SliderVAV::Set(float inValue, bool inRaises) {
    Slider::Set(inValue, inRaises);
    if (fillImage) fillImage->SetFill(inValue);
}

void UISliderImageResizer::LateStep() {
    if (!firstSlider || !secondSlider || !target || !secondTarget) return;
    auto span = [](Rectangle& rectangle, float from, float to) {
        // Leaves the rectangle untouched while its anchors already match.
        if (rectangle.AnchorMin().x == from && rectangle.AnchorMax().x == to) return;
        rectangle.SetAnchors({from, rectangle.AnchorMin().y}, {to, rectangle.AnchorMax().y});
        // With no horizontal offsets the bar ends exactly on its anchors; the vertical layout is
        // kept.
        rectangle.SetOffsets({0, rectangle.OffsetMin().y}, {0, rectangle.OffsetMax().y});
    };
    float second = std::min(1.0f, secondSlider->AnchorMax().x);
    float first = std::max(0.0f, firstSlider->AnchorMax().x);
    // Sliders at 0.3 and 0.7 give bars 0–0.3 and 0.7–1; at 0.7 and 0.3 both bars span 0.3–0.7.
    bool areApart = second > first;
    span(*target, areApart ? 0 : second, first);
    span(*secondTarget, second, areApart ? 1 : first);
}

void UILineAnchored::SetData() {
    if (!startingAnchor || !targetAnchor || !lineTransform) return;
    Rectangle::Of(GetObject()).SetPosition(startingAnchor->Position());
    glm::vec2 way = targetAnchor->Position() - lineTransform->Position();
    // The distance is in world units, so a length of 300 at scale 1.5 needs a width of 200.
    lineTransform->SetWidth(glm::length(way) / lineTransform->WorldScale().x);
    lineTransform->SetAngle(glm::degrees(std::atan2(way.y, way.x)));
}

void UILineAnchored::LateStep() {
    if (Rectangle::Of(GetObject()).hasMoved) SetData();
}
