/*
 * Plays a user's league and cup matches against the test backend and checks what the server makes
 * of each report: money, fans, experience, tables, injuries, sponsors and rewards. Most tests
 * follow one path: MakeReport looks up the user's next match in the saved career, Report lets some
 * time pass and sends the report, and the test compares the answer or the reloaded career with
 * expected numbers. Where a test needs a special situation, it changes a loaded record, writes it
 * back to the store as JSON and only then reports. The steps depend on each other, since a report
 * is accepted only for the match that is next, and rewards depend on the backend's clock.
 */
#include "server/functions/MatchFunctions.h"
#include "backend/AzureFunction.h"
#include "backend/contract/CareerFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/FeatureToggleDesignData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"
#include "server/Career.h"
#include "stadium/management/StadiumUserData.h"
#include "tests/server/ServerFixture.h"

#include <set>

using namespace PlayFabInterfaces;

namespace {

// GoogleTest builds the fixture anew for each test, so the login and the setup calls of the
// constructor run before each test body.
class MatchFunctionsTest : public ServerFixture {
protected:
    // The login stands in the initializer list because it has to come before the setup calls, and
    // because the constant user needs its ID. The league and the cup must both exist before
    // MakeReport can find a match in them.
    MatchFunctionsTest() : user(LogIn().playfabID) {
        Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
        Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
        Call(AzureFunction::RequestSetupCareerCup, RequestBase());
    }

    // A report of the user's next match. All eleven have played.
    RequestOnMatchEnd MakeReport(MatchType inType, int32_t inGoals, int32_t inGoalsAgainst) {
        // The career is loaded anew for each report, so the match found is the next one after all
        // reports accepted so far.
        SaveData career = GetCareer();
        const LeagueUserData& competitions = *career.leagueUserData;
        // Saved fixtures name the user "0", as the tests that search them directly show. After
        // this call the clubs can be compared with the real ID, which the report has to carry. The
        // reference above points to the same object and sees the change.
        career.leagueUserData->OnParse(user);
        const CareerLeagueData& season = *competitions.careerLeagueData;
        // Once there are play-offs they take precedence over the table, whose matches are over by
        // then. The cup is asked only when the report is not for a league match.
        const MatchData* next = inType != MatchType::CareerLeagueMatch
                                    ? competitions.careerCupData->GetNextPlayerMatchData()
                                : season.playOffsData ? season.playOffsData->GetNextPlayerMatchData(user)
                                                      : season.leagueData->GetNextPlayerMatchData(user);
        // Without this check the next line would dereference null at the end of a season or cup.
        // The exception fails the test at once.
        if (!next) throw std::logic_error("There is no match left");
        bool isHome = next->x == user;

        RequestOnMatchEnd request;
        request.matchType = inType;
        // The attendance is reported for home matches only. The -1 of away matches must not enter
        // the average, which is why a whole season still averages 400.
        request.fanAttendance = isHome ? 400 : -1;
        auto entry = std::make_shared<MatchHistoryEntry>();
        entry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
        entry->homeTeam->playfabID = next->x;
        entry->awayTeam->playfabID = next->y;
        // The goals are passed from the user's point of view and turned round for away matches. A
        // 2:0 win is written as homeScore 0 and awayScore 2 when the user is the visitor.
        entry->homeScore = isHome ? inGoals : inGoalsAgainst;
        entry->awayScore = isHome ? inGoalsAgainst : inGoals;
        // Only the user's side gets player data, the other list stays empty. The order is that of
        // the starting eleven, so index i in the report is starter i in the squad, which the tests
        // of ratings and injuries rely on.
        for (const auto& starter : career.squadUserData->startingEleven)
            (isHome ? entry->homeTeamPlayerData : entry->awayTeamPlayerData)
                .push_back({.footballerID = starter->id, .timeInPlay = 90});
        request.matchHistoryEntry = entry;
        return request;
    }
    OnMatchEndResult Report(const RequestOnMatchEnd& inReport) {
        backend->PassTime(TimeSpan::Seconds(10)); // a match can't be over sooner
        return Call<OnMatchEndResult>(AzureFunction::OnMatchEnd, inReport);
    }

