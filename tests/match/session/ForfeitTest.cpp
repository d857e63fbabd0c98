/*
 * Checks that CountAsDefeat turns a lead or a draw of the side that leaves, 0 for home and 1 for
 * away, into a 0:3 defeat, while a defeat it already has keeps its score.
 */
#include "match/session/Forfeit.h"

#include "match/session/MatchHistoryEntry.h"

#include <gtest/gtest.h>

TEST(ForfeitTest, WhoLeavesForGoodHasLost) {
    const struct {
        const char* what;
        int side, homeScore, awayScore, expectedHome, expectedAway;
    } cases[] = {
        {"a lead", 0, 1, 0, 0, 3},
        {"a lead away", 1, 0, 5, 3, 0},
        {"a draw, won on penalties", 0, 1, 1, 0, 3},
        {"a defeat", 1, 2, 1, 2, 1},
    };
    for (const auto& each : cases) {
        SCOPED_TRACE(each.what);
        MatchHistoryEntry match;
        match.homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        match.awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        match.homeScore = each.homeScore;
        match.awayScore = each.awayScore;
        // A draw gets a shoot-out that the home side wins by its only shot. It must be removed
        // with the draw, or the side that left would still appear as the winner.
        if (each.homeScore == each.awayScore) {
            match.penaltiesResult = std::make_shared<PenaltiesData>();
            match.penaltiesResult->homeShotScored = {PenaltiesData::ShotResult::Goal};
        }
        CountAsDefeat(match, each.side);
        EXPECT_EQ(match.homeScore, each.expectedHome);
        EXPECT_EQ(match.awayScore, each.expectedAway);
        EXPECT_FALSE(match.penaltiesResult);
    }
}
