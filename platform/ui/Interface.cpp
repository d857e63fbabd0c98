/*
 * Connects the elements on screen with the world, the host's input and the painter. In a frame,
 * animations step first, then the layout is done, and at the end the pointers finish their frame.
 * Painting walks down from each shown canvas with a Brush that carries opacity, ground, shift and
 * visible area to the elements below, and PaintTree puts these back before it returns. Finding an
 * element walks the same tree backwards, so that what was painted last is found first. One
 * Interface can exist at a time.
 */
#include "platform/ui/Interface.h"

#include "platform/device/Device.h"
#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Brush.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Parts.h"
#include "platform/ui/SceneFile.h"
#include "platform/ui/TextInput.h"

#include <algorithm>
#include <glm/common.hpp>

namespace {

// List elements out of view are skipped. Marks and shadows extend past an element by less than this.
constexpr float overhang = 100;

// Whether it is drawn together with the elements around it, not as a canvas of its own.
bool IsShownHere(const Rectangle& inRectangle) {
    if (!inRectangle.GetObject().IsActiveWithParents()) return false;
    const Canvas* canvas = inRectangle.FindParts().canvas;
    return !canvas || (canvas->IsEnabled() && !canvas->IsRoot());
}

Area PixelsOf(const Rectangle& inRectangle, const Affine& inToTarget, float inMargin) {
    Area own = inRectangle.Own();
    own.min -= inMargin;
    own.max += inMargin;
    // All four corners are needed, because a turned rectangle can have its extremes at any of
    // them: a square of 100 turned by 45 degrees needs an upright box of about 141. The margin is
    // added before, so it is scaled and turned too.
    Affine place = inToTarget * inRectangle.ToWorld();
    glm::vec2 a = place * own.min, b = place * own.max;
    glm::vec2 c = place * glm::vec2(own.min.x, own.max.y), d = place * glm::vec2(own.max.x, own.min.y);
    return {glm::min(glm::min(a, b), glm::min(c, d)), glm::max(glm::max(a, b), glm::max(c, d))};
}

bool Overlap(const Area& inA, const Area& inB) {
    return inA.min.x < inB.max.x && inB.min.x < inA.max.x && inA.min.y < inB.max.y && inB.min.y < inA.max.y;
}

// Starts clipping if the object has a Mask or a ClipRectangle; false if it has neither.
bool Cut(const Rectangle& inRectangle, Brush& ioBrush) {
    const Rectangle::Parts& parts = inRectangle.FindParts();
    bool isMasked = parts.mask && parts.mask->IsEnabled();
    if (!isMasked && !(parts.clip && parts.clip->IsEnabled())) return false;
    Area area = PixelsOf(inRectangle, ioBrush.toTarget, 0);
    // Rounded to whole pixels, so that the mask is made in exactly the size in which it is laid
    // over the content.
    area = {glm::floor(area.min + 0.5f), glm::floor(area.max + 0.5f)};
    glm::vec4 place(area.min, area.Size());
    // A mask of less than a pixel has no size to be made in, so the area itself clips instead.
    if (isMasked && place.z >= 1 && place.w >= 1) {
        Atlas::Place mask =
            parts.mask->Show(ioBrush.atlas, glm::ivec2(area.Size()), ioBrush.PixelsPerUnit(inRectangle));
        ioBrush.painter.PushMask(mask.texture, place, glm::vec4(mask.uvMin, mask.uvMax));
    } else {
        ioBrush.painter.PushClip(place);
    }
    // Intersected with the area so far, so a nested clip can only make it smaller. The caller
    // restores it, and owes the painter a Pop whenever this function returns true.
    ioBrush.visible = {glm::max(area.min, ioBrush.visible.min), glm::min(area.max, ioBrush.visible.max)};
    return true;
}

void PaintTree(const Rectangle& inRectangle, Brush& ioBrush, bool inIsListed) {
    const Rectangle::Parts& parts = inRectangle.FindParts();
    // Returns before the brush is touched, so there is nothing to restore.
    if (inIsListed && !Overlap(PixelsOf(inRectangle, ioBrush.toTarget, overhang), ioBrush.visible)) return;

    float opacity = ioBrush.opacity;
    const Ground* ground = ioBrush.ground;
    glm::vec2 shift = ioBrush.shift;
    Area visible = ioBrush.visible;
    if (parts.opacity && parts.opacity->IsEnabled())
        ioBrush.opacity *= std::clamp(parts.opacity->Opacity(), 0.0f, 1.0f);
    if (ioBrush.opacity > 0) {
        for (Graphic* graphic : parts.graphics) {
            if (!graphic->IsEnabled()) continue;
            // A graphic out of view isn't painted, but its ground and sinking still count, since
            // elements below it may reach into view. It is painted before its own ground is set,
            // so that ground is for the graphics after it and for what lies below.
            if (Overlap(PixelsOf(inRectangle, ioBrush.toTarget, overhang), visible)) graphic->Paint(ioBrush);
            if (const Ground* own = graphic->GroundOnIt()) ioBrush.ground = own;
            ioBrush.shift.y -= graphic->SinkDepth() * inRectangle.WorldScale().y;
        }
        bool isClipped = Cut(inRectangle, ioBrush);
        // Evaluated before the exchange, so it takes a clip further up to make this a list whose
        // elements can be skipped; one on this object doesn't count. Elements that ignore the
        // layout aren't skipped.
        bool isListing = ioBrush.isClipped && parts.group && parts.group->IsEnabled();
        bool wasClipped = std::exchange(ioBrush.isClipped, ioBrush.isClipped || isClipped);
        for (const Rectangle* below : inRectangle.Below()) {
            if (IsShownHere(*below)) PaintTree(*below, ioBrush, isListing && !below->IgnoresLayout());
        }
        ioBrush.isClipped = wasClipped;
        if (isClipped) ioBrush.painter.Pop();
    }
    ioBrush.opacity = opacity;
    ioBrush.ground = ground;
    ioBrush.shift = shift;
    ioBrush.visible = visible;
}

// The topmost element in reach of the user that passes the test.
template <class Test> Object* FindElement(const Rectangle& inRectangle, glm::vec2 inPoint, Test inTest) {
    const Rectangle::Parts& parts = inRectangle.FindParts();
    // A group that doesn't receive the pointer closes everything below it as well.
    if (parts.opacity && parts.opacity->IsEnabled() && !parts.opacity->ReceivesPointer()) return nullptr;
    bool isCut = (parts.clip && parts.clip->IsEnabled()) || (parts.mask && parts.mask->IsEnabled());
    if (isCut && !inRectangle.Holds(inPoint)) return nullptr;
    const std::vector<Rectangle*>& below = inRectangle.Below();
    // Later elements are painted over earlier ones, so they are asked first, and the element
    // itself comes after all that lies on it.
    for (size_t i = below.size(); i-- > 0;) {
        if (!IsShownHere(*below[i])) continue;
        if (Object* found = FindElement(*below[i], inPoint, inTest)) return found;
    }
    return inTest(inRectangle) ? &inRectangle.GetObject() : nullptr;
}

bool TakesTouches(const Rectangle& inRectangle) {
    const Rectangle::Parts& parts = inRectangle.FindParts();
    auto isOn = [](const Component* handler) { return handler->IsEnabled(); };
    auto isSolid = [](const Graphic* graphic) { return graphic->IsEnabled() && graphic->ReceivesPointer(); };
    return std::any_of(parts.graphics.begin(), parts.graphics.end(), isSolid) ||
           std::any_of(parts.handlers.begin(), parts.handlers.end(), isOn);
}

bool TakesClicks(const Object& inObject) {
    for (auto& component : inObject.Components())
        if (component->IsEnabled() && dynamic_cast<ClickHandler*>(component.get())) return true;
    return false;
}

// Elements smaller than a finger can be touched in a larger area.
constexpr float fingerSize = 96;
bool IsUnderFinger(const Rectangle& inRectangle, glm::vec2 inPoint) {
    if (inRectangle.FindParts().handlers.empty() || !TakesClicks(inRectangle.GetObject())) return false;
    Area area = inRectangle.Own();
    // An element of 60 by 120 gets 18 more on the left and right, which makes 96, and nothing
    // above and below, where it is large enough already.
    glm::vec2 margin = glm::max(glm::vec2(0), (fingerSize - area.Size()) * 0.5f);
    return Area{area.min - margin, area.max + margin}.Holds(inRectangle.PointFromWorld(inPoint));
}

}