    // Checks the sums over all rows of the table, and that every club has played each round.
    static void ExpectBalance(const LeagueData& inLeague, int32_t inRoundsPlayed) {
        // Here the field wins collects wins minus losses. Each decided match adds one win and one
        // loss to the table, so the sum must end at 0, while each drawn match adds two draws, so
        // their sum must be even.
        LeagueStandingsEntry sum;
        int32_t goals = 0;
        for (const LeagueStandingsEntry& row : inLeague.BuildStandingsData({}, "0")) {
            EXPECT_EQ(row.matchesPlayed, inRoundsPlayed);
            EXPECT_EQ(row.points, 3 * row.wins + row.draws);
            EXPECT_EQ(row.wins + row.draws + row.losses, row.matchesPlayed);
            sum.wins += row.wins - row.losses;
            sum.draws += row.draws;
            sum.goals += row.goals;
            sum.goalDifference += row.goalDifference;
        }
        // The goals are counted a second time from the results themselves. A goal of either club
        // appears in exactly one row, so both totals must agree.
        for (const MatchData& match : inLeague.matchData)
            if (match.h) goals += match.h->x + match.h->y;
        EXPECT_EQ(sum.wins, 0);
        EXPECT_EQ(sum.draws % 2, 0);
        EXPECT_EQ(sum.goals, goals);
        EXPECT_EQ(sum.goalDifference, 0);
        // Walks through the rounds still to come as well, to see that they have no result yet. The
        // last round number is included, as rounds count from 0.
        for (int32_t round = 0; round <= inLeague.GetMaxRoundNumber(); round++) {
            std::set<std::string> clubs;
            for (const MatchData& match : inLeague.GetFixtureMatches(round)) {
                // The insertion fails for a club that is already in the set, so a club that meets
                // two opponents in one round, or itself, is caught here. The size check below then
                // makes sure that none of the eight is missing.
                EXPECT_TRUE(clubs.insert(match.x).second && clubs.insert(match.y).second) << "twice a round";
                EXPECT_EQ(match.h != nullptr, round < inRoundsPlayed);
            }
            EXPECT_EQ(clubs.size(), 8u);
        }
    }

    const std::string user;
    Databases databases;
};

TEST_F(MatchFunctionsTest, ASeasonLeavesTheBooksInBalance) {
    // The money and influence a new user has after setup. From here on the test keeps its own
    // books and compares them with the server's after each match.
    int32_t money = 25000, influence = 60, fans = GetCareer().playerUserData->totalFans, experience = 0;
    // Eight clubs that meet twice, at home and away, make 2 * 7 = 14 rounds.
    for (int32_t round = 0; round < 14; round++) {
        SCOPED_TRACE(round);
        // Won, lost and drawn in turn, five hours apart, so that each match is the first of a period. Its
        // extra money is never collected, and is paid when the period is over.
        int32_t goals = round % 3 == 0 ? 2 : 0, goalsAgainst = round % 3 == 1 ? 1 : 0;
        OnMatchEndResult answer = Report(MakeReport(MatchType::CareerLeagueMatch, goals, goalsAgainst));
        ASSERT_TRUE(answer.financeResult->success);
        // A match brings 5000 as the first of its period, plus 200 for a win or 100 for a draw,
        // and from the second match on the 3750 left over from the period before. So 25000 becomes
        // 30200 after the win, 38950 after the defeat and 47800 after the draw.
        money += (round > 0 ? 3750 : 0) + 5000 + (round % 3 == 0 ? 200 : round % 3 == 2 ? 100 : 0);
        fans += answer.fansVariation;
        // A win is worth 30 points and any other result 10. Five wins and nine other matches add
        // up to 240 over the season.
        experience += round % 3 == 0 ? 30 : 10;
        EXPECT_EQ(answer.financeResult->moneyAmount, money);
        EXPECT_EQ(answer.financeResult->influenceAmount, influence);
        EXPECT_EQ(answer.playerUserData->totalFans, fans);
        EXPECT_EQ(answer.careerXPUserData->totalXP, experience);
        EXPECT_EQ(answer.freeRewardUserData->currentLeagueRewardTier, 1);
        ExpectBalance(*answer.leagueUserData->careerLeagueData->leagueData, round + 1);
        backend->PassTime(TimeSpan::Hours(5));
    }
    SaveData career = GetCareer();
    // Wins fall on rounds 0, 3, 6, 9 and 12, defeats on 1, 4, 7, 10 and 13, which leaves four
    // draws.
    const PlayerStats& season = *career.playerUserData->currentSeasonStats;
    EXPECT_EQ(season.gamesPlayed, 14);
    EXPECT_EQ(season.wins, 5);
    EXPECT_EQ(season.losses, 5);
    EXPECT_EQ(season.gamesPlayedAtHome, 7);
    EXPECT_EQ(season.averageAttendance, 400);
    // All eleven played the same 90 minutes with the same data, so the award goes to the first in
    // the list each time. Another rule for ties would show here.
    const auto& history = *career.squadUserData->startingEleven[0]->aTHist;
    EXPECT_EQ(history.at(Number(HistoryStat::Games)), 14);
    EXPECT_EQ(history.at(Number(HistoryStat::ManOfTheMatchCount)), 14) << "the first of equals";
    // The clock moved on another five hours after the last match, so the extra money of the last
    // period has been paid as well.
    EXPECT_EQ(LogIn().virtualCurrency["MN"], money + 3750);
}

// A forfeit must not use up the bonus of the period. The counter stays at 0, and the next match,
// though lost 0:3, still brings the full 5000.
TEST_F(MatchFunctionsTest, WhoGivesUpEarnsNoMoney) {
    int32_t money = LogIn().virtualCurrency["MN"];
    RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 0, 3);
    report.matchHistoryEntry->isForfeit = true;
    OnMatchEndResult answer = Report(report);
    EXPECT_EQ(answer.financeResult->moneyAmount, money);
    EXPECT_EQ(answer.freeRewardUserData->matchCashBonusCounter, 0);
    EXPECT_EQ(Report(MakeReport(MatchType::CareerLeagueMatch, 0, 3)).financeResult->moneyAmount, money + 5000)
        << "the first match of the period is still to come";
}

