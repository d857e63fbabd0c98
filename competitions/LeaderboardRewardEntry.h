#pragma once
// What the clubs between two percentiles of a leaderboard get.

#include "platform/base/Record.h"

struct LeaderboardRewardEntry {
    int32_t percentageStart = 0;
    int32_t percentageEnd = 0;
    int32_t money = 0;
    int32_t influence = 0;
    RECORD(LeaderboardRewardEntry, percentageStart, percentageEnd, money, influence)
};
