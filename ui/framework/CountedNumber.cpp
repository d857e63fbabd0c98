/*
 * Moves a shown number from mStart to mTarget, either by time or by the share of particles that
 * have arrived. SetTarget starts a count, FollowParticles can then tie it to particles, and Step
 * advances and ends it.
 */
#include "ui/framework/CountedNumber.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Animator.h"
#include "ui/framework/UISetters.h"

namespace {

constexpr float countSeconds = 0.5f;
constexpr float lossDelaySeconds = 0.2f; // the loss animation starts before the number changes
constexpr float longestFlight = 4;       // seconds; particles may be gone with their screen

}

bool CountedNumber::SetTarget(int32_t inValue, const Ref<Animator>& inAnimator) {
    // A negative start stands for no value yet, so real values must be 0 or more.
    if (mStart < 0) {
        mStart = mTarget = inValue;
        return false;
    }
    if (inValue == mTarget) return false; // it may still be counting
    // Read before mTarget changes, so that an interrupted count continues from the number on the
    // screen.
    mStart = GetShown();
    bool isGain = inValue > std::exchange(mTarget, inValue);
    mTimer = isGain ? countSeconds : countSeconds + lossDelaySeconds;
    mParticles = 0;
    GameUtility::ForEach(
        inAnimator, [&](Animator& animator) { animator.SetTrigger(isGain ? "StatChanged" : "StatRemoved"); });
    return isGain;
}

std::function<void()> CountedNumber::FollowParticles(int32_t inCount) {
    // Call this after SetTarget, which resets the timer and the particle count.
    mTimer = longestFlight;
    mParticles = inCount;
    mArrived = std::make_shared<int32_t>(0);
    // Late particles of an earlier flight raise their own old counter, not the new one.
    return [arrived = mArrived] { (*arrived)++; };
}

float CountedNumber::GetShare() const {
    if (mTimer <= 0) return 1;
    if (mParticles > 0) return static_cast<float>(*mArrived) / static_cast<float>(mParticles);
    // A loss starts the timer at 0.7, so the share stays clamped to 0 for 0.2 seconds. With 0.25
    // left it is 0.5, and 200 to 100 shows 150.
    return Maths::Clamp01((countSeconds - mTimer) / countSeconds);
}

int32_t CountedNumber::GetShown() const {
    return mStart + Numbers::Round(static_cast<float>(mTarget - mStart) * GetShare());
}

std::string CountedNumber::Step() {
    if (mTimer > 0) mTimer -= Clock::UnscaledFrameSeconds();
    if (GetShare() >= 1) mTimer = 0;
    return std::to_string(GetShown());
}