TEST_F(MatchFunctionsTest, ALeagueMatchTakesATicketWhereTheyAreOn) {
    Rules rules;
    Bots bots(rules);
    Store store = OpenStore();
    // The switches are changed in this test's own rules, which the server behind the backend would
    // not see. That is why OnMatchEnd is called directly here, with a Career built from the same
    // rules.
    auto& switches = const_cast<FeatureToggleDesignData&>(rules.Get<FeatureToggleDesignData>()).featureToggle;
    const RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 1, 0);
    for (bool isOn : {false, true}) {
        switches = {{"MatchTickets", isOn}};
        // A new Career for each setting, built after the switch has been set. It takes its time
        // from the backend's clock, so the reset time can be compared exactly: 15 minutes from now
        // once one of the five tickets is spent, and 0 when tickets are off.
        Career career(store, rules, bots, *store.GetAccount(user), backend->GetNow());
        OnMatchEndResult answer = CloudFunctions::OnMatchEnd(career, report);
        EXPECT_EQ(answer.financeResult->matchTicketsAmount, isOn ? 4 : 5);
        EXPECT_EQ(answer.freeRewardUserData->matchTicketResetTimeUTC,
                  isOn ? (backend->GetNow() + TimeSpan::Minutes(15)).ticks : 0);
    }
}

// The user is third in a league that promotes its champion, and the winner of the play-offs between the next
// four clubs.
TEST_F(MatchFunctionsTest, PlayOffsDecideWhoElseGoesUp) {
    // Returns a copy, because the answer that owns the data is gone at the end of the statement.
    // As the opponent scores one goal, 0 means a defeat and 2 or more a win.
    auto play = [&](int32_t goals) {
        return *Report(MakeReport(MatchType::CareerLeagueMatch, goals, 1)).leagueUserData->careerLeagueData;
    };
    auto end = [&] { return Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd); };
    // The goals hold one entry for each play-off match the user takes part in. A lost semi-final
    // has one entry as there is no final to play, and only two wins lead from league 2 to league
    // 3.
    const struct {
        const char* name;
        std::vector<int32_t> goals; // the user's; the opponent scores one each time
        int32_t nextLeague;
    } cases[] = {{"both won", {2, 3}, 3}, {"the semi-final lost", {0}, 2}, {"the final lost", {2, 0}, 2}};
    for (auto& each : cases) {
        SCOPED_TRACE(each.name);
        // The cases share one user, and the first ends with a promotion. Each case therefore
        // starts over with an empty season in league 2, for which the setup call then draws new
        // fixtures.
        SaveData career = GetCareer();
        career.leagueUserData->careerLeagueData = std::make_shared<CareerLeagueData>();
        career.leagueUserData->careerLeagueData->leagueID = 2;
        OpenStore().SetRecord(user, "LeagueUserData", ToJsonText(*career.leagueUserData, JsonForm::Stored));
        Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
        // Loaded again because the fixtures were made by the server and are missing from the copy
        // above.
        career = GetCareer();
        // All rounds but the last one, each match won by the better club.
        const std::string ranking = "12034567";
        for (MatchData& match : career.leagueUserData->careerLeagueData->leagueData->matchData) {
            // Rounds run from 0 to 13. The last one stays open so that it is reported to the
            // server in the usual way, and the play-offs arise from that report.
            if (match.r == 13) continue;
            match.h = std::make_shared<MatchHistory>();
            (ranking.find(match.x) < ranking.find(match.y) ? match.h->y : match.h->x) = 2;
        }
        OpenStore().SetRecord(user, "LeagueUserData", ToJsonText(*career.leagueUserData, JsonForm::Stored));

        // The last match of the table, won 2:1. Its answer must already hold the play-offs: two
        // semi-finals and a final.
        CareerLeagueData season = play(2);
        ASSERT_TRUE(season.playOffsData);
        EXPECT_EQ(season.playOffsData->matchData.size(), 3u);
        for (int32_t goals : each.goals) {
            // Asking for the end of the season before each play-off match also shows that a
            // refused request leaves the season playable.
            EXPECT_FALSE(end().financeResult->success) << "not over yet";
            season = play(goals);
        }
        EXPECT_TRUE(season.playOffsData->IsFinished());
        OnSeasonEndResult answer = end();
        EXPECT_TRUE(answer.financeResult->success);
        EXPECT_EQ(answer.leagueUserData->careerLeagueData->leagueID, each.nextLeague);
        EXPECT_EQ(answer.leagueUserData->previousSeasonResult, LeaguesDatabase::PointZone::Playoffs);
    }
}

