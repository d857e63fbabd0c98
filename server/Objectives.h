#pragma once
// The sets of objectives of a week and of a day.

#include "economy/RewardDatabases.h"

class Career;

namespace Objectives {

enum class Period { Week, Day };

// Ends the set that has run out: what was reached in it is paid. Then draws the next one.
void Refresh(Period inPeriod, Career& ioCareer);
// False if there is nothing to claim.
bool Claim(Period inPeriod, int32_t inObjectiveID, Career& ioCareer);
// For developers: the user has done just enough for it.
void Complete(Period inPeriod, int32_t inObjectiveID, Career& ioCareer);

}
