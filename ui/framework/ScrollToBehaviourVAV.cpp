/*
 * Moves a list's content to a chosen element along an easing curve. SetScrollTarget stores the
 * request; OnUpdate advances the timer, measures the way once, and moves the content between the
 * two offsets.
 */
#include "ui/framework/ScrollToBehaviourVAV.h"

#include "platform/base/Clock.h"

#include <glm/geometric.hpp>

COMPONENT_TYPE(ScrollToBehaviourVAV)

void ScrollToBehaviourVAV::OnEnter() {
    mScrollTarget = nullptr;
    // The timer advances only while there is a target, so the wait begins with the first target
    // and not on entering.
    mScrollTimer = -scrollDelay;
}

void ScrollToBehaviourVAV::SetScrollTarget(Rectangle& inTarget, Mode inMode, bool inInstantUpdate,
                                           std::function<void()> inOnComplete, float inYOffset) {
    mScrollTarget = inTarget;
    mMode = inMode;
    mOnComplete = std::move(inOnComplete);
    mYOffset = inYOffset;
    mIsMeasured = false;
    // Keeps what is left of the wait, but restarts a movement that has already begun.
    mScrollTimer = std::min(mScrollTimer, 0.0f);
    if (!inInstantUpdate) return;
    // Puts the timer at or past the end, even with a scrollTime of 0, so that this OnUpdate
    // finishes the movement.
    mScrollTimer = std::max(1.0f, scrollTime);
    OnUpdate();
}

void ScrollToBehaviourVAV::OnUpdate() {
    if (!mScrollTarget) return;
    mScrollTimer += Clock::FrameSeconds();
    float share = EasingUtility::EaseByType(easingMode, 0, 1, mScrollTimer / scrollTime);
    if (share < 0) return;
    if (!std::exchange(mIsMeasured, true)) Measure();
    scrollRect->Content().SetOffset(mStartPosition +
                                    (mTargetPosition - mStartPosition) * std::min(share, 1.0f));
    // A way shorter than 5 is completed at once.
    if (mScrollTimer < scrollTime && glm::distance(mStartPosition, mTargetPosition) >= 5) return;
    mScrollTarget = nullptr;
    // Called through a copy, because SetScrollTarget replaces mOnComplete while the callback may
    // still be running.
    if (auto onComplete = mOnComplete) onComplete(); // it may set the next target
}

void ScrollToBehaviourVAV::Measure() {
    // The positions read below have to come from an up-to-date layout.
    Rectangle::LayOutAll();
    const Rectangle& view = Rectangle::Of(scrollRect->GetObject());
    const Rectangle& content = scrollRect->Content();
    mStartPosition = content.Offset();
    mTargetPosition =
        view.PointFromWorld(content.Position()) - view.PointFromWorld(mScrollTarget->Position());
    mTargetPosition.y += mYOffset;
    if (mMode == Mode::Vertical)
        mTargetPosition = {mStartPosition.x, mTargetPosition.y - centeringOffset * viewPort->Height()};
    else
        mTargetPosition = {mTargetPosition.x - centeringOffset * viewPort->Width(), mStartPosition.y};
    // Near the ends of the list it stops earlier.
    scrollRect->Content().SetOffset(mTargetPosition);
    // The content stands at the target just for this question; OnUpdate sets its real offset right
    // afterwards.
    mTargetPosition += scrollRect->WayBack();
}
