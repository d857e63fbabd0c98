#pragma once
// What users send each other: each has a box in the backend's file. His game empties it, but for the
// questions that he has not answered yet: whether he wants a friend, or takes part in a tournament.

#include "backend/contract/AccountFunctions.h"
#include "platform/kits/Messaging.h"

#include <set>

class Career;
class Store;

namespace PlayerMessages {

// Invitations to matches and their refusals. The backend knows best who has sent it. There is no answer,
// unless one of the two has to update the game before they can play each other.
std::optional<std::string> Send(Career& ioSender,
                                const PlayFabInterfaces::RequestSendPushNotification& inRequest);
// Whether he wants to be friends: for who adds him, or invites him without being one.
void AskToBeFriends(Career& ioSender, const std::string& inTarget);
// Of a tournament among friends: an invitation to it, and word that something in it has changed.
void SendInvitation(Career& ioSender,
                    const PushNotificationInterfaces::FriendLeagueInviteNotification& inInvitation);
void SendRefresh(Career& ioSender, const std::string& inTarget, const std::string& inTournament);
// Questions that have been asked since the login don't come again.
std::vector<Messaging::Message> Take(Store& ioStore, const std::string& inAccountID,
                                     std::set<std::string>& ioAsked);
void Forget(Store& ioStore, const std::string& inAccountID, const std::string& inID); // it is answered

}
