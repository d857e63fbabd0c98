#pragma once

#include "platform/base/OrderedMap.h"

#include <cstdint>

// What footballers did in the matches of a season: counts by footballer.
struct FootballerStatsResult {
    using Counts = OrderedMap<int32_t, int32_t>;

    Counts mostAppearances;
    Counts mostGoals;
    Counts mostAssists;
    Counts mostGoalsInAMatch;
    Counts mostAttacksStopped; // in one match, like the next one
    Counts mostGoalKeepSaves;
};
