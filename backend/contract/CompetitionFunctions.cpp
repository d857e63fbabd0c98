/*
 * Gives each record of the competition messages its RECORD_TYPE line, and builds the fixture that
 * a request for match rewards carries. That constructor copies every value of a MatchData into two
 * fields, a short name and a longer one, so that functions using either name find it. The includes
 * supply the user data classes that the results hold through shared pointers. StatisticsData from
 * the header has no line here, as it is a plain struct and not a record.
 */
#include "backend/contract/CompetitionFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "competitions/FriendsUserData.h"
#include "competitions/LeaderboardRewardsUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"

namespace PlayFabInterfaces {

// Nested records are listed under their qualified names, as RequestMatchRewards::Data is. A new
// record in the header needs a line in this list as well.
RECORD_TYPE(RequestSetInitialLeagueData)
RECORD_TYPE(SetInitialLeagueDataResult)
RECORD_TYPE(RequestSetupCareerLeague)
RECORD_TYPE(SetupCareerLeagueResult)
RECORD_TYPE(SetupCareerCupResult)
RECORD_TYPE(GetLeagueUserDataResult)
RECORD_TYPE(RequestOnMatchEnd)
RECORD_TYPE(OnMatchEndResult)
RECORD_TYPE(TrimmedMatchHistory)
RECORD_TYPE(RequestOnMultiplayerMatchEnd)
RECORD_TYPE(RequestOnSeasonEnd)
RECORD_TYPE(OnSeasonEndResult)
RECORD_TYPE(OnStarLeagueEndResult)
RECORD_TYPE(RequestResolveCupMatches)
RECORD_TYPE(ResolveCupMatchesResult)
RECORD_TYPE(RequestResolveCompetitionMatches)
RECORD_TYPE(ResolveCompetitionMatchesResult)
RECORD_TYPE(RevealMatchResultsData)
RECORD_TYPE(RequestRevealMatchResults)
RECORD_TYPE(RevealMatchResultsResult)
RECORD_TYPE(RequestMatchRewards::Data)
RECORD_TYPE(RequestMatchRewards)
RECORD_TYPE(MatchRewardsData)
RECORD_TYPE(RequestMatchRewardsResult)
RECORD_TYPE(RequestScoutOpponentTeam)
RECORD_TYPE(ScoutOpponentTeamResult)
RECORD_TYPE(RequestEnterCompetition)
RECORD_TYPE(EnterCompetitionResult)
RECORD_TYPE(RequestClaimCompetitionEntryRewards)
RECORD_TYPE(ClaimCompetitionEntryRewardsResult)
RECORD_TYPE(RequestClaimCompetitionRewards)
RECORD_TYPE(ClaimCompetitionRewardsResult)
RECORD_TYPE(CollectReputationLeaderboardRewardResult)
RECORD_TYPE(RequestGoToLastMatchOfSeason)
RECORD_TYPE(GoToLastMatchOfSeasonResult)
RECORD_TYPE(DebugRequestGenerateSuperLeagueCupMatch)
RECORD_TYPE(RequestOnMatchEndSquadUpdate)
RECORD_TYPE(OnMatchEndSquadUpdateResult)
RECORD_TYPE(OnMultiplayerMatchEndResult)
RECORD_TYPE(RequestGetBots)
RECORD_TYPE(PlayerVariable)
RECORD_TYPE(BotData)
RECORD_TYPE(GetBotsResult)
RECORD_TYPE(RequestUpdateLeaderboardStatistic)
RECORD_TYPE(CollectReputationLeaderboardRewardRequest)
RECORD_TYPE(RequestDebugSetHighestLeagueReached)

RequestMatchRewards::Data::Data(const MatchData& inMatch)
    : x(inMatch.x), hPID(inMatch.x), y(inMatch.y), aPID(inMatch.y), h(inMatch.h), history(inMatch.h),
      r(inMatch.r), round(inMatch.r) {}

}
