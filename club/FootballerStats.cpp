/*
 * Reads, changes and combines the stats in one array indexed by Stat. Values for users go through
 * ForUI, which scales them by the design data. Role suitability is the mean of the stats that
 * GetStatsForRole lists, and the captain's cap builds on it. Arithmetic between whole sets has no
 * limits, while SetStat01 and adding a single number keep each stat between 0 and 1.
 */
#include "club/FootballerStats.h"

#include "data/FootballersDesignData.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"

RECORD_TYPE(FootballerStats)

namespace {

using Stat = FootballerStats::Stat;

// These lists need static storage, as GetStatsForPosition returns spans over them.
constexpr Stat goalkeperStats[] = {Stat::Passing};
constexpr Stat outfieldStats[] = {Stat::Passing,  Stat::Dribbling, Stat::Positioning,
                                  Stat::Tackling, Stat::Crossing,  Stat::Shooting};

float ForUI(float inStat01) {
    // With a scale of 100, 0.734 is shown as 73.
    return static_cast<float>(Numbers::Round(inStat01 * FootballerStats::GetStatScale()));
}

}

void FootballerStats::SetStat01(Stat inStat, float inValue) {
    // None is -1 and becomes a huge index, and Count is 9, one past the end, so at() throws for
    // both.
    stats.at(static_cast<size_t>(inStat)) = Maths::Clamp01(inValue);
}

void FootballerStats::SetStat(Stat inStat, float inValue) {
    stats.at(static_cast<size_t>(inStat)) = std::max(0.0f, inValue);
}

float FootballerStats::GetStatScale() {
    return static_cast<float>(PlayFabInterfaces::FootballersDesignData::Instance().statUIScale);
}

float FootballerStats::GetStatForUI(Stat inStat) const { return ForUI(GetStat01(inStat)); }

float FootballerStats::GetTopLevelStat(TopLevelStat inTopLevelStat, Stat inStat) const {
    // The two enums number their values differently, so a cast won't do: 1 is Crossing here but
    // Passing in Stat.
    switch (inTopLevelStat) {
    case TopLevelStat::Passing:
        return GetStat01(Stat::Passing);
    case TopLevelStat::Crossing:
        return GetStat01(Stat::Crossing);
    case TopLevelStat::Dribbling:
        return GetStat01(Stat::Dribbling);
    case TopLevelStat::Shooting:
        return GetStat01(Stat::Shooting);
    case TopLevelStat::Tackling:
        return GetStat01(Stat::Tackling);
    case TopLevelStat::Positioning:
        return GetStat01(Stat::Positioning);
    case TopLevelStat::Count:
        if (inStat != Stat::Count) return GetStat01(inStat);
        break;
    }
    throw std::logic_error("Not implemented: " + NameOf(inTopLevelStat));
}

float FootballerStats::GetTopLevelStatForUI(TopLevelStat inTopLevelStat) const {
    return ForUI(GetTopLevelStat(inTopLevelStat));
}

// The list must not be empty, as the sum is divided by its size.
float FootballerStats::GetStats01(std::span<const Stat> inStats) const {
    float sum = 0;
    for (Stat stat : inStats)
        sum += GetStat01(stat);
    return sum / static_cast<float>(inStats.size());
}

float FootballerStats::GetAllStatsQuality01() const {
    float sum = 0;
    for (float stat : stats)
        sum += stat;
    return sum / static_cast<float>(stats.size());
}

FootballerStats::TeamRoleSuitability FootballerStats::GetSuitabilityForTeamRoleEnum(TeamRole inRole) const {
    float suitability = GetSuitabilityForTeamRoleStat01(inRole);
    // A value on a boundary belongs to the better grade: 0.5 is Average, not Poor.
    if (suitability < 0.35f) return TeamRoleSuitability::Awful;
    if (suitability < 0.5f) return TeamRoleSuitability::Poor;
    if (suitability < 0.7f) return TeamRoleSuitability::Average;
    if (suitability < 0.85f) return TeamRoleSuitability::Good;
    return TeamRoleSuitability::Great;
}

int32_t FootballerStats::GetCaptainStyleCap() const {
    // Rounds up, so a suitability of 0.62 gives 7.
    return static_cast<int32_t>(std::ceil(GetSuitabilityForTeamRoleStat01(TeamRole::Captain) * 10));
}

float FootballerStats::GetMoveSpeed(float inFitnessImpact) {
    // An impact of 0 leaves half the top speed, 1 all of it, and -1 or less none.
    return Maths::Clamp01(inFitnessImpact * 0.5f + 0.5f) * maxRunningSpeedMetersPerSecond;
}

float FootballerStats::GetPassRange() const { return Maths::Lerp(0.1f, 0.5f, GetStat01(Stat::Passing)); }

std::span<const Stat> FootballerStats::GetStatsForPosition(FootballerPosition inPosition) {
    if (inPosition == FootballerPosition::GoalKeeper) return goalkeperStats;
    // This relies on the order of the enum: outfield positions must come after GoalKeeper and no
    // later than Striker.
    if (inPosition > FootballerPosition::GoalKeeper && inPosition <= FootballerPosition::Striker)
        return outfieldStats;
    throw std::logic_error("Stat list not implemented for position " + NameOf(inPosition));
}

std::span<const Stat> FootballerStats::GetStatsForRole(TeamRole inRole) {
    // By TeamRole.
    static constexpr Stat stats[] = {Stat::Overall, Stat::Shooting, Stat::Shooting,
                                     Stat::Passing, Stat::Crossing, Stat::Crossing};
    if (inRole < TeamRole::Captain || inRole >= TeamRole::Count)
        throw std::logic_error("No stats setup for role: " + NameOf(inRole));
    // The span points into the static table, so it stays valid after the return. The table needs
    // an entry for each role before Count.
    return {&stats[Number(inRole)], 1};
}

FootballerStats& FootballerStats::operator+=(const FootballerStats& inOther) {
    for (size_t i = 0; i < stats.size(); i++)
        stats[i] += inOther.stats[i];
    return *this;
}

FootballerStats& FootballerStats::operator*=(float inFactor) {
    for (float& stat : stats)
        stat *= inFactor;
    return *this;
}

FootballerStats& FootballerStats::operator/=(float inDivisor) {
    for (float& stat : stats)
        stat /= inDivisor;
    return *this;
}

FootballerStats& FootballerStats::operator+=(float inValue) {
    // What goes over the limit is lost: 0.95 + 0.1 is 1, and taking 0.1 off again gives 0.9.
    for (float& stat : stats)
        stat = Maths::Clamp01(stat + inValue);
    return *this;
}

std::string FootballerStats::ToString() const {
    using enum Stat;
    // Fitness and Consistency are left out, and the values are fractions, not points.
    constexpr std::pair<std::string_view, Stat> shown[] = {
        {"[OVR:", Overall},  {"|PAS:", Passing},  {"|CRO:", Crossing},   {"|DRI:", Dribbling},
        {"|SHO:", Shooting}, {"|TAC:", Tackling}, {"|POS:", Positioning}};
    std::string text;
    for (auto& [name, stat] : shown)
        text.append(name).append(Numbers::ToText(GetStat01(stat)));
    return text;
}
