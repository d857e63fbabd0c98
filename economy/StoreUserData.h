#pragma once
// What a club has bought and is offered in the store. Times are server time in ticks; 0 is never.

#include "backend/PlayfabData.h"
#include "economy/StoreBundleUserData.h"
#include "economy/StoreBundlesDatabase.h"
#include "platform/base/DateTime.h"

struct StoreUserData : PlayfabData {
    int64_t vipPassPurchaseTimeUTC = 0;
    int64_t vipPassExpirationTimeUTC = 0;
    int32_t vipPassLength = 0;
    bool isVIPpassActive = false;
    int64_t vipRewardInteractionTimeUTC = 0;
    int64_t promotionBundleExpiryTimeUTC = 0;
    int64_t relegationBundleExpiryTimeUTC = 0;
    std::vector<StoreBundleUserData> ownedBundles;
    std::vector<StoreBundleFootballerPool> footballerPools;
    bool disableInterstitialAds = false;
    int64_t lastPurchaseTimeUTC = 0;
    std::string cohortBundleID;
    int64_t cohortBundleExpiryTimeUTC = 0;
    std::vector<std::string> cohortBundlesTimeExpired;
    std::vector<std::string> bundlesSeen;
    DERIVED_RECORD(StoreUserData, PlayfabData, vipPassPurchaseTimeUTC, vipPassExpirationTimeUTC,
                   vipPassLength, isVIPpassActive, vipRewardInteractionTimeUTC, promotionBundleExpiryTimeUTC,
                   relegationBundleExpiryTimeUTC, ownedBundles, footballerPools, disableInterstitialAds,
                   lastPurchaseTimeUTC, cohortBundleID, cohortBundleExpiryTimeUTC, cohortBundlesTimeExpired,
                   bundlesSeen)

    // `isVIPpassActive` may still be set after the pass has run out.
    bool HasVIPPass(DateTime inNow) const {
        return isVIPpassActive && inNow.ticks < vipPassExpirationTimeUTC;
    }
};
