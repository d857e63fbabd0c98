/*
 * Gives RECORD_TYPE entries to the records of UnusedFunctions.h, in that header's order. They span
 * accounts, squads, sponsors, bots, friends, matches and rewards, so the includes pull in save
 * data from nearly every area of the game. Nothing runs here beyond what the macro sets up for
 * each type.
 */
#include "backend/contract/UnusedFunctions.h"

#include "backend/GameStateUserData.h"
#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorUserData.h"
#include "stadium/management/StadiumUserData.h"

namespace PlayFabInterfaces {

// Small building blocks such as PlayerVariable and BotData are listed as well as the requests and
// results, since GetBotsResult contains BotData and that in turn contains PlayerVariable. A new
// nested record needs its own line in the same way. FriendsLeagueDataResult keeps its entry even
// though it has no fields.
RECORD_TYPE(RequestForceMigration)
RECORD_TYPE(RequestRetrieveMigrationStatus)
RECORD_TYPE(RetrieveMigrationStatusResult)
RECORD_TYPE(FullAvatarURLResult)
RECORD_TYPE(UserNameUpdateResult)
RECORD_TYPE(RequestFBNames)
RECORD_TYPE(FBNamesResult)
RECORD_TYPE(RequestFacebookSignInBonus)
RECORD_TYPE(RequestSendAnalyticsSessionEnd)
RECORD_TYPE(SetGameStateUserDataResult)
RECORD_TYPE(RequestSetInitialSquad)
RECORD_TYPE(SetInitialSquadResult)
RECORD_TYPE(UpdateIDsResult)
RECORD_TYPE(RequestOnMatchEndSquadUpdate)
RECORD_TYPE(OnMatchEndSquadUpdateResult)
RECORD_TYPE(RequestUpdateTeamUserData)
RECORD_TYPE(RequestUnlockAllCustomisationItems)
RECORD_TYPE(RequestSetSponsor)
RECORD_TYPE(SetSponsorResult)
RECORD_TYPE(RequestGetBots)
RECORD_TYPE(PlayerVariable)
RECORD_TYPE(BotData)
RECORD_TYPE(GetBotsResult)
RECORD_TYPE(RequestUpdateLeaderboardStatistic)
RECORD_TYPE(CollectReputationLeaderboardRewardRequest)
RECORD_TYPE(RequestDebugSetHighestLeagueReached)
RECORD_TYPE(DebugSetHighestLeagueReachedResult)
RECORD_TYPE(OnMultiplayerMatchEndResult)
RECORD_TYPE(ChallengeFriendToMatchRequest)
RECORD_TYPE(ChallengeFriendToMatchResult)
RECORD_TYPE(RequestFriendLeagueInviteResolution)
RECORD_TYPE(FriendLeagueInviteResolutionResult)
RECORD_TYPE(RequestFriendsLeagueData)
RECORD_TYPE(FriendsLeagueDataResult)
RECORD_TYPE(RequestFriendsLeagueUpdate)
RECORD_TYPE(FriendsLeagueUpdateResult)
RECORD_TYPE(RequestOnFriendMatchEnd)
RECORD_TYPE(OnFriendMatchEndResult)
RECORD_TYPE(RushStadiumSectionJobResult)
RECORD_TYPE(RequestClaimMatchReward)
RECORD_TYPE(ClaimMatchRewardResult)
RECORD_TYPE(RefreshDailyObjectiveResult)
RECORD_TYPE(ClaimDailyObjectiveRewardResult)
RECORD_TYPE(RequestAddCareerXPDebug)

}