// And a match on neutral ground (-1) is no home match.
TEST_F(MatchFunctionsTest, NoMoreFansComeThanTheStadiumHolds) {
    // The first pass reports far too many spectators and expects the capacity to be saved. The
    // second reports -1 in a match of the user's as home team and expects both values unchanged
    // from the first pass: still the capacity, and still one home match.
    for (int32_t attendance : {INT32_MAX, -1}) {
        RequestOnMatchEnd report;
        // Away matches are reported too until a home match has been played, since a report for a
        // later match would not be accepted.
        do {
            report = MakeReport(MatchType::CareerLeagueMatch, 1, 0);
            report.fanAttendance = attendance;
            Report(report);
        } while (report.matchHistoryEntry->homeTeam->playfabID != user);
        SaveData career = GetCareer();
        EXPECT_EQ(career.playerUserData->lastHomeMatchFans, career.stadiumUserData->GetStadiumCapacity());
        EXPECT_EQ(career.playerUserData->allTimeStats->gamesPlayedAtHome, 1);
    }
}

TEST_F(MatchFunctionsTest, LargeStadiumsBringMoreFansEachMatch) {
    SaveData career = GetCareer();
    // The level is written straight into the record, so no stadium has to be built. The reported
    // match is lost, and the gain still has to lie between 110 and 150; a range is checked rather
    // than one value.
    career.playerUserData->cumulativeStadiumLevel = 50; // beyond the second reward
    OpenStore().SetRecord(user, "PlayerUserData", ToJsonText(*career.playerUserData, JsonForm::Stored));
    int32_t fans = Report(MakeReport(MatchType::CareerLeagueMatch, 0, 1)).fansVariation;
    EXPECT_GE(fans, 100 + 10);
    EXPECT_LE(fans, 100 + 50);
}

