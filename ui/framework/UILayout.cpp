/*
 * Places rectangles relative to others, scrolls lists to an entry and manages copies in the object
 * tree. The scroll functions compare the positions of the content and the target within the view,
 * and the difference is the offset that brings the target to the view's origin; the location then
 * shifts it by parts of the view's or target's size. SnapScrollRectTo applies such an offset
 * itself, while GetScrollRectTargetPosition only returns it.
 */
#include "ui/framework/UILayout.h"

#include "platform/scene/Transform.h"
#include "platform/ui/Rectangle.h"
#include "ui/framework/UIManager.h"

#include <algorithm>

namespace {

constexpr float usualOffset = -5;

// The position of an element relative to the middle of the view.
glm::vec2 PlaceIn(const ScrollView& inView, const Rectangle& inElement) {
    return Rectangle::Of(inView.GetObject()).PointFromWorld(inElement.Position());
}

Routine ResetElasticity(Ref<ScrollView> inView, float inElasticity) {
    co_await NextFrame();
    // The view may have been destroyed during the frame.
    if (inView) inView->SetElasticity(inElasticity);
}

}

void GameUtility::CopyTransform(const Rectangle* inSource, Rectangle* outDestination) {
    CopyTransformWithOffset(inSource, outDestination, usualOffset, usualOffset);
}

void GameUtility::CopyTransformWithOffset(const Rectangle* inSource, Rectangle* outDestination,
                                          float inWidthOffset, float inHeightOffset) {
    if (!inSource || !outDestination) return;
    // Sizes that are equal leave pivot, anchors and size alone, so the offsets have no effect
    // then. Otherwise a source of 100 by 40 with the usual offset gives 95 by 35.
    if (inSource->Size() != outDestination->Size()) {
        outDestination->SetPivot(inSource->Pivot());
        outDestination->SetAnchors(inSource->AnchorMin(), inSource->AnchorMax());
        outDestination->SetOffsets(inSource->OffsetMin(), inSource->OffsetMax());
        outDestination->SetSize(inSource->Size() + glm::vec2(inWidthOffset, inHeightOffset));
    }
    // Comes last, because the changes of pivot, anchors and size above also affect where the
    // rectangle lies.
    outDestination->SetPosition(inSource->Position());
}

void GameUtility::SetAnchors(glm::vec2 inAnchor, Rectangle& outRectangle) {
    outRectangle.SetAnchors(inAnchor);
    outRectangle.SetOffset({0, 0});
}

void GameUtility::SetSizeAndLocalPosition(Rectangle& outRectangle, glm::vec2 inPosition, glm::vec2 inSize) {
    outRectangle.SetLocalPosition(inPosition);
    outRectangle.SetSizeDelta(inSize);
    // Compares the squared length, so a position within 0.00001 of the origin counts as zero.
    if (inPosition.x * inPosition.x + inPosition.y * inPosition.y < 1e-10f) outRectangle.SetOffset({0, 0});
}

void GameUtility::FlipToFit(Rectangle& ioRectangle) {
    const Rectangle& top = Rectangle::Of(ioRectangle.GetObject().Top());
    for (int axis : {0, 1}) {
        // Read again for the second axis, since a flip along the first has moved the corners.
        auto corners = ioRectangle.Corners();
        Area room = top.Own();
        bool isOutside = std::any_of(corners.begin(), corners.end(), [&](glm::vec2 corner) {
            float place = top.PointFromWorld(corner)[axis];
            return place < room.min[axis] || place > room.max[axis];
        });
        if (!isOutside) continue;
        glm::vec2 offset = ioRectangle.Offset(), pivot = ioRectangle.Pivot();
        glm::vec2 low = ioRectangle.AnchorMin(), high = ioRectangle.AnchorMax();
        offset[axis] = -offset[axis];
        pivot[axis] = 1 - pivot[axis];
        // The swap keeps the lower anchor below the upper one: 0.2 and 0.3 become 0.7 and 0.8. A
        // pivot of 0 becomes 1 and an offset of 10 becomes -10.
        std::swap(low[axis], high[axis]);
        low[axis] = 1 - low[axis];
        high[axis] = 1 - high[axis];
        ioRectangle.SetPivot(pivot);
        ioRectangle.SetAnchors(low, high);
        ioRectangle.SetOffset(offset);
    }
}

bool GameUtility::IsInsideRect(const Rectangle& inRectangle, const Rectangle& inElement) {
    return inRectangle.Holds(inElement.Position());
}

std::string GameUtility::GetPath(const Object& inObject) {
    const Object* parent = inObject.Parent();
    return parent ? GetPath(*parent) + "/" + inObject.Name() : inObject.Name();
}

