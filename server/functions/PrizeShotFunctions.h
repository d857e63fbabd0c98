#pragma once

#include "backend/contract/RewardFunctions.h"
#include "server/Career.h"

namespace CloudFunctions {

PlayFabInterfaces::PrizeShotRewardResult
RequestPrizeShotReward(Career& ioCareer, const PlayFabInterfaces::RequestPrizeShotReward& inRequest);
// After an advert the day's shot can be taken again, once a day.
std::shared_ptr<FreeRewardUserData> RequestLuckyShotRetry(Career& ioCareer);

}
