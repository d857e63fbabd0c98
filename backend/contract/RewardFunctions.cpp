/*
 * Pairs each record for free rewards, objectives, the career road and sponsors with a RECORD_TYPE
 * line. The includes bring in the user data that the results point to, and the sponsor database
 * entry that RequestSetSponsor holds. Pack opening results appear inside several of these records,
 * but their own line is in FootballerFunctions.cpp.
 */
#include "backend/contract/RewardFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/CareerXPUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SponsorDatabase.h"
#include "economy/SponsorUserData.h"

namespace PlayFabInterfaces {

// Same order as the header. The using names there have no line, since an alias is the same type as
// its target; only RequestSetSponsor from that last group is a struct and is listed.
RECORD_TYPE(RequestFreeMoney)
RECORD_TYPE(FreeMoneyResult)
RECORD_TYPE(RequestVideoReward)
RECORD_TYPE(VideoRewardResult)
RECORD_TYPE(RequestDailyLoginReward)
RECORD_TYPE(DailyLoginRewardResult)
RECORD_TYPE(RequestDailyPack)
RECORD_TYPE(DailyPackResult)
RECORD_TYPE(RequestTutorialPack)
RECORD_TYPE(TutorialPackResult)
RECORD_TYPE(ClaimMatchTicketResult)
RECORD_TYPE(ResetLeagueMatchTimerResult)
RECORD_TYPE(RequestPrizeShotReward)
RECORD_TYPE(PrizeShotRewardResult)
RECORD_TYPE(RequestReferPlayer)
RECORD_TYPE(ReferPlayerResult)
RECORD_TYPE(RequestClaimReferReward)
RECORD_TYPE(ClaimReferRewardResult)
RECORD_TYPE(ResetReferStatusResult)
RECORD_TYPE(RequestRefreshWeeklyObjectives)
RECORD_TYPE(RefreshWeeklyObjectiveResult)
RECORD_TYPE(RequestWeeklyObjectiveFunction)
RECORD_TYPE(RequestDailyObjectiveFunction)
RECORD_TYPE(ClaimWeeklyObjectiveRewardResult)
RECORD_TYPE(RequestClaimCareerXPRewards)
RECORD_TYPE(ClaimCareerXPRewardsResult)
RECORD_TYPE(RequestClaimGeneratedXPRewards)
RECORD_TYPE(ClaimGeneratedXPRewardsResult)
RECORD_TYPE(AddCareerXPDebugResult)
RECORD_TYPE(RequestCompleteCareerRoadDebug)
RECORD_TYPE(CompleteCareerRoadDebugResult)
RECORD_TYPE(RequestSignSponsor)
RECORD_TYPE(RequestClaimSponsorBonusTarget)
RECORD_TYPE(SponsorshipResult)
RECORD_TYPE(RequestDailyMatchReward)
RECORD_TYPE(DailyMatchRewardResult)
RECORD_TYPE(RequestSetSponsor)

}
