// Cups with groups: which match is next, and when it may be played.

#include "competitions/CompetitionData.h"

#include "backend/TimeManager.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeaguesDatabase.h"
#include "competitions/StandingText.h"
#include "data/FrontendText.h"
#include "data/NumberFormat.h"
#include "platform/base/Clock.h"

#include <gtest/gtest.h>

namespace {

// Nine in the morning, not midnight, so that a calculation which counts days from the hour of the
// start would show up.
const DateTime start(2026, 1, 5, 9);
const std::string user = "USER";

// In a result, y holds the home goals and x the away goals. In a match it is the other way round:
// x is the home club and y the away club.
std::shared_ptr<MatchHistory> Result(int32_t inHome, int32_t inAway) {
    auto result = std::make_shared<MatchHistory>();
    result->y = inHome;
    result->x = inAway;
    return result;
}

// The user's group has the opponents A, B and C, with a round a day from midnight on. Two knockout rounds
// follow.
struct CupWithGroups : testing::Test {
    CupWithGroups() {
        // The clock has to stand still before anything asks for the time, as the tests compare
        // exact ticks.
        Clock::StepByHand(start);
        auto group = std::make_shared<LeagueData>();
        group->playfabIDs = {{"0", user}, {"1", "A"}, {"2", "B"}, {"3", "C"}};
        // Clubs are named by their keys in playfabIDs, and the last number is the round. The user
        // meets A at home, B away and C at home.
        group->matchData = {{{}, "0", "1", nullptr, 0}, {{}, "2", "3", nullptr, 0},
                            {{}, "2", "0", nullptr, 1}, {{}, "3", "1", nullptr, 1},
                            {{}, "0", "3", nullptr, 2}, {{}, "1", "2", nullptr, 2}};
        cup.sharedData = std::make_shared<MixedCompetitionData>();
        cup.sharedData->groupStagesData = {group};
        cup.sharedData->knockoutData = std::make_shared<KnockoutData>();
        // Empty names are places that have not been drawn yet: two matches in the first round and
        // the final in the second.
        cup.sharedData->knockoutData->matchData = {
            {{}, "", "", nullptr, 0}, {{}, "", "", nullptr, 0}, {{}, "", "", nullptr, 1}};
        cup.startTimeUTC = start.ticks;
        // Has to come after the fixtures are filled in. It puts the clubs' IDs in place of the
        // keys, and PlayGroup and the tests look for the user by his ID.
        cup.OnParse(user);
    }
    // The stepped clock is shared by the whole program, so it is given back for the tests that
    // follow.
    ~CupWithGroups() override { Clock::Reset(); }

    LeagueData& Group() { return *cup.sharedData->groupStagesData[0]; }
    KnockoutData& Knockout() { return *cup.sharedData->knockoutData; }
    // Gives a result to each match of the group. The other clubs score 1, so the default of 2 lets
    // the user win his three matches and come first, and 0 makes him lose them and come last.
    // Results that were there before are replaced.
    void PlayGroup(int32_t inUsersGoals = 2) {
        for (MatchData& match : Group().matchData)
            match.h = Result(match.x == user ? inUsersGoals : 1, match.y == user ? inUsersGoals : 1);
    }

