#include "platform/ui/WorldCanvas.h"

#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Brush.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"

COMPONENT_TYPE(WorldCanvas)
COMPONENT_TYPE(StandsOnCanvas)

void WorldCanvas::Paint(Painter& outPainter) {
    const auto* canvas = GetObject().Find<Canvas>();
    if (!canvas || !canvas->IsEnabled()) return;
    Brush brush(outPainter, Screen::Get().GetAtlas());
    brush.snaps = false;
    brush.visible = {glm::vec2(-1e9f), glm::vec2(1e9f)};
    Interface::Paint(Rectangle::Of(GetObject()), brush);
}

void StandsOnCanvas::Follow() {
    const Rectangle& rectangle = Rectangle::Of(GetObject());
    Transform& transform = GetObject().GetTransform();
    glm::vec2 scale = rectangle.WorldScale();
    transform.position = glm::vec3(rectangle.Position(), transform.position.z);
    transform.scale = glm::vec3(scale, scale.x);
}
