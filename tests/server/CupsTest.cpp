// Competitions that a club enters, from the fee to the prize.

#include "backend/AzureFunction.h"
#include "backend/contract/CareerFunctions.h"
#include "backend/contract/CompetitionFunctions.h"
#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "data/RewardsDesignData.h"
#include "economy/CareerXPUserData.h"
#include "server/GroupCup.h"
#include "server/Leaderboard.h"
#include "tests/server/ServerFixture.h"

#include <set>

using namespace PlayFabInterfaces;

namespace {

using Competition = CompetitionsDatabase::Competition;
using Classification = CompetitionsDatabase::Classification;

// Every test starts with a logged-in user whose career has just been set up. The helpers act for
// whoever logged in last, while `user` remains the id of the first account, even after
// LogIn("another phone"). Shared cups are read straight from the store, so a test can see them
// without being asked for as the game would.
class CupsTest : public ServerFixture {
protected:
    CupsTest() : user(LogIn().playfabID) { Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase()); }

    // Fits any request type that has a `competition` member. It hides the fixture's function of
    // the same name, which therefore has to be called as ServerFixture::Ask in this class.
    template <class Answer, class Request> Answer Ask(AzureFunction inFunction, Competition inCompetition) {
        Request request;
        request.competition = inCompetition;
        return Call<Answer>(inFunction, request);
    }
    EnterCompetitionResult Enter(Competition inCompetition) {
        return Ask<EnterCompetitionResult, RequestEnterCompetition>(AzureFunction::RequestEnterCompetition,
                                                                    inCompetition);
    }
    ClaimCompetitionRewardsResult Claim(Competition inCompetition) {
        return Ask<ClaimCompetitionRewardsResult, RequestClaimCompetitionRewards>(
            AzureFunction::ClaimCompetitionRewards, inCompetition);
    }
    // Gives both records the user's id, so that matches can be looked up by it. Tests also call
    // this just to let the backend catch up after a step of the clock: a cup whose time has come
    // is in the shared group afterwards.
    GetLeagueUserDataResult GetRecords() {
        auto records = Call<GetLeagueUserDataResult>(AzureFunction::GetLeagueUserData);
        records.leagueUserData->OnParse(user);
        records.superLeagueCupUserData->OnParse(user);
        return records;
    }
    // Returns null as long as the group has no such record, which is how a test sees that a cup
    // has not been drawn yet.
    std::shared_ptr<SuperCupSharedData> GetSuperCup(const std::string& inGroupID) {
        auto text = OpenStore().GetGroupRecord(inGroupID, SuperCupSharedData::Type().name);
        if (!text) return nullptr;
        auto cup = FromJsonText<SuperCupSharedData>(*text, JsonForm::Plain);
        cup->OnParse(user);
        return cup;
    }

    // The ids of the 32 best clubs in the month that contains `inDay`. 32 is the size of an Elite
    // League: 8 groups of 4 clubs. The day only serves to find the leaderboard's version, so any
    // day of the month gives the same set.
    std::set<std::string> GetBestOfMonth(DateTime inDay) {
        GetLeaderboardRequest request;
        request.statisticName = "XPMonthly";
        request.version = Leaderboard::GetVersion(request.statisticName, inDay);
        request.maxResultsCount = 32;
        std::set<std::string> clubs;
        for (const auto& entry :
             ServerFixture::Ask<GetLeaderboardResult>(&EmbeddedBackend::GetLeaderboard, request).leaderboard)
            clubs.insert(entry.playfabID);
        return clubs;
    }

