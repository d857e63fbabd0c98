#pragma once
// Messages between users. Each user has a box in the backend's file, which their game empties, except for
// questions that they haven't answered yet: friend requests and invitations to tournaments.

#include "backend/contract/AccountFunctions.h"
#include "platform/kits/Messaging.h"

#include <set>

class Career;
class Store;

namespace PlayerMessages {

// Invitations to matches and their refusals. The backend fills in the sender itself. Returns nothing, unless
// one of the two has to update the game before they can play each other.
std::optional<std::string> Send(Career& ioSender,
                                const PlayFabInterfaces::RequestSendPushNotification& inRequest);
// Sends a friend request, when somebody adds a user or invites them without being their friend.
void AskToBeFriends(Career& ioSender, const std::string& inTarget);
// For a tournament among friends: an invitation to it, and a notice that something in it has changed.
void SendInvitation(Career& ioSender,
                    const PushNotificationInterfaces::FriendLeagueInviteNotification& inInvitation);
void SendRefresh(Career& ioSender, const std::string& inTarget, const std::string& inTournament);
// Takes what is new in the box. Questions that have been delivered since the login aren't repeated.
std::vector<Messaging::Message> Take(Store& ioStore, const std::string& inAccountID,
                                     std::set<std::string>& ioAsked);
void Forget(Store& ioStore, const std::string& inAccountID, const std::string& inID); // once it is answered

}
