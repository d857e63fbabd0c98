#include "club/LegendsUserData.h"

#include "app/SaveData.h"
#include "club/LegendRewardsDatabase.h"

RECORD_TYPE(LegendsUserData)
SAVE_DATA_FIELD(legendsUserData)

bool LegendsUserData::CanClaim(int32_t inStepID, const LegendRewardsDatabase& inTrack) const {
    int32_t needed = 0;
    for (const LegendRewardsEntry& step : inTrack.data) {
        needed += step.lpRequired;
        if (step.id == inStepID)
            return legendPoints >= needed &&
                   std::ranges::find(claimedRewards, inStepID) == claimedRewards.end();
    }
    return false;
}
