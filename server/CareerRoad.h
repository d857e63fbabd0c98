#pragma once

#include <cstdint>

class Career;
struct CareerXPUserData;
struct Rules;

namespace CareerRoad {

// What a step doesn't need goes into the next one. Behind the last written one, more are made up.
void AddExperience(CareerXPUserData& ioXP, int32_t inGain, const Rules& inRules);

// The next step to be claimed, with its 1st or 2nd reward where one is to be chosen. False if it isn't
// reached or the choice is missing.
// Who has watched an advert gets money and influence twice.
bool Claim(Career& ioCareer, int32_t inStepID, int32_t inOption, bool inWatchedAd);
bool ClaimGenerated(Career& ioCareer, int32_t inOption, bool inWatchedAd);

}
