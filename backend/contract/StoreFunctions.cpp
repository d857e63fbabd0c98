/*
 * Gives the wallet and store records their RECORD_TYPE entries. A purchase can touch nearly every
 * part of the save, hence the long row of includes for types that the header holds through
 * pointers.
 */
#include "backend/contract/StoreFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/PlayerUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "economy/FinancesUserData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreUserData.h"
#include "stadium/management/StadiumUserData.h"

namespace PlayFabInterfaces {

// Keep one line for each record that the header declares.
RECORD_TYPE(RequestFinanceModify)
RECORD_TYPE(RequestMoneyConversion)
RECORD_TYPE(MoneyConversionResult)
RECORD_TYPE(RequestInitialStoreData)
RECORD_TYPE(InitialStoreDataResult)
RECORD_TYPE(RequestParsePurchases)
RECORD_TYPE(ParsePurchaseResult)
RECORD_TYPE(RequestStoreSoloPlayer)
RECORD_TYPE(StoreSoloPlayerResult)
RECORD_TYPE(RequestUpdateStoreBundlesData)
RECORD_TYPE(RequestVIPReward)
RECORD_TYPE(VIPRewardResult)

}
