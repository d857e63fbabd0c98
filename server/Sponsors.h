#pragma once

class Career;
struct SponsorUserData;

namespace Sponsors {

// Two new offers for the club's league: one that pays more at once, one with the higher bonus.
void DrawOptions(SponsorUserData& outSponsors, Career& ioCareer);

}
