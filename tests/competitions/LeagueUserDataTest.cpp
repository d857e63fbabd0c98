/*
 * Checks how a cup, a league season and a club's record answer questions about rounds, days,
 * results and promotion. The fixture stops the clock on Monday, 5 January 2026, at 10:00 and
 * builds a cup whose first match pairs the user with ROVERS. The tests then move the user on by
 * hand: Draw names the clubs of a round's first match, End gives that match a result, and the cup
 * is asked again. Time moves through Clock::Pass, so the expected spans can be worked out exactly.
 */
#include "competitions/LeagueUserData.h"

#include "backend/TimeManager.h"
#include "platform/base/Clock.h"

#include <gtest/gtest.h>

namespace {

// The user is "ME". There are sixteen clubs, so the final is round 3.
class LeagueUserDataTest : public testing::Test {
protected:
    // The order matters. The clock must be set before the start time is read from it, and round 0
    // is drawn with the keys "0" and "1" before OnParse turns them into club names by playfabIDs.
    // Draws made later use names directly.
    LeagueUserDataTest() {
        Clock::StepByHand(DateTime(2026, 1, 5, 10));
        cup.startTimeUTC = TimeManager::UTCNow().ticks;
        cup.knockoutData = std::make_shared<KnockoutData>();
        cup.knockoutData->playfabIDs = {{"0", "ME"}, {"1", "ROVERS"}};
        // Eight, four, two and one matches, fifteen in all: each match puts one of the sixteen
        // clubs out until the champion is left.
        for (int32_t round : {0, 0, 0, 0, 0, 0, 0, 0, 1, 1, 1, 1, 2, 2, 3})
            cup.knockoutData->matchData.emplace_back().r = round;
        Draw(0, "0", "1");
        cup.OnParse("ME");
    }
    ~LeagueUserDataTest() override { Clock::Reset(); }

    // Gives the first match of the round, which is the one these tests use for the user. The round
    // must be 0 to 3, because the search result is dereferenced as it is.
    MatchData& GetMatch(int32_t inRound) {
        return *std::ranges::find(cup.knockoutData->matchData, inRound, &MatchData::r);
    }
    void Draw(int32_t inRound, std::string inHome, std::string inAway) {
        GetMatch(inRound).x = std::move(inHome);
        GetMatch(inRound).y = std::move(inAway);
    }
    // Goals are stored crosswise to the clubs: Draw puts the home club in x, but the home goals go
    // into y. End(0, 1, 0) sets y = 1 and x = 0, a home win. A new history replaces the old one,
    // so a match can be ended again with another score.
    void End(int32_t inRound, int32_t inHome, int32_t inAway) {
        auto& result = GetMatch(inRound).h = std::make_shared<MatchHistory>();
        result->y = inHome;
        result->x = inAway;
    }

