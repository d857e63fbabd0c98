#pragma once
// The sets of weekly and of daily objectives.

#include "economy/RewardDatabases.h"

class Career;

namespace Objectives {

enum class Period { Week, Day };

// If the set has run out, pays for the objectives that were reached and draws the next set.
void Refresh(Period inPeriod, Career& ioCareer);
// False if there is nothing to claim.
bool Claim(Period inPeriod, int32_t inObjectiveID, Career& ioCareer);
// For developers: changes the statistics so that the objective is just reached.
void Complete(Period inPeriod, int32_t inObjectiveID, Career& ioCareer);

}
