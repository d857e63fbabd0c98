/*
 * Plays a user's career league and cup by reporting one match after another, and checks what the
 * server makes of each report. MakeReport looks up the user's next match in the stored career, so
 * a test only gives the goals from his side, and Report sends it in. A new one has to be made for
 * each match, since a report that was already counted is refused. The answers are compared with
 * sums kept by the tests and with what a new login brings.
 */
#include "backend/contract/CareerFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "server/Results.h"
#include "tests/server/ServerFixture.h"

using namespace PlayFabInterfaces;

namespace {

class MatchFunctionsTest : public ServerFixture {
protected:
    // The login comes first, so the calls in the body already go out for this user. Both
    // competitions are added to the save data that the first call sets up.
    MatchFunctionsTest() : user(LogIn().playfabID) {
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
        Call(AzureFunction::RequestSetupCareerCup, RequestBase());
    }

    // A report of the user's next match. All eleven have played.
    RequestOnMatchEnd MakeReport(MatchType inType, int32_t inGoals, int32_t inGoalsAgainst) {
        SaveData career = GetCareer();
        const LeagueUserData& competitions = *career.leagueUserData;
        bool isLeague = inType == MatchType::CareerLeagueMatch;
        auto& matches = isLeague ? competitions.careerLeagueData->leagueData->matchData
                                 : competitions.careerCupData->knockoutData->matchData;
        auto& clubs = isLeague ? competitions.careerLeagueData->leagueData->playfabIDs
                               : competitions.careerCupData->knockoutData->playfabIDs;
        // The matches name clubs by short keys, with "0" for the user, and playfabIDs turns a key
        // into an ID. The first match with him and without a result is his next.
        auto next = std::ranges::find_if(
            matches, [](const MatchData& match) { return !match.h && (match.x == "0" || match.y == "0"); });
        EXPECT_NE(next, matches.end());
        bool isHome = next->x == "0";

        RequestOnMatchEnd request;
        request.matchType = inType;
        // Only a home match has an attendance. The season's average of 400 shows that the -1 of
        // away matches isn't counted in.
        request.fanAttendance = isHome ? 400 : -1;
        auto entry = std::make_shared<MatchHistoryEntry>();
        entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->homeTeam->playfabID = clubs.at(next->x);
        entry->awayTeam->playfabID = clubs.at(next->y);
        // Turns the user's view into home and away: a defeat by 0:1 in an away match becomes
        // homeScore 1 and awayScore 0.
        entry->homeScore = isHome ? inGoals : inGoalsAgainst;
        entry->awayScore = isHome ? inGoalsAgainst : inGoals;
        for (const auto& starter : career.squadUserData->startingEleven)
            (isHome ? entry->homeTeamPlayerData : entry->awayTeamPlayerData)
                .push_back({.footballerID = starter->id, .timeInPlay = 90});
        request.matchHistoryEntry = entry;
        return request;
    }
    OnMatchEndResult Report(const RequestOnMatchEnd& inReport) {
        return Call<OnMatchEndResult>(AzureFunction::OnMatchEnd, inReport);
    }

    const std::string user;
};

TEST_F(MatchFunctionsTest, ASeasonLeavesTheBooksInBalance) {
    int32_t money = 25000, influence = 60, fans = GetCareer().playerUserData->totalFans, experience = 0;
    for (int32_t round = 0; round < 14; round++) {
        SCOPED_TRACE(round);
        // Won, lost and drawn in turn, five hours after one another: each is the first of a period.
        int32_t goals = round % 3 == 0 ? 2 : 0, goalsAgainst = round % 3 == 1 ? 1 : 0;
        OnMatchEndResult answer = Report(MakeReport(MatchType::CareerLeagueMatch, goals, goalsAgainst));
        ASSERT_TRUE(answer.financeResult->success);
        // A win brings 5200, a draw 5100 and a defeat 5000. With 5 wins, 4 draws and 5 defeats the
        // user ends with 25000 + 70000 + 1400 = 96400.
        money += 5000 + (round % 3 == 0 ? 200 : round % 3 == 2 ? 100 : 0);
        fans += answer.fansVariation;
        experience += round % 3 == 0 ? 30 : 10;
        EXPECT_EQ(answer.financeResult->moneyAmount, money);
        EXPECT_EQ(answer.financeResult->influenceAmount, influence);
        EXPECT_EQ(answer.playerUserData->totalFans, fans);
        EXPECT_EQ(answer.careerXPUserData->totalXP, experience);
        EXPECT_EQ(answer.freeRewardUserData->currentLeagueRewardTier, 1);
        // One report completes the round for the other clubs too, and touches no later round.
        for (const MatchData& match : answer.leagueUserData->careerLeagueData->leagueData->matchData)
            EXPECT_EQ(match.h != nullptr, match.r <= round);
        backend->PassTime(TimeSpan::Hours(5));
    }
    SaveData career = GetCareer();
    const PlayerStats& season = *career.playerUserData->currentSeasonStats;
    EXPECT_EQ(season.gamesPlayed, 14);
    EXPECT_EQ(season.wins, 5);
    EXPECT_EQ(season.losses, 5);
    EXPECT_EQ(season.gamesPlayedAtHome, 7);
    EXPECT_EQ(season.averageAttendance, 400);
    EXPECT_EQ(career.squadUserData->startingEleven[0]->aTHist->at(Number(HistoryStat::Games)), 14);
    EXPECT_EQ(LogIn().virtualCurrency["MN"], money);
}

TEST_F(MatchFunctionsTest, OnlyTheNextMatchCounts) {
    RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 3, 0);
    EXPECT_TRUE(Report(report).financeResult->success);

