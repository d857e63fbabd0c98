#include "platform/ui/ScaleToParent.h"

#include "platform/scene/Object.h"
#include "platform/ui/Rectangle.h"

COMPONENT_TYPE(ScaleToParent)

void ScaleToParent::Enabled() {
    Rectangle* parent = Rectangle::Of(GetObject()).Above();
    if (!parent) return;
    mOnResize = parent->onResize.Listen([this] { Follow(); });
    Follow();
}

void ScaleToParent::Follow() {
    Rectangle& own = Rectangle::Of(GetObject());
    float width = own.Above()->Width();
    if (width <= 0 || own.Width() <= 0) return;
    own.SetScale(glm::vec2(width / own.Width()));
    for (auto& detail : details)
        if (detail) detail->SetActive(width >= minDetailWidth);
}
