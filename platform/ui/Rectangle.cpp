/*
 * Works out the place and size of rectangles, but only when they are read. Setters store the raw
 * values and mark the rectangle and those below it as old; the next read goes through Place, which
 * brings the rectangle above up to date first and builds on it. The list of rectangles below and
 * the sorted components are kept in the same lazy way. New anchors, size deltas or children also
 * ask for a layout; mere movement does not.
 */
#include "platform/ui/Rectangle.h"

#include "platform/scene/Object.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Graphic.h"
#include "platform/ui/LayoutGroup.h"
#include "platform/ui/Mask.h"
#include "platform/ui/Parts.h"
#include "platform/ui/Pointer.h"
#include "platform/ui/ScrollView.h"

#include <cmath>
#include <numbers>

COMPONENT_TYPE(Rectangle)

namespace {

// The nearest rectangles below, looking through objects without one.
void Collect(const Object& inObject, std::vector<Rectangle*>& outRectangles) {
    for (size_t i = 0; i < inObject.ChildCount(); i++) {
        const Object& child = inObject.Child(i);
        if (auto* rectangle = child.Find<Rectangle>())
            outRectangles.push_back(rectangle);
        else
            Collect(child, outRectangles);
    }
}

bool HandlesPointers(Component& inComponent) {
    return dynamic_cast<PressHandler*>(&inComponent) || dynamic_cast<ClickHandler*>(&inComponent) ||
           dynamic_cast<DragHandler*>(&inComponent) || dynamic_cast<HoverHandler*>(&inComponent) ||
           dynamic_cast<WheelHandler*>(&inComponent);
}

}

Rectangle& Rectangle::Of(Object& inObject) {
    auto* rectangle = inObject.Find<Rectangle>();
    return rectangle ? *rectangle : inObject.Add<Rectangle>();
}

Rectangle* Rectangle::Above() const {
    Object* parent = GetObject().Parent();
    return parent ? parent->FindAbove<Rectangle>() : nullptr;
}

const std::vector<Rectangle*>& Rectangle::Below() const {
    if (mIsListOld) {
        mIsListOld = false;
        mBelow.clear();
        Collect(GetObject(), mBelow);
    }
    return mBelow;
}

// Sorts the components in one pass and keeps the result until their number differs. The first
// canvas, mask and the like counts, while graphics and pointer handlers are all collected.
const Rectangle::Parts& Rectangle::FindParts() const {
    auto& components = GetObject().Components();
    if (mParts && mParts->componentCount == components.size()) return *mParts;
    mParts = std::make_shared<Parts>();
    mParts->componentCount = components.size();
    auto take = []<class T>(T*& outPart, Component* component) {
        if (!outPart) outPart = As<T>(component);
    };
    for (auto& component : components) {
        take(mParts->canvas, component.get());
        take(mParts->opacity, component.get());
        take(mParts->clip, component.get());
        take(mParts->mask, component.get());
        take(mParts->group, component.get());
        take(mParts->scroll, component.get());
        if (auto* graphic = As<Graphic>(component.get())) mParts->graphics.push_back(graphic);
        if (HandlesPointers(*component)) mParts->handlers.push_back(component.get());
    }
    return *mParts;
}

void Rectangle::SetAnchors(glm::vec2 inMin, glm::vec2 inMax) {
    if (mAnchorMin == inMin && mAnchorMax == inMax) return;
    mAnchorMin = inMin;
    mAnchorMax = inMax;
    MarkMoved();
    MarkForLayout();
}

void Rectangle::SetPivot(glm::vec2 inPivot) {
    if (mPivot == inPivot) return;
    mPivot = inPivot;
    MarkMoved();
}

void Rectangle::SetOffset(glm::vec2 inOffset) {
    if (mOffset == inOffset) return;
    mOffset = inOffset;
    MarkMoved();
}

// The pivot divides the span between the two offsets. With 10 and -20 along an axis and a pivot of
// 0.5, the size delta is -30 and the offset -5, from which OffsetMin gives 10 again.
void Rectangle::SetOffsets(glm::vec2 inMin, glm::vec2 inMax) {
    SetSizeDelta(inMax - inMin);
    SetOffset(inMin + (inMax - inMin) * mPivot);
}

void Rectangle::Fill(Insets inMargins) {
    SetAnchors({0, 0}, {1, 1});
    SetOffsets({inMargins.left, inMargins.bottom}, {-inMargins.right, -inMargins.top});
}

// Keeps only the part that the anchors don't cover: 300 wide in a parent of 400 with anchors 0 and
// 1 makes a delta of -100.
void Rectangle::SetSize(glm::vec2 inSize) {
    const Rectangle* above = Above();
    SetSizeDelta(above ? inSize - above->Size() * (mAnchorMax - mAnchorMin) : inSize);
}