    SuperLeagueCupData cup;
};

TEST_F(CupWithGroups, EachRoundHasItsDay) {
    DateTime midnight = start.Date();
    auto expect = [&](const MatchData& match, int32_t day) {
        // The span is added to the current time before the comparison, so the expected moment is a
        // plain midnight whatever the hour.
        EXPECT_EQ((TimeManager::UTCNow() + cup.GetTimeSpanToMatchStart(&match)).ticks,
                  (midnight + TimeSpan::Days(day)).ticks);
        EXPECT_EQ((TimeManager::UTCNow() + cup.GetTimeSpanToMatchEnd(&match)).ticks,
                  (midnight + TimeSpan::Days(day + 1)).ticks);
    };
    EXPECT_TRUE(cup.IsNextFixtureToday());
    expect(Group().matchData[2], 1);
    PlayGroup();
    Knockout().matchData[0].x = user;
    Knockout().matchData[0].y = "A";
    // The group takes days 0 to 2, so the first knockout round falls on day 3.
    expect(Knockout().matchData[0], 3);
    EXPECT_FALSE(cup.IsNextFixtureToday());
}

TEST_F(CupWithGroups, TheWayOfAClub) {
    EXPECT_EQ(cup.GetNextPlayerMatchData()->GetOpponentID(user), "A");
    EXPECT_TRUE(cup.IsPlayerInGroupStage());
    EXPECT_FALSE(cup.IsFinishedForPlayer());

    PlayGroup();
    Knockout().matchData[0].x = user;
    Knockout().matchData[0].y = "X";
    EXPECT_EQ(cup.GetNextPlayerMatchData()->GetOpponentID(user), "X");
    EXPECT_EQ(cup.GetMaxRoundNumber(), 1);
    // The user is at home and loses 0:1. He is out, while the cup itself goes on because other
    // knockout matches are open.
    Knockout().matchData[0].h = Result(0, 1);
    EXPECT_TRUE(cup.IsFinishedForPlayer());
    EXPECT_FALSE(cup.IsFinished());
    EXPECT_EQ(cup.GetClassification(), CompetitionsDatabase::Classification::Round2);
}

TEST_F(CupWithGroups, WhoHasPlayedHisMatchesWaitsForTheDraw) {
    // Expects a next match without an opponent. It must not be null, and it starts with the first
    // knockout round on day 3, after three days of the group.
    auto expectUndrawn = [&](const char* why) {
        SCOPED_TRACE(why);
        const MatchData* next = cup.GetNextPlayerMatchData();
        ASSERT_TRUE(next);
        EXPECT_EQ(next->GetOpponentID(user), "");
        EXPECT_EQ((TimeManager::UTCNow() + cup.GetTimeSpanToMatchStart(next)).ticks,
                  (start.Date() + TimeSpan::Days(3)).ticks);
        EXPECT_EQ(cup.GetMaxRoundNumber(), 1) << "the knockout has other rounds than the group";
    };
    // Only the user's matches get a result, so the group as a whole is not complete.
    for (MatchData& match : Group().matchData)
        if (match.IsPlayerMatch(user)) match.h = Result(1, 1);
    expectUndrawn("another user of his group has yet to play");
    // Now his group is complete, but the knockout still has empty names, which is how it looks
    // while others play.
    PlayGroup();
    expectUndrawn("another group is still played");
}

TEST_F(CupWithGroups, WhoStillPlaysInHisGroupWaitsForNoDraw) {
    auto& groups = cup.sharedData->groupStagesData;
    auto other = std::make_shared<LeagueData>();
    other->matchData = {{{}, "D", "E", Result(1, 0), 0}};
    // The finished group goes to the front, so the user's is no longer the first and has to be
    // found by his ID. Group() would return the other one from here on.
    groups.insert(groups.begin(), other);
    EXPECT_FALSE(cup.sharedData->IsGroupStageComplete());
    // His group has the rounds 0 to 2. The knockout would give 1.
    EXPECT_EQ(cup.GetMaxRoundNumber(), 2) << "of the group";
}

TEST_F(CupWithGroups, WhoDoesNotGetThroughTheGroupIsOut) {
    PlayGroup();
    EXPECT_FALSE(cup.IsFinishedForPlayer());
    // Replaces the winning results with defeats. The knockout is still undrawn here, so the table
    // of the group alone has to decide.
    PlayGroup(0);
    EXPECT_TRUE(cup.IsFinishedForPlayer()) << "also before the draw";
    EXPECT_FALSE(cup.GetNextPlayerMatchData());
    Knockout().matchData[0].x = "A";
    EXPECT_TRUE(cup.IsFinishedForPlayer());
    EXPECT_EQ(cup.GetClassification(), CompetitionsDatabase::Classification::GroupStage);
}

TEST_F(CupWithGroups, AmongEqualsHeStandsWhereTheTableShowsHim) {
    // The match of B and C now comes first in the list, and the user's follows. With two goalless
    // draws the clubs are level on everything, and the order of the list makes him third.
    std::swap(Group().matchData[0], Group().matchData[1]); // the user was drawn third
    Group().matchData[0].h = Group().matchData[1].h = Result(0, 0);
    // Replaces the text lookup with one that prints the number. It is a global hook, so it is
    // cleared again at the end of the test.
    GameUtility::frontendText = [](int32_t number, const auto&) { return std::to_string(number); };
    EXPECT_TRUE(GetStandingText(cup, Group().matchData[1]).ends_with(GameUtility::FormatPosition(3)));
    GameUtility::frontendText = nullptr;
}

TEST_F(CupWithGroups, AMissedResultStaysUnseenUntilItIsRevealed) {
    Group().matchData[0].h = Result(1, 1);
    EXPECT_FALSE(cup.GetUnseenMatchResults().match) << "he has played it himself";
    // This flag is what tells a result that the user has yet to see from one he has played
    // himself.
    Group().matchData[0].h->g = true;
    ASSERT_TRUE(cup.GetUnseenMatchResults().match);
    EXPECT_EQ(cup.GetAllUnseenMatchResults().size(), 1u);
    // The match belongs to round 0, which lies below the revealed round 1, so it no longer counts
    // as unseen though its flag stays set.
    cup.revealedGroupStageRound = 1;
    EXPECT_FALSE(cup.GetUnseenMatchResults().match);
    EXPECT_TRUE(cup.GetAllUnseenMatchResults().empty());
}

// The result is the same whether the user has played today or not.
TEST_F(CupWithGroups, FriendsCountToTheDayAfterTheirLastMatch) {
    FriendsLeagueData league;
    league.playerID = user;
    league.sharedData = std::make_shared<FriendsLeagueSharedData>();
    league.sharedData->startTimeUTC = start.ticks;
    // The league shares the group with the cup, so a result set through Group() shows in both.
    league.sharedData->leagueData = cup.sharedData->groupStagesData[0];
    auto getDay = [&] {
        return (TimeManager::UTCNow() + league.GetTimeToNewStart() - start.Date()).TotalDays();
    };
    // The last round is on day 2 and ends at midnight of day 3. The new start is at midnight of
    // day 4, so one free day lies between.
    EXPECT_EQ(getDay(), 4);
    Group().matchData[0].h = Result(1, 1);
    EXPECT_EQ(getDay(), 4);
    // A day later the remaining span has to be a day shorter, which keeps the new start on the
    // same date.
    Clock::StepByHand(start + TimeSpan::Days(1));
    EXPECT_EQ(getDay(), 4);
}

TEST(LeaguesDatabaseTest, KindsOfLeagues) {
    LeaguesDatabase leagues;
    leagues.data = {{.ID = 0},
                    {.ID = 1},
                    {.ID = 2},
                    {.ID = 3, .isSuperStarLeague = true},
                    {.ID = 4, .isSuperStarLeague = true}};
    // The top basic league is the last entry that is not marked as a star league, not the last of
    // the list.
    EXPECT_EQ(leagues.GetTopBasicLeague().ID, 2);
    EXPECT_EQ(leagues.GetPenultimateBasicLeague().ID, 1);
    EXPECT_EQ(leagues.GetTopStarLeague().ID, 4);
    // A single league has none before it, and this is reported with an exception instead of an
    // invalid entry.
    leagues.data = {{.ID = 0}};
    EXPECT_THROW(leagues.GetPenultimateBasicLeague(), std::logic_error);
}

}
