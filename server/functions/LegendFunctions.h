/*
 * Declares the two calls with which a user claims legend rewards and bundle gifts, both paid
 * straight into the career passed in.
 */
#pragma once

#include "backend/contract/FootballerFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::ClaimLegendsRewardResult
ClaimLegendsReward(Career& ioCareer, const PlayFabInterfaces::ClaimLegendsRewardRequest& inRequest);
PlayFabInterfaces::ClaimLegendBundleRewardsResult
ClaimLegendBundleRewards(Career& ioCareer,
                         const PlayFabInterfaces::ClaimLegendBundleRewardsRequest& inRequest);

}
