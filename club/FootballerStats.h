#pragma once
// The nine stats of a footballer, 0 to 1.

#include "match/base/FootballerPosition.h"
#include "match/base/TeamRole.h"
#include "platform/base/Record.h"

#include <array>
#include <span>

struct FootballerStats {
    CLASS_ENUM(Stat, None = -1, Overall, Passing, Shooting, Crossing, Tackling, Dribbling, Positioning,
               Fitness, Consistency, Count)
    CLASS_ENUM(TopLevelStat, Passing, Crossing, Dribbling, Shooting, Tackling, Positioning, Count)
    CLASS_ENUM(GoalkeeperTopLevelStat, Handling, Positioning, Agility, Speed, Penalties, Kicking, Count)
    CLASS_ENUM(TeamRoleSuitability, Great, Good, Average, Poor, Awful)

    static constexpr float maxRunningSpeedMetersPerSecond = 0.0915238f;

    std::array<float, 9> stats{}; // by Stat
    RECORD(FootballerStats, stats)

    // Single stats
    float GetStat01(Stat inStat) const { return stats.at(static_cast<size_t>(inStat)); }
    void SetStat01(Stat inStat, float inValue); // kept between 0 and 1
    void SetStat(Stat inStat, float inValue);   // at least 0
    void Clear() { stats.fill(0); }

    // In whole points, as users see them. A stat of 1 has GetStatScale() points.
    static float GetStatScale();
    float GetStatForUI(Stat inStat) const;
    // With TopLevelStat::Count, returns `inStat`.
    float GetTopLevelStat(TopLevelStat inTopLevelStat, Stat inStat = Stat::Count) const;
    float GetTopLevelStatForUI(TopLevelStat inTopLevelStat) const;

    // Means, and values derived from the stats
    float GetStats01(std::span<const Stat> inStats) const;
    float GetAllStatsQuality01() const;
    float GetSuitabilityForTeamRoleStat01(TeamRole inRole) const {
        return GetStats01(GetStatsForRole(inRole));
    }
    TeamRoleSuitability GetSuitabilityForTeamRoleEnum(TeamRole inRole) const;
    int32_t GetCaptainStyleCap() const; // up to 10
    static float GetMoveSpeed(float inFitnessImpact);
    float GetPassRange() const;

    // The stats that count for a position or a role. Throw for unknown values.
    static std::span<const Stat> GetStatsForPosition(FootballerPosition inPosition);
    static std::span<const Stat> GetStatsForRole(TeamRole inRole);

    // Stat by stat, without limits.
    FootballerStats& operator+=(const FootballerStats& inOther);
    FootballerStats& operator*=(float inFactor);
    FootballerStats& operator/=(float inDivisor);
    // Kept between 0 and 1.
    FootballerStats& operator+=(float inValue);
    FootballerStats& operator-=(float inValue) { return *this += -inValue; }

    std::string ToString() const;
};
