/*
 * Paints an object's enabled Canvas into the 3D scene, with a Brush that doesn't snap and a
 * visible area so large that it cuts nothing off in practice.
 */
#include "platform/ui/WorldCanvas.h"

#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/ui/Brush.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Interface.h"

COMPONENT_TYPE(WorldCanvas)

void WorldCanvas::Paint(Painter& outPainter) {
    const auto* canvas = GetObject().Find<Canvas>();
    if (!canvas || !canvas->IsEnabled()) return;
    Brush brush(outPainter, Screen::Get().GetAtlas());
    brush.snaps = false;
    brush.visible = {glm::vec2(-1e9f), glm::vec2(1e9f)};
    Interface::Paint(Rectangle::Of(GetObject()), brush);
}
