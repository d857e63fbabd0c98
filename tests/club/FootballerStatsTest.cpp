/*
 * Checks the arithmetic of a footballer's stats: the conversion to shown points, the operators and
 * the rating for a team role. Stats are fractions in which 1 stands for 400 points, and the
 * operators change the object in place, so the steps of the second test build on each other.
 */
#include "club/FootballerStats.h"

#include <gtest/gtest.h>

using Stat = FootballerStats::Stat;

TEST(FootballerStatsTest, ShownPointsAreWhole) {
    // A stat of 1 is 400 points; halves are rounded to the even number.
    const std::pair<float, float> cases[] = {{0, 0},        {0.25f, 100}, {0.00625f, 2},
                                             {0.00875f, 4}, {1, 400},     {1.2f, 480}};
    for (auto& [stat, shown] : cases) {
        FootballerStats stats;
        stats.SetStat(Stat::Shooting, stat);
        EXPECT_EQ(stats.GetStatForUI(Stat::Shooting), shown) << stat;
    }
}

TEST(FootballerStatsTest, SumsHaveNoLimits) {
    FootballerStats stats;
    stats.stats.fill(0.7f);
    EXPECT_EQ((stats *= 2).GetStat01(Stat::Passing), 1.4f);
    // Adding an object to itself has to work too: 1.4 becomes 2.8, well above 1.
    EXPECT_EQ((stats += stats).GetStat01(Stat::Passing), 2.8f);
    EXPECT_EQ((stats /= 4).GetStat01(Stat::Passing), 0.7f);
    // Adding a plain number limits the result: 0.7 + 0.5 would be 1.2 but ends at 1. Below, 0.1 -
    // 0.2 ends at 0 in the same way.
    EXPECT_EQ((stats += 0.5f).GetStat01(Stat::Passing), 1) << "but shifts have";
    stats.stats.fill(0.1f);
    EXPECT_EQ((stats -= 0.2f).GetStat01(Stat::Passing), 0);
    stats.stats.fill(0.25f);
    EXPECT_EQ(stats.ToString(), "[OVR:0.25|PAS:0.25|CRO:0.25|DRI:0.25|SHO:0.25|TAC:0.25|POS:0.25");
}

TEST(FootballerStatsTest, RolesAskForTheirStat) {
    using enum FootballerStats::TeamRoleSuitability;
    // 0.34 and 0.35 lie on either side of the step from Awful to Poor.
    const std::pair<float, FootballerStats::TeamRoleSuitability> cases[] = {
        {0.34f, Awful}, {0.35f, Poor}, {0.5f, Average}, {0.7f, Good}, {0.85f, Great}};
    const std::pair<TeamRole, Stat> roles[] = {
        {TeamRole::Captain, Stat::Overall},         {TeamRole::Penalty, Stat::Shooting},
        {TeamRole::DirectFreeKick, Stat::Shooting}, {TeamRole::IndirectFreeKick, Stat::Passing},
        {TeamRole::CornerR, Stat::Crossing},        {TeamRole::CornerL, Stat::Crossing}};
    for (auto& [role, stat] : roles)
        for (auto& [value, suitability] : cases) {
            // A fresh object for each pair leaves the other stats at their defaults, so the level
            // can come just from the stat that the role asks for.
            FootballerStats stats;
            stats.SetStat01(stat, value);
            EXPECT_EQ(stats.GetSuitabilityForTeamRoleEnum(role), suitability) << NameOf(role) << value;
        }
    EXPECT_THROW(FootballerStats::GetStatsForRole(TeamRole::Count), std::logic_error);
}
