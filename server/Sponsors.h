#pragma once

#include "economy/SponsorDatabase.h"

class Career;
struct SponsorUserData;

namespace Sponsors {

// Two new offers. A new club begins with those who lead it through the game; then they are for its league,
// one that pays more at once and one with the higher bonus.
void DrawOptions(SponsorUserData& outSponsors, Career& ioCareer);

// A match brings the club nearer to what its sponsor wants. It may be won in a shoot-out.
void CountMatch(Career& ioCareer, bool inIsWin, int32_t inGoals, int32_t inGoalsAgainst);
// So does what the first ones want to be tried.
void CountAction(Career& ioCareer, SponsorBonusType inType);

}
