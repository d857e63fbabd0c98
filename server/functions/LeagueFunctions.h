#pragma once

#include "backend/contract/CompetitionFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::SetInitialLeagueDataResult SetInitialLeagueData(Career& ioCareer);
PlayFabInterfaces::SetupCareerLeagueResult RequestSetupCareerLeague(Career& ioCareer);
PlayFabInterfaces::SetupCareerCupResult RequestSetupCareerCup(Career& ioCareer);
void OnSeasonStart(Career& ioCareer);
// Ignores the league entries of the request, which the backend knows itself.
PlayFabInterfaces::OnSeasonEndResult OnSeasonEnd(Career& ioCareer);

// Ends the season of a star league, once its month is over.
PlayFabInterfaces::OnStarLeagueEndResult EndStarSeason(Career& ioCareer);

PlayFabInterfaces::GetLeagueUserDataResult GetLeagueUserData(Career& ioCareer);
PlayFabInterfaces::ResolveCupMatchesResult ResolveCupMatches(Career& ioCareer);
PlayFabInterfaces::RevealMatchResultsResult
RevealMatchResults(Career& ioCareer, const PlayFabInterfaces::RequestRevealMatchResults& inRequest);

}
