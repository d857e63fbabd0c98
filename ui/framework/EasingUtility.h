#pragma once
// Easing curves: ways to get from a start to an end while t goes from 0 to 1. Scenes and settings store the
// number of a curve.
//
//     float height = EasingUtility::EaseByType(EasingUtility::Easing::OutBack, 0, 200, t);
//     float same = EasingUtility::OutBack(0, 200, t);          // t may be below 0 or above 1

#include "platform/base/Enum.h"

#include <glm/vec3.hpp>

namespace EasingUtility {

ENUM(Easing, Linear, InQuad, OutQuad, InOutQuad, OutInQuad, InCubic, OutCubic, InOutCubic, OutInCubic,
     InQuart, OutQuart, InOutQuart, OutInQuart, InQuint, OutQuint, InOutQuint, OutInQuint, InSin, OutSin,
     InOutSin, OutInSin, InExp, OutExp, InOutExp, OutInExp, InCirc, OutCirc, InOutCirc, OutInCirc, InElastic,
     OutElastic, InOutElastic, OutInElastic, InBounce, OutBounce, InOutBounce, OutInBounce, InBack, OutBack,
     InOutBack, OutInBack)

// 0 for an unknown curve. This one clamps t to 0 to 1, the one for vectors doesn't.
float EaseByType(Easing inCurve, float inStart, float inEnd, float inT);
glm::vec3 EaseByType(Easing inCurve, const glm::vec3& inStart, const glm::vec3& inEnd, float inT);

// The share of the way that is covered at t.
float Share(Easing inCurve, float inT);

#define EASING(Name)                                                                                         \
    inline float Name(float inStart, float inEnd, float inT) {                                               \
        return inStart + (inEnd - inStart) * Share(Easing::Name, inT);                                       \
    }                                                                                                        \
    inline glm::vec3 Name(const glm::vec3& inStart, const glm::vec3& inEnd, float inT) {                     \
        return inStart + (inEnd - inStart) * Share(Easing::Name, inT);                                       \
    }
#define EASING_FAMILY(Name) EASING(In##Name) EASING(Out##Name) EASING(InOut##Name) EASING(OutIn##Name)
EASING(Linear)
EASING_FAMILY(Quad)
EASING_FAMILY(Cubic)
EASING_FAMILY(Quart)
EASING_FAMILY(Quint)
EASING_FAMILY(Sin)
EASING_FAMILY(Exp)
EASING_FAMILY(Circ)
EASING_FAMILY(Elastic)
EASING_FAMILY(Bounce)
EASING_FAMILY(Back)
#undef EASING_FAMILY
#undef EASING

}
