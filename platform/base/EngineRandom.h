#pragma once
// Random numbers of which nothing hangs: sparkles, invented fans, the seed of a match. Every value is as
// likely as the next, and a whole-number range leaves out its upper end. RandomUtility.h is the other
// unseeded source, with other odds; don't use one for the other.

#include <cstdint>
#include <glm/fwd.hpp>

namespace EngineRandom {

int32_t Range(int32_t inMin, int32_t inEnd);
// Both ends can come up.
float Range(float inMin, float inMax);
glm::vec2 InsideUnitCircle();

// Seeded from the clock until then.
void Seed(uint64_t inSeed);

}
