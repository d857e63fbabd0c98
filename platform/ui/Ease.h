#pragma once
// How a movement begins and ends; shares from 0 to 1.

#include "platform/base/Enum.h"

// Out: starts fast and slows down, to enter. In: starts slowly, to leave. InOut: both, to travel. Back: like
// Out, with a slight overshoot.
ENUM(EaseKind, Linear, Out, In, InOut, Back, Step)

inline float Ease(EaseKind inKind, float inShare) {
    float rest = 1 - inShare;
    switch (inKind) {
    case EaseKind::Out:
        return 1 - rest * rest * rest;
    case EaseKind::In:
        return inShare * inShare * inShare;
    case EaseKind::InOut:
        return inShare < 0.5f ? 4 * inShare * inShare * inShare : 1 - 4 * rest * rest * rest;
    case EaseKind::Back:
        return 1 - rest * rest * (2.70158f * rest - 1.70158f);
    case EaseKind::Step:
        return inShare < 1 ? 0.0f : 1.0f;
    case EaseKind::Linear:
        break;
    }
    return inShare;
}
