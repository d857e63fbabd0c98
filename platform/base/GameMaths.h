#pragma once
// Small steps with numbers, colours and points that several screens share.

#include "platform/base/Colour.h"

#include <cstdint>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>
#include <string_view>

namespace GameUtility {

bool ApproximatelyZero(float inValue); // within a hundred-thousandth

// One frame of a bar that fills smoothly. The velocity is kept by the caller from frame to frame.
float LerpTowards(float inCurrent, float inTarget, float& ioVelocity, float inSmoothSeconds);

// Magenta for what is no colour.
Colour ColorFromHEX(std::string_view inText);
// Over red, green and blue.
float GetColorDistance(const Colour& inColour, const Colour& inTarget);
// Too close for two kits in one match.
bool Approximatly(const Colour& inColour, const Colour& inTarget);
}

namespace ExtensionMethodsUtility {

glm::vec2 Rotate(const glm::vec2& inVector, float inDegrees);
}