    // The report has been counted by now, so even sending it unchanged must fail.
    const struct {
        const char* what;
        void (*change)(RequestOnMatchEnd&);
    } cases[] = {
        {"the same again", [](RequestOnMatchEnd&) {}},
        {"of others", [](RequestOnMatchEnd& wrong) { wrong.matchHistoryEntry->homeTeam->playfabID = "A"; }},
        {"without clubs", [](RequestOnMatchEnd& wrong) { wrong.matchHistoryEntry->homeTeam = nullptr; }},
        {"of a cup that there isn't",
         [](RequestOnMatchEnd& wrong) { wrong.matchType = MatchType::SuperLeagueCupMatch; }},
        {"without a report", [](RequestOnMatchEnd& wrong) { wrong.matchHistoryEntry = nullptr; }},
    };
    auto before = LogIn();
    for (auto& [what, change] : cases) {
        SCOPED_TRACE(what);
        // A plain copy would share matchHistoryEntry with the report, and a club removed in one
        // case would still be missing in the next.
        RequestOnMatchEnd wrong = DeepCopy(report);
        change(wrong);
        OnMatchEndResult answer = Report(wrong);
        EXPECT_FALSE(answer.financeResult->success);
        EXPECT_EQ(answer.fansVariation, 0);
        EXPECT_EQ(LogIn().userData, before.userData);
        EXPECT_EQ(LogIn().virtualCurrency, before.virtualCurrency);
    }
}

TEST_F(MatchFunctionsTest, AMatchThatWasBrokenOffLeavesTheFootballersAlone) {
    std::string squad = LogIn().userData["SquadUserData"];
    RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 0, 2);
    // Both lists are emptied, because the user may be on either side. The result still counts, but
    // the stored squad has to stay the same to the letter.
    report.matchHistoryEntry->homeTeamPlayerData.clear();
    report.matchHistoryEntry->awayTeamPlayerData.clear();
    EXPECT_TRUE(Report(report).financeResult->success);
    EXPECT_EQ(LogIn().userData["SquadUserData"], squad);
}

TEST_F(MatchFunctionsTest, ACupGoesOnUntilItIsWon) {
    for (int32_t round = 0; round < 6; round++) {
        SCOPED_TRACE(round);
        OnMatchEndResult answer = Report(MakeReport(MatchType::CareerCupMatch, 1, 0));
        ASSERT_TRUE(answer.financeResult->success);
        int32_t ofUser = 0;
        for (const MatchData& match : answer.leagueUserData->careerCupData->knockoutData->matchData) {
            EXPECT_EQ(match.h != nullptr, match.r <= round);
            // Clubs are entered once the round before is decided. After the first report round 0
            // has results, round 1 has its clubs, and the rest is empty.
            EXPECT_EQ(match.x.empty(), match.r > round + 1);
            ofUser += match.x == "0" || match.y == "0";
        }
        // Each win adds the user's next match: 2 after the first report and 6 after the fifth. The
        // sixth wins the final and adds none.
        EXPECT_EQ(ofUser, std::min(round + 2, 6));
    }
}

TEST_F(MatchFunctionsTest, ACupIsPlayedWithoutWhoStaysAway) {
    // Long enough for all six rounds, though the user reports nothing.
    backend->PassTime(TimeSpan::Days(6));
    auto cup = Call<ResolveCupMatchesResult>(AzureFunction::ResolveCupMatches).leagueUserData->careerCupData;
    for (const MatchData& match : cup->knockoutData->matchData) {
        ASSERT_TRUE(match.h);
        EXPECT_TRUE(match.h->g);
        // Exactly one side has to win, as a cup can't go on from a draw.
        EXPECT_NE(Results::IsWonByHome(*match.h), Results::IsWonByAway(*match.h));
    }
    // A new one has to wait until the user has his reward.
    auto same =
        Call<SetupCareerCupResult>(AzureFunction::RequestSetupCareerCup).leagueUserData->careerCupData;
    EXPECT_EQ(same->competitionID, cup->competitionID);
}

}
