#pragma once

#include "backend/contract/FriendsFunctions.h"
#include "backend/contract/RewardFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Tournaments among friends. What is refused changes nothing, and answers with slot -1.
PlayFabInterfaces::SetupNewFriendsLeagueResult
SetupFriendsLeague(Career& ioCareer, const PlayFabInterfaces::RequestSetupNewFriendsLeague& inRequest);
PlayFabInterfaces::SendFriendLeagueInviteResult
InviteFriendToLeague(Career& ioCareer, const PlayFabInterfaces::SendFriendLeagueInviteRequest& inRequest);
PlayFabInterfaces::AcceptFriendsLeagueInviteResult
AcceptFriendsLeagueInvite(Career& ioCareer,
                          const PlayFabInterfaces::RequestAcceptFriendsLeagueInvite& inRequest);
void RejectFriendsLeagueInvite(Career& ioCareer,
                               const PlayFabInterfaces::RequestRejectFriendsLeagueInvite& inRequest);
PlayFabInterfaces::KickPlayerResult
KickPlayerFromLeague(Career& ioCareer, const PlayFabInterfaces::RequestKickPlayer& inRequest);
PlayFabInterfaces::StartLeagueResult
StartFriendLeague(Career& ioCareer, const PlayFabInterfaces::RequestStartLeague& inRequest);
PlayFabInterfaces::LeaveLeagueResult
LeaveFriendLeague(Career& ioCareer, const PlayFabInterfaces::RequestLeaveLeague& inRequest);
PlayFabInterfaces::CancelLeagueResult
CancelFriendLeague(Career& ioCareer, const PlayFabInterfaces::RequestCancelLeague& inRequest);
PlayFabInterfaces::ResolveFriendMatchesResults ResolveFriendMatches(Career& ioCareer);

PlayFabInterfaces::FBNamesResult RequestFBNames(Career& ioCareer,
                                                const PlayFabInterfaces::RequestFBNames& inRequest);

// Referrals. A user who came by somebody's link counts once for that person, after the newcomer's next match,
// and only if the newcomer's account is the newer one. Each referral opens the next step of a ladder of
// rewards, at most one a day; when all are collected, it starts again.
PlayFabInterfaces::ReferPlayerResult
RequestReferPlayer(Career& ioCareer, const PlayFabInterfaces::RequestReferPlayer& inRequest);
void CountReferral(Career& ioCareer); // after a match
std::shared_ptr<FreeRewardUserData> RequestAddReferralLink(Career& ioCareer);
PlayFabInterfaces::ClaimReferRewardResult
RequestClaimReferReward(Career& ioCareer, const PlayFabInterfaces::RequestClaimReferReward& inRequest);
PlayFabInterfaces::ResetReferStatusResult RequestRefreshReferralBonus(Career& ioCareer);
std::shared_ptr<FreeRewardUserData> RequestUpdateReferralPopupState(Career& ioCareer);

}