Interface::Interface(World& inWorld) : mWorld(inWorld) {
    // Thrown before sCurrent is set. The destructor doesn't run for an object whose constructor
    // threw, so the first interface stays current.
    if (sCurrent) throw std::logic_error("There is an interface already");
    sCurrent = this;
    mWorld.SetBuilder(SceneFile::Build);
    // Without a host there is no input and no painting, but the phases below are still added to
    // the frame.
    if (Host* host = Host::Find()) {
        mInput = host->onInput.Listen([this](const InputEvent& event) {
            mPointers.Handle(event);
            TextInput::Handle(event);
        });
        mPainting = Screen::Get().onPaint.Listen(
            [this](Painter& painter) { Paint(painter, Screen::Get().GetAtlas()); });
    }
    mWorld.AddToFrame(World::Phase::Animation, Animator::StepAll);
    mWorld.AddToFrame(World::Phase::Layout, [] {
        // The screen's size has to be known before the rectangles are laid out in it. Without a
        // screen, the canvases keep the size they had.
        if (const Screen* screen = Screen::Find())
            Canvas::SetScreen({screen->Width(), screen->Height()}, Device::SafeArea());
        Rectangle::LayOutAll();
    });
    mWorld.AddToFrame(World::Phase::End, [this] { mPointers.EndFrame(); });
}

