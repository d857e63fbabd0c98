#pragma once
// Interpolation and similar calculations, in single precision like all of the game's curves and random picks.

#include <algorithm>
#include <cmath>
#include <limits>

namespace Maths {

inline float Clamp01(float inValue) { return std::clamp(inValue, 0.0f, 1.0f); }

// The share is kept between 0 and 1.
inline float Lerp(float inFrom, float inTo, float inShare) {
    return inFrom + (inTo - inFrom) * Clamp01(inShare);
}
// The share at which Lerp gives the value; 0 where both ends are the same.
inline float InverseLerp(float inFrom, float inTo, float inValue) {
    return inFrom == inTo ? 0 : Clamp01((inValue - inFrom) / (inTo - inFrom));
}

inline float MoveTowards(float inCurrent, float inTarget, float inMaxStep) {
    if (std::abs(inTarget - inCurrent) <= inMaxStep) return inTarget;
    return inCurrent + std::copysign(1.0f, inTarget - inCurrent) * inMaxStep;
}

// A critically damped spring: gets to the target in about the given time, without passing it. The velocity is
// the spring's own, kept by the caller from step to step.
inline float SmoothDamp(float inCurrent, float inTarget, float& ioVelocity, float inSmoothSeconds,
                        float inSeconds) {
    float pull = 2 / std::max(0.0001f, inSmoothSeconds);
    float x = pull * inSeconds;
    float decay = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float gap = inCurrent - inTarget;
    float step = (ioVelocity + pull * gap) * inSeconds;
    float value = inTarget + (gap + step) * decay;
    ioVelocity = (ioVelocity - pull * step) * decay;
    bool isPast = gap < 0 ? value > inTarget : value <= inTarget;
    if (isPast) ioVelocity = 0;
    return isPast ? inTarget : value;
}

// Equal but for the last digit or two.
inline bool Approximately(float inA, float inB) {
    float tolerance = std::max(1e-6f * std::max(std::abs(inA), std::abs(inB)),
                               8 * std::numeric_limits<float>::denorm_min());
    return std::abs(inB - inA) < tolerance;
}

}
