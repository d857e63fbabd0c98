#pragma once

#include "backend/PlayfabData.h"
#include "platform/base/DateTime.h"

struct LegendRewardsDatabase;

// How far the club has come towards the legends.
struct LegendsUserData : PlayfabData {
    int32_t legendPoints = 0;
    std::vector<int32_t> claimedRewards;
    bool bundlePurchased = false;
    int64_t bundleUpsellTimer = 0; // until when the bundle is on offer; server time in ticks
    std::optional<std::vector<int32_t>> bundleUpsellFreeRewardsClaimed;
    DERIVED_RECORD(LegendsUserData, PlayfabData, legendPoints, claimedRewards, bundlePurchased,
                   bundleUpsellTimer, bundleUpsellFreeRewardsClaimed)

    static constexpr size_t bundleGifts = 2;
    // Whether the bundle can still be bought, or one of its gifts claimed.
    bool IsBundleActive(DateTime inNow) const;
    // Gifts can be claimed one after the other, once the bundle is bought.
    bool CanClaimBundleGift(int32_t inIndex) const;

    // Whether the step is reached and its reward not claimed yet.
    bool CanClaim(int32_t inStepID, const LegendRewardsDatabase& inTrack) const;
};
