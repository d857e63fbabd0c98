#pragma once

#include "economy/SponsorDatabase.h"

class Career;
struct SponsorUserData;

namespace Sponsors {

// Draws two new offers. A new club first gets the sponsors that show it the game; later ones are for its
// league, one that pays more at once and one with the higher bonus.
void DrawOptions(SponsorUserData& outSponsors, Career& ioCareer);

// Counts a match towards the sponsor's targets. A win may come from a shoot-out.
void CountMatch(Career& ioCareer, bool inIsWin, int32_t inGoals, int32_t inGoalsAgainst);
// Counts something that the first sponsors ask a new user to try.
void CountAction(Career& ioCareer, SponsorBonusType inType);

}
