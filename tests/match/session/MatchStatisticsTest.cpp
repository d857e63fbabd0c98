/*
 * Checks the numbers that MatchStatistics derives from a match's event list. Small lists made by
 * hand give exact values, a table covers which shots are on target, and a simulated match compares
 * an object that counts on with a fresh one at each step. In the first two tests Add appends an
 * event and Get updates before it reads, so each Get must pick up what was added since the last
 * one.
 */
#include "match/session/MatchStatistics.h"

#include "tests/LogLines.h"
#include "tests/match/FixedMatch.h"

#include <gtest/gtest.h>

namespace {

using enum MatchEvent;

class MatchStatisticsTest : public testing::Test {
protected:
    // A negative inTeam means the footballer's own team. An own goal needs the override: the rival
    // of team 1 scores with inTeam 0.
    void Add(MatchEvent inEvent, FootballerHandle inFootballer, Fix inTime, bool inSuccess = false,
             int8_t inTeam = -1) {
        SimulationData event = {.matchEvent = inEvent, .footballer = inFootballer};
        event.team = inTeam < 0 ? inFootballer.team : inTeam;
        event.timeStamp = inTime;
        event.intentSuccess = inSuccess;
        match.events.Add(event);
    }
    float Get(MatchStat inStat, int inTeam = 0) {
        statistics.Update(match, 90);
        return statistics.GetStat(inTeam, inStat);
    }

    SimulatedMatch match;
    MatchStatistics statistics;
    FootballerHandle striker = {0, 10}, keeper = {0, 1}, rival = {1, 10};
};

TEST_F(MatchStatisticsTest, WhatTheScreensList) {
    EXPECT_EQ(Get(MatchStat::PassingSuccess), 1) << "before the first one";
    EXPECT_EQ(Get(MatchStat::ShotAccuracy), 0);
    Add(Pass, striker, 1, true);
    Add(Cross, keeper, 2);
    Add(Shot, striker, 3);
    Add(ShotOnTarget, striker, 3.5);
    Add(GoalKeeperSave, {1, 1}, 3.6);
    Add(Tackle, striker, 4);
    EXPECT_EQ(Get(MatchStat::TackleSuccess), 0);
    // Neither tackle is flagged as a success, yet the second one lifts the share from 0 to 0.5.
    Add(Tackle, striker, 5);
    Add(Goal, rival, 6, false, 0); // an own goal
    // The good pass and the failed cross make 1 of 2, so a cross counts here although Passes
    // leaves it out.
    EXPECT_EQ(Get(MatchStat::PassingSuccess), 0.5f);
    EXPECT_EQ(statistics.GetPassing01(keeper), 0);
    EXPECT_EQ(Get(MatchStat::Passes), 1) << "a cross is none";
    EXPECT_EQ(Get(MatchStat::TotalShots), 2);
    EXPECT_EQ(Get(MatchStat::ShotAccuracy), 0.5f);
    EXPECT_EQ(Get(MatchStat::TackleSuccess), 0.5f) << "of several one counts";
    EXPECT_EQ(Get(MatchStat::Goals), 1);
    EXPECT_EQ(Get(MatchStat::Goals, 1), 0);
    EXPECT_EQ(statistics.GetCount(rival, Goal), 0);
    // The clock goes back from 90, so later events must drop out again. Of the shots at 3 and 3.5
    // one is left.
    statistics.Update(match, 3.5);
    EXPECT_EQ(statistics.GetCount(striker, {Shot, ShotOnTarget}), 1) << "up to the clock";
}

TEST_F(MatchStatisticsTest, OnTargetIsWhatWentInOrWasSaved) {
    struct Case {
        const char* name;
        MatchEvent aim;
        std::optional<SimulationData> end;
        bool isOnTarget;
    } cases[] = {
        {"past the post", Shot, {}, false},
        {"blocked on its way", ShotOnTarget, SimulationData{.matchEvent = Deflection, .team = 1}, false},
        {"saved", ShotOnTarget, SimulationData{.matchEvent = GoalKeeperSave, .team = 1}, true},
        {"in off the post", Shot, SimulationData{.matchEvent = Goal, .team = 0, .footballer = striker}, true},
        {"turned in by a defender", Shot, SimulationData{.matchEvent = Goal, .team = 0, .footballer = rival},
         false},
    };
    for (const Case& test : cases) {
        // Only the match is reset. The statistics live on, so Update also has to cope with a list
        // that was replaced.
        match = {};
        Add(test.aim, striker, 3);
        if (test.end) match.events.Add(*test.end).timeStamp = 3.1;
        EXPECT_EQ(Get(MatchStat::OnTarget), test.isOnTarget) << test.name;
        EXPECT_EQ(Get(MatchStat::OffTarget), !test.isOnTarget) << test.name;
        EXPECT_EQ(statistics.GetCount(striker, ShotOnTarget), test.isOnTarget) << test.name;
    }
}

// Orders come late and the clock jumps, and yet the running count equals a fresh one.
TEST_F(MatchStatisticsTest, CountingOnIsExact) {
    LogLines log;
    SimulationManager manager(std::make_shared<MatchHighlightSaveData>(FixedMatch::ReadInputs()));
    auto orders = FixedMatch::MakeOrders();
    for (int i = 0; i < 400; i++) {
        manager.SetCurrentTime(manager.GetCurrentTime() + 0.1f);
        manager.Calculate();
        // Steps 39, 79 and so on to 399 use orders 0 to 9, each dated 1 before the clock, where
        // the statistics have already counted.
        if (i % 40 == 39) {
            orders[i / 40]->SetTimeStamp(Fix::FromFloat(manager.GetCurrentTime() - 1));
            manager.AddOrder(orders[i / 40], true);
        }
        // Every 50th step looks 3 back, and the next one jumps 3.1 ahead.
        Fix time = Fix::FromFloat(manager.GetCurrentTime() - (i % 50 == 49 ? 3 : 0));
        statistics.Update(manager.GetMatch(), time);
        MatchStatistics anew;
        anew.Update(manager.GetMatch(), time);
        for (int team : {0, 1})
            ASSERT_EQ(statistics.GetStats(team), anew.GetStats(team)) << i;
        auto sum = [&](MatchStat inStat) {
            return statistics.GetStat(0, inStat) + statistics.GetStat(1, inStat);
        };
        // A shot and its save belong to opposite teams, so only the sum over both can match.
        ASSERT_EQ(sum(MatchStat::OnTarget), sum(MatchStat::Goals) + sum(MatchStat::Saves)) << i;
    }
    // Without this, a match in which nothing happens would pass too.
    EXPECT_GT(statistics.GetStat(0, MatchStat::Passes), 10);
}

}