void Rectangle::SetSizeDelta(glm::vec2 inDelta) {
    if (mSizeDelta == inDelta) return;
    mSizeDelta = inDelta;
    MarkMoved();
    MarkForLayout();
}

void Rectangle::SetShift(glm::vec2 inShift) {
    if (mShift == inShift) return;
    mShift = inShift;
    MarkMoved();
}

void Rectangle::SetAngle(float inAngle) {
    if (mAngle == inAngle) return;
    mAngle = inAngle;
    MarkMoved();
}

void Rectangle::SetScale(glm::vec2 inScale) {
    if (mScale == inScale) return;
    mScale = inScale;
    MarkMoved();
}

// Finds the point between the anchors that the pivot belongs to, seen from the parent's pivot. In
// a parent 400 wide with its pivot at 0.5, anchors of 0 give (0 - 0.5) × 400 = -200.
glm::vec2 Rectangle::AnchorPoint() const {
    const Rectangle* above = Above();
    if (!above) return {0, 0};
    return (mAnchorMin + (mAnchorMax - mAnchorMin) * mPivot - above->mPivot) * above->Size();
}

void Rectangle::SetLocalPosition(glm::vec2 inPosition) { SetOffset(inPosition - AnchorPoint() - mShift); }

void Rectangle::SetPosition(glm::vec2 inPosition) {
    if (inPosition == Position()) return;
    const Rectangle* above = Above();
    SetLocalPosition(above ? above->PointFromWorld(inPosition) : inPosition);
}

std::array<glm::vec2, 4> Rectangle::Corners() const {
    Area own = Own();
    const Affine& toWorld = ToWorld();
    return {toWorld * own.min, toWorld * glm::vec2(own.min.x, own.max.y), toWorld * own.max,
            toWorld * glm::vec2(own.max.x, own.min.y)};
}

glm::vec2 Rectangle::WorldScale() const {
    const Affine& toWorld = ToWorld();
    return {std::hypot(toWorld.right.x, toWorld.right.y), std::hypot(toWorld.up.x, toWorld.up.y)};
}

const Rectangle::Placed& Rectangle::Place() const {
    if (!mIsOld) return mPlaced;
    const Canvas* canvas = FindParts().canvas;
    // A canvas in the 3D world has its place there, even if it belongs to a screen.
    bool isInWorld = canvas && canvas->GetSpace() == Canvas::Space::World;
    if (const Rectangle* above = isInWorld ? nullptr : Above()) {
        const Placed& parent = above->Place();
        mPlaced.size = parent.size * (mAnchorMax - mAnchorMin) + mSizeDelta;
        mPlaced.position = AnchorPoint() + mOffset + mShift;
        mPlaced.scale = mScale;
        float angle = mAngle * std::numbers::pi_v<float> / 180;
        glm::vec2 turn = mAngle != 0 ? glm::vec2(std::cos(angle), std::sin(angle)) : glm::vec2(1, 0);
        mPlaced.toWorld =
            parent.toWorld * Affine{turn * mScale.x, glm::vec2(-turn.y, turn.x) * mScale.y, mPlaced.position};
    } else if (canvas && !isInWorld) {
        float pixels = Canvas::PixelsPerUnit();
        mPlaced.size = Canvas::ScreenSize() / pixels;
        mPlaced.scale = glm::vec2(pixels);
        // Local points lie around the pivot, so the origin must too. On a screen 2160 pixels wide
        // at 2 pixels per unit, the size is 1080 and, with a pivot of 0.5, the origin 1080; the
        // left edge comes to -540 × 2 + 1080 = 0.
        mPlaced.position = Canvas::ScreenSize() * mPivot;
        mPlaced.toWorld = {{pixels, 0}, {0, pixels}, mPlaced.position};
    } else {
        mPlaced = {mSizeDelta, mOffset, mScale, {{mScale.x, 0}, {0, mScale.y}, mOffset}};
    }
    mIsOld = false;
    return mPlaced;
}

// Stops at a rectangle that is already old, as all below it are old then too. Place keeps this
// true by bringing those above up to date before the rectangle itself.
void Rectangle::MarkMoved() const {
    if (mIsOld) return;
    mIsOld = true;
    hasMoved = true;
    for (const Rectangle* below : Below())
        below->MarkMoved();
}

// Each child is marked by itself, because MarkMoved goes no further if this rectangle was old
// before, and a child that has just arrived may still count as up to date.
bool Rectangle::TreeChanged() {
    MarkMoved();
    mIsListOld = true;
    // New children may have places that were calculated under another parent.
    for (const Rectangle* below : Below())
        below->MarkMoved();
    MarkForLayout();
    return true;
}
