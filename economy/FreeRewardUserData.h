#pragma once

#include "backend/PlayfabData.h"

// The rewards that come with time and matches.
struct FreeRewardUserData : PlayfabData {
    int64_t leagueSessionStartTimeUTC = 0; // in ticks; 0 before the first match
    int32_t currentLeagueRewardTier = 0;
    DERIVED_RECORD(FreeRewardUserData, PlayfabData, leagueSessionStartTimeUTC, currentLeagueRewardTier)
};
