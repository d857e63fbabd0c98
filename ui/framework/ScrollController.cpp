/*
 * Scrolls a list to an element, at once or evenly over time. SetScrollPosition records start,
 * target and duration, and OnUpdate moves the list along until the time is up.
 */
#include "ui/framework/ScrollController.h"

#include "platform/base/Clock.h"
#include "platform/base/Log.h"

COMPONENT_TYPE(ScrollController)

float ScrollController::CalculatePositionFromTransform(const Rectangle& inElement) const {
    float position = scroll->Position().y;
    float hidden = contentRect->Height() - scrollTransform->Height();
    // With nothing to scroll, the position stays and the division is avoided.
    if (hidden <= 0) return position;
    float element = contentRect->PointFromWorld(inElement.Position()).y;
    float view = contentRect->PointFromWorld(scroll->Viewport().Position()).y;
    // An element 300 below the view's position, with 600 hidden, lowers the scroll position by
    // 0.5. The result is not clamped here.
    return position - (view - element) / hidden;
}

void ScrollController::SetScrollValue(float inValue) {
    scroll->SetPosition({scroll->Position().x, inValue});
    scroll->SetVelocity({0, 0});
}

void ScrollController::SetScrollPositionInstant(const Rectangle& inElement, bool inUseOffset) {
    SetScrollValue(GetTarget(inElement, inUseOffset));
}

void ScrollController::SetScrollPosition(const Rectangle& inElement, bool inUseOffset,
                                         std::function<void()> inOnFinished) {
    mStart = scroll->Position().y;
    mTarget = GetTarget(inElement, inUseOffset);
    mTime = 0;
    // A way of 0.5 at speed 2 takes 0.25 seconds.
    mScrollLength = std::abs(mTarget - mStart) / scrollSpeed;
    mOnFinished = std::move(inOnFinished);
    mLerping = true;
    Log::Info(fmt::format("Calculation:{} ", std::abs(mTarget - mStart)));
}

void ScrollController::OnUpdate() {
    if (!mLerping) return;
    mTime += Clock::FrameSeconds();
    // Without a way to go, the first update finishes the scroll.
    float share = mScrollLength > 0 ? std::min(1.0f, mTime / mScrollLength) : 1;
    SetScrollValue(mStart + (mTarget - mStart) * share);
    if (share < 1) return;
    mLerping = false;
    // Emptied before the call, so that the callback may start another scroll with its own
    // callback.
    if (auto onFinished = std::exchange(mOnFinished, nullptr)) onFinished();
}