// Champion twice, then last as often as it takes: up two leagues and down again.
TEST_F(MatchFunctionsTest, OneSeasonFollowsAnother) {
    // Each row starts in the league where the row before ended: 0, 1, 2, 1, 0. The last season
    // also ends at the bottom, but there is no league below 0, so its zone is None and the user
    // stays.
    const struct {
        int32_t league, goals, goalsAgainst;
        LeaguesDatabase::PointZone zone;
        int32_t money;
    } seasons[] = {{0, 9, 0, LeaguesDatabase::PointZone::Champion, 20000},
                   {1, 9, 0, LeaguesDatabase::PointZone::Champion, 30000},
                   {2, 0, 9, LeaguesDatabase::PointZone::Relegation, 5000},
                   {1, 0, 9, LeaguesDatabase::PointZone::Relegation, 3700},
                   {0, 0, 9, LeaguesDatabase::PointZone::None, 2500}};
    for (auto& season : seasons) {
        SCOPED_TRACE(season.league);
        EXPECT_EQ(GetCareer().leagueUserData->careerLeagueData->leagueID, season.league);
        EXPECT_FALSE(Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd).financeResult->success) << "not yet";
        int32_t rounds = 0;
        // The career comes straight from the store here, without OnParse, so the user is looked up
        // as "0". The loop ends when no match of the table is left.
        while (GetCareer().leagueUserData->careerLeagueData->leagueData->GetNextPlayerMatchData("0")) {
            Report(MakeReport(MatchType::CareerLeagueMatch, season.goals, season.goalsAgainst));
            rounds++;
        }
        EXPECT_EQ(rounds, 14);

        // A bundle left over from an earlier promotion. A new promotion must clear it and set an
        // expiry time, while a season without one must leave it alone.
        StoreUserData store = *GetCareer().storeUserData;
        store.ownedBundles = {{"vav_football_bundle_promotion1", 1}};
        OpenStore().SetRecord(user, "StoreUserData", ToJsonText(store, JsonForm::Stored));
        // Read after the last match, so that the difference at the end is the prize for the season
        // and nothing earned in the matches.
        int32_t money = LogIn().virtualCurrency["MN"];
        auto answer = Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd);
        bool isUp = season.zone == LeaguesDatabase::PointZone::Champion;
        EXPECT_EQ(answer.storeUserData->ownedBundles.empty(), isUp) << "each promotion has its offers";
        EXPECT_EQ(answer.storeUserData->promotionBundleExpiryTimeUTC > 0, isUp);
        const LeagueUserData& record = *answer.leagueUserData;
        EXPECT_EQ(record.previousLeagueID, season.league);
        EXPECT_EQ(record.previousSeasonResult, season.zone);
        // Fourteen wins at three points each make 42, and fourteen defeats make 0.
        EXPECT_EQ(record.previousSeasonPoints, season.goals > 0 ? 42 : 0);
        EXPECT_EQ(record.previousSeasonBeatRival, season.goals > 0);
        EXPECT_TRUE(record.previousSeasonLastMatchData->IsPlayerMatch(user));
        EXPECT_FALSE(record.careerLeagueData->leagueData);
        EXPECT_EQ(answer.financeResult->moneyAmount, money + season.money);
        // The season has been closed and its fixtures removed, so a second request must not count
        // it again.
        auto again = Call<OnSeasonEndResult>(AzureFunction::OnSeasonEnd);
        EXPECT_EQ(again.leagueUserData->leaguesPlayed, record.leaguesPlayed) << "asked again after a restart";
        // The end of a season leaves no fixtures behind. Without this call the next pass would
        // have no league data to look for matches in.
        Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    }
    SaveData career = GetCareer();
    const LeagueUserData& record = *career.leagueUserData;
    EXPECT_EQ(record.leagueWins, 2);
    EXPECT_EQ(record.highestLeagueReached, 2);
    EXPECT_EQ(record.leaguesPlayed, 5);
}

TEST_F(MatchFunctionsTest, OnlyTheNextMatchCounts) {
    RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 3, 0);
    EXPECT_TRUE(Report(report).financeResult->success);

    // Each change turns the report that was just accepted into one that must be refused. The first
    // changes nothing, as the match already has its result and another one is next.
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
    // Taken after the accepted report. Refused reports must leave both the saved records and the
    // balances exactly as they are here.
    auto before = LogIn();
    for (auto& [what, change] : cases) {
        SCOPED_TRACE(what);
        // The report holds its match entry by shared pointer. With a plain copy the changes of one
        // case would reach the original and all later cases.
        RequestOnMatchEnd wrong = DeepCopy(report);
        change(wrong);
        OnMatchEndResult answer = Report(wrong);
        EXPECT_FALSE(answer.financeResult->success);
        EXPECT_EQ(answer.fansVariation, 0);
        EXPECT_EQ(LogIn().userData, before.userData);
        EXPECT_EQ(LogIn().virtualCurrency, before.virtualCurrency);
    }
}

TEST_F(MatchFunctionsTest, AMatchThatWasBrokenOffTiresButIsNobodysForm) {
    // This footballer belongs to an earlier loaded career, so he keeps the old values while the
    // server changes the saved ones.
    auto before = GetCareer().squadUserData->startingEleven[0];
    RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 0, 2);
    // No player data on either side stands for a match that was broken off. It is accepted and
    // counts as a match played by the starters, but adds no rating to their history.
    report.matchHistoryEntry->homeTeamPlayerData.clear();
    report.matchHistoryEntry->awayTeamPlayerData.clear();
    EXPECT_TRUE(Report(report).financeResult->success);
    auto after = GetCareer().squadUserData->startingEleven[0];
    EXPECT_EQ(after->mPlayed, before->mPlayed + 1);
    EXPECT_EQ(after->rHist, before->rHist);
}