    CareerCupData cup;
    using enum KnockoutData::Classification;
};

TEST_F(LeagueUserDataTest, TheWayThroughACup) {
    EXPECT_EQ(cup.GetNextPlayerMatchData()->GetOpponentID("ME"), "ROVERS");
    EXPECT_EQ(cup.GetClassification(), None);
    EXPECT_EQ(cup.GetNextRoundNumber(), 0);
    EXPECT_FALSE(cup.IsFinishedForPlayer());

    End(0, 1, 0);
    Draw(1, "UNITED", "ME");
    EXPECT_FALSE(cup.IsFinishedForPlayer());
    EXPECT_EQ(cup.GetNextRoundNumber(), 1);
    End(1, 1, 1);
    Draw(2, "ME", "CITY");
    End(2, 4, 0);
    Draw(3, "TOWN", "ME");
    EXPECT_EQ(cup.GetChampion(), "");
    End(3, 2, 1);
    // The numbers count back from the final: the club that loses it is in Round1, and CITY, which
    // lost the semi-final 0:4, is in Round2.
    EXPECT_EQ(cup.GetClassification(), Round1);
    EXPECT_EQ(cup.GetChampion(), "TOWN");
    End(3, 1, 2);
    EXPECT_EQ(cup.GetClassification(), Champion);
    EXPECT_TRUE(cup.IsFinishedForPlayer());
    EXPECT_EQ(cup.knockoutData->GetClassification("CITY"), Round2);
}

TEST_F(LeagueUserDataTest, ACupWithoutADrawIsNotOver) {
    CareerCupData empty;
    empty.OnParse("ME");
    EXPECT_FALSE(empty.IsSetup());
    EXPECT_FALSE(empty.IsFinishedForPlayer());
}

TEST_F(LeagueUserDataTest, ACupsDays) {
    const MatchData* match = cup.GetNextPlayerMatchData();
    EXPECT_TRUE(cup.IsNextFixtureToday());
    DateTime now = TimeManager::UTCNow();
    // At 10:00 the match has been open since midnight, so the span to its start is negative, -10
    // hours, and 14 hours are left to its end.
    EXPECT_EQ(cup.GetTimeSpanToMatchStart(match), now.Date() - now);
    EXPECT_EQ(cup.GetTimeSpanToMatchEnd(match), now.Date() + TimeSpan::Days(1) - now);
    EXPECT_FALSE(cup.AnyMatchNeedsSim());
    // It is now 01:00 on the next day: the day of round 0 is over and the user's match still has
    // no result.
    Clock::Pass(TimeSpan::Hours(15).TotalSeconds());
    EXPECT_TRUE(cup.AnyMatchNeedsSim());

    // Knocked out on the first day: a new cup needs a claimed reward, and never starts on the same day.
    End(0, 0, 1);
    // False although the other fourteen matches have no result.
    EXPECT_FALSE(cup.AnyMatchNeedsSim());
    now = TimeManager::UTCNow();
    EXPECT_EQ(cup.GetTimeToNewStart(), now.Date() + TimeSpan::Days(1) - now);
    EXPECT_EQ(cup.GetUnseenMatchResults().match, &GetMatch(0)) << "leads to the reward";
    EXPECT_FALSE(cup.RequireNewCup());
    cup.hasClaimedRewards = true;
    EXPECT_TRUE(cup.RequireNewCup());
    cup.startTimeUTC = TimeManager::UTCNow().ticks;
    EXPECT_FALSE(cup.RequireNewCup());
    EXPECT_EQ(cup.GetUnseenMatchResults().match, nullptr);
}

// On a Monday, the day on which competitions start.
TEST_F(LeagueUserDataTest, WhenTheNextCompetitionsStart) {
    using enum CompetitionsDatabase::Competition;
    // Counts from today's midnight instead of from now, which gives whole days: at 10:00 the next
    // Monday is 6.58 days away, but 7 days from midnight.
    auto getDays = [](auto competition) {
        return (TimeManager::UTCNow() + CompetitionDataBase::GetTimeToNewCompetitionInstance(competition) -
                TimeManager::UTCNow().Date())
            .TotalDays();
    };
    EXPECT_EQ(getDays(ChampionsCup), 7);
    EXPECT_EQ(getDays(EliteLeague), 28);
    EXPECT_EQ(getDays(SuperLeagueCup), 1);
    Clock::Pass(TimeSpan::Days(2).TotalSeconds());
    EXPECT_EQ(getDays(ChampionsCup), 5);
    EXPECT_GT(CompetitionDataBase::GetTimeToNewCompetitionInstance(SuperCup), TimeSpan());
    EXPECT_EQ(CompetitionDataBase::GetTimeToNewCompetitionInstance(CareerLeague), TimeSpan());
}

TEST_F(LeagueUserDataTest, WindowsOfRounds) {
    DateTime start(2026, 1, 5, 10);
    // Windows of whole days begin at midnight, so round 2 starts on 7 January at 0:00. With 1.5
    // days the hour of the start is kept: 2 * 1.5 = 3 days lead to 8 January, 10:00.
    EXPECT_EQ(RoundWindows(start.ticks, 1).GetStart(2), DateTime(2026, 1, 7));
    EXPECT_EQ(RoundWindows(start.ticks, 1.5f).GetStart(2), DateTime(2026, 1, 8, 10));
}

TEST_F(LeagueUserDataTest, PromotionIsSureWhenNobodyCanCatchUp) {
    CareerLeagueData season;
    season.leagueData = std::make_shared<LeagueData>();
    for (int32_t round : {0, 1}) // rounds that are left
        for (auto& [home, away] : {std::pair("ME", "CITY"), {"TOWN", "ROVERS"}})
            season.leagueData->matchData.push_back({{}, home, away, nullptr, round});
    LeaguesDatabase::LeagueDatabaseEntry league{.promotionCount = 2};
    std::vector<LeagueStandingsEntry> table{
        {.playfabID = "TOWN", .points = 33}, {.playfabID = "ME", .points = 30}, {.playfabID = "CITY"}};
    // The two rounds left are worth 6 points. A club is sure when fewer than promotionCount others
    // can end above or level with it. From 24 CITY can reach ME's 30, from 23 only 29. From 27 it
    // can reach TOWN's 33, as ME can, which makes two rivals for two places.
    const struct {
        int32_t pointsBelow;
        const char* club;
        bool isSure;
    } cases[] = {{24, "ME", false},
                 {23, "ME", true},
                 {23, "CITY", false},
                 {27, "TOWN", false},
                 {26, "TOWN", true}}; // can be caught only by ME, who goes up as well
    for (auto& test : cases) {
        table[2].points = test.pointsBelow;
        EXPECT_EQ(season.IsPromotionGuaranteed(test.club, table, &league), test.isSure) << test.pointsBelow;
    }
    EXPECT_FALSE(season.IsPromotionGuaranteed("ME", table, nullptr));

    // An empty history is enough to mark a match as played. Nobody can gain points any more, so
    // among three clubs with 30 the order of the table decides and the first two go up.
    for (MatchData& match : season.leagueData->matchData)
        match.h = std::make_shared<MatchHistory>();
    for (LeagueStandingsEntry& row : table)
        row.points = 30;
    EXPECT_TRUE(season.IsPromotionGuaranteed("TOWN", table, &league));
    EXPECT_TRUE(season.IsPromotionGuaranteed("ME", table, &league));
    EXPECT_FALSE(season.IsPromotionGuaranteed("CITY", table, &league));
}

TEST_F(LeagueUserDataTest, WhatTheClubHasReached) {
    LeagueUserData record;
    record.cupWins = 3;
    EXPECT_EQ(record.GetCompetitionsWon(), 1);
    using enum LeaguesDatabase::PointZone;
    record.previousSeasonResult = Promotion;
    EXPECT_TRUE(record.HasPromoted("ME"));
    record.previousSeasonResult = Playoffs;
    EXPECT_FALSE(record.HasPromoted("ME"));
    // Playoffs alone is no promotion; they must have been won. Draw leaves the result in place, so
    // it can follow End, and ME becomes the home club of a final that ended 1:0.
    End(3, 1, 0);
    Draw(3, "ME", "TOWN");
    record.previousSeasonPlayOffsData = cup.knockoutData;
    EXPECT_TRUE(record.HasPromoted("ME"));
}

}
