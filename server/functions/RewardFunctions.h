/*
 * Declares the reward requests that the server answers. The career is taken by reference and
 * changed in place, and the returned result carries the records and, for most payments, the
 * balances after the change. A request structure is passed only where the user has something to
 * choose.
 */
#pragma once

#include "backend/contract/RewardFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Tickets and timers
PlayFabInterfaces::ResetLeagueMatchTimerResult RequestResetLeagueMatchTimer(Career& ioCareer);
// Grants all tickets that are overdue, so one call is enough after a long absence.
PlayFabInterfaces::ClaimMatchTicketResult RequestNewMatchTicket(Career& ioCareer);
PlayFabInterfaces::ClaimMatchTicketResult RequestNewMatchTicketFromAd(Career& ioCareer);
PlayFabInterfaces::ClaimMatchTicketResult RequestRefillTickets(Career& ioCareer);

// Free rewards
PlayFabInterfaces::FreeMoneyResult RequestFreeStadiumMoney(Career& ioCareer);
PlayFabInterfaces::VideoRewardResult RequestVideoReward(Career& ioCareer);
// Has two uses: isAdReward chooses between today's login reward and the advert reward of a day in
// the run.
PlayFabInterfaces::DailyLoginRewardResult
RequestDailyLoginReward(Career& ioCareer, const PlayFabInterfaces::RequestDailyLoginReward& inRequest);
// Adds a pack to the user's packs, while RequestDailyPack, with the same result type, opens its
// pack at once.
PlayFabInterfaces::DailyPackResult RequestMatchPrizePack(Career& ioCareer);
// Claims the extra money for the matches that are marked in the request, by their order in the current hours.
// With the VIP pass each pays twice as much.
PlayFabInterfaces::DailyMatchRewardResult
RequestClaimMatchReward(Career& ioCareer, const PlayFabInterfaces::RequestDailyMatchReward& inRequest);
PlayFabInterfaces::DailyPackResult RequestDailyPack(Career& ioCareer,
                                                    const PlayFabInterfaces::RequestDailyPack& inRequest);
PlayFabInterfaces::TutorialPackResult RequestTutorialPack(Career& ioCareer);

std::shared_ptr<PlayerUserData> OnAdViewedComplete(Career& ioCareer);

// The career road
PlayFabInterfaces::ClaimCareerXPRewardsResult
RequestClaimCareerXPRewards(Career& ioCareer,
                            const PlayFabInterfaces::RequestClaimCareerXPRewards& inRequest);
PlayFabInterfaces::ClaimGeneratedXPRewardsResult
RequestClaimGeneratedXPRewards(Career& ioCareer,
                               const PlayFabInterfaces::RequestClaimGeneratedXPRewards& inRequest);

// Objectives
PlayFabInterfaces::RefreshWeeklyObjectiveResult RefreshWeeklyObjective(Career& ioCareer);
// Shares its result type with the weekly refresh.
PlayFabInterfaces::RefreshWeeklyObjectiveResult RefreshDailyObjective(Career& ioCareer);
PlayFabInterfaces::ClaimWeeklyObjectiveRewardResult
ClaimWeeklyObjectiveReward(Career& ioCareer,
                           const PlayFabInterfaces::RequestWeeklyObjectiveFunction& inRequest);
PlayFabInterfaces::ClaimWeeklyObjectiveRewardResult
ClaimDailyObjectiveReward(Career& ioCareer,
                          const PlayFabInterfaces::RequestDailyObjectiveFunction& inRequest);

}
