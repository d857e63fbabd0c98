/*
 * Holds the screen's size and safe area for all canvases, and decides which canvases are drawn on
 * their own and in what order. Enabled and Disabled keep the list of canvases that are on, and
 * Shown filters and sorts it anew at each call. The safe area is stored as margins in pixels and
 * converted to layout units only when asked for.
 */
#include "platform/ui/Canvas.h"

#include "platform/scene/World.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/WorldCanvas.h"

#include <algorithm>
#include <cmath>

COMPONENT_TYPE(Canvas)
COMPONENT_TYPE(OpacityGroup)
COMPONENT_TYPE(ClipRectangle)

namespace {

glm::vec2 screenSize{1080, 1920};
Insets safePixels;

std::vector<Canvas*> canvases; // all that are on

size_t PlaceOf(const Scene& inScene) {
    auto& scenes = World::Get().Scenes();
    return static_cast<size_t>(
        std::find_if(scenes.begin(), scenes.end(), [&](auto& each) { return each.get() == &inScene; }) -
        scenes.begin());
}

int DepthOf(const Object& inObject) {
    int depth = 0;
    for (const Object* above = inObject.Parent(); above; above = above->Parent())
        depth++;
    return depth;
}

// Puts parents before their children and siblings in their order. The deeper object is lifted to
// the depth of the other, then both climb until they share a parent.
bool ComesBefore(const Object& inA, const Object& inB) {
    if (&inA.GetScene() != &inB.GetScene()) return PlaceOf(inA.GetScene()) < PlaceOf(inB.GetScene());
    const Object *a = &inA, *b = &inB;
    int depthA = DepthOf(inA), depthB = DepthOf(inB);
    for (; depthA > depthB; depthA--)
        a = a->Parent();
    for (; depthB > depthA; depthB--)
        b = b->Parent();
    // One lies below the other, so the higher one comes first.
    if (a == b) return DepthOf(inA) < DepthOf(inB);
    while (a->Parent() != b->Parent()) {
        a = a->Parent();
        b = b->Parent();
    }
    return a->SiblingIndex() < b->SiblingIndex();
}

float Sound(float inValue, float inFallback) {
    return std::isfinite(inValue) && inValue > 0 ? inValue : inFallback;
}

}

void Canvas::SetScreen(glm::vec2 inSize, glm::vec4 inSafeArea) {
    float left = Sound(inSafeArea.x, 0), bottom = Sound(inSafeArea.y, 0);
    Insets insets{left, 0, 0, bottom};
    // On a screen 1000 wide, a safe area with left 40 and width 900 leaves 60 at the right. An
    // unusable width falls back to all that remains, which leaves 0.
    insets.right = std::max(0.0f, inSize.x - left - Sound(inSafeArea.z, inSize.x - left));
    insets.top = std::max(0.0f, inSize.y - bottom - Sound(inSafeArea.w, inSize.y - bottom));
    if (screenSize == inSize && safePixels == insets) return;
    screenSize = inSize;
    safePixels = insets;
    World* world = World::Find();
    // The values are kept even if there is no world yet.
    if (!world) return;
    for (auto& scene : world->Scenes())
        for (auto& canvas : scene->Ground().FindAllBelow<Canvas>(Hidden::Include))
            Rectangle::Of(canvas->GetObject()).SafeAreaChanged();
}

glm::vec2 Canvas::ScreenSize() { return screenSize; }

// The tighter direction decides, so the whole minimum layout fits: 1170 x 2532 pixels give about
// 1.083, with a layout 1080 wide and about 2337 high.
float Canvas::PixelsPerUnit() { return std::min(screenSize.x / width, screenSize.y / height); }

Insets Canvas::SafeInsets() {
    float units = 1 / PixelsPerUnit();
    return {safePixels.left * units, safePixels.top * units, safePixels.right * units,
            safePixels.bottom * units};
}

void Canvas::Enabled() {
    canvases.push_back(this);
    // Not redundant: a space that was set as a field hasn't gone through SetSpace, which adds the
    // WorldCanvas.
    SetSpace(mSpace);
}

void Canvas::SetSpace(Space inSpace) {
    mSpace = inSpace;
    if (mSpace == Space::World && !GetObject().Find<WorldCanvas>()) GetObject().Add<WorldCanvas>();
}

void Canvas::Disabled() { std::erase(canvases, this); }

bool Canvas::IsRoot() const {
    return mOrder != 0 || mSpace == Space::World || !Rectangle::Of(GetObject()).Above();
}

const std::vector<Canvas*>& Canvas::Shown() {
    // Shared by all calls, so the next one overwrites the result.
    static std::vector<Canvas*> shown;
    shown.clear();
    for (Canvas* canvas : canvases) {
        if (canvas->mSpace == Space::World || !canvas->IsRoot()) continue;
        bool isOff = false;
        // A canvas with an order of its own still goes off with a disabled canvas above it.
        for (const Object* above = canvas->GetObject().Parent(); above; above = above->Parent())
            if (const auto* outer = above->Find<Canvas>()) isOff |= !outer->IsEnabled();
        if (!isOff) shown.push_back(canvas);
    }
    std::sort(shown.begin(), shown.end(), [](const Canvas* a, const Canvas* b) {
        return a->mOrder != b->mOrder ? a->mOrder < b->mOrder
                                      : a != b && ComesBefore(a->GetObject(), b->GetObject());
    });
    return shown;
}
