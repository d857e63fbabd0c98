#include "server/functions/LeagueFunctions.h"

#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/CompetitionsDesignData.h"
#include "platform/base/EngineRandom.h"
#include "server/CareerCup.h"
#include "server/LeagueDraw.h"

using namespace PlayFabInterfaces;

SetInitialLeagueDataResult CloudFunctions::SetInitialLeagueData(Career& ioCareer) {
    return {.success = true, .leagueUserData = ioCareer.Get<LeagueUserData>()};
}

SetupCareerLeagueResult CloudFunctions::RequestSetupCareerLeague(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    CareerLeagueData& season = *competitions->careerLeagueData;
    // A season under way stays as it is.
    if (!season.leagueData) {
        const auto& leagues = ioCareer.rules.databases.leaguesDatabase->data;
        auto league = std::ranges::find(leagues, season.leagueID, &LeaguesDatabase::LeagueDatabaseEntry::ID);
        std::vector<std::string> opponents = ioCareer.bots.DrawLeague(*league);
        std::vector<std::string> clubs = opponents;
        clubs.insert(clubs.begin(), ioCareer.account.id);

        season.leagueData =
            LeagueDraw::MakeLeague(clubs, league->leagueFormat == LeagueFormat::TwoLegs, ioCareer.now);
        season.startTimeUTC = ioCareer.now.ticks;
        season.competitionID = ++competitions->competitionIndex;
        season.seasonResult = LeaguesDatabase::PointZone::Count;
        season.rivalID =
            opponents.at(static_cast<size_t>(EngineRandom::Range(0, static_cast<int32_t>(opponents.size()))));
        int32_t rounds = season.leagueData->matchData.back().r + 1;
        season.matchesBuffed.assign(static_cast<size_t>(rounds), false);
        auto buffed = std::lround(static_cast<float>(rounds) * league->seasonsMatchesBuffed01);
        std::fill_n(season.matchesBuffed.begin(), buffed, true);
        competitions->hasStartedLeague = false;
    }
    return {competitions, ioCareer.Get<PlayerUserData>()};
}

SetupCareerCupResult CloudFunctions::RequestSetupCareerCup(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    if (CareerCup::IsOver(*competitions, ioCareer)) CareerCup::Begin(*competitions, ioCareer);
    return {competitions};
}

void CloudFunctions::OnSeasonStart(Career& ioCareer) {
    ioCareer.Change<LeagueUserData>()->hasStartedLeague = true;
}

GetLeagueUserDataResult CloudFunctions::GetLeagueUserData(Career& ioCareer) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    CareerCup::ResolveDueMatches(*competitions, ioCareer);
    return {competitions, ioCareer.Get<SuperLeagueCupUserData>()};
}

ResolveCupMatchesResult CloudFunctions::ResolveCupMatches(Career& ioCareer) {
    auto answer = GetLeagueUserData(ioCareer);
    return {answer.leagueUserData, answer.superLeagueCupUserData};
}

RevealMatchResultsResult CloudFunctions::RevealMatchResults(Career& ioCareer,
                                                            const RequestRevealMatchResults& inRequest) {
    auto competitions = ioCareer.Change<LeagueUserData>();
    auto superLeagueCup = ioCareer.Change<SuperLeagueCupUserData>();
    for (const RevealMatchResultsData& revealed : inRequest.data) {
        CompetitionDataBase* competition = nullptr;
        if (revealed.competition == CompetitionsDatabase::Competition::Cup)
            competition = competitions->careerCupData.get();
        if (revealed.competition == CompetitionsDatabase::Competition::SuperLeagueCup)
            competition = superLeagueCup->cupData.get();
        if (!competition) continue;
        auto raise = [](int32_t& round, int32_t shown) { round = std::max(round, shown); };
        raise(competition->revealedKnockoutRound, revealed.knockoutRound);
        raise(competition->revealedGroupStageRound, revealed.groupStageRound);
    }
    return {.leagueUserData = competitions,
            .superLeagueCupUserData = superLeagueCup,
            .friendsUserData = ioCareer.Get<FriendsUserData>(),
            .VIPLeagueUserData = ioCareer.Get<::VIPLeagueUserData>()};
}
