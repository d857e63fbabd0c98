/*
 * Pins down the JSON that game and backend exchange: what reading does with missing and unknown
 * fields, the exact text that writing gives, and how a log gets its time. The tests need no
 * running game, as they turn plain structs into text or back.
 */
#include "backend/contract/AccountFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "backend/contract/SquadFunctions.h"

#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/RecordUtility.h"
#include "platform/base/Clock.h"

#include <gtest/gtest.h>

using namespace PlayFabInterfaces;

TEST(ContractTest, AnAnswerHoldsOnlyWhatHasChanged) {
    // The text has a field that the struct doesn't know, somethingNew, and reading must still
    // succeed.
    auto answer = GameUtility::Deserialize<DailyPackResult>(
        R"({"openPackResult":{"packResult":[{"footballerID":7,"cardCount":2}],"financeResult":{"success":true},
            "nextCompetitionStates":{"superCupState":2}},"proPack":true,"somethingNew":1})",
        true);
    ASSERT_TRUE(answer && answer->openPackResult);
    EXPECT_TRUE(answer->proPack);
    EXPECT_FALSE(answer->squadUserData);
    const OpenFootballerPackResult& pack = *answer->openPackResult;
    EXPECT_TRUE(pack.financeResult->success);
    EXPECT_EQ(pack.nextCompetitionStates->superCupState, PreCompetitionState::Entered);
    ASSERT_EQ(pack.packResult.size(), 1u);
    // The card comes without a seed, so the field keeps its default of -1.
    EXPECT_EQ(pack.packResult[0].seed, -1);
}

TEST(ContractTest, AFixtureTravelsUnderShortAndLongNames) {
    MatchData match;
    match.x = "A";
    match.y = "B";
    match.r = 3;
    MatchRewardsData data{.competition = CompetitionsDatabase::Competition::SuperCup,
                          .matchData = RequestMatchRewards::Data(match)};
    // The values are written twice, x also as hPID and r also as round, so the order and both
    // names are part of the contract.
    EXPECT_EQ(ToJsonText(data, JsonForm::Stored),
              R"({"competition":"SuperCup","matchData":{"x":"A","hPID":"A","y":"B","aPID":"B","h":null,)"
              R"("history":null,"r":3,"round":3},"playfabIds":{},"knockoutRound":0,"groupStageRound":0})");
}

TEST(ContractTest, ALogKnowsItsTime) {
    // The clock stands at 12 ticks, which is the number expected behind the log's own fields.
    Clock::StepByHand(DateTime(12));
    RequestLogAnalytics::AnalyticsLog log{.json = R"({"a":{"b":1}})"};
    log.UpdateTimeStamp();
    EXPECT_EQ(log.json, R"({"a":{"b":1},"Timestamp":12})");
    Clock::Reset();
}
