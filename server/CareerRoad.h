#pragma once

#include "backend/contract/FootballerFunctions.h"

class Career;
struct CareerXPUserData;
struct Rules;

namespace CareerRoad {

// Experience beyond what a step needs counts for the next one. After the last step of the database, more are
// generated.
void AddExperience(CareerXPUserData& ioXP, int32_t inGain, const Rules& inRules);

// Claims the next step. Where it offers a choice, `inOption` is 1 for the first reward and 2 for the second.
// Nothing happens if the step isn't reached or the choice is missing. A watched advert doubles money and
// influence. A pack is opened at once and returned; without room in the squad it is kept for later.
using OpenedPack = std::shared_ptr<PlayFabInterfaces::OpenFootballerPackResult>;
OpenedPack Claim(Career& ioCareer, int32_t inStepID, int32_t inOption, bool inWatchedAd);
OpenedPack ClaimGenerated(Career& ioCareer, int32_t inOption, bool inWatchedAd);

}