    // In each group all clubs have met, and each knockout match has a winner.
    static void ExpectPlayed(const MixedCompetitionData& inCup, size_t inGroups) {
        // A failed ASSERT leaves only this helper, not the test that called it. It protects the
        // arithmetic below, which relies on the number of groups.
        ASSERT_EQ(inCup.groupStagesData.size(), inGroups);
        for (const auto& group : inCup.groupStagesData) {
            EXPECT_TRUE(group->IsFinished());
            // Three matches per club mean groups of four in which everybody has met everybody
            // once.
            for (const auto& row : group->BuildStandingsData({}, {}))
                EXPECT_EQ(row.matchesPlayed, 3);
        }
        const auto& ties = inCup.knockoutData->matchData;
        // Two clubs of each group go on, and a knockout among n clubs takes n - 1 matches: 4
        // groups give 8 clubs and 7 ties, 8 groups give 16 clubs and 15 ties.
        EXPECT_EQ(ties.size(), inGroups * 2 - 1);
        for (const MatchData& tie : ties) {
            // Only the first knockout round, r = 0, must keep clubs of one group apart. Later they
            // may meet again.
            for (const auto& group : inCup.groupStagesData)
                EXPECT_FALSE(tie.r == 0 && group->IsPlayerInCompetition(tie.x) &&
                             group->IsPlayerInCompetition(tie.y))
                    << "they have only just met";
            // GetWinner is asked only for a match that is complete.
            ASSERT_TRUE(tie.IsMatchComplete());
            std::string winner = tie.GetWinner();
            EXPECT_FALSE(winner.empty());
            // The final has no next round in which its winner could appear.
            if (tie.r == inCup.knockoutData->GetMaxRoundNumber()) continue;
            // Follows the winner up the tree: some match of the next round has to have this club
            // in it. Without this check, a round drawn from the wrong clubs would pass.
            EXPECT_TRUE(std::ranges::any_of(ties, [&](const MatchData& next) {
                return next.r == tie.r + 1 && next.IsPlayerMatch(winner);
            }));
        }
    }

    // Set before the constructor's body runs, so the account exists when the career is set up for
    // it.
    const std::string user;
};

// The rows build on each other, since a report that has been bought stays bought. From a balance
// of M the expected amounts are M, M - 1500, M - 1500, M - 3000, M - 4500 and M - 4500. The answer
// reports success only where something is paid, so a repeated request is refused and costs
// nothing. The same team is a new purchase in another round or another competition.
TEST_F(CupsTest, AReportOnAnOpponentIsPaidOnce) {
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    Call(AzureFunction::RequestSetupCareerCup, RequestBase());
    // The expected balance, lowered row by row and compared with the amount in each answer.
    int32_t money = LogIn().virtualCurrency["MN"];
    const struct {
        const char* what;
        Competition competition;
        const char* team;
        int32_t round;
        bool hasWatchedAd;
        int32_t price;
    } cases[] = {
        {"an advert that nobody has shown", Competition::CareerLeague, "ROVERS", 0, true, 0},
        {"the league's next opponent", Competition::CareerLeague, "ROVERS", 0, false, 1500},
        {"the same again", Competition::CareerLeague, "ROVERS", 0, false, 0},
        {"the next round", Competition::CareerLeague, "ROVERS", 1, false, 1500},
        {"in the cup", Competition::Cup, "ROVERS", 1, false, 1500},
        {"a cup that the club isn't in", Competition::SuperCup, "ROVERS", 0, false, 0},
    };
    for (auto& each : cases) {
        RequestScoutOpponentTeam request;
        request.competition = each.competition;
        request.teamID = each.team;
        request.round = each.round;
        request.watchAd = each.hasWatchedAd;
        auto answer = Call<ScoutOpponentTeamResult>(AzureFunction::ScoutOpponentTeam, request);
        money -= each.price;
        EXPECT_EQ(answer.financeResult->moneyAmount, money) << each.what;
        EXPECT_EQ(answer.financeResult->success, each.price > 0) << each.what;
    }
    // Reports a finished advert, which the first row above lacked. It has to come before the
    // request, which then succeeds without a price.
    Call(AzureFunction::OnAdViewedComplete, RequestBase());
    RequestScoutOpponentTeam request;
    request.competition = Competition::CareerLeague;
    request.teamID = "ROVERS";
    // Rounds 0 and 1 of the league have been paid for above and would be refused as repeats, so a
    // fresh round is needed.
    request.round = 2;
    request.watchAd = true;
    auto answer = Call<ScoutOpponentTeamResult>(AzureFunction::ScoutOpponentTeam, request);
    EXPECT_TRUE(answer.financeResult->success) << "for an advert";
    EXPECT_EQ(answer.financeResult->moneyAmount, money);
}

