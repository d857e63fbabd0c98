/*
 * Lets a user rename the club and its manager and change its looks. A request works on the career
 * it is given and returns the records that the game needs to show the outcome, refused or not.
 */
#pragma once

#include "backend/contract/TeamFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::SetNewTeamNameResult
RequestSetNewTeamName(Career& ioCareer, const PlayFabInterfaces::RequestSetNewTeamName& inRequest);
PlayFabInterfaces::SetNewManagerNameResult
RequestSetNewManagerName(Career& ioCareer, const PlayFabInterfaces::RequestSetNewManagerName& inRequest);
// Checks nothing: RequestSetNewManagerName tests the names and takes the payment before it calls
// this, and other callers have to bring names that are fit to store.
void SetManager(Career& ioCareer, const std::string& inFirstName, const std::string& inLastName,
                Nationality::Country inCountry); // free of charge
PlayFabInterfaces::SetNewEmblemSelectionResult
RequestSetNewEmblemSelection(Career& ioCareer,
                             const PlayFabInterfaces::RequestSetNewEmblemSelection& inRequest);
PlayFabInterfaces::SetNewKitSelectionResult
RequestSetNewKitSelection(Career& ioCareer, const PlayFabInterfaces::RequestSetNewKitSelection& inRequest);
PlayFabInterfaces::PurchaseKitResult
RequestPurchaseKit(Career& ioCareer, const PlayFabInterfaces::RequestPurchaseKit& inRequest);
std::shared_ptr<TeamCustomisationUserData>
RequestSelectCosmetics(Career& ioCareer, const PlayFabInterfaces::RequestSelectCosmetics& inRequest);
std::shared_ptr<TeamCustomisationUserData>
RequestSelectChatMessages(Career& ioCareer, const PlayFabInterfaces::RequestSelectChatMessages& inRequest);

}
