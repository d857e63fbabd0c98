/*
 * Decides from the club's record which track rewards and bundle gifts can be claimed, without
 * changing it.
 */
#include "club/LegendsUserData.h"

#include "backend/SaveData.h"
#include "club/LegendRewardsDatabase.h"

RECORD_TYPE(LegendsUserData)
SAVE_DATA_FIELD(legendsUserData)

bool LegendsUserData::CanClaim(int32_t inStepID, const LegendRewardsDatabase& inTrack) const {
    // Requirements add up along the track: with steps of 100 and 200, the second needs 300 points
    // in total.
    int32_t needed = 0;
    for (const LegendRewardsEntry& step : inTrack.data) {
        needed += step.lpRequired;
        if (step.id == inStepID)
            return legendPoints >= needed &&
                   std::ranges::find(claimedRewards, inStepID) == claimedRewards.end();
    }
    // A step that isn't on the track can't be claimed.
    return false;
}

bool LegendsUserData::IsBundleActive(DateTime inNow) const {
    // No list counts as no gifts claimed.
    size_t claimed = bundleUpsellFreeRewardsClaimed ? bundleUpsellFreeRewardsClaimed->size() : 0;
    return bundleUpsellTimer > inNow.ticks && (!bundlePurchased || claimed < bundleGifts);
}

bool LegendsUserData::CanClaimBundleGift(int32_t inIndex) const {
    // The next gift's index equals the number already claimed.
    return bundlePurchased && inIndex >= 0 && inIndex < static_cast<int32_t>(bundleGifts) &&
           inIndex == static_cast<int32_t>(
                          bundleUpsellFreeRewardsClaimed ? bundleUpsellFreeRewardsClaimed->size() : 0);
}
