/*
 * Scales the element evenly to the largest size that fits into its parent, again after each resize
 * of either.
 */
#include "platform/ui/ScaleToParent.h"

#include "platform/scene/Object.h"
#include "platform/ui/Rectangle.h"

#include <algorithm>

COMPONENT_TYPE(ScaleToParent)

void ScaleToParent::Enabled() {
    Rectangle &own = Rectangle::Of(GetObject()), *parent = own.Above();
    if (!parent) return;
    mOnResize = parent->onResize.Listen([this] { Follow(); });
    mOnOwnResize = own.onResize.Listen([this] { Follow(); }); // the parent may have had its size before
    Follow();
}

void ScaleToParent::Follow() {
    Rectangle& own = Rectangle::Of(GetObject());
    glm::vec2 room = own.Above()->Size();
    if (room.x <= 0 || room.y <= 0 || own.Width() <= 0) return;
    // An element of 300 × 400 in a room of 172 × 230 could be 172.5 wide by its height, so the
    // width of 172 decides.
    float width = std::min(room.x, room.y * own.Width() / own.Height());
    own.SetScale(glm::vec2(width / own.Width()));
    for (auto& detail : details)
        if (detail) detail->SetActive(width >= minDetailWidth);
}
