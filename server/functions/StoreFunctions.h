/*
 * Declares the store's server functions, which work on the Career passed in and, but for the
 * bundle update, hand back a result for the client.
 */
#pragma once

#include "backend/contract/StoreFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::MoneyConversionResult
RequestMoneyConversion(Career& ioCareer, const PlayFabInterfaces::RequestMoneyConversion& inRequest);
PlayFabInterfaces::ParsePurchaseResult
RequestParsePurchases(Career& ioCareer, const PlayFabInterfaces::RequestParsePurchases& inRequest);
/* Has no result, since it merely stores what the request holds. */
void RequestUpdateStoreBundlesData(Career& ioCareer,
                                   const PlayFabInterfaces::RequestUpdateStoreBundlesData& inRequest);
PlayFabInterfaces::StoreSoloPlayerResult
RequestStoreSoloPlayer(Career& ioCareer, const PlayFabInterfaces::RequestStoreSoloPlayer& inRequest);
PlayFabInterfaces::VIPRewardResult RequestVIPReward(Career& ioCareer);

}
