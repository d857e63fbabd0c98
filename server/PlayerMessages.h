#pragma once
// What users send each other: each has a box in the backend's file, which his game empties.

#include "backend/contract/AccountFunctions.h"
#include "platform/kits/Messaging.h"

class Career;
class Store;

namespace PlayerMessages {

// Invitations to matches, their refusals and requests to be friends. The backend knows best who has sent it.
void Send(Career& ioSender, const PlayFabInterfaces::RequestSendPushNotification& inRequest);
std::vector<Messaging::Message> Take(Store& ioStore, const std::string& inAccountID);

}
