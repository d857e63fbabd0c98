#pragma once

#include "backend/contract/FriendsFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

// Tournaments among friends. What is refused changes nothing, and answers with slot -1.
PlayFabInterfaces::SetupNewFriendsLeagueResult
SetupFriendsLeague(Career& ioCareer, const PlayFabInterfaces::RequestSetupNewFriendsLeague& inRequest);
PlayFabInterfaces::SendFriendLeagueInviteResult
InviteFriendToLeague(Career& ioCareer, const PlayFabInterfaces::SendFriendLeagueInviteRequest& inRequest);
PlayFabInterfaces::AcceptFriendsLeagueInviteResult
AcceptFriendsLeagueInvite(Career& ioCareer, const PlayFabInterfaces::RequestAcceptFriendsLeagueInvite& inRequest);
void RejectFriendsLeagueInvite(Career& ioCareer, const PlayFabInterfaces::RequestRejectFriendsLeagueInvite& inRequest);
PlayFabInterfaces::KickPlayerResult KickPlayerFromLeague(Career& ioCareer,
                                                         const PlayFabInterfaces::RequestKickPlayer& inRequest);
PlayFabInterfaces::StartLeagueResult StartFriendLeague(Career& ioCareer,
                                                       const PlayFabInterfaces::RequestStartLeague& inRequest);
PlayFabInterfaces::LeaveLeagueResult LeaveFriendLeague(Career& ioCareer,
                                                       const PlayFabInterfaces::RequestLeaveLeague& inRequest);
PlayFabInterfaces::CancelLeagueResult CancelFriendLeague(Career& ioCareer,
                                                         const PlayFabInterfaces::RequestCancelLeague& inRequest);
PlayFabInterfaces::ResolveFriendMatchesResults ResolveFriendMatches(Career& ioCareer);

}
