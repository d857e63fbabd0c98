#pragma once

#include "ui/framework/EasingUtility.h"

// A number that eases to a new value, after a delay, in game time. Its owner calls Update in each frame.
class AnimatedFloat {
public:
    CLASS_ENUM(State, Idle, Animating)
    CLASS_ENUM(Animation, Animate, DontAnimate)
    using Easing = EasingUtility::Easing;

    explicit AnimatedFloat(float inValue = 0)
        : mValue(inValue), mPreviousValue(inValue), mTargetValue(inValue) {}

    // Times are in seconds. Delay, duration and curve are kept for later calls that don't give them.
    void SetValue(float inValue, Animation inAnimation, float inDelay, float inDuration, Easing inCurve);
    void SetValue(float inStart, float inTarget, Animation inAnimation, float inDelay, float inDuration,
                  Easing inCurve);
    void SetValue(float inValue, Animation inAnimation = Animation::Animate);
    void SetValueNoAnimation(float inValue) { mValue = inValue; } // a running animation continues
    void FinishAnimation();
    void Update();

    void SetCurve(Easing inCurve) { mCurve = inCurve; }
    void SetAnimationDelay(float inSeconds) { mAnimationDelay = inSeconds; }
    void SetAnimationDuration(float inSeconds) { mAnimationDuration = inSeconds; }
    void SetState(State inState);

    float Value() const { return mValue; }
    // How far the value is on its way to the target, from 0 to 1. Only valid once a target has been set.
    float Value01() const { return (mValue - mPreviousValue) / (mTargetValue - mPreviousValue); }
    float TargetValue() const { return mTargetValue; }
    State GetState() const { return mState; }

private:
    State mState = State::Idle;
    float mStateTimer = 0;
    Easing mCurve = Easing::Linear;
    float mAnimationDelay = 0;
    float mAnimationDuration = 1;
    float mValue;
    float mPreviousValue; // where the animation began
    float mTargetValue;
};
