/*
 * Moves a content rectangle behind a viewport by changing its offset. Drags, the wheel,
 * SetPosition and Glide all end in MoveContent, and WayBack tells how far the result is past an
 * end. LateStep runs Glide first and then compares the offset with that of the last frame, which
 * is how movement from any of these sources reaches onMove.
 */
#include "platform/ui/ScrollView.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"

#include <glm/common.hpp>

COMPONENT_TYPE(ScrollView)

namespace {

constexpr float stopSpeed = 5; // layout units a second
constexpr float wheelStep = 120;

// The further past an end, the less the content follows: it never gets further than the view is long.
float Resisted(float inWay, float inLength) {
    // A view without a length would divide by zero below.
    if (inLength <= 0) return 0;
    // In a view 1000 long, a pull of 100 past the end shows as about 52, and one of 1000 as about
    // 355.
    return std::copysign((1 - 1 / (std::abs(inWay) * 0.55f / inLength + 1)) * inLength, inWay);
}

}

Rectangle& ScrollView::Viewport() const { return mViewport ? *mViewport : Rectangle::Of(GetObject()); }

void ScrollView::SetAxes(bool inIsHorizontal, bool inIsVertical) {
    mIsHorizontal = inIsHorizontal;
    mIsVertical = inIsVertical;
}

// The content's area in the viewport's own coordinates, so that the two can be compared directly.
Area ScrollView::ContentInView() const {
    const Rectangle& content = Content();
    Area own = content.Own();
    glm::vec2 position = Viewport().PointFromWorld(content.Position());
    return {position + own.min * content.Scale(), position + own.max * content.Scale()};
}

glm::vec2 ScrollView::WayBack() const {
    Area view = Viewport().Own(), content = ContentInView();
    glm::vec2 way(0);
    if (mIsHorizontal) {
        // Content that fits into the view is always sent to the left edge, even if it touches
        // neither end.
        if (content.min.x > view.min.x || content.Size().x <= view.Size().x)
            way.x = view.min.x - content.min.x;
        else if (content.max.x < view.max.x)
            way.x = view.max.x - content.max.x;
    }
    if (mIsVertical) {
        // The vertical axis starts at the top, so max.y is tested first, and short content is sent
        // there.
        if (content.max.y < view.max.y || content.Size().y <= view.Size().y)
            way.y = view.max.y - content.max.y;
        else if (content.min.y > view.min.y)
            way.y = view.min.y - content.min.y;
    }
    return way;
}

void ScrollView::MoveContent(glm::vec2 inWay) {
    if (inWay != glm::vec2(0)) Content().SetOffset(Content().Offset() + inWay);
}

glm::vec2 ScrollView::Position() const {
    Area view = Viewport().Own(), content = ContentInView();
    // The length that doesn't fit. For a view of 300 and a content of 1200 it is 900; with the
    // content's lower edge 900 below the view's, the position is 1, the top.
    glm::vec2 hidden = content.Size() - view.Size();
    return {hidden.x > 0 ? (view.min.x - content.min.x) / hidden.x : 0,
            hidden.y > 0 ? (view.min.y - content.min.y) / hidden.y : 1};
}

// Positions outside 0 to 1 aren't clamped: they put the content past an end, and the next Glide
// outside a drag brings it back.
void ScrollView::SetPosition(glm::vec2 inPosition) {
    Area view = Viewport().Own(), content = ContentInView();
    glm::vec2 hidden = glm::max(content.Size() - view.Size(), glm::vec2(0));
    glm::vec2 way = view.min - inPosition * hidden - content.min;
    // A content that is too short lies at the left and at the top.
    if (hidden.y == 0) way.y = view.max.y - content.max.y;
    MoveContent({mIsHorizontal ? way.x : 0, mIsVertical ? way.y : 0});
}

void ScrollView::PointerPressed(const PointerEvent&) { mVelocity = {0, 0}; }

bool ScrollView::TakesDrag(const PointerEvent& inEvent) {
    if (mIsHorizontal && mIsVertical) return true;
    glm::vec2 way = glm::abs(inEvent.position - inEvent.pressedAt);
    // For a vertical list, a way of (30, 10) is across. Such a drag is only given up if something
    // above can take it; equal ways count as along the axis.
    bool isAcross = mIsHorizontal ? way.y > way.x : way.x > way.y;
    return !isAcross || !HasDragHandlerAbove(GetObject());
}