void GameUtility::CenterScrollOnEntry(ScrollView& ioView, int32_t inIndex, int32_t inCount,
                                      Direction inDirection) {
    // A single entry is at the start.
    float share = inCount > 1 ? static_cast<float>(inIndex) / static_cast<float>(inCount - 1) : 0;
    glm::vec2 position = ioView.Position();
    // The vertical position counts from the bottom, so the first entry is at 1. Entry 1 of 5 has a
    // share of 0.25 and gives 0.75.
    if (inDirection == Direction::Vertical)
        position.y = 1 - share;
    else
        position.x = share;
    ioView.SetPosition(position);
}

glm::vec2 GameUtility::GetScrollRectTargetPosition(const Rectangle& inTarget, const ScrollView& inView,
                                                   AnchorType inAnchorType, AnchorLocation inLocation) {
    glm::vec2 way = PlaceIn(inView, inView.Content()) - PlaceIn(inView, inTarget);
    glm::vec2 target = inTarget.SizeDelta(), view = Rectangle::Of(inView.GetObject()).SizeDelta();
    switch (inLocation) {
    case AnchorLocation::Top:
        way.y -= target.y * 0.5f;
        break;
    case AnchorLocation::CenterVertical:
        way.y -= view.y * 0.5f;
        break;
    case AnchorLocation::ViewPortVertical:
        way.y -= inView.Viewport().SizeDelta().y * 0.5f;
        break;
    case AnchorLocation::Bottom:
        // With a view 400 high and a target 100 high this subtracts 350, the distance at which the
        // target's middle lies half its height from the far edge.
        way.y -= view.y - target.y * 0.5f;
        break;
    case AnchorLocation::Left:
        way.x -= view.x - target.x * 0.5f;
        break;
    case AnchorLocation::CenterHorizontal:
        way.x -= view.x * 0.5f;
        break;
    case AnchorLocation::Right:
        way.x -= target.x * 0.5f;
        break;
    case AnchorLocation::None:
        break;
    }
    glm::vec2 now = inView.Content().Offset();
    // An axis that isn't asked for keeps the content's present offset.
    return {inAnchorType == AnchorType::Y ? now.x : way.x, inAnchorType == AnchorType::X ? now.y : way.y};
}

void GameUtility::SnapScrollRectTo(const Rectangle& inTarget, ScrollView* ioView, AnchorType inAnchorType,
                                   AnchorLocation inLocation, const Rectangle* inScrollRectViewPortRect) {
    if (!ioView) return;
    // The present elasticity is handed to the routine before the next statement sets it to 0; the
    // routine puts it back in the next frame.
    if (UIManager::instance)
        UIManager::instance->StartRoutine(ResetElasticity(*ioView, ioView->Elasticity()));
    ioView->SetElasticity(0);
    Rectangle& content = ioView->Content();
    // Laid out before the measuring below, so that entries added in this frame are counted at
    // their places.
    content.LayOut();
    glm::vec2 way = PlaceIn(*ioView, content) - PlaceIn(*ioView, inTarget);
    if (inAnchorType == AnchorType::Y) {
        const Rectangle& view =
            inScrollRectViewPortRect ? *inScrollRectViewPortRect : Rectangle::Of(ioView->GetObject());
        float half = inTarget.Height() * 0.5f;
        if (inLocation == AnchorLocation::Top) way.y -= half;
        if (inLocation == AnchorLocation::CenterVertical) way.y -= view.Height() * 0.5f;
        if (inLocation == AnchorLocation::Bottom) way.y -= view.Height() - half;
        way.x = content.Offset().x;
    } else if (inAnchorType == AnchorType::X) {
        way.y = content.Offset().y;
    }
    content.SetOffset(way);
}

Object& GameUtility::CreateInstance(const Object& inTemplate, Object& inParent) {
    Object& copy = inTemplate.CopyTo(inParent);
    // A copy can have a Rectangle, a Transform or both; whichever it has is reset, so the
    // template's own placement isn't carried over.
    if (auto* rectangle = copy.Find<Rectangle>()) {
        rectangle->SetLocalPosition({0, 0});
        rectangle->SetAngle(0);
    }
    if (copy.FindTransform()) {
        copy.GetTransform().position = glm::vec3(0);
        copy.GetTransform().rotation = glm::quat(1, 0, 0, 0);
    }
    return copy;
}

void GameUtility::DestroyAllChildren(Object& ioObject) {
    // Destroy takes effect at the end of the frame, so the children keep their indices during this
    // loop. The immediate version below takes the first child each time instead, because the
    // others move up.
    for (size_t i = 0; i < ioObject.ChildCount(); i++)
        ioObject.Child(i).Destroy();
}

void GameUtility::DestroyImmediateAllChildren(Object& ioObject) {
    while (ioObject.ChildCount() > 0)
        ioObject.Child(0).DestroyNow();
}
