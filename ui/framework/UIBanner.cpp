/*
 * Plays the closing animation after a drag that went further up than sideways: (30, 80) closes,
 * (80, 30) doesn't.
 */
#include "ui/framework/UIBanner.h"

#include "platform/ui/Animator.h"

#include <cmath>

COMPONENT_TYPE(UIBanner)

void UIBanner::DragEnded(const PointerEvent& inEvent) {
    glm::vec2 way = inEvent.position - inEvent.pressedAt;
    auto* animator = GetObject().Find<Animator>();
    if (animator && way.y > std::abs(way.x) && !animator->IsIn(outState)) animator->Play(outState);
}
