/*
 * Checks what is kept of a finished match: the winner, the deciding goal, the minutes, the guests'
 * kit, the cards and made-up statistics. The user's club is the away side of an entry built by
 * hand. The test of the winner changes scores, scorers and shoot-out step by step, so its later
 * expectations rest on what earlier lines have set.
 */
#include "match/session/MatchHistoryEntry.h"

#include "club/TeamCustomisationUserData.h"
#include "match/engine/SimulationData.h"
#include "match/session/MatchStatistics.h"
#include "tests/club/ClubFixture.h"

namespace {

using Result = MatchHistoryEntry::Result;

class MatchHistoryEntryTest : public ClubTest {
protected:
    MatchHistoryEntryTest() {
        entry.homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry.awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry.awayTeam->playfabID = "PLAYER";
    }

    MatchHistoryEntry entry;
};

TEST_F(MatchHistoryEntryTest, WhoHasWon) {
    entry.homeScore = entry.awayScore = 2;
    EXPECT_EQ(entry.GetResultForPlayer(), Result::Draw);
    EXPECT_FALSE(entry.GetTeamWithResult(Result::Win));
    entry.penaltiesResult = std::make_shared<PenaltiesData>();
    entry.penaltiesResult->awayShotScored = {PenaltiesData::ShotResult::Goal};
    EXPECT_EQ(entry.GetResultForPlayer(), Result::Win);
    EXPECT_EQ(entry.GetPoints(*entry.homeTeam), 0);
    EXPECT_EQ(entry.GetTeamWithResult(Result::Win), entry.awayTeam);
    entry.homeTeam->playfabID = "PLAYER";
    EXPECT_EQ(entry.GetResultForPlayer(), Result::Lose)
        << "an opponent's entry calls neither side the user's";

    EXPECT_FALSE(entry.GetWinningGoal());
    entry.homeFootballerScorers = {{7, 12.349f, 0}, {9, 44.999f, 0}};
    entry.awayFootballerScorers = {{5, 45, 1}, {4, 50, 1}};
    // The guests won the shoot-out, so their last goal counts, at 50. Once the home side has 3, it
    // is that side's last goal instead.
    EXPECT_EQ(entry.GetWinningGoal()->footballerID, 4);
    entry.homeScore = 3;
    EXPECT_EQ(entry.GetWinningGoal()->footballerID, 9);
    // Cut to two decimals; rounding would give 45.
    EXPECT_EQ(entry.GetWinningGoal()->timeStamp, 44.99f);
    entry.halfTimeTimeStamp = 47.4016f;
    // With both times cut to two decimals, 71.40 - 47.40 leaves 24 minutes after the break, and 45
    // + 24 = 69. The uncut 47.4016 would give 68.9984, just short of it.
    EXPECT_EQ(entry.GetMinute(71.4f), 69) << "of 71.4016";
    // The text starts with an invisible left-to-right mark, which keeps the two scores in order
    // within right-to-left writing.
    EXPECT_EQ(entry.GetScoreString(), "\u200E3–2");
}

TEST_F(MatchHistoryEntryTest, GuestsAreRememberedInWhatTheyWore) {
    AddEleven(0, 50);
    Team& team = MakeTeam(Eleven(0));
    team.data->teamCustomisationUserData = std::make_shared<TeamCustomisationUserData>();
    team.data->teamCustomisationUserData->selectedKitStyleID = 4;
    team.data->teamCustomisationUserData->selectedAwayKitStyleID = 2;
    team.SetIsHomeTeam(false);
    for (int32_t worn : {2, 4}) {
        // Kit 4 is the guests' home kit and 2 their away kit. Whichever they wear is stored in the
        // away slot, while the home slot keeps 4.
        team.SetWearsHomeKit(worn == 4);
        MatchHistoryEntry::TeamData guests(team);
        EXPECT_EQ(guests.teamCustomisationUserData->selectedAwayKitStyleID, worn);
        EXPECT_EQ(guests.teamCustomisationUserData->selectedKitStyleID, 4) << "the emblem has its colours";
    }
}

TEST_F(MatchHistoryEntryTest, TheBackendGetsTheCards) {
    for (MatchEvent event : {MatchEvent::SecondYellow, MatchEvent::YellowCard, MatchEvent::RedCard})
        entry.matchEvents.emplace_back(SimulationData{.matchEvent = event, .team = 1});
    entry.TrimEventsForMatchEndRequest();
    EXPECT_EQ(entry.matchEvents.size(), 2u);
    EXPECT_EQ(entry.GetMatchHistoryEvents(MatchEvent::RedCard, 1).size(), 1u);
    EXPECT_TRUE(entry.GetMatchHistoryEvents(MatchEvent::RedCard, 0).empty());
}

TEST_F(MatchHistoryEntryTest, MadeUpStatsSuitTheScore) {
    entry.homeScore = 2;
    // The numbers are random, so the bounds are tried a hundred times.
    for (int i = 0; i < 100; i++) {
        entry.RandomizeStats();
        auto get = [&](MatchStat inStat) { return entry.homeStats[Number(inStat)]; };
        EXPECT_TRUE(get(MatchStat::TotalShots) >= 4 && get(MatchStat::TotalShots) <= 6);
        EXPECT_TRUE(get(MatchStat::OnTarget) == 2 || get(MatchStat::OnTarget) == 3);
        EXPECT_EQ(get(MatchStat::Possession) + entry.awayStats[0], 1);
        EXPECT_EQ(get(MatchStat::OnTarget) + get(MatchStat::OffTarget), get(MatchStat::TotalShots));
        EXPECT_GT(get(MatchStat::Passes), 30);
        // Shots on target are either goals or saves: with 2 goals, 3 on target mean 1 save for the
        // guests.
        EXPECT_EQ(get(MatchStat::OnTarget), 2 + entry.awayStats[Number(MatchStat::Saves)]);
    }
}

}
