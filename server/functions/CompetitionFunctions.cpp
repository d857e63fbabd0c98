/*
 * Carries out requests about competitions: entering one, taking its gifts and rewards, scouting an
 * opponent and collecting pay for leaderboard places. The steps of a cup are left to Cups, while
 * scouting and leaderboard pay are decided here. A request first changes the career and then
 * builds its answer from the career's records, so the answer shows the new state. A refused entry,
 * reward claim or scouting still gets those records, with false passed to the wallet's result.
 */
#include "server/functions/CompetitionFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "competitions/LeaderboardTables.h"
#include "competitions/LeagueUserData.h"
#include "data/DesignData.h"
#include "data/RewardsDesignData.h"
#include "economy/CareerXPUserData.h"
#include "server/Adverts.h"
#include "server/Cups.h"
#include "server/FriendLeagues.h"
#include "server/Leaderboard.h"
#include "server/Packs.h"

using namespace PlayFabInterfaces;

namespace {

// Pays once for the club's place in the last complete period of a leaderboard.
void PayForPlace(std::string_view inStatistic, const std::vector<LeaderboardRewardEntry>& inRewards,
                 int32_t& ioLastClaimed, Career& ioCareer) {
    // If version 8 is running, `last` is 7. A club that last claimed 5 is paid for 7 only, and one
    // that has claimed 7 gets nothing.
    int32_t last = Leaderboard::GetVersion(inStatistic, ioCareer.now) - 1;
    if (ioLastClaimed >= last) return;
    // Marked before the place is looked up, so a period without a score or a matching band is used
    // up too and isn't looked at again.
    ioLastClaimed = last;
    Career::Place place = ioCareer.GetPlace(inStatistic, last);
    if (place.value <= 0) return;
    LeaderboardRewardsTables table{inRewards};
    const auto* band = table.GetReward(LeaderboardTables::GetPercentage(place.position, place.count));
    if (!band) return;
    ioCareer.wallet.Earn(Currency::Money, band->money);
    ioCareer.wallet.Earn(Currency::Influence, band->influence);
}

// A report that the user already has isn't paid for again. An advert can replace the price.
bool Scout(const RequestScoutOpponentTeam& inRequest, Career& ioCareer) {
    using enum CompetitionsDatabase::Competition;
    if (inRequest.teamID.empty()) return false;
    bool isLeague = inRequest.competition == CareerLeague || inRequest.competition == StarLeague;
    // Null means either a league or a cup that wasn't found; the next check tells them apart.
    CompetitionDataBase* cup = isLeague ? nullptr
                               : inRequest.competition == FriendsCompetition
                                   ? FriendLeagues::FindPart(inRequest.tournamentID, ioCareer)
                                   : Cups::FindPart(inRequest.competition, ioCareer);
    if (!isLeague && !cup) return false;
    // A reference to the pointer inside the record, so the report assigned below lands in the
    // career.
    auto& report =
        isLeague ? ioCareer.Change<LeagueUserData>()->careerLeagueData->scoutingData : cup->scoutingData;
    // League reports are stored and compared with a start of 0. A cup's own start time goes into
    // its report, along with team and round.
    int64_t start = cup ? cup->startTimeUTC : 0;
    if (report && report->IsAbout(inRequest.teamID, inRequest.round, start)) return false;
    int32_t price = ioCareer.rules.Get<DesignData>().scoutingOpponentCost;
    // Payment comes after the other checks, so a request refused by them costs nothing. With
    // `watchAd` set only an advert counts; the wallet isn't tried as a fallback.
    if (!(inRequest.watchAd ? Adverts::Use(ioCareer) : ioCareer.wallet.Pay({{Currency::Money, price}})))
        return false;
    report = std::make_shared<ScoutingData>();
    report->teamID = inRequest.teamID;
    report->round = inRequest.round;
    report->startTimeUTC = start;
    return true;
}

}

