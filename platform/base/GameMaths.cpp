#include "platform/base/GameMaths.h"

#include "platform/base/Clock.h"
#include "platform/base/Maths.h"

#include <bit>
#include <cmath>

namespace GameUtility {

bool ApproximatelyZero(float inValue) { return std::abs(inValue) < 0.00001f; }

float LerpTowards(float inCurrent, float inTarget, float& ioVelocity, float inSmoothSeconds) {
    float seconds = Clock::FrameSeconds();
    float stepped = Maths::MoveTowards(inCurrent, inTarget, std::abs(inTarget - inCurrent) * seconds);
    float smoothed = Maths::SmoothDamp(inCurrent, inTarget, ioVelocity, inSmoothSeconds, seconds);
    return Maths::Lerp(inCurrent, stepped, Maths::InverseLerp(inCurrent, inTarget, smoothed));
}

Colour ColorFromHEX(std::string_view inText) { return Colour::FromHtml(inText).value_or(Colour{1, 0, 1}); }

float GetColorDistance(const Colour& inColour, const Colour& inTarget) {
    return std::hypot(inColour.r - inTarget.r, inColour.g - inTarget.g, inColour.b - inTarget.b);
}
bool Approximatly(const Colour& inColour, const Colour& inTarget) {
    return GetColorDistance(inColour, inTarget) < 0.3f;
}

}

namespace ExtensionMethodsUtility {

glm::vec2 Rotate(const glm::vec2& inVector, float inDegrees) {
    float angle = inDegrees * 0.017453292f;
    float sine = std::sin(angle);
    float cosine = std::cos(angle);
    return {cosine * inVector.x - sine * inVector.y, sine * inVector.x + cosine * inVector.y};
}

}
