#pragma once
// Small calculations with numbers, colours and points that several screens share.

#include "platform/base/Colour.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string_view>

namespace GameUtility {

int32_t IntMoveTowards(int32_t inCurrent, int32_t inTarget); // by 1
bool IsPowerOf2(uint32_t inValue);
bool ApproximatelyZero(float inValue); // within a hundred-thousandth

// Magenta if the text isn't a colour.
Colour ColorFromHEX(std::string_view inText);
Colour ColorMoveTowards(const Colour& inColour, const Colour& inTarget, float inMaxStep);
// In red, green and blue; alpha doesn't count.
float GetColorDistance(const Colour& inColour, const Colour& inTarget);
// Whether they are too similar for two kits in one match.
bool Approximatly(const Colour& inColour, const Colour& inTarget);

// The vector with length 1, or zero if it has hardly any length.
glm::vec3 CustomNormalize(const glm::vec3& inVector);
// A point on the ground (height 0) of a box, given as shares, 0 to 1, of its width and depth.
glm::vec3 GetPointInsideBounds(const glm::vec2& inPoint, const glm::vec3& inMin, const glm::vec3& inMax);
}

namespace ExtensionMethodsUtility {

glm::vec2 Rotate(const glm::vec2& inVector, float inDegrees); // counterclockwise
}
