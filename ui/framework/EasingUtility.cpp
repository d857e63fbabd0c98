/*
 * Computes easing curves from ten In functions. Share splits a curve's number into family and
 * variant, and derives Out, InOut and OutIn by mirroring and halving the In function. Both
 * EaseByType functions then scale that share to the way from start to end.
 */
#include "ui/framework/EasingUtility.h"

#include "platform/base/Maths.h"

#include <cmath>

namespace {

constexpr float pi = 3.1415927f;

// The In curve of each family; the others are derived from it.
float Power(float inT, int inPower) {
    float value = inT;
    for (int i = 1; i < inPower; i++)
        value *= inT;
    return value;
}
float Quad(float inT) { return Power(inT, 2); }
float Cubic(float inT) { return Power(inT, 3); }
float Quart(float inT) { return Power(inT, 4); }
float Quint(float inT) { return Power(inT, 5); }
float Sin(float inT) { return 1 - std::cos(inT * pi / 2); }
// Starts at 2^-10, about 0.001, and not exactly at 0.
float Exp(float inT) { return std::exp2(10 * (inT - 1)); }
float Circ(float inT) { return 1 - std::sqrt(1 - inT * inT); }
float Elastic(float inT) {
    // One swing takes 0.3 of t. The shift of 0.075 is a quarter of that, which makes the curve end
    // at 1.
    constexpr float turn = 6.2831855f / 0.3f;
    float a = inT - 1;
    return -std::exp2(10 * a) * std::sin((a - 0.075f) * turn);
}
// Dips below 0 before it rises: 0.5 gives about -0.088.
float Back(float inT) { return inT * inT * (2.70158f * inT - 1.70158f); }
float Bounce(float inT) {
    constexpr struct {
        float end, shift, offset;
    } bounces[] = {{4 / 11.0f, 0, 0},
                   {8 / 11.0f, 6 / 11.0f, 0.75f},
                   {10 / 11.0f, 9 / 11.0f, 0.9375f},
                   {INFINITY, 21 / 22.0f, 0.984375f}};
    // The arcs describe the Out curve, so t runs backwards. An inT of 0.5 falls into the second
    // arc and gives 1 - 0.765625, about 0.234.
    float t = 1 - inT;
    for (auto& [end, shift, offset] : bounces)
        if (t < end) return 1 - (7.5625f * (t - shift) * (t - shift) + offset);
    return 1 - t;
}

using Curve = float (*)(float);
// Must keep the order of Easing, with four numbers to a family: OutBack is 38, so 37 / 4 picks
// entry 9, Back, and 37 % 4 gives 1, Out.
constexpr Curve families[] = {Quad, Cubic, Quart, Quint, Sin, Exp, Circ, Elastic, Bounce, Back};

float Out(Curve inIn, float inT) { return 1 - inIn(1 - inT); }

}

float EasingUtility::Share(Easing inCurve, float inT) {
    int number = static_cast<int>(inCurve);
    if (number < 1 || number > 40) return number == 0 ? inT : 0;
    Curve in = families[(number - 1) / 4];
    bool isFirstHalf = inT < 0.5f;
    switch ((number - 1) % 4) {
    case 0:
        return in(inT);
    case 1:
        return Out(in, inT);
    case 2:
        // InOutQuad gives 0.125 at 0.25 and 0.875 at 0.75; the halves meet at 0.5.
        return isFirstHalf ? in(2 * inT) / 2 : 0.5f + Out(in, 2 * inT - 1) / 2;
    default:
        // The sine's is the mirror image of its InOut.
        if (in == Sin) return 2 * inT - (0.5f - 0.5f * std::cos(pi * inT));
        return isFirstHalf ? Out(in, 2 * inT) / 2 : 0.5f + in(2 * inT - 1) / 2;
    }
}

float EasingUtility::EaseByType(Easing inCurve, float inStart, float inEnd, float inT) {
    // Without this check an unknown curve would give inStart, because Share returns 0 for it.
    if (Number(inCurve) < 0 || Number(inCurve) > 40) return 0;
    return inStart + (inEnd - inStart) * Share(inCurve, Maths::Clamp01(inT));
}

glm::vec3 EasingUtility::EaseByType(Easing inCurve, const glm::vec3& inStart, const glm::vec3& inEnd,
                                    float inT) {
    if (Number(inCurve) < 0 || Number(inCurve) > 40) return glm::vec3(0);
    return inStart + (inEnd - inStart) * Share(inCurve, inT);
}
