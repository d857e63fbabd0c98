/*
 * Pins down how a generated result follows from the two ratings, a forced result and the goals
 * already scored when the match broke off. The table test feeds Generate a fixed list of numbers
 * through Draws, so that each row takes a known path, while the knockout test runs on real seeded
 * numbers and checks what must hold for each of them. The last test checks which set of odds a
 * competition and a league number lead to.
 */
#include "net/online/GeneratedMatchResult.h"

#include "platform/base/SeededRandom.h"

#include <gtest/gtest.h>

namespace {

using GeneratedMatchResult::Design;
using GeneratedMatchResult::Match;
using Result = MatchHistory::Result;
using Competition = CompetitionsDatabase::Competition;

// Returns these numbers, then 0.5 each time.
struct Draws : SeededRandom {
    // The base class needs a seed, but Sample below doesn't use it.
    explicit Draws(std::vector<double> inValues) : SeededRandom(1), values(std::move(inValues)) {}
    double Sample() override { return next < values.size() ? values[next++] : 0.5; }
    std::vector<double> values;
    size_t next = 0;
};

TEST(GeneratedMatchResultTest, ByStrengthAndTheScoreAtTheInterruption) {
    const struct {
        const char* what;
        int32_t lead; // in rating
        // Result::Count means that nothing is forced.
        Result forced;
        int32_t homeScore, awayScore;
        std::vector<double> draws; // the result, unless it is forced, then the goals
        Result expected;
    } cases[] = {
        {"equal teams in the middle draw", 0, Result::Count, 0, 0, {0.3, 0.1}, Result::Draw},
        {"the stronger one wins at home", 150, Result::Count, 0, 0, {0.6, 0.5}, Result::Win},
        {"and away", -150, Result::Count, 0, 0, {0.6, 0.5}, Result::Lose},
        {"who is gone loses", 150, Result::Lose, 0, 0, {0.1}, Result::Lose},
        {"unless he led by far", 0, Result::Lose, 5, 0, {0.1}, Result::Win},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        Match match{.homeScore = each.homeScore,
                    .awayScore = each.awayScore,
                    .competition = Design::Competition::League5,
                    .result = each.forced};
        // Only the home side moves: a lead of -150 gives 850 against 1000.
        match.home.squadOVR = 1000 + each.lead;
        match.away.squadOVR = 1000;
        // In the first row 0.3 decides the result and 0.1 the goals; in a forced row 0.1 goes
        // straight to the goals.
        Draws draws(each.draws);
        MatchHistory history = GeneratedMatchResult::Generate(match, draws);
        EXPECT_TRUE(history.g);
        EXPECT_EQ(history.GetResult(true), each.expected) << history.y << ":" << history.x;
        // Goals are only added to those at the interruption. That is why a forced loss at 5:0 may
        // still end as a win.
        EXPECT_GE(history.y, each.homeScore);
        EXPECT_GE(history.x, each.awayScore);
    }
}

TEST(GeneratedMatchResultTest, AKnockoutEndsWithPenalties) {
    for (int32_t seed = 0; seed < 50; seed++) {
        SeededRandom random(seed);
        // The home side begins 2:0 ahead, so the forced draw makes the other side catch up before
        // the penalties.
        MatchHistory history = GeneratedMatchResult::Generate(
            {.homeScore = 2, .isKnockOut = true, .result = Result::Draw}, random);
        EXPECT_EQ(history.x, history.y);
        ASSERT_TRUE(history.d);
        EXPECT_EQ(history.d->homeShotScored.size(), 5u);
        EXPECT_EQ(history.d->awayShotScored.size(), 5u);
        EXPECT_NE(history.d->GetGoals(true), history.d->GetGoals(false));
    }
}

TEST(GeneratedMatchResultTest, WhichOddsACompetitionHas) {
    const struct {
        Competition competition;
        int32_t league;
        // Count is expected where there are no odds, as for a career league without a number. The
        // VIP league gets its odds even with -1.
        Design::Competition expected;
    } cases[] = {
        {Competition::CareerLeague, 0, Design::Competition::League5},
        {Competition::StarLeague, 9, Design::Competition::SuperLeague},
        {Competition::CareerLeague, -1, Design::Competition::Count},
        {Competition::VIPLeague, -1, Design::Competition::WorldClubCup},
        {Competition::FriendlyMatch, -1, Design::Competition::Count},
    };
    for (const auto& each : cases)
        EXPECT_EQ(GeneratedMatchResult::FromCompetition(each.competition, each.league), each.expected);
}

}
