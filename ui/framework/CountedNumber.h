#pragma once

#include "platform/base/Ref.h"

#include <cstdint>
#include <functional>
#include <memory>
#include <string>

class Animator;

// A number on the screen that counts to its next value.
class CountedNumber {
public:
    // Returns whether the number grows. The first value is shown at once.
    bool SetTarget(int32_t inValue, const Ref<Animator>& inAnimator);
    // Lets the number count up with `inCount` particles. Each of them calls the returned function when it
    // arrives.
    std::function<void()> FollowParticles(int32_t inCount);
    int32_t GetTarget() const { return mTarget; }
    std::string Step(); // once a frame; returns the text to show

private:
    float GetShare() const; // of the way from the start
    int32_t GetShown() const;

    int32_t mStart = -1; // where it counts from
    int32_t mTarget = -1;
    float mTimer = 0;       // seconds
    int32_t mParticles = 0; // number of particles that it waits for
    std::shared_ptr<int32_t> mArrived;
};