// Follows one cup through its states: the entry gift, the wait for the start, the matches, the
// prize and the next entry. At each step the test also tries what must not work yet or must not
// work twice.
TEST_F(CupsTest, ACupAmongUsersFromEntryToPrize) {
    EXPECT_EQ(Enter(Competition::SuperCup).nextCompetitionStates->superCupState,
              PreCompetitionState::CollectEntryReward);
    // Each call of this is a separate claim to the gift, so calling it twice tries to collect
    // twice.
    auto collect = [&] {
        return Ask<ClaimCompetitionEntryRewardsResult, RequestClaimCompetitionEntryRewards>(
                   AzureFunction::ClaimCompetitionEntryRewards, Competition::SuperCup)
            .openFootballerPackResult;
    };
    EXPECT_FALSE(collect()->packResult.empty());
    EXPECT_TRUE(collect()->packResult.empty()) << "the gift for entering was given twice";

    // The user's own record holds only their part: the group's id and the start. The matches are
    // in the shared group under that id.
    auto part = GetRecords().leagueUserData->superCupData;
    ASSERT_TRUE(part);
    EXPECT_GT(DateTime(part->startTimeUTC), Clock::DeviceUtcNow());
    EXPECT_FALSE(GetSuperCup(part->groupID)) << "drawn before its day";
    EXPECT_FALSE(Claim(Competition::SuperCup).financeResult->success);

    // Nobody plays: every match gets its result once its day is over.
    Clock::StepByHand(DateTime(part->startTimeUTC) + TimeSpan::Days(7));
    auto records = GetRecords();
    auto cup = GetSuperCup(part->groupID);
    ASSERT_TRUE(cup);
    // Four groups, hence seven knockout ties.
    ExpectPlayed(*cup, 4);
    EXPECT_TRUE(cup->GetPlayerGroupStage(user)->IsPlayerInCompetition(user));
    // The state already says that the user has not entered, although the prize is unclaimed. The
    // refusal just below therefore can't rest on this state alone.
    EXPECT_EQ(records.leagueUserData->nextCompetitionStates->superCupState, PreCompetitionState::NotEntered);

    EXPECT_FALSE(Enter(Competition::SuperCup).financeResult->success) << "its prize still waits";
    EXPECT_TRUE(Claim(Competition::SuperCup).financeResult->success);
    EXPECT_FALSE(Claim(Competition::SuperCup).financeResult->success) << "paid twice";
    // Exactly one entry is expected: the second, refused claim must not add the placing again.
    EXPECT_EQ(GetCareer().playerUserData->cupPositions, std::vector{Number(cup->GetClassification(user))})
        << "the fans judge by it";
    EXPECT_TRUE(Enter(Competition::SuperCup).financeResult->success);
}

// The user's club wins the shoot-out in a report that gives no goals. In a group match that has to
// count as a draw, both for the experience gained and for the daily statistics.
TEST_F(CupsTest, AShootOutAfterAGroupMatchWinsNothing) {
    Enter(Competition::SuperCup);
    auto part = GetRecords().leagueUserData->superCupData;
    // An hour after the start the first round is open. The call that follows lets the backend draw
    // the cup, without which GetSuperCup would return null.
    Clock::StepByHand(DateTime(part->startTimeUTC) + TimeSpan::Hours(1));
    GetRecords();
    auto cup = GetSuperCup(part->groupID);
    const MatchData& match = *cup->GetNextPlayerMatchData(user);
    // The draw decides who is at home, so the goal and the miss have to be assigned to the sides
    // accordingly.
    bool isHome = match.x == user;

    RequestOnMultiplayerMatchEnd end;
    end.matchType = MatchType::SuperCupMatch;
    end.sharedGroupID = part->groupID;
    end.matchHistoryEntry = std::make_shared<TrimmedMatchHistory>();
    end.matchHistoryEntry->homePlayfabID = match.x;
    end.matchHistoryEntry->awayPlayfabID = match.y;
    // `shots` refers to the pointer inside the entry, so what is filled in next becomes part of
    // the request.
    auto& shots = end.matchHistoryEntry->penaltiesResult = std::make_shared<PenaltiesData>();
    (isHome ? shots->homeShotScored : shots->awayShotScored) = {PenaltiesData::ShotResult::Goal};
    (isHome ? shots->awayShotScored : shots->homeShotScored) = {PenaltiesData::ShotResult::Miss};
    // Only the gain is compared, so experience from before the match plays no role.
    int32_t before = GetCareer().careerXPUserData->totalXP;
    Call(AzureFunction::OnMultiplayerMatchEnd, end);
    EXPECT_EQ(GetCareer().careerXPUserData->totalXP - before, CareerXPDesignData().xpGain_MatchDraw);
    EXPECT_EQ(GetCareer().playerUserData->dailyObjectiveStats->draws, 1);
}

