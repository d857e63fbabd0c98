#include "ui/framework/CountedNumber.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Animator.h"
#include "ui/framework/UISetters.h"

#include <cmath>

namespace {

constexpr float countSeconds = 0.5f;
constexpr float lossDelaySeconds = 0.2f; // a fall is seen before it is counted
constexpr float longestFlight = 4;       // seconds; particles may be gone with their screen

}

bool CountedNumber::SetTarget(int32_t inValue, const Ref<Animator>& inAnimator) {
    if (mShown < 0) {
        mShown = mTarget = inValue;
        return false;
    }
    mTimer = countSeconds;
    mParticles = 0;
    int32_t change = inValue - std::exchange(mTarget, inValue);
    if (change < 0) mTimer += lossDelaySeconds;
    if (change != 0)
        GameUtility::ForEach(inAnimator, [&](Animator& animator) {
            animator.SetTrigger(change > 0 ? "StatChanged" : "StatRemoved");
        });
    return change > 0;
}

std::function<void()> CountedNumber::FollowParticles(int32_t inCount) {
    mTimer = longestFlight;
    mParticles = inCount;
    mArrived = std::make_shared<int32_t>(0);
    return [arrived = mArrived] { (*arrived)++; };
}

float CountedNumber::GetShare() const {
    if (mTimer <= 0) return 1;
    if (mParticles > 0) return static_cast<float>(*mArrived) / static_cast<float>(mParticles);
    return Maths::Clamp01((countSeconds - mTimer) / countSeconds);
}

std::string CountedNumber::Step() {
    if (mTimer > 0) {
        mTimer -= Clock::UnscaledFrameSeconds();
        float share = GetShare();
        if (share < 1)
            return std::to_string(
                std::lround(static_cast<float>(mShown) + static_cast<float>(mTarget - mShown) * share));
        mShown = mTarget;
        mTimer = 0;
    }
    return std::to_string(mTarget);
}
