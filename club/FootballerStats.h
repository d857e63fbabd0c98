#pragma once
// The nine stats of a footballer, 0 to 1.

#include "platform/base/Record.h"

#include <array>

struct FootballerStats {
    CLASS_ENUM(Stat, None = -1, Overall, Passing, Shooting, Crossing, Tackling, Dribbling, Positioning,
               Fitness, Consistency, Count)
    CLASS_ENUM(TopLevelStat, Passing, Crossing, Dribbling, Shooting, Tackling, Positioning, Count)
    CLASS_ENUM(GoalkeeperTopLevelStat, Handling, Positioning, Agility, Speed, Penalties, Kicking, Count)
    CLASS_ENUM(TeamRoleSuitability, Great, Good, Average, Poor, Awful)

    std::array<float, 9> stats{}; // by Stat
    RECORD(FootballerStats, stats)
};
