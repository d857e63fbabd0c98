/*
 * Pairs each record for packs, training, scouting, superstars and legends with a RECORD_TYPE line.
 * The records themselves and their fields are declared in the matching header. The includes bring
 * in the user data types that the results point to.
 */
#include "backend/contract/FootballerFunctions.h"

#include "club/FootballerPackUserData.h"
#include "club/LegendsUserData.h"
#include "club/ScoutingUserData.h"
#include "club/SquadUserData.h"
#include "club/SuperstarTransferUserData.h"
#include "club/TrainingUserData.h"
#include "competitions/LeagueUserData.h"
#include "economy/SponsorUserData.h"
#include "economy/StoreUserData.h"

namespace PlayFabInterfaces {

// Same order as the header. FootballerPackResultEntry has its own line because it is a record too,
// though it travels inside the lists of other records.
RECORD_TYPE(RequestOpenFootballerPack)
RECORD_TYPE(FootballerPackResultEntry)
RECORD_TYPE(OpenFootballerPackResult)
RECORD_TYPE(RequestAddFootballersFromPack)
RECORD_TYPE(RequestPurchaseFootballerPack)
RECORD_TYPE(PurchaseFootballerPackResult)
RECORD_TYPE(RequestAddFootballerPack)
RECORD_TYPE(AddFootballerPackResult)
RECORD_TYPE(DebugOpenPackResult)
RECORD_TYPE(RequestStartTraining)
RECORD_TYPE(RequestRushTraining)
RECORD_TYPE(RequestCompleteTraining)
RECORD_TYPE(TrainingResult)
RECORD_TYPE(RequestStartScouting)
RECORD_TYPE(RequestRushScouting)
RECORD_TYPE(RequestRestartScouting)
RECORD_TYPE(ScoutingResult)
RECORD_TYPE(RequestPurchaseScoutedFootballer)
RECORD_TYPE(PurchaseScoutedFootballerResult)
RECORD_TYPE(RequestSuperstarRefreshTransferList)
RECORD_TYPE(RequestSuperstarTransferFunction)
RECORD_TYPE(SuperstarTransferResult)
RECORD_TYPE(ClaimLegendsRewardRequest)
RECORD_TYPE(ClaimLegendsRewardResult)
RECORD_TYPE(ClaimLegendBundleRewardsRequest)
RECORD_TYPE(ClaimLegendBundleRewardsResult)

}
