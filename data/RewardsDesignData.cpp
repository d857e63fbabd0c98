/*
 * Registers the reward records and finds the icon for a sponsor's money.
 */
#include "data/RewardsDesignData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(CareerXPDesignData)
RECORD_TYPE(ReputationRewardsDesignData)
RECORD_TYPE(ReputationWeeklyRewardsDesignData)
RECORD_TYPE(SponsorsDesignData)

int32_t SponsorsDesignData::GetMoneyAmountIndex(int32_t inMoney) const {
    int32_t index = 0;
    // Later hits replace earlier ones, so thresholds must ascend: 7000 reaches 0 and 5000, which
    // gives 1. Without a hit it stays 0.
    for (size_t place = 0; place < moneyIconsAmount.size(); ++place)
        if (inMoney >= moneyIconsAmount[place]) index = static_cast<int32_t>(place);
    return index;
}

}
