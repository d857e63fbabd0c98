/*
 * Answers requests about the user's competitions: the career league and cup, the star league, the
 * other cups, and which results have been revealed. The rules lie in CareerLeague, CareerCup and
 * Cups; the functions here call them in the right order and then put the answer together from the
 * same career. The career league and cup begin only when none is under way, and whether a season
 * really ended is shown by the wallet result in the answer.
 */
#include "server/functions/LeagueFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/StoreUserData.h"
#include "server/CareerCup.h"
#include "server/CareerLeague.h"
#include "server/Cups.h"
#include "server/Shop.h"

using namespace PlayFabInterfaces;

namespace {

CompetitionDataBase* FindPart(const RevealMatchResultsData& inRevealed, Career& ioCareer) {
    if (inRevealed.competition != CompetitionsDatabase::Competition::FriendsCompetition)
        return Cups::FindPart(inRevealed.competition, ioCareer);
    // Fetched through Change, because the caller writes into the part it gets.
    const auto& leagues = ioCareer.Change<FriendsUserData>()->leagues;
    // A negative index such as -1 becomes a huge number here and fails the check, like one past
    // the end. An empty slot gives null as well.
    auto slot = static_cast<size_t>(inRevealed.friendCompetitionIndex);
    return slot < leagues.size() ? leagues[slot].get() : nullptr;
}

}

SetInitialLeagueDataResult CloudFunctions::SetInitialLeagueData(Career& ioCareer) {
    // Changes nothing, and reports success whatever the records hold.
    return {.success = true, .leagueUserData = ioCareer.Get<LeagueUserData>()};
}

SetupCareerLeagueResult CloudFunctions::RequestSetupCareerLeague(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    // A season under way stays as it is.
    if (!competitions->careerLeagueData->leagueData) CareerLeague::Begin(*competitions, ioCareer);
    return {competitions, ioCareer.Get<PlayerUserData>()};
}

SetupCareerCupResult CloudFunctions::RequestSetupCareerCup(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    // A cup that isn't over stays as it is, and the answer simply shows it.
    if (CareerCup::IsOver(*competitions, ioCareer)) CareerCup::Begin(*competitions, ioCareer);
    return {competitions};
}

void CloudFunctions::OnSeasonStart(Career& ioCareer) {
    ioCareer.Change<LeagueUserData>()->hasStartedLeague = true;
}

OnSeasonEndResult CloudFunctions::OnSeasonEnd(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    bool isOver = CareerLeague::End(*competitions, ioCareer);
    // Done only if the season really ended, and before the answer reads StoreUserData.
    if (isOver) Shop::StartSeasonOffers(ioCareer);
    return {.leagueUserData = competitions,
            .playerUserData = ioCareer.Get<PlayerUserData>(),
            .squadUserData = ioCareer.Get<SquadUserData>(),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .storeUserData = ioCareer.Get<StoreUserData>(),
            .superstarTransferUserData = ioCareer.Get<SuperstarTransferUserData>(),
            .financeResult = ioCareer.wallet.GetResult(isOver)};
}

OnStarLeagueEndResult CloudFunctions::EndStarSeason(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    bool isOver = CareerLeague::EndStarSeason(*competitions, ioCareer);
    return {.leagueUserData = competitions,
            .playerUserData = ioCareer.Get<PlayerUserData>(),
            .squadUserData = ioCareer.Get<SquadUserData>(),
            .footballerPackUserData = ioCareer.Get<FootballerPackUserData>(),
            .financeResult = ioCareer.wallet.GetResult(isOver)};
}

GetLeagueUserDataResult CloudFunctions::GetLeagueUserData(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    // Due matches are resolved before the cups are refreshed, and both come before the other
    // records of the answer are read.
    CareerCup::ResolveDueMatches(*competitions, ioCareer);
    Cups::Refresh(ioCareer);
    return {competitions, ioCareer.Get<SuperLeagueCupUserData>(), ioCareer.Get<::VIPLeagueUserData>(),
            ioCareer.Get<FootballerPackUserData>()};
}

ResolveCupMatchesResult CloudFunctions::ResolveCupMatches(Career& ioCareer) {
    // Does the same full refresh, then passes on just two of the records.
    auto answer = GetLeagueUserData(ioCareer);
    return {answer.leagueUserData, answer.superLeagueCupUserData};
}

RevealMatchResultsResult CloudFunctions::RevealMatchResults(Career& ioCareer,
                                                            const RequestRevealMatchResults& inRequest) {
    for (const RevealMatchResultsData& revealed : inRequest.data) {
        CompetitionDataBase* part = FindPart(revealed, ioCareer);
        // An entry that leads to no part is skipped, and the rest of the request still counts.
        if (!part) continue;
        // What has been revealed is never hidden again: with round 3 revealed, a request for round
        // 2 leaves 3, and one for round 4 makes it 4. The group stage below works the same way.
        part->revealedKnockoutRound = std::max(part->revealedKnockoutRound, revealed.knockoutRound);
        part->revealedGroupStageRound = std::max(part->revealedGroupStageRound, revealed.groupStageRound);
    }
    return {.leagueUserData = ioCareer.Get<LeagueUserData>(),
            .superLeagueCupUserData = ioCareer.Get<SuperLeagueCupUserData>(),
            .friendsUserData = ioCareer.Get<FriendsUserData>(),
            .VIPLeagueUserData = ioCareer.Get<::VIPLeagueUserData>()};
}
