#include "platform/base/GameMaths.h"

#include "platform/base/Maths.h"

#include <bit>
#include <cmath>

namespace GameUtility {

int32_t IntMoveTowards(int32_t inCurrent, int32_t inTarget) {
    return inCurrent + (inTarget > inCurrent) - (inTarget < inCurrent);
}
bool IsPowerOf2(uint32_t inValue) { return std::has_single_bit(inValue); }
bool ApproximatelyZero(float inValue) { return std::abs(inValue) < 0.00001f; }

Colour ColorFromHEX(std::string_view inText) { return Colour::FromHtml(inText).value_or(Colour{1, 0, 1}); }

Colour ColorMoveTowards(const Colour& inColour, const Colour& inTarget, float inMaxStep) {
    return {Maths::MoveTowards(inColour.r, inTarget.r, inMaxStep),
            Maths::MoveTowards(inColour.g, inTarget.g, inMaxStep),
            Maths::MoveTowards(inColour.b, inTarget.b, inMaxStep),
            Maths::MoveTowards(inColour.a, inTarget.a, inMaxStep)};
}

float GetColorDistance(const Colour& inColour, const Colour& inTarget) {
    return std::hypot(inColour.r - inTarget.r, inColour.g - inTarget.g, inColour.b - inTarget.b);
}
bool Approximatly(const Colour& inColour, const Colour& inTarget) {
    return GetColorDistance(inColour, inTarget) < 0.3f;
}

glm::vec3 CustomNormalize(const glm::vec3& inVector) {
    float square = inVector.x * inVector.x + inVector.y * inVector.y + inVector.z * inVector.z;
    auto length = static_cast<float>(std::sqrt(static_cast<double>(square)));
    return length > 0.00001f ? inVector / length : glm::vec3(0);
}

glm::vec3 GetPointInsideBounds(const glm::vec2& inPoint, const glm::vec3& inMin, const glm::vec3& inMax) {
    return {inMin.x + inPoint.x * (inMax.x - inMin.x), 0, inMin.z + inPoint.y * (inMax.z - inMin.z)};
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
