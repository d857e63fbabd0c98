#include "platform/base/GameMaths.h"

#include <cmath>

namespace GameUtility {

bool ApproximatelyZero(float inValue) { return std::abs(inValue) < 0.00001f; }

Colour ColorFromHEX(std::string_view inText) { return Colour::FromHtml(inText).value_or(Colour{1, 0, 1}); }

float GetColorDistance(const Colour& inColour, const Colour& inTarget) {
    return std::hypot(inColour.r - inTarget.r, inColour.g - inTarget.g, inColour.b - inTarget.b);
}
bool Approximatly(const Colour& inColour, const Colour& inTarget) {
    return GetColorDistance(inColour, inTarget) < 0.3f;
}

}
