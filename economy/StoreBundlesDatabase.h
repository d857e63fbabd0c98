#pragma once
// Names, conditions and contents of the store's products, by catalogue item.

#include "data/DatabaseScriptableObject.h"

struct StoreBundleFootballerPack {
    std::string id;
    int32_t amount = 0;
    RECORD(StoreBundleFootballerPack, id, amount)
};

struct StoreBundleFootballerPool {
    std::string id;
    std::vector<int32_t> footballerIDs;
    RECORD(StoreBundleFootballerPool, id, footballerIDs)
};

// What a bundle grants; also the custom data of its catalogue item.
struct StoreBundleCustomData {
    int32_t maxPurchases = 0;
    std::vector<int32_t> stadiumRewardsIDs;
    std::vector<int32_t> badgeRewardsIDs;
    std::vector<int32_t> kitRewardIDs;
    std::vector<int32_t> footballerRewardsIDs;
    std::vector<int32_t> chatMessageRewardsIDs;
    int32_t fitnessBoostAmount = 0;
    int32_t expBoostAmount = 0;
    int32_t teamExpBoostAmount = 0;
    int32_t teamFitnessBoostAmount = 0;
    int32_t trainingChargeAmount = 0;
    int32_t cupTicketAmount = 0;
    int32_t lpAmount = 0; // legend points
    int32_t vipPassLength = 0;
    int32_t hourlyRotation = 0; // hours for which a bundle stays on offer
    std::vector<StoreBundleFootballerPack> footballerPacks;
    StoreBundleFootballerPool footballerPool;
    RECORD(StoreBundleCustomData, maxPurchases, stadiumRewardsIDs, badgeRewardsIDs, kitRewardIDs,
           footballerRewardsIDs, chatMessageRewardsIDs, fitnessBoostAmount, expBoostAmount,
           teamExpBoostAmount, teamFitnessBoostAmount, trainingChargeAmount, cupTicketAmount, lpAmount,
           vipPassLength, hourlyRotation, footballerPacks, footballerPool)
};

struct StoreBundleEntry {
    // What the catalogue says of the item.
    struct CatalogItemData {
        std::string displayName; // of a bundle: the name of its StoreBundleType
        std::vector<std::string> tags;
        RECORD(CatalogItemData, displayName, tags)
    };

    std::string itemID;
    std::string nameID;
    std::string descriptionID;
    std::string requirementExpression;
    StoreBundleCustomData storeBundleData;
    CatalogItemData catalogItem;
    RECORD(StoreBundleEntry, itemID, nameID, descriptionID, requirementExpression, storeBundleData,
           catalogItem)
};

struct StoreBundlesDatabase : DatabaseScriptableObject {
    std::vector<StoreBundleEntry> data;
    DERIVED_RECORD(StoreBundlesDatabase, DatabaseScriptableObject, data)
};
