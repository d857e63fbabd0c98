#pragma once
// Small steps with numbers, colours and points that several screens share.

#include "platform/base/Colour.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string_view>

namespace GameUtility {

int32_t IntMoveTowards(int32_t inCurrent, int32_t inTarget); // by 1
bool IsPowerOf2(uint32_t inValue);
bool ApproximatelyZero(float inValue); // within a hundred-thousandth

// Magenta for what is no colour.
Colour ColorFromHEX(std::string_view inText);
Colour ColorMoveTowards(const Colour& inColour, const Colour& inTarget, float inMaxStep);
// Over red, green and blue.
float GetColorDistance(const Colour& inColour, const Colour& inTarget);
// Too close for two kits in one match.
bool Approximatly(const Colour& inColour, const Colour& inTarget);

// Of length 1, or zero for next to none.
glm::vec3 CustomNormalize(const glm::vec3& inVector);
// Where a point of a plan, 0 to 1 in both directions, lies on the ground of a box.
glm::vec3 GetPointInsideBounds(const glm::vec2& inPoint, const glm::vec3& inMin, const glm::vec3& inMax);
}

namespace ExtensionMethodsUtility {

glm::vec2 Rotate(const glm::vec2& inVector, float inDegrees); // against the clock
}