// Entering on the same day has to lead both accounts into one group, so that users meet each other
// and not only bots.
TEST_F(CupsTest, UsersOfOneDayMeetInOneCup) {
    Enter(Competition::ChampionsCup);
    std::string group = GetRecords().leagueUserData->championsCupData->groupID;
    LogIn("another phone");
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    Enter(Competition::ChampionsCup);
    EXPECT_EQ(GetRecords().leagueUserData->championsCupData->groupID, group);
}

// A round ends at midnight unless one of its users may still be playing. The test watches the
// user's next match through a second account, since a login of the user would itself count as a
// sign of life. It tries two such signs in turn: a recent login and a match that has just ended.
TEST_F(CupsTest, WhoPlaysAcrossMidnightIsWaitedFor) {
    Enter(Competition::SuperCup);
    auto part = GetRecords().leagueUserData->superCupData;
    LogIn("another phone");
    Call(AzureFunction::RequestNewGameUserDataSetup, RequestBase());
    Enter(Competition::SuperCup);
    // The end of the cup's first day, from which all later times are counted.
    DateTime midnight = DateTime(part->startTimeUTC).Date() + TimeSpan::Days(1);
    Clock::StepByHand(midnight - TimeSpan::Minutes(1));
    LogIn(); // the user may be playing against a bot now
    // Moves the clock to so many minutes after midnight, logs in the other account and returns the
    // round of the user's next match.
    auto getRoundSeenByOther = [&](int32_t minutes) {
        Clock::StepByHand(midnight + TimeSpan::Minutes(minutes));
        LogIn("another phone");
        return GetSuperCup(part->groupID)->GetNextPlayerMatchData(user)->r;
    };
    // The user logged in one minute before midnight. Two minutes after that login round 0 is still
    // kept open; 32 minutes after it the round has been closed and round 1 is next.
    EXPECT_EQ(getRoundSeenByOther(1), 0);
    EXPECT_EQ(getRoundSeenByOther(31), 1);

    // Or they logged in hours ago, and have just finished another match.
    constexpr int32_t day = 24 * 60;
    // This login lies almost three hours before the next midnight, too long ago to hold the round
    // open by itself. What has to hold it is the league match reported one minute before midnight.
    Clock::StepByHand(midnight + TimeSpan::Hours(21));
    LogIn();
    Call(AzureFunction::RequestSetupCareerLeague, RequestBase());
    Clock::StepByHand(midnight + TimeSpan::Minutes(day - 1));
    auto season = GetRecords().leagueUserData->careerLeagueData;
    // Points into `season`, which keeps the league alive until the report is sent.
    const MatchData& match = *season->leagueData->GetNextPlayerMatchData(user);
    RequestOnMatchEnd end;
    end.matchHistoryEntry = std::make_shared<MatchHistoryEntry>();
    end.matchHistoryEntry->homeTeam = std::make_shared<MatchHistoryEntry::TeamData>();
    end.matchHistoryEntry->awayTeam = std::make_shared<MatchHistoryEntry::TeamData>();
    end.matchHistoryEntry->homeTeam->playfabID = match.x;
    end.matchHistoryEntry->awayTeam->playfabID = match.y;
    EXPECT_TRUE(Call<OnMatchEndResult>(AzureFunction::OnMatchEnd, end).financeResult->success);
    // The same limits one day later: round 1 waits at first and has given way to round 2 half an
    // hour on.
    EXPECT_EQ(getRoundSeenByOther(day + 1), 1);
    EXPECT_EQ(getRoundSeenByOther(day + 31), 2);
}

