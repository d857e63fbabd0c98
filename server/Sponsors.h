#pragma once

class Career;
struct SponsorUserData;

namespace Sponsors {

// Two new offers for the club's league: one that pays more at once, one with the higher bonus.
void DrawOptions(SponsorUserData& outSponsors, Career& ioCareer);

// A match brings the club nearer to what its sponsor wants.
void CountMatch(SponsorUserData& ioSponsors, int32_t inGoals, int32_t inGoalsAgainst);

}
