#pragma once
// Small questions about numbers and colours that several screens ask.

#include "platform/base/Colour.h"

#include <string_view>

namespace GameUtility {

bool ApproximatelyZero(float inValue); // within a hundred-thousandth

// Magenta for what is no colour.
Colour ColorFromHEX(std::string_view inText);
// Over red, green and blue.
float GetColorDistance(const Colour& inColour, const Colour& inTarget);
// Too close for two kits in one match.
bool Approximatly(const Colour& inColour, const Colour& inTarget);
}
