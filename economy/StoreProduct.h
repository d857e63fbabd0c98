#pragma once
// One thing that the store sells: the backend's catalogue item, with the names and conditions that ship with
// the game. Its tags say what it is.

#include "economy/Currency.h"
#include "economy/StoreBundleType.h"
#include "economy/StoreBundlesDatabase.h"
#include "platform/base/DateTime.h"
#include "platform/kits/backend/BackendTypes.h"

#include <optional>

struct StoreUserData;

namespace StoreTag {

inline constexpr const char *bundle = "pack_bundle", *influence = "influence_purchase",
                            *money = "money_purchase", *badge = "badge_purchase", *kit = "kit_purchase",
                            *footballerPack = "footballerpack_purchase", *vip = "vip_purchase",
                            *prizeShot = "prizeshot_purchase", *limitedTime = "limitedtime_purchase",
                            *promotion = "promotion_purchase", *officialBundle = "officialBundle_purchase",
                            *dailyRotation = "daily_rotation", *cohortBundle = "cohort_bundle",
                            *footballer = "footballer_purchase", *chatPack = "chatpack_purchase",
                            *boost = "boost_purchase";

}

class StoreProduct {
public:
    StoreProduct(CatalogItem inItem, const StoreBundleEntry* inEntry); // without an entry it is never offered
    void SetupOverrides(const StoreItem& inItem) { mStoreItem = inItem; }

    const std::string& GetID() const { return mItem.itemID; }
    bool IsTagged(std::string_view inTag) const;
    bool IsBundle() const; // several things, not just a kit or badge
    bool IsOfType(StoreBundleType inType) const { return mStoreBundleType == inType; }
    StoreBundleType GetBundleType() const { // determines its look
        return mStoreBundleType.value_or(IsTagged(StoreTag::dailyRotation)
                                             ? StoreBundleType::DailyBundleGeneric
                                             : StoreBundleType::Starter);
    }
    std::string GetName() const;
    std::string GetDescription() const;
    const StoreBundleCustomData& GetStoreBundleCustomData() const { return mCustomData; }

    // Whether it is offered to this club now. `ignoreConversionItems` leaves out bundles for certain users.
    bool IsVisible(bool ignoreConversionItems, const StoreUserData& inUserData) const;
    bool IsOwnedAndSingleTimePurchase(const StoreUserData& inUserData) const;

    int32_t GetCurrencyCost(Currency inCurrency) const;
    int32_t GetCurrencyReward(Currency inCurrency) const;
    bool HasCurrencyReward() const;
    // For reports: "IN=20;MN=500", "footballer:12,40;kit:3;".
    std::string GetCostText() const;
    std::string GetCurrencyRewardText() const;
    std::string GetItemRewardText() const;

    bool IsItemOnSale() const;
    float GetItemSaleMultiplier() const; // 1 if it isn't on sale
    TimeSpan GetItemTimeRemaining() const;
    bool HasTag(std::string_view inTag) const; // "most_popular" or "best_value"

private:
    bool IsBundleVisible(bool ignoreConversionItems, const StoreUserData& inUserData,
                         bool& outIsPermanent) const;

    CatalogItem mItem;
    std::optional<StoreItem> mStoreItem;
    const StoreBundleEntry* mEntry;
    StoreBundleCustomData mCustomData;
    std::optional<StoreBundleType> mStoreBundleType;
};