// Works on a cup drawn by hand, without asking the backend. Two places carry the same id "BOT", so
// the user has two different matches against it. The search has to pass by the one that already
// has a history; if it always took the first match with that opponent, the second "BOT" would find
// nothing new.
TEST_F(CupsTest, ABotMayStandInForADeletedClubBesideItself) {
    MixedCompetitionData cup;
    GroupCup::Draw(cup, {"USER", "BOT", "BOT", "ROVERS"}, DateTime(2026, 1, 5));
    for (const char* opponent : {"ROVERS", "BOT", "BOT"}) {
        MatchData* match = GroupCup::FindNext(cup, 1, "USER", opponent).match;
        ASSERT_TRUE(match);
        match->h = std::make_shared<MatchHistory>();
    }
}

TEST_F(CupsTest, WhatCannotBeEnteredCostsNothing) {
    for (Competition kind : {Competition::SuperLeagueCup, Competition::VIPLeague, Competition::EliteLeague,
                             Competition::Cup, Competition::FriendsCompetition}) {
        SCOPED_TRACE(NameOf(kind));
        // All currencies are compared, because the fee of a competition need not be money.
        auto before = OpenStore().GetBalances(user);
        EXPECT_FALSE(Enter(kind).financeResult->success);
        EXPECT_EQ(OpenStore().GetBalances(user), before);
    }
}

// The prize can't be claimed while the cup runs. Once it is over, the claim has to mark the cup as
// paid, count a win only for the champion, and leave no results waiting to be shown.
TEST_F(CupsTest, TheCareersCupPaysForThePlace) {
    Call(AzureFunction::RequestSetupCareerCup, RequestBase());
    EXPECT_FALSE(Claim(Competition::Cup).financeResult->success) << "it has only begun";
    Clock::StepByHand(Clock::DeviceUtcNow() + TimeSpan::Days(8));
    auto cup = GetRecords().leagueUserData->careerCupData;
    ASSERT_TRUE(cup->IsFinishedForPlayer());
    auto before = OpenStore().GetBalances(user);
    auto answer = Claim(Competition::Cup);
    EXPECT_TRUE(answer.financeResult->success);
    EXPECT_TRUE(answer.leagueUserData->careerCupData->hasClaimedRewards);
    // The comparison yields 1 or 0: a new career has won no cup before, so cupWins is 1 for the
    // champion and 0 for any other place.
    EXPECT_EQ(answer.leagueUserData->cupWins, cup->GetClassification() == Classification::Champion);
    // Only a gain is asked for, as the sum depends on the place.
    EXPECT_GT(OpenStore().GetBalances(user)["MN"], before["MN"]);
    EXPECT_TRUE(GetRecords().leagueUserData->careerCupData->GetAllUnseenMatchResults().empty())
        << "rewards are promised that have been paid";
}

}

// A million points put the user among the best of the current month. That alone brings no place
// yet: the league is offered only after the month has ended, and it must stay the same league
// until its final.
TEST_F(CupsTest, TheBestAreInTheEliteLeagueOnceTheirMonthIsOver) {
    OpenStore().SetStatistic(user, "XPMonthly", Leaderboard::GetVersion("XPMonthly", backend->GetNow()),
                             1'000'000);
    EXPECT_FALSE(GetRecords().leagueUserData->eliteLeagueData);
    backend->PassTime(TimeSpan::Days(27)); // to the first of the next one
    auto own = GetRecords().leagueUserData->eliteLeagueData;
    ASSERT_TRUE(own);
    backend->PassTime(TimeSpan::Days(28)); // its final is on the first day of the month after that
    EXPECT_EQ(GetRecords().leagueUserData->eliteLeagueData->groupID, own->groupID);
    // Its seven rounds, three in the groups and four knockouts, take a day each, so the final
    // comes six days after the start: 1 March and 23 February, for example.
    EXPECT_EQ((backend->GetNow().Date() - DateTime(own->startTimeUTC)).TotalDays(), 6);
}

