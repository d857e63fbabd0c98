/*
 * Sets the store's default offers and works out which bundles, sales and tags apply to an item.
 * Items are known by their ID texts throughout, so an ID in these lists has to match the one used
 * by callers exactly. The time and the club's purchases come in as arguments, and the queries
 * change nothing in the record. Sales have no defaults here: without a backend text, no sale is
 * active.
 */
#include "data/StoreDesignData.h"

#include "economy/StoreBundleUserData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(StoreDesignData)
RECORD_TYPE(StoreDesignData::BundleRotationData)
RECORD_TYPE(StoreDesignData::StoreSaleItem)
RECORD_TYPE(StoreDesignData::StoreSoloPlayerCostBand)
RECORD_TYPE(StoreGlobalData)

StoreDesignData::StoreDesignData() {
    storeBundlePopupOrder = {StoreBundleType::Starter, StoreBundleType::Trailblazer,
                             StoreBundleType::Legendary};
    storeBundlesPopupOrder = {
        "vav_football_bundle_starter",
        "vav_football_bundle_trailblazer",
        "vav_football_bundle_legendary",
    };
    // The order counts in the three rotation lists: a club is led through them from the front, and
    // the flag tells which bundles may come back once all are owned.
    smallBundleRotationList = {
        {"vav_football_bundle_starter", false},        {"vav_football_bundle_a_pack", true},
        {"vav_football_bundle_a_premium_pack", true},  {"vav_football_bundle_a_trio_pack", true},
        {"vav_football_bundle_a_champion_pack", true},
    };
    mediumBundleRotationList = {
        {"vav_football_bundle_trailblazer", false},     {"vav_football_bundle_b_boss", true},
        {"vav_football_bundle_b_leader", true},         {"vav_football_bundle_b_mega_trio_pack", true},
        {"vav_football_bundle_b_legendary_trio", true},
    };
    largeBundleRotationList = {
        {"vav_football_bundle_legendary", false},
        {"vav_football_bundle_c_specialone", false},
        {"vav_football_bundle_c_ultimate_trio_pack", false},
        {"vav_football_bundle_c_platinum", false},
        {"vav_football_bundle_c_mega_fortune", false},
        {"vav_football_bundle_c_ultimate_fortune", true},
        {"vav_football_bundle_c_mega_platinum", false},
        {"vav_football_bundle_c_ultimate_pack", true},
    };
    mostPopular = {"vav_football_bundle_influence_three"};
    bestValue = {"vav_football_bundle_influence_six", "vav_football_bundle_money_three"};
    // Each band begins one above the end of the band before, so with both ends included they cover
    // 0 to 275 without a gap.
    soloPlayerCostBands = {
        {0, 79, 50}, {80, 89, 100}, {90, 99, 125}, {100, 109, 200}, {110, 115, 400}, {116, 275, 800},
    };
}

// Looks for a part of the ID, so that one sale on "vav_football_bundle_influence_three" is enough
// to make the token sale active.
bool StoreDesignData::IsSaleActive(std::string_view inPartOfID, DateTime inNow) const {
    return std::any_of(storeSaleItems.begin(), storeSaleItems.end(), [&](const StoreSaleItem& item) {
        return item.itemID.find(inPartOfID) != std::string::npos && item.IsActive(inNow);
    });
}

// Needs the whole ID, unlike IsSaleActive. If several sales of an item overlap, the first in the
// list wins. The result points into storeSaleItems, so it mustn't be kept after the record has
// been replaced.
const StoreDesignData::StoreSaleItem* StoreDesignData::GetSaleItem(std::string_view inItemID,
                                                                   DateTime inNow) const {
    for (const StoreSaleItem& item : storeSaleItems)
        if (item.itemID == inItemID && item.IsActive(inNow)) return &item;
    return nullptr;
}

// An unknown tag gives false, as does an item that is in neither list.
bool StoreDesignData::HasTag(std::string_view inItemID, std::string_view inTag) const {
    auto holds = [&](const std::vector<std::string>& ids) {
        return std::find(ids.begin(), ids.end(), inItemID) != ids.end();
    };
    return (inTag == "most_popular" && holds(mostPopular)) || (inTag == "best_value" && holds(bestValue));
}

bool StoreDesignData::IsPermanentBundleVisible(std::string_view inItemID,
                                               const std::vector<StoreBundleUserData>& inOwnedBundles,
                                               bool& outIsPermanent) const {
    // No value means that the club has no entry for the bundle. This differs from an entry with a
    // count of 0, which is treated as owned.
    auto timesBought = [&](const BundleRotationData& entry) -> std::optional<int32_t> {
        for (const StoreBundleUserData& bundle : inOwnedBundles)
            if (bundle.key == entry.itemID) return bundle.times;
        return std::nullopt;
    };
    auto isItem = [&](const BundleRotationData& entry) { return entry.itemID == inItemID; };

    outIsPermanent = false;
    for (const auto* rotation :
         {&smallBundleRotationList, &mediumBundleRotationList, &largeBundleRotationList}) {
        // Only the first list that contains the item decides; the others are not looked at after
        // that.
        if (std::none_of(rotation->begin(), rotation->end(), isItem)) continue;
        outIsPermanent = true;

        const BundleRotationData* leastBought = nullptr;
        for (const BundleRotationData& entry : *rotation) {
            std::optional<int32_t> times = timesBought(entry);
            // The first bundle without an entry is the one to show, repeatable or not, so the item
            // is visible only if it is that bundle.
            if (!times) return isItem(entry);
            // The count of leastBought can be read without a check, because the loop has already
            // returned at any bundle without one. With "less than", the earlier bundle wins a tie:
            // counts of 2, 1, 1 and 3 for the four repeatable small bundles show the second of
            // them.
            if (entry.repeatable && (!leastBought || *times < *timesBought(*leastBought)))
                leastBought = &entry;
        }
        // A list that is fully owned and has no repeatable bundle shows nothing.
        return leastBought && isItem(*leastBought);
    }
    // Here outIsPermanent is still false, which tells the caller that the item is in no rotation,
    // not merely hidden.
    return false;
}

}