EnterCompetitionResult
CloudFunctions::RequestEnterCompetition(Career& ioCareer,
                                        const PlayFabInterfaces::RequestEnterCompetition& inRequest) {
    bool hasEntered = Cups::Enter(inRequest.competition, ioCareer);
    return {.nextCompetitionStates = ioCareer.Get<LeagueUserData>()->nextCompetitionStates,
            .financeResult = ioCareer.wallet.GetResult(hasEntered),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .superLeagueCupUserData = ioCareer.Get<SuperLeagueCupUserData>(),
            .VIPLeagueUserData = ioCareer.Get<::VIPLeagueUserData>()};
}

ClaimCompetitionEntryRewardsResult
CloudFunctions::ClaimCompetitionEntryRewards(Career& ioCareer,
                                             const RequestClaimCompetitionEntryRewards& inRequest) {
    // Nobody can join while the squad is too large, so the gift waits.
    std::string pack =
        Packs::IsSquadFull(ioCareer) ? "" : Cups::TakeEntryPack(inRequest.competition, ioCareer);
    // An empty name stands for a full squad as well as for no gift. Nothing is opened then, but
    // the answer still carries the records set below.
    auto opened = pack.empty() ? std::make_shared<OpenFootballerPackResult>() : Packs::Open(ioCareer, pack);
    opened->squadUserData = ioCareer.Get<SquadUserData>();
    opened->footballerPackData = ioCareer.Get<FootballerPackUserData>();
    opened->nextCompetitionStates = ioCareer.Get<LeagueUserData>()->nextCompetitionStates;
    return {opened};
}

ClaimCompetitionRewardsResult
CloudFunctions::ClaimCompetitionRewards(Career& ioCareer, const RequestClaimCompetitionRewards& inRequest) {
    bool isPaid = Cups::ClaimRewards(inRequest.competition, ioCareer);
    if (isPaid) Cups::Refresh(ioCareer); // the next elite league may have begun
    return {.leagueUserData = ioCareer.Get<LeagueUserData>(),
            .financeResult = ioCareer.wallet.GetResult(isPaid),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .playerUserData = ioCareer.Get<PlayerUserData>(),
            .superLeagueCupUserData = ioCareer.Get<SuperLeagueCupUserData>(),
            .careerXPUserData = ioCareer.Get<CareerXPUserData>(),
            .VIPLeagueUserData = ioCareer.Get<::VIPLeagueUserData>()};
}

ScoutOpponentTeamResult CloudFunctions::ScoutOpponentTeam(Career& ioCareer,
                                                          const RequestScoutOpponentTeam& inRequest) {
    // Also false for a report the user already has. The records in the answer still hold that
    // report.
    bool isPaid = Scout(inRequest, ioCareer);
    return {.leagueUserData = ioCareer.Get<LeagueUserData>(),
            .superLeagueCupUserData = ioCareer.Get<SuperLeagueCupUserData>(),
            .VIPLeagueUserData = ioCareer.Get<::VIPLeagueUserData>(),
            .friendsUserData = ioCareer.Get<FriendsUserData>(),
            .financeResult = ioCareer.wallet.GetResult(isPaid)};
}

ResolveCompetitionMatchesResult CloudFunctions::ResolveCompetitionMatches(Career& ioCareer) {
    Cups::Refresh(ioCareer);
    return {};
}

CollectReputationLeaderboardRewardResult
CloudFunctions::CollectReputationLeaderboardReward(Career& ioCareer) {
    // Both claimed versions sit in this record and are passed on by reference, so month and week
    // are tracked apart: one can pay while the other was claimed before.
    auto claimed = ioCareer.Change<LeaderboardRewardsUserData>();
    PayForPlace("XPMonthly", ioCareer.rules.Get<ReputationRewardsDesignData>().rewards,
                claimed->xpMonthlyLastClaimedVersion, ioCareer);
    PayForPlace("XPWeekly", ioCareer.rules.Get<ReputationWeeklyRewardsDesignData>().rewards,
                claimed->xpWeeklyLastClaimedVersion, ioCareer);
    return {claimed, ioCareer.wallet.GetResult(true)};
}
