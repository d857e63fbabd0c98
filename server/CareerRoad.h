#pragma once

#include <cstdint>

struct CareerXPUserData;
struct Rules;

namespace CareerRoad {

// What a step doesn't need goes into the next one.
void AddExperience(CareerXPUserData& ioXP, int32_t inGain, const Rules& inRules);

}