// The user is among the best of January and of February but does not look in until both months are
// over. January's league must have been drawn and played all the same, from January's clubs, and
// its prize must still be there.
TEST_F(CupsTest, TheEliteLeagueWaitsForNobodyToLook) {
    for (int32_t month : {1, 2})
        OpenStore().SetStatistic(user, "XPMonthly",
                                 Leaderboard::GetVersion("XPMonthly", DateTime(2026, month, 5)), 1'000'000);
    backend->PassTime(TimeSpan::Days(60)); // that of February is over by now
    // The older league comes first, while its prize waits, even though the next one has begun to
    // concern the user.
    auto missed = GetRecords().leagueUserData->eliteLeagueData;
    ASSERT_TRUE(missed);
    EXPECT_EQ(DateTime(missed->startTimeUTC).Month(), 2);
    auto text = OpenStore().GetGroupRecord(missed->groupID, EliteLeagueSharedData::Type().name);
    auto league = FromJsonText<EliteLeagueSharedData>(text.value(), JsonForm::Plain);
    league->OnParse(user);
    // Eight groups, hence fifteen knockout ties.
    ExpectPlayed(*league, 8);
    std::set<std::string> clubs;
    for (const auto& group : league->groupStagesData)
        for (const LeagueStandingsEntry& row : group->BuildStandingsData({}, {}))
            clubs.insert(row.playfabID);
    // The clubs drawn are exactly the 32 best of January, although the league was first looked at
    // in March.
    EXPECT_EQ(clubs, GetBestOfMonth(DateTime(2026, 1, 5)));
    EXPECT_NE(clubs, GetBestOfMonth(DateTime(2026, 2, 5))) << "each month has others";
    auto answer = Claim(Competition::EliteLeague);
    EXPECT_TRUE(answer.financeResult->success);
    // The claim's answer already carries the league that follows from February, so the record
    // never falls back to being empty in between.
    EXPECT_NE(answer.leagueUserData->eliteLeagueData->groupID, missed->groupID)
        << "the next one runs already";
    EXPECT_FALSE(Claim(Competition::EliteLeague).financeResult->success) << "the same one again";
}

// The league also comes with the title data that each login brings, so users who are not in it can
// follow it. The test reads it on the day it begins and again when it is over, from two devices.
TEST_F(CupsTest, EverybodyMayWatchTheEliteLeague) {
    auto getLeague = [&](const std::string& device) {
        // The data are found by the beginning of their key. If there are none, an object without
        // `data` is returned, which the ASSERT below catches.
        for (auto& [key, text] : LogIn(device).titleData)
            if (key.starts_with(EliteLeagueDesignData::Type().name))
                return *FromJsonText<EliteLeagueDesignData>(text, JsonForm::Stored);
        return EliteLeagueDesignData();
    };
    backend->PassTime(TimeSpan::Days(21)); // to the Monday on which one begins
    auto begun = getLeague("phone");
    ASSERT_TRUE(begun.data && begun.data->groupStagesData.size() == 8);
    // On the first day only the groups are drawn. The knockout has to wait for their tables, while
    // the winner of the league before is already named.
    EXPECT_FALSE(begun.data->knockoutData->IsSetup());
    EXPECT_FALSE(begun.lastWinnerID.empty());

    backend->PassTime(TimeSpan::Days(8));
    auto over = getLeague("phone"), asOthersSeeIt = getLeague("tablet");
    EXPECT_EQ(over.sharedGroupID, begun.sharedGroupID);
    over.data->OnParse(user);
    ExpectPlayed(*over.data, 8);
    // The final is the last entry of the knockout matches, and its winner has to be the one that
    // is announced.
    EXPECT_EQ(over.data->knockoutData->matchData.back().GetWinner(), over.lastWinnerID);
    EXPECT_EQ(asOthersSeeIt.lastWinnerID, over.lastWinnerID);
}
