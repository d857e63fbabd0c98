/*
 * Turns fractions from a SeededRandom into ranges, whole numbers and coin flips. Each pick here
 * takes one NextDouble, so the order of calls decides which pick gets which number.
 */
#include "platform/base/RandomUtility.h"

#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"

#include <algorithm>
#include <fmt/format.h>

namespace RandomUtility {

SeededRandom& GlobalRandom() {
    static SeededRandom generator = SeededRandom::FromClock();
    return generator;
}

// Between 0 and 2, a value of 0.4 rounds to 0, 0.6 and 1.4 round to 1, and 1.6 to 2, so 1 has
// twice the span of either end.
int32_t GetRandomRange(int32_t inMin, int32_t inMax, SeededRandom& inGenerator) {
    float value = GetRandomRange(static_cast<float>(inMin), static_cast<float>(inMax), inGenerator);
    // The largest int32 has no exact float: it comes out one higher.
    return Numbers::Round(std::min<double>(value, std::max(inMin, inMax)));
}
float GetRandomRange(float inMin, float inMax, SeededRandom& inGenerator) {
    return Maths::Lerp(inMin, inMax, GetRandom01(inGenerator));
}
float GetRandom01(SeededRandom& inGenerator) { return static_cast<float>(inGenerator.NextDouble()); }
bool GetCoinFlip(SeededRandom& inGenerator) { return GetRandom01(inGenerator) > 0.5f; }

}
