#include "platform/ui/Canvas.h"

#include "platform/scene/World.h"
#include "platform/ui/Rectangle.h"

#include <cmath>

COMPONENT_TYPE(Canvas)
COMPONENT_TYPE(OpacityGroup)
COMPONENT_TYPE(ClipRectangle)

namespace {

glm::vec2 screenSize{1080, 1920};
Insets safePixels;

float Sound(float inValue, float inFallback) {
    return std::isfinite(inValue) && inValue > 0 ? inValue : inFallback;
}

}

void Canvas::SetScreen(glm::vec2 inSize, glm::vec4 inSafeArea) {
    float left = Sound(inSafeArea.x, 0), bottom = Sound(inSafeArea.y, 0);
    Insets insets{left, 0, 0, bottom};
    insets.right = std::max(0.0f, inSize.x - left - Sound(inSafeArea.z, inSize.x - left));
    insets.top = std::max(0.0f, inSize.y - bottom - Sound(inSafeArea.w, inSize.y - bottom));
    if (screenSize == inSize && safePixels == insets) return;
    screenSize = inSize;
    safePixels = insets;
    World* world = World::Find();
    if (!world) return;
    for (auto& scene : world->Scenes())
        for (auto& canvas : scene->Ground().FindAllBelow<Canvas>(Hidden::Include))
            Rectangle::Of(canvas->GetObject()).ScreenChanged();
}

glm::vec2 Canvas::ScreenSize() { return screenSize; }

float Canvas::PixelsPerUnit() { return screenSize.x / width; }

Insets Canvas::SafeInsets() {
    float units = 1 / PixelsPerUnit();
    return {safePixels.left * units, safePixels.top * units, safePixels.right * units,
            safePixels.bottom * units};
}
