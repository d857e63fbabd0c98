/*
 * Moves a number towards a target over time, along an easing curve. The longer SetValue overloads
 * store their timings and end in the one with two arguments, which alone decides whether an
 * animation starts. Update then advances the timer and closes with FinishAnimation, so the value
 * lands exactly on the target.
 */
#include "ui/framework/AnimatedFloat.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"

using Maths::Approximately;

void AnimatedFloat::SetState(State inState) {
    mState = inState;
    mStateTimer = 0;
}

void AnimatedFloat::SetValue(float inValue, Animation inAnimation, float inDelay, float inDuration,
                             Easing inCurve) {
    mCurve = inCurve;
    mAnimationDelay = inDelay;
    mAnimationDuration = inDuration;
    SetValue(inValue, inAnimation);
}

void AnimatedFloat::SetValue(float inStart, float inTarget, Animation inAnimation, float inDelay,
                             float inDuration, Easing inCurve) {
    mValue = mPreviousValue = mTargetValue = inStart;
    SetValue(inTarget, inAnimation, inDelay, inDuration, inCurve);
}

void AnimatedFloat::SetValue(float inValue, Animation inAnimation) {
    if (inAnimation == Animation::DontAnimate) {
        if (Approximately(inValue, mValue)) return;
        SetState(State::Idle);
        mValue = inValue;
        return;
    }
    // Asking for the same target again midway isn't skipped: it starts over from the current
    // value, delay included.
    if (Approximately(inValue, mTargetValue) && Approximately(mValue, mTargetValue)) return;
    mTargetValue = inValue;
    mPreviousValue = mValue;
    SetState(State::Animating);
}

void AnimatedFloat::FinishAnimation() {
    mValue = mTargetValue;
    SetState(State::Idle);
}

void AnimatedFloat::Update() {
    if (mState != State::Animating) return;
    mStateTimer += Clock::FrameSeconds();
    if (mStateTimer <= mAnimationDelay) return;
    // With a delay of 0.5, a duration of 2 and a timer of 1.5 the share is 0.5. A duration of 0
    // jumps to the end instead of dividing by zero.
    float share =
        mAnimationDuration > 0 ? Maths::Clamp01((mStateTimer - mAnimationDelay) / mAnimationDuration) : 1;
    mValue = EasingUtility::EaseByType(mCurve, mPreviousValue, mTargetValue, share);
    if (Approximately(share, 1)) FinishAnimation();
}
