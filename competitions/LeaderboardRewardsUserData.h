#pragma once

#include "backend/PlayfabData.h"

// The leaderboards whose places are rewarded when their period ends.
ENUM(LeaderboardRewardType, ReputationMonthly, ReputationWeekly)

// The periods whose rewards were claimed last, by leaderboard version.
struct LeaderboardRewardsUserData : PlayfabData {
    int32_t xpMonthlyLastClaimedVersion = 0;
    int32_t xpWeeklyLastClaimedVersion = 0;
    DERIVED_RECORD(LeaderboardRewardsUserData, PlayfabData, xpMonthlyLastClaimedVersion,
                   xpWeeklyLastClaimedVersion)
};
