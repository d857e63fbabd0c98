#pragma once
// Random numbers that never have to be repeated: for sparkles, invented fans, the seed of a match. All values
// are equally likely, and a whole-number range excludes its upper end. RandomUtility.h is the other unseeded
// source, with other odds; don't use one for the other.

#include <cstdint>
#include <glm/fwd.hpp>

namespace EngineRandom {

int32_t Range(int32_t inMin, int32_t inEnd);
// Includes both ends.
float Range(float inMin, float inMax);
glm::vec2 InsideUnitCircle();

// Without this call, the clock is the seed.
void Seed(uint64_t inSeed);

}
