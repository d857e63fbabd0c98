#include "ui/framework/CountedNumber.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Animator.h"
#include "ui/framework/UISetters.h"

#include <cmath>

namespace {

constexpr float countSeconds = 0.5f;
constexpr float lossDelaySeconds = 0.2f; // a fall is seen before it is counted

}

bool CountedNumber::SetTarget(int32_t inValue, const Ref<Animator>& inAnimator) {
    if (mShown < 0) {
        mShown = mTarget = inValue;
        return false;
    }
    mTimer = countSeconds;
    int32_t change = inValue - std::exchange(mTarget, inValue);
    if (change < 0) mTimer += lossDelaySeconds;
    if (change != 0)
        GameUtility::ForEach(inAnimator, [&](Animator& animator) {
            animator.SetTrigger(change > 0 ? "StatChanged" : "StatRemoved");
        });
    return change > 0;
}

std::string CountedNumber::Step() {
    if (mTimer > 0) {
        mTimer -= Clock::UnscaledFrameSeconds();
        float share = Maths::Clamp01((countSeconds - mTimer) / countSeconds);
        if (mTimer > 0)
            return std::to_string(
                std::lround(static_cast<float>(mShown) + static_cast<float>(mTarget - mShown) * share));
        mShown = mTarget;
    }
    return std::to_string(mTarget);
}
