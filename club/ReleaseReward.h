#pragma once

#include "backend/DesignDataRows.h"

struct FootballerDatabaseEntry;

namespace PlayFabInterfaces {
struct DesignData;
struct FootballersDesignData;
}

// What a club gets for releasing a footballer: money by his pack tier. For a superstar it is a part of what
// his contract would cost in the club's league, and more the longer the contract still runs.
std::vector<PlayFabInterfaces::CostData>
GetReleaseReward(const FootballerDatabaseEntry& inFootballer, int32_t inRemainingContract,
                 int32_t inCareerLeagueID, const PlayFabInterfaces::DesignData& inDesign,
                 const PlayFabInterfaces::FootballersDesignData& inFootballersDesign);
