#pragma once

#include "backend/DesignDataRows.h"

struct FootballerDatabaseEntry;

namespace PlayFabInterfaces {
struct DesignData;
struct FootballersDesignData;
}

// What a club gets for a footballer whom it releases: money by his pack tier. A superstar gives back a part
// of what his contract would cost in the club's league, the more the longer it still runs.
std::vector<PlayFabInterfaces::CostData>
GetReleaseReward(const FootballerDatabaseEntry& inFootballer, int32_t inRemainingContract,
                 int32_t inCareerLeagueID, const PlayFabInterfaces::DesignData& inDesign,
                 const PlayFabInterfaces::FootballersDesignData& inFootballersDesign);
