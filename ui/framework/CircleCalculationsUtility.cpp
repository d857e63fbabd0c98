/*
 * Moves the first circle to and fro with the game clock and computes the area of a circle segment.
 */
#include "ui/framework/CircleCalculationsUtility.h"

#include "platform/base/Clock.h"

#include <cmath>

COMPONENT_TYPE(CircleCalculationsUtility)

std::array<CircleCalculationsUtility::Circle, 2> CircleCalculationsUtility::circles;

float CircleCalculationsUtility::GetLensArea(float inRadius, float inDistance) {
    // The distance must not exceed the radius, or acos gives NaN. Radius 1 gives about 1.57 at
    // distance 0, and 0 at distance 1.
    return inRadius * inRadius * std::acos(inDistance / inRadius) -
           inDistance * std::sqrt(inRadius * inRadius - inDistance * inDistance);
}

void CircleCalculationsUtility::Step() {
    circles[0].center = glm::vec2(std::sin(static_cast<float>(Clock::GameSeconds())));
}
