/*
 * Holds layout groups that switch themselves off a second after being enabled, and a line that is
 * stretched and turned between two anchors.
 */
#include "ui/framework/LayoutVAV.h"

#include <cmath>
#include <glm/geometric.hpp>

COMPONENT_TYPE(HorizontalLayoutVAV)
COMPONENT_TYPE(VerticalLayoutVAV)
COMPONENT_TYPE(UILineAnchored)

namespace {

Routine FreezeSoon(Ref<LayoutGroup> inGroup) {
    co_await Seconds(1);
    inGroup->SetEnabled(false);
}

}

void HorizontalLayoutVAV::Enabled() {
    LayoutGroup::Enabled();
    StartRoutine(FreezeSoon(Ref<LayoutGroup>(*this)));
}

void VerticalLayoutVAV::Enabled() {
    LayoutGroup::Enabled();
    StartRoutine(FreezeSoon(Ref<LayoutGroup>(*this)));
}

void UILineAnchored::SetData() {
    if (!startingAnchor || !targetAnchor || !lineTransform) return;
    Rectangle::Of(GetObject()).SetPosition(startingAnchor->Position());
    glm::vec2 way = targetAnchor->Position() - lineTransform->Position();
    // The width is in the line's own scale: a distance of 100 at a world scale of 0.5 needs 200.
    lineTransform->SetWidth(glm::length(way) / lineTransform->WorldScale().x);
    constexpr float degrees = 57.29578f;
    // A way of (1, 1) gives 45 degrees.
    lineTransform->SetAngle(std::atan2(way.y, way.x) * degrees);
}

void UILineAnchored::LateStep() {
    if (Rectangle::Of(GetObject()).hasMoved) SetData();
}
