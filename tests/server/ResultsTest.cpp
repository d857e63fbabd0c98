/*
 * Makes up many results for each pairing of strengths and compares the shares of wins and draws,
 * and the goals per match, with the expected ones. The fixed seed makes the run repeatable.
 */
#include "server/Results.h"

#include "platform/base/EngineRandom.h"
#include "server/Rules.h"

#include <gtest/gtest.h>

TEST(ResultsTest, TheStrongerSideWinsAsOftenAsItShould) {
    EngineRandom::Seed(1);
    Rules rules;
    const struct {
        float homeStrength, awayStrength;
        bool isKnockout;
        double wins, draws;
    } cases[] = {
        {500, 520, false, 0.25, 0.5}, // too small a difference to count
        {560, 520, false, 0.5, 0.25},
        {500, 620, false, 0.1, 0.2},
        {500, 500, true, 0.5, 0},
    };
    for (auto& row : cases) {
        // At 20,000 matches a share of 0.5 has a standard deviation of about 0.0035, so the
        // tolerance of 0.015 is some four times that.
        constexpr int matches = 20'000;
        int wins = 0, draws = 0, goals = 0;
        for (int i = 0; i < matches; i++) {
            auto result = Results::MakeUp({.homeStrength = row.homeStrength,
                                           .awayStrength = row.awayStrength,
                                           .competition = Results::GetCareerLeague(0),
                                           .isKnockout = row.isKnockout},
                                          rules);
            ASSERT_GE(std::min(result->x, result->y), 0);
            // A result has its d exactly when a knockout match ends level. The last row expects no
            // draws, so such a match still has a winner.
            ASSERT_EQ(result->d != nullptr, row.isKnockout && result->x == result->y);
            goals += result->x + result->y;
            wins += result->GetResult(true) == MatchHistory::Result::Win;
            draws += result->GetResult(true) == MatchHistory::Result::Draw;
        }
        EXPECT_NEAR(static_cast<double>(wins) / matches, row.wins, 0.015);
        EXPECT_NEAR(static_cast<double>(draws) / matches, row.draws, 0.015);
        EXPECT_NEAR(static_cast<double>(goals) / matches, 1.3, 0.5);
    }
}