void ScrollView::DragStarted(const PointerEvent& inEvent) {
    mIsDragged = true;
    mGrip = Viewport().PointFromWorld(inEvent.position);
    // Glide measures the speed from mLastOffset, so a drag starts measuring from where the content
    // is now.
    mGrippedAt = mLastOffset = Content().Offset();
    mVelocity = {0, 0};
}

void ScrollView::Dragged(const PointerEvent& inEvent) {
    // Disabled ends a drag early; the events that still follow are ignored until the next
    // DragStarted.
    if (!mIsDragged) return;
    glm::vec2 way = Viewport().PointFromWorld(inEvent.position) - mGrip;
    // Goes to the place the finger asks for, counted from the start of the drag and not from the
    // last event. Otherwise the resistance below would be applied again to a way that it has
    // already shortened.
    MoveContent(mGrippedAt + glm::vec2(mIsHorizontal ? way.x : 0, mIsVertical ? way.y : 0) -
                Content().Offset());
    glm::vec2 back = WayBack();
    glm::vec2 size = Viewport().Size();
    // Takes back only what the resistance doesn't allow. Without elasticity all of it is taken
    // back, and the content stops at its end.
    if (mElasticity > 0) back -= glm::vec2(Resisted(back.x, size.x), Resisted(back.y, size.y));
    MoveContent(back);
}

void ScrollView::DragEnded(const PointerEvent&) { mIsDragged = false; }

void ScrollView::Scrolled(const PointerEvent&, glm::vec2 inSteps) {
    // A view that only moves sideways follows both directions of the wheel; one that moves both
    // ways uses the wheel for the vertical axis.
    glm::vec2 steps = mIsVertical ? glm::vec2(0, -inSteps.y) : glm::vec2(inSteps.y + inSteps.x, 0);
    MoveContent(steps * wheelStep);
    MoveContent(WayBack());
}

void ScrollView::Disabled() {
    mIsDragged = false;
    mVelocity = {0, 0};
}

void ScrollView::LateStep() {
    if (!mContent) return;
    // Glide divides by the frame's time, so a frame of no length is left out.
    if (float seconds = Clock::UnscaledFrameSeconds(); seconds > 0) Glide(seconds);
    if (Content().Offset() == mLastOffset) return;
    // Only updated after Glide, which needs the old value to measure the speed of a drag.
    mLastOffset = Content().Offset();
    onMove(Position());
}

void ScrollView::Glide(float inSeconds) {
    if (mIsDragged) {
        // Smoothed, because finger events and frames come at different rates.
        glm::vec2 speed = (Content().Offset() - mLastOffset) / inSeconds;
        // A frame of 0.02 seconds takes over a fifth of the difference, one of 0.1 seconds or more
        // all of it.
        mVelocity += (speed - mVelocity) * Maths::Clamp01(inSeconds * 10);
        return;
    }
    glm::vec2 back = WayBack();
    glm::vec2 way(0);
    for (int axis : {0, 1}) {
        if (back[axis] != 0 && mElasticity > 0) {
            way[axis] = Maths::SmoothDamp(0, back[axis], mVelocity[axis], mElasticity, inSeconds);
            // The spring only creeps up to its goal, so the last half unit is done in one step.
            if (std::abs(back[axis] - way[axis]) < 0.5f) way[axis] = back[axis];
        } else if (back[axis] != 0) {
            way[axis] = back[axis];
            mVelocity[axis] = 0;
        } else {
            // The power makes the slowdown independent of the frame rate: with 0.135, a speed of
            // 1000 is 135 after a second, however many frames that took.
            mVelocity[axis] = mHasInertia ? mVelocity[axis] * std::pow(mSlowdown, inSeconds) : 0;
            // The speed would otherwise shrink for ever without reaching 0.
            if (std::abs(mVelocity[axis]) < stopSpeed) mVelocity[axis] = 0;
            way[axis] = mVelocity[axis] * inSeconds;
        }
    }
    MoveContent(way);
}
