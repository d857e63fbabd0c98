/*
 * Gives the records for the club's name, manager, emblem, kits and cosmetics their RECORD_TYPE
 * entries. The includes supply the team, customisation and stadium data that the header refers to
 * through pointers.
 */
#include "backend/contract/TeamFunctions.h"

#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "stadium/management/StadiumUserData.h"

namespace PlayFabInterfaces {

// Follows the header's order, which makes a forgotten record easy to spot.
RECORD_TYPE(RequestSetNewTeamName)
RECORD_TYPE(SetNewTeamNameResult)
RECORD_TYPE(RequestSetNewManagerName)
RECORD_TYPE(SetNewManagerNameResult)
RECORD_TYPE(RequestSetNewEmblemSelection)
RECORD_TYPE(SetNewEmblemSelectionResult)
RECORD_TYPE(RequestSetNewKitSelection)
RECORD_TYPE(SetNewKitSelectionResult)
RECORD_TYPE(RequestPurchaseKit)
RECORD_TYPE(PurchaseKitResult)
RECORD_TYPE(RequestSelectCosmetics)
RECORD_TYPE(RequestSelectChatMessages)
RECORD_TYPE(UnlockAllCustomisationItemsResult)
RECORD_TYPE(RequestUpdateTeamUserData)

}
