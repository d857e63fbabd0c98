#pragma once

#include "backend/contract/FootballerFunctions.h"

class Career;
struct CareerXPUserData;
struct Rules;

namespace CareerRoad {

// What a step doesn't need goes into the next one. Behind the last written one, more are made up.
void AddExperience(CareerXPUserData& ioXP, int32_t inGain, const Rules& inRules);

// The next step to be claimed, with its 1st or 2nd reward where one is to be chosen. Nothing happens if it
// isn't reached or the choice is missing. Who has watched an advert gets money and influence twice.
// A pack is opened at once and returned; without room in the squad it is kept for later.
using OpenedPack = std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult>;
OpenedPack Claim(Career& ioCareer, int32_t inStepID, int32_t inOption, bool inWatchedAd);
OpenedPack ClaimGenerated(Career& ioCareer, int32_t inOption, bool inWatchedAd);

}
