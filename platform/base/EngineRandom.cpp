/*
 * Draws random numbers from one counter that the whole program shares: both Range functions call
 * Next, and InsideUnitCircle calls Range. The same seed followed by the same calls gives the same
 * values.
 */
#include "platform/base/EngineRandom.h"

#include "platform/base/Clock.h"

#include <cmath>
#include <glm/vec2.hpp>
#include <optional>
#include <stdexcept>

namespace EngineRandom {
namespace {

// Empty until Seed or the first draw sets it.
std::optional<uint64_t> state;

// SplitMix64: a counter whose bits are mixed so well that one value doesn't reveal the next.
uint32_t Next() {
    if (!state) state = static_cast<uint64_t>(Clock::DeviceUtcNow().ticks);
    uint64_t bits = *state += 0x9E3779B97F4A7C15;
    bits = (bits ^ bits >> 30) * 0xBF58476D1CE4E5B9;
    bits = (bits ^ bits >> 27) * 0x94D049BB133111EB;
    return static_cast<uint32_t>(bits >> 32);
}

}

int32_t Range(int32_t inMin, int32_t inEnd) {
    if (inEnd <= inMin) throw std::out_of_range("There is nothing to pick from");
    auto count = static_cast<uint64_t>(static_cast<int64_t>(inEnd) - inMin);
    // Scales 32 random bits to the count and keeps the whole part: for 10 to 14 the count is 4,
    // and a draw of 2^31 gives 2, so 12. The 64-bit arithmetic holds even the widest range.
    return static_cast<int32_t>(inMin + static_cast<int64_t>(Next() * count >> 32));
}

float Range(float inMin, float inMax) {
    constexpr uint32_t steps = (1 << 24) - 1; // what a float holds exactly
    return std::lerp(inMin, inMax, static_cast<float>(Next() & steps) / steps);
}

glm::vec2 InsideUnitCircle() {
    while (true) {
        glm::vec2 point(Range(-1.0f, 1.0f), Range(-1.0f, 1.0f));
        // Points in the square's corners are drawn again, which keeps the circle evenly covered.
        if (point.x * point.x + point.y * point.y <= 1) return point;
    }
}

void Seed(uint64_t inSeed) { state = inSeed; }

}
