/*
 * Sizes its element when enabled and again each time the parent's rectangle reports a new size;
 * with no parent it does nothing.
 */
#include "platform/ui/KeepSquare.h"

#include "platform/scene/Object.h"
#include "platform/ui/Rectangle.h"

#include <algorithm>

COMPONENT_TYPE(KeepSquare)

void KeepSquare::Enabled() {
    Rectangle* parent = Rectangle::Of(GetObject()).Above();
    if (!parent) return;
    mOnResize = parent->onResize.Listen([this] { Follow(); });
    Follow();
}

void KeepSquare::Follow() {
    Rectangle& own = Rectangle::Of(GetObject());
    glm::vec2 room = own.Above()->Size();
    // A parent of 300 by 200 gives a side of 200.
    float side = std::clamp(std::min(room.x, room.y), 0.0f, largest);
    own.SetAnchors({0.5f, 0.5f});
    own.SetPivot({0.5f, 0.5f});
    own.SetOffset({0, 0});
    own.SetSize({side, side});
}
