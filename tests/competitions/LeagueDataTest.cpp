/*
 * Tests what a league works out from its fixtures: the table, the next and the latest matches,
 * unseen results and the zones of the table. MakeLeague turns short texts into fixtures, with one
 * letter as both key and ID of a club. GetTable and Name turn the answers back into letters, so
 * that a whole table can be compared as one string.
 */
#include "competitions/LeagueData.h"

#include "competitions/LeaguesDatabase.h"
#include "competitions/MatchList.h"

#include <fmt/format.h>
#include <gtest/gtest.h>

namespace {

// "AB 2:1" is a match at A's ground; without a score it is still to be played. One line is one round.
LeagueData MakeLeague(const std::vector<std::vector<std::string>>& inRounds) {
    LeagueData league;
    for (size_t round = 0; round < inRounds.size(); round++)
        for (const std::string& text : inRounds[round]) {
            MatchData& match = league.matchData.emplace_back();
            match.x = text.substr(0, 1);
            match.y = text.substr(1, 1);
            match.r = static_cast<int32_t>(round);
            league.playfabIDs[match.x] = match.x;
            league.playfabIDs[match.y] = match.y;
            // Without a score the match keeps a null result, which is what marks it as still to be
            // played.
            if (text.size() < 3) continue;
            match.h = std::make_shared<MatchHistory>();
            // The digits are read at fixed places, so a score can have one digit for each side. In
            // "AB 2:1" the 2 goes to y, the home goals, and the 1 to x.
            match.h->y = text[3] - '0';
            match.h->x = text[5] - '0';
        }
    return league;
}

std::string GetTable(const LeagueData& inLeague, std::optional<int32_t> inLimit, std::string_view inClub) {
    std::string clubs;
    for (const LeagueStandingsEntry& row : inLeague.BuildStandingsData(inLimit, inClub))
        clubs += row.playfabID;
    return clubs;
}

std::string Name(const MatchData* inMatch) { return inMatch ? inMatch->x + inMatch->y : "none"; }

TEST(LeagueDataTest, TheOrderOfTheTable) {
    // A later case relies on a tie in the criteria before it. For goals, A and C both have 3
    // points and a difference of 1, but C scored 3 times and A once. In the matches against each
    // other, A and B are level on points, difference and goals, and A's 1:0 puts it ahead although
    // the table is made for B.
    const struct {
        const char* what;
        std::vector<std::vector<std::string>> rounds;
        // The last round that counts, inclusive; empty means the whole season. With 0 the heavy
        // defeats of the second round change nothing.
        std::optional<int32_t> limit;
        // The club for which the table is made. It leads those it is level with once results
        // count. Before that it stands in the middle, in place n / 2: fourth of eight, second of
        // four, first of two.
        const char* club;
        const char* table;
    } cases[] = {
        {"by points", {{"AB 0:1", "CD 2:2"}, {"BC 1:0", "DA 3:0"}}, {}, "A", "BDCA"},
        {"by goal difference", {{"AB 1:0", "CD 3:1"}}, {}, "A", "CABD"},
        {"by goals", {{"AB 1:0", "CD 3:2"}}, {}, "A", "CADB"},
        {"by the matches against each other", {{"AB 1:0", "CD 0:0"}, {"BC 1:0", "AD 0:1"}}, {}, "B", "DABC"},
        {"for whom it is made", {{"AB 1:1", "CD 1:1"}}, {}, "D", "DABC"},
        {"up to a round", {{"AB 0:1", "CD 0:0"}, {"BC 0:5", "DA 0:9"}}, 0, "A", "BCDA"},
        {"in the middle before the start", {{"AB", "CD"}, {"EF", "GH"}}, {}, "H", "ABCHDEFG"},
        {"in the middle of two", {{"AB"}}, {}, "B", "BA"},
        {"nothing counts before the limit", {{"AB", "CD"}, {"AC 1:0", "BD 0:0"}}, 0, "A", "BACD"},
    };
    for (auto& test : cases)
        EXPECT_EQ(GetTable(MakeLeague(test.rounds), test.limit, test.club), test.table) << test.what;
}

// No order is right for this table, but there has to be one.
TEST(LeagueDataTest, ThreeClubsInACircle) {
    // Each club has 3 points and 1:1 goals, and each has beaten the next. Comparing pairs gives no
    // consistent order, which std::sort would require, so the test asks just for three complete
    // rows.
    LeagueData league = MakeLeague({{"AB 1:0"}, {"BC 1:0"}, {"CA 1:0"}});
    EXPECT_EQ(GetTable(league, {}, "").size(), 3u);
}

TEST(LeagueDataTest, ARowCountsWhatWasPlayed) {
    // A wins 3:1, draws 2:2 away and loses 0:1, which makes 4 points, 3 + 2 + 0 = 5 goals and a
    // difference of 5 - 4 = 1. The last match has no result and must not count. B has 4 points
    // too, but a difference of -1, so A's row comes first.
    LeagueData league = MakeLeague({{"AB 3:1"}, {"BA 2:2"}, {"AB 0:1"}, {"BA"}});
    // Z does not play in this league, and B has no entry. Neither may disturb the table, and B's
    // change is None.
    league.playerPositionChanges = {{"A", PositionChange::Down}, {"Z", PositionChange::Up}};
    auto table = league.BuildStandingsData({}, "A");
    const LeagueStandingsEntry& row = table.at(0);
    EXPECT_EQ(fmt::format("{} {} {}-{}-{} {} {} {}", row.playfabID, row.matchesPlayed, row.wins, row.draws,
                          row.losses, row.points, row.goals, row.goalDifference),
              "A 3 1-1-1 4 5 1");
    using enum MatchHistory::Result;
    EXPECT_EQ(row.resultsList, (std::vector{Win, Draw, Lose}));
    // One win and one defeat against B cancel out; the draw adds nothing.
    EXPECT_EQ(row.winDifferenceAgainstSpecificTeam.at("B"), 0);
    EXPECT_EQ(row.positionChange, PositionChange::Down);
    EXPECT_EQ(table.at(1).positionChange, PositionChange::None);
}

TEST(LeagueDataTest, WhatIsNextAndWhatHasBeen) {
    LeagueData league = MakeLeague({{"AB 1:0", "CD 1:0"}, {"CA 0:0", "BD"}, {"AD", "BC"}, {"BA", "DC"}});
    EXPECT_EQ(Name(league.GetNextPlayerMatchData("A")), "AD");
    EXPECT_EQ(Name(league.GetNextPlayerMatchData("A", "B")), "BA");
    // A has already played C, and there is no second match between them.
    EXPECT_EQ(Name(league.GetNextPlayerMatchData("A", "C")), "none");
    EXPECT_EQ(Name(league.GetPreviousPlayerMatch("A")), "CA");
    // The latest round is the last with any result, here round 1 because of CA. D's own match in
    // that round is still open and is returned all the same.
    EXPECT_EQ(Name(league.GetLatestRoundMatchData("D")), "BD");
    EXPECT_EQ(league.GetLatestRoundWithResults(), 1);
    EXPECT_EQ(league.GetMatchesPlayed("A"), 2);
    EXPECT_EQ(league.GetMatchesLeftToPlay("B"), 3);
    EXPECT_EQ(league.GetMatchCountPerTeam(), 4);
    EXPECT_EQ(league.GetAllMatchesForRound(league.matchData[2]).size(), 2u);
    // A match that is not part of this league has no round here, even if its round number exists.
    EXPECT_TRUE(league.GetAllMatchesForRound(MakeLeague({{"AZ"}}).matchData[0]).empty());
    EXPECT_FALSE(league.IsFinished("A"));
    EXPECT_TRUE(league.IsFinished("Z")) << "who does not take part";

    LeagueData fresh = MakeLeague({{"AB"}});
    EXPECT_EQ(fresh.GetLatestRoundWithResults(), -1);
    EXPECT_EQ(Name(fresh.GetLatestRoundMatchData("A")), "none");
    EXPECT_EQ(fresh.GetCurrentRound("A"), 0);
    // A league without fixtures is not finished, whereas a club without a match in a league, like
    // Z above, is.
    EXPECT_FALSE(LeagueData().IsFinished());
}

TEST(LeagueDataTest, FixturesAreReadWithTheirClubs) {
    LeagueData league = MakeLeague({{"AB"}, {"BC"}});
    // C is left out on purpose. OnParse keeps a name that it can't find in the map, and the clubs
    // come in the order in which they first appear.
    league.playfabIDs = {{"A", "ROVERS"}, {"B", "UNITED"}};
    league.OnParse();
    EXPECT_EQ(league.GetTeamIDs(), (std::vector<std::string>{"ROVERS", "UNITED", "C"}));
}

TEST(LeagueDataTest, ResultsThatNobodyHasSeen) {
    LeagueData league = MakeLeague({{"AB 1:0"}, {"CA 0:0"}, {"BC 1:1"}, {"AC 2:0"}, {"BA"}});
    // Marks CA, BC and AC as unseen. BC is not a match of A, so two remain for him.
    for (size_t i : {1, 2, 3})
        league.matchData[i].h->g = true;
    using namespace ExtensionMethodsUtility;
    // The single lookup returns the latest unseen match, not the first. The list can start later:
    // from 2 on, CA of round 1 drops out and AC of round 3 stays.
    EXPECT_EQ(Name(GetUnseenMatchResult(league.matchData, "A")), "AC");
    EXPECT_EQ(GetUnseenMatchResults(league.matchData, "A", 0).size(), 2u);
    EXPECT_EQ(GetUnseenMatchResults(league.matchData, "A", 2).size(), 1u);
    // The last match of a club needs no result; BA is still to be played.
    EXPECT_EQ(Name(GetLastPlayerMatch(league.matchData, "A")), "BA");
    EXPECT_EQ(GetUnseenMatchResult({}, "A"), nullptr);
}

TEST(LeagueDataTest, ZonesOfALeague) {
    // The champion is one of the two promoted, so just position 1 is left for Promotion. Playoffs
    // take 2 and 3, and relegation counts from the bottom: 8 - 2 = 6.
    LeaguesDatabase::LeagueDatabaseEntry league{
        .teamCount = 8, .promotionCount = 2, .playoffCount = 2, .relegationCount = 2};
    using enum LeaguesDatabase::PointZone;
    constexpr LeaguesDatabase::PointZone zones[] = {Champion, Promotion, Playoffs,   Playoffs,
                                                    None,     None,      Relegation, Relegation};
    for (int32_t position = 0; position < 8; position++)
        EXPECT_EQ(league.GetPointZone(position), zones[position]) << position;
    // Seven opponents, met twice by default and once in the single format.
    EXPECT_EQ(league.GetMatchCountPerTeam(), 14);
    league.leagueFormat = LeagueFormat::SingleMatch;
    EXPECT_EQ(league.GetMatchCountPerTeam(), 7);
}

}
