#pragma once
// The store: daily rotation, bundles, sales, tags, prices of single footballers, match tickets.

#include "data/TitleData.h"
#include "economy/StoreBundleType.h"
#include "platform/base/DateTime.h"

struct StoreBundleUserData;

namespace PlayFabInterfaces {

struct StoreDesignData : SharedGlobalData<StoreDesignData> {
    // A bundle that is offered when those before it in its list are owned.
    struct BundleRotationData {
        std::string itemID;
        bool repeatable = false;
        RECORD(BundleRotationData, itemID, repeatable)
    };

    struct StoreSaleItem {
        std::string itemID;
        float saleMultiplier = 0; // of the price
        int64_t startDateUTC = 0; // ticks
        int64_t endDateUTC = 0;
        int64_t uniqueID = 0;
        RECORD(StoreSaleItem, itemID, saleMultiplier, startDateUTC, endDateUTC, uniqueID)

        bool IsActive(DateTime inNow) const { return inNow.ticks > startDateUTC && inNow.ticks < endDateUTC; }
        // Negative once the sale is over.
        TimeSpan GetTimeRemaining(DateTime inNow) const { return DateTime(endDateUTC) - inNow; }
    };

    struct StoreSoloPlayerCostBand {
        int32_t minOVR = 0;
        int32_t maxOVR = 0;
        int32_t cost = 0;
        RECORD(StoreSoloPlayerCostBand, minOVR, maxOVR, cost)
    };

    StoreDesignData();

    bool IsTokenSaleActive(DateTime inNow) const { return IsSaleActive("influence", inNow); }
    bool IsCashSaleActive(DateTime inNow) const { return IsSaleActive("money", inNow); }
    // Null if the item is in no sale now.
    const StoreSaleItem* GetSaleItem(std::string_view inItemID, DateTime inNow) const;
    // Tags are "most_popular" and "best_value".
    bool HasTag(std::string_view inItemID, std::string_view inTag) const;
    // Whether to show this bundle now, if it is in one of the rotation lists (`outIsPermanent`). Each list
    // shows the first bundle that the club doesn't own, or else the repeatable one that it has bought least
    // often.
    bool IsPermanentBundleVisible(std::string_view inItemID,
                                  const std::vector<StoreBundleUserData>& inOwnedBundles,
                                  bool& outIsPermanent) const;

    int32_t maxDailyTick = 16; // days of the store's rotation
    int32_t vipMoneyAmount = 3000;
    int32_t vipInfluenceAmount = 10;
    int32_t storeBundlePopupAfterMatchesPlayed = 5;
    std::vector<std::string> storeBundlesPopupOrder;
    int32_t storeBundleFootballerDuplicates = 1;
    std::vector<BundleRotationData> smallBundleRotationList;
    std::vector<BundleRotationData> mediumBundleRotationList;
    std::vector<BundleRotationData> largeBundleRotationList;
    std::vector<StoreSaleItem> storeSaleItems;
    std::vector<std::string> mostPopular;
    std::vector<std::string> bestValue;
    std::vector<StoreSoloPlayerCostBand> soloPlayerCostBands;
    int32_t minDifferenceOVR = 5; // how much better an offered footballer is than the one he replaces
    int32_t storeCosmeticOverrideIndex = -1; // the same cosmetics every day; -1: they change
    int32_t maxStoreCosmeticIndex = 22;
    int32_t maximumTickets = 5;
    int32_t ticketRechargeRateInSeconds = 900;
    int32_t ticketAdViewRechargRateInSeconds = 900;
    int32_t refillTicketsCost = 10;
    int32_t ticketsGainedFromAd = 1;

    // Read by nothing
    int32_t tickHourUTC = 24;
    float moneyToInfluenceRate = 0.008f;
    std::vector<StoreBundleType> storeBundlePopupOrder;

    DERIVED_RECORD(StoreDesignData, GlobalData, maxDailyTick, tickHourUTC, vipMoneyAmount, vipInfluenceAmount,
                   moneyToInfluenceRate, storeBundlePopupAfterMatchesPlayed, storeBundlePopupOrder,
                   storeBundlesPopupOrder, storeBundleFootballerDuplicates, smallBundleRotationList,
                   mediumBundleRotationList, largeBundleRotationList, storeSaleItems, mostPopular, bestValue,
                   soloPlayerCostBands, minDifferenceOVR, storeCosmeticOverrideIndex, maxStoreCosmeticIndex,
                   maximumTickets, ticketRechargeRateInSeconds, ticketAdViewRechargRateInSeconds,
                   refillTicketsCost, ticketsGainedFromAd)

private:
    bool IsSaleActive(std::string_view inPartOfID, DateTime inNow) const;
};

// The state of the store's rotation, shared by all users.
struct StoreGlobalData : SharedGlobalData<StoreGlobalData> {
    int32_t currentStoreIndex = 0;
    static inline int32_t daysAhead = 0;    // above 0 while the offers of a later day are worked out
    int32_t currentStoreCosmeticIndex = -1; // -1: none
    std::vector<int32_t> storeCosmeticOrderList;
    DERIVED_RECORD(StoreGlobalData, GlobalData, currentStoreIndex, currentStoreCosmeticIndex,
                   storeCosmeticOrderList)
};

}