TEST_F(MatchFunctionsTest, FootballersAreRatedAsTheReportOfTheMatchTells) {
    RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 1, 0);
    MatchHistoryEntry& match = *report.matchHistoryEntry;
    auto& played = match.homeTeam->playfabID == user ? match.homeTeamPlayerData : match.awayTeamPlayerData;
    // Forms within the scale are saved as they are, and an absurdly large one is cut to 10.
    constexpr float forms[] = {9, 4, 1e30f}, ratings[] = {9, 4, 10};
    for (size_t i = 0; i < std::size(forms); i++)
        played.at(i).form = forms[i];
    Report(report);
    SaveData career = GetCareer();
    for (size_t i = 0; i < std::size(forms); i++)
        EXPECT_EQ(career.squadUserData->startingEleven[i]->rHist.back(), ratings[i]);
}

TEST_F(MatchFunctionsTest, AKnockDoesNotOutlastTheMatch) {
    RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 1, 0);
    MatchHistoryEntry& match = *report.matchHistoryEntry;
    auto& played = match.homeTeam->playfabID == user ? match.homeTeamPlayerData : match.awayTeamPlayerData;
    // Two starters are hurt in the same match: the one with the minor injury must be fit
    // afterwards, the one with the major injury must stay injured.
    played.at(1).injury = PlayerData::Injury::Minor;
    played.at(2).injury = PlayerData::Injury::Major;
    Report(report);
    SaveData career = GetCareer();
    const auto& eleven = career.squadUserData->startingEleven;
    EXPECT_EQ(eleven[1]->fitness, FootballerFitness::MatchFit);
    EXPECT_EQ(eleven[2]->fitness, FootballerFitness::Injured);
}

// The pairs of cases close in on the limit from both sides. In balanced play a starter with 13
// earlier matches is still fresh after this one and tired with 14; with 15 minutes of all-out
// attack 9 are enough, but not with 3 minutes.
TEST_F(MatchFunctionsTest, WhoAttacksWithAllHisMenTiresThemSooner) {
    struct Case {
        const char* name;
        int32_t mentality;
        float minutes;
        int32_t matches; // played before this one
        bool isTired;
    } cases[] = {
        {"balanced", 2, 90, 13, false},          {"balanced, long enough", 2, 90, 14, true},
        {"all-out attack", 0, 15, 9, true},      {"only for a moment", 0, 3, 9, false},
        {"attacking", 1, 90, 11, true},          {"park the bus", 4, 15, 10, false},
        {"park the bus again", 4, 15, 11, true},
    };
    for (const Case& test : cases) {
        SaveData career = GetCareer();
        // The cases share one squad, and each reported match adds to its counters. Fitness and
        // matches are therefore set anew for every case.
        for (const auto& starter : career.squadUserData->startingEleven) {
            starter->fitness = FootballerFitness::MatchFit;
            starter->mPlayed = test.matches;
        }
        OpenStore().SetRecord(user, "SquadUserData", ToJsonText(*career.squadUserData, JsonForm::Stored));
        RequestOnMatchEnd report = MakeReport(MatchType::CareerLeagueMatch, 1, 0);
        MatchHistoryEntry& match = *report.matchHistoryEntry;
        int side = match.homeTeam->playfabID == user ? 0 : 1;
        // The tested mentality starts at minute 5 and gives way to the balanced one, 2, after the
        // given time. For 15 minutes of all-out attack the events are 0 at minute 5 and 2 at
        // minute 20.
        for (auto [mentality, time] : {std::pair(test.mentality, 5.0f), {2, 5 + test.minutes}}) {
            auto& event = match.mentalityHistoryEvents.emplace_back();
            event.teamIndex = side;
            event.mentalityID = mentality;
            event.timeStamp = time;
        }
        Report(report);
        bool isTired = GetCareer().squadUserData->startingEleven[0]->fitness == FootballerFitness::Low;
        EXPECT_EQ(isTired, test.isTired) << test.name;
    }
}

