#pragma once

#include "backend/contract/CompetitionFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Each refuses by changing nothing.
PlayFabInterfaces::EnterCompetitionResult
RequestEnterCompetition(Career& ioCareer, const PlayFabInterfaces::RequestEnterCompetition& inRequest);
PlayFabInterfaces::ClaimCompetitionEntryRewardsResult
ClaimCompetitionEntryRewards(Career& ioCareer,
                             const PlayFabInterfaces::RequestClaimCompetitionEntryRewards& inRequest);
PlayFabInterfaces::ClaimCompetitionRewardsResult
ClaimCompetitionRewards(Career& ioCareer, const PlayFabInterfaces::RequestClaimCompetitionRewards& inRequest);

// A report on the next opponent, to be read as often as the user likes.
PlayFabInterfaces::ScoutOpponentTeamResult
ScoutOpponentTeam(Career& ioCareer, const PlayFabInterfaces::RequestScoutOpponentTeam& inRequest);

PlayFabInterfaces::ResolveCompetitionMatchesResult ResolveCompetitionMatches(Career& ioCareer);

// For the club's places in the leaderboards of last month and last week.
PlayFabInterfaces::CollectReputationLeaderboardRewardResult
CollectReputationLeaderboardReward(Career& ioCareer);

}
