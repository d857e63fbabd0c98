#pragma once

#include "platform/base/Ref.h"

#include <cstdint>
#include <string>

class Animator;

// A number on the screen that counts to its next value.
class CountedNumber {
public:
    // False if it hasn't grown. The first value is simply there.
    bool SetTarget(int32_t inValue, const Ref<Animator>& inAnimator);
    int32_t GetTarget() const { return mTarget; }
    std::string Step(); // once a frame; as it reads now

private:
    int32_t mShown = -1;
    int32_t mTarget = -1;
    float mTimer = 0; // seconds
};