TEST_F(MatchFunctionsTest, WhoseInjuryHasHealedIsFitAfterTheNextMatch) {
    SquadUserData squad = *GetCareer().squadUserData;
    squad.subFootballers[0]->fitness = FootballerFitness::Injured;
    // Recovery is due at this very moment. Report lets ten seconds pass, so it is over when the
    // match ends, and the substitute heals although he is not in the report.
    squad.injuryRecoverTimeUTC = backend->GetNow().ticks;
    OpenStore().SetRecord(user, "SquadUserData", ToJsonText(squad, JsonForm::Stored));
    Report(MakeReport(MatchType::CareerLeagueMatch, 1, 0));
    EXPECT_EQ(GetCareer().squadUserData->subFootballers[0]->fitness, FootballerFitness::MatchFit);
}

TEST_F(MatchFunctionsTest, ATeamTalkCountsInTheLastMatchOfAContractToo) {
    RequestSignSponsor sign;
    sign.sponsorID = GetCareer().sponsorUserData->options.at(0); // asks for a talk, and for three more things
    Call(AzureFunction::SignSponsor, sign);
    SponsorUserData sponsors = *GetCareer().sponsorUserData;
    // One match short of the contract's length, so the match reported next is its last. The
    // progress must still be counted and readable afterwards.
    sponsors.currentSponsor->matchesPlayed = sponsors.currentSponsor->length - 1;
    OpenStore().SetRecord(user, "SponsorUserData", ToJsonText(sponsors, JsonForm::Stored));
    Report(MakeReport(MatchType::CareerLeagueMatch, 1, 0));
    EXPECT_EQ(GetCareer().sponsorUserData->currentSponsor->secondaryBonusProgress.at(0), 1);
}

// Rewards don't have to be collected at once.
TEST_F(MatchFunctionsTest, WhatWasReachedOutlivesADefeat) {
    SaveData career = GetCareer();
    const SponsorDatabaseEntry& sponsor = *databases.sponsorDatabase->GetSponsorById(15); // 2 wins in a row
    SponsorUserData sponsors = *career.sponsorUserData;
    // The sponsor is made the only option, so that the contract can be signed whatever the server
    // had offered.
    sponsors.options = {sponsor.ID};
    FreeRewardUserData rewards = *career.freeRewardUserData;
    rewards.weeklyObjectives = {20, 21}; // 2 wins in a row, 3 matches unbeaten
    // The next change of objectives is put three days ahead, so the two chosen here are not
    // replaced during the test.
    rewards.nextWeeklyObjectiveStartUTC = (backend->GetNow() + TimeSpan::Days(3)).ticks;
    OpenStore().SetRecord(user, "SponsorUserData", ToJsonText(sponsors, JsonForm::Stored));
    OpenStore().SetRecord(user, "FreeRewardUserData", ToJsonText(rewards, JsonForm::Stored));
    RequestSignSponsor sign;
    sign.sponsorID = sponsor.ID;
    Call(AzureFunction::SignSponsor, sign);
    // The results in order are a win on penalties, 1:0, 1:1 and 1:2. The first two make two wins
    // in a row and the first three are unbeaten, so all goals are reached before the defeat breaks
    // both runs.
    RequestOnMatchEnd shootOut = MakeReport(MatchType::CareerCupMatch, 1, 1); // won like any other match
    bool isHome = shootOut.matchHistoryEntry->homeTeam->playfabID == user;
    auto& shots = shootOut.matchHistoryEntry->penaltiesResult = std::make_shared<PenaltiesData>();
    (isHome ? shots->homeShotScored : shots->awayShotScored) = {PenaltiesData::ShotResult::Goal};
    (isHome ? shots->awayShotScored : shots->homeShotScored) = {PenaltiesData::ShotResult::Miss};
    Report(shootOut);
    for (int32_t goalsAgainst : {0, 1, 2})
        Report(MakeReport(MatchType::CareerLeagueMatch, 1, goalsAgainst));

    // The balance is set to exactly the fee that has to be returned. What is left after the
    // cancellation is then the bonus alone.
    OpenStore().SetBalance(user, "MN", sponsor.upfrontFee);
    auto ended = Call<SponsorshipResult>(AzureFunction::CancelSponsorship).financeResult;
    EXPECT_EQ(ended->moneyAmount, sponsor.GetBonus(0, 0.4f)) << "the fee goes back";
    for (int32_t objective : rewards.weeklyObjectives) {
        RequestWeeklyObjectiveFunction claim;
        claim.objectiveID = objective;
        Call(AzureFunction::ClaimWeeklyObjectiveReward, claim);
    }
    EXPECT_EQ(GetCareer().freeRewardUserData->weeklyObjectivesCollected, rewards.weeklyObjectives);
    // The free pack took two of the four matches.
    EXPECT_EQ(Call<DailyPackResult>(AzureFunction::RequestMatchPrizePack).rewardUserData->matchPrizeCount, 2);
}