Interface::~Interface() { sCurrent = nullptr; }

Interface& Interface::Get() {
    if (!sCurrent) throw std::logic_error("There is no interface");
    return *sCurrent;
}

Object* Interface::ElementAt(glm::vec2 inPoint) const {
    const std::vector<Canvas*>& canvases = Canvas::Shown();
    Object* found = nullptr;
    // From the last canvas to the first, as later ones are painted on top.
    for (size_t i = canvases.size(); i-- > 0 && !found;)
        found =
            FindElement(Rectangle::Of(canvases[i]->GetObject()), inPoint, [&](const Rectangle& rectangle) {
                return TakesTouches(rectangle) && rectangle.Holds(inPoint);
            });
    // If the element or one above it takes clicks, the touch has a target and needs no help.
    for (const Object* above = found; above; above = above->Parent())
        if (TakesClicks(*above)) return found;
    if (!found) return nullptr;
    // Searches below the element that was hit, so a touch just beside a small button on a panel
    // finds the button, but nothing that the panel covers.
    Object* near = FindElement(Rectangle::Of(*found), inPoint,
                               [&](const Rectangle& rectangle) { return IsUnderFinger(rectangle, inPoint); });
    return near ? near : found;
}

void Interface::Paint(Painter& outPainter, Atlas& inAtlas) const {
    Brush brush(outPainter, inAtlas);
    brush.visible.max = Canvas::ScreenSize();
    for (const Canvas* canvas : Canvas::Shown())
        Paint(Rectangle::Of(canvas->GetObject()), brush);
}

void Interface::Paint(const Rectangle& inCanvas, Brush& ioBrush) {
    ioBrush.ground = &Theme::Get().DefaultGround();
    ioBrush.opacity = 1;
    // The walk starts at the canvas and doesn't meet the groups above it, so their opacity is
    // multiplied in here.
    for (const Rectangle* above = inCanvas.Above(); above; above = above->Above())
        if (const OpacityGroup* group = above->FindParts().opacity; group && group->IsEnabled())
            ioBrush.opacity *= group->Opacity();
    PaintTree(inCanvas, ioBrush, false);
}