TEST_F(MatchFunctionsTest, ACupGoesOnUntilItIsWon) {
    for (int32_t round = 0; round < 6; round++) {
        SCOPED_TRACE(round);
        OnMatchEndResult answer = Report(MakeReport(MatchType::CareerCupMatch, 1, 0));
        ASSERT_TRUE(answer.financeResult->success);
        int32_t ofUser = 0;
        for (const MatchData& match : answer.leagueUserData->careerCupData->knockoutData->matchData) {
            // After each report the whole round has its results, not just the user's match, and
            // the pairings of the following round are drawn. Rounds further ahead still have empty
            // clubs.
            EXPECT_EQ(match.h != nullptr, match.r <= round);
            EXPECT_EQ(match.x.empty(), match.r > round + 1);
            ofUser += match.x == "0" || match.y == "0";
        }
        // The user's matches are those played so far and the next one: 2 after round 0, 3 after
        // round 1. After the final nothing follows, so the number stays at 6.
        EXPECT_EQ(ofUser, std::min(round + 2, 6));
        // Left out after the final, where MakeReport would find no match and throw.
        if (round < 5) {
            EXPECT_FALSE(Report(MakeReport(MatchType::CareerCupMatch, 1, 0)).financeResult->success)
                << "it is tomorrow's";
        }
        backend->PassTime(TimeSpan::Days(1));
    }
}

TEST_F(MatchFunctionsTest, ACupIsPlayedWithoutWhoStaysAway) {
    // Six days cover all six rounds, one a day, so the server has to play the whole cup without a
    // report from the user.
    backend->PassTime(TimeSpan::Days(6));
    auto cup = Call<ResolveCupMatchesResult>(AzureFunction::ResolveCupMatches).leagueUserData->careerCupData;
    for (const MatchData& match : cup->knockoutData->matchData) {
        ASSERT_TRUE(match.h);
        EXPECT_TRUE(match.h->g);
        EXPECT_FALSE(match.GetWinner().empty());
    }
    // The user is paid once for each match of their own, and not for invented ones.
    auto claim = [&] {
        RequestMatchRewards request;
        // Works on a copy of each match, so neither the parsed IDs nor the changed round reach the
        // cup itself. Each match is claimed twice, once as it is and once in a round ten higher
        // that doesn't exist.
        for (MatchData match : cup->knockoutData->matchData) {
            match.ParseIDs(cup->knockoutData->playfabIDs);
            request.rewardsData.push_back({.matchData = RequestMatchRewards::Data(match)});
            match.r += 10;
            request.rewardsData.push_back({.matchData = RequestMatchRewards::Data(match)});
        }
        auto answer = Call<RequestMatchRewardsResult>(AzureFunction::RequestMatchRewards, request);
        return answer.freeRewardUserData->matchPrizeCount;
    };
    auto isOwn = [](const MatchData& match) { return match.IsPlayerMatch("0"); };
    // The user's matches are counted in the cup as it was answered, where the user is still "0".
    // The other clubs' matches are in the claim too and must not be paid.
    auto own = std::ranges::count_if(cup->knockoutData->matchData, isOwn);
    EXPECT_EQ(claim(), own);
    EXPECT_EQ(claim(), own) << "paid twice";

    // A new cup has to wait until the user has collected the reward.
    auto same =
        Call<SetupCareerCupResult>(AzureFunction::RequestSetupCareerCup).leagueUserData->careerCupData;
    EXPECT_EQ(same->competitionID, cup->competitionID);

    // Late in the evening there is no time left for a round.
    RequestClaimCompetitionRewards prize;
    prize.competition = CompetitionsDatabase::Competition::Cup;
    Call(AzureFunction::ClaimCompetitionRewards, prize);
    // The time to pass is the distance from now to 23:00 of the same day. The cup set up then must
    // begin at midnight, the start of the next day.
    backend->PassTime(backend->GetNow().Date() + TimeSpan::Hours(23) - backend->GetNow());
    auto next =
        Call<SetupCareerCupResult>(AzureFunction::RequestSetupCareerCup).leagueUserData->careerCupData;
    EXPECT_GT(next->competitionID, cup->competitionID);
    EXPECT_EQ(DateTime(next->startTimeUTC), backend->GetNow().Date() + TimeSpan::Days(1));
}

}
