/*
 * Turns a catalogue item and its local entry into what the shop shows: texts, prices, rewards and
 * whether the club is offered it now. The constructor parses the item's custom data once, while
 * ownership, expiry times and sales are worked out anew on each call. Visibility passes through
 * the bundle rules first, which use the ownership check, and then through the entry's condition. A
 * condition is evaluated with the item's ID in a static variable of the parser, so that ID has to
 * be set just before.
 */
#include "economy/StoreProduct.h"

#include "Code/Criteria/CriteriaExpressionDatabase.h"
#include "Code/Criteria/LogicExpressionData.h"
#include "Code/Criteria/StringVariableParser.h"
#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "club/TeamCustomisationUserData.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "data/StoreDesignData.h"
#include "economy/FinancesManager.h"
#include "economy/StoreUserData.h"
#include "platform/base/Json.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"

#include <fmt/format.h>
#include <fmt/ranges.h>

using PlayFabInterfaces::StoreDesignData;

namespace {

// A currency that the map doesn't list counts as 0, so a caller can't tell a missing price from a
// price of 0.
template <class Amounts> int32_t FindAmount(const Amounts& inAmounts, Currency inCurrency) {
    auto amount = inAmounts.find(FinancesManager::GetCurrencyKey(inCurrency));
    return amount != inAmounts.end() ? static_cast<int32_t>(amount->second) : 0;
}

// The map is sorted by its keys, so equal amounts give the same text whatever order they were
// added in.
std::string ToText(const std::map<std::string, uint32_t>& inAmounts) {
    std::vector<std::string> texts;
    for (const auto& [currency, amount] : inAmounts)
        texts.push_back(fmt::format("{}={}", currency, amount));
    return Text::Join(texts, ";");
}

// The comparison is strict: at the very tick of expiry the time is no longer ahead. A stored 0 is
// never ahead either.
bool IsAhead(int64_t inTicks) { return inTicks > TimeManager::UTCNow().ticks; }

}

// The entry is kept as a plain pointer and must outlive the product. The bundle type is read from
// mItem because inItem has been moved from by then; this relies on mItem being declared before
// mStoreBundleType.
StoreProduct::StoreProduct(CatalogItem inItem, const StoreBundleEntry* inEntry)
    : mItem(std::move(inItem)), mEntry(inEntry),
      mStoreBundleType(ValueOf<StoreBundleType>(mItem.displayName)) {
    // Empty or unparsable custom data leaves the default rewards in place, and the product still
    // works.
    if (!mItem.customData.empty())
        if (auto data = FromJsonText<StoreBundleCustomData>(mItem.customData, JsonForm::Plain))
            mCustomData = *data;
}

bool StoreProduct::IsTagged(std::string_view inTag) const {
    return std::ranges::find(mItem.tags, inTag) != mItem.tags.end();
}

// Kits and badges may carry the bundle tag too, so they have to be ruled out by their own tags.
bool StoreProduct::IsBundle() const {
    return IsTagged(StoreTag::bundle) && !IsTagged(StoreTag::kit) && !IsTagged(StoreTag::badge);
}

std::string StoreProduct::GetName() const {
    return mEntry && !mEntry->nameID.empty() ? Localisation::Localise(mEntry->nameID) : "";
}
std::string StoreProduct::GetDescription() const {
    return mEntry && !mEntry->descriptionID.empty() ? Localisation::Localise(mEntry->descriptionID) : "";
}

// Without an entry there is no condition to test, so the product stays hidden. A bundle whose
// display name gave no type skips the bundle rules and goes by its condition alone.
bool StoreProduct::IsVisible(bool ignoreConversionItems, const StoreUserData& inUserData) const {
    if (!mEntry) return false;
    if (IsBundle() && mStoreBundleType) {
        bool isPermanent = false;
        if (!IsBundleVisible(ignoreConversionItems, inUserData, isPermanent)) return false;
        // These two stay whatever their condition says. Otherwise buying something else, such as the
        // influence that is missing for it, would end the offer that was picked for this user.
        if (isPermanent || inUserData.cohortBundleID == mItem.itemID) return true;
    }
    // The parser's variable is shared by all products. Without this line the condition would be
    // evaluated for whichever item was tested last.
    StringVariableParser::storeItemID = mItem.itemID;
    return mEntry->requirementExpression.empty() ||
           Databases::Get()
               .expressionDatabase->GetDataForExpression(mEntry->requirementExpression)
               ->EvaluateExpression();
}

bool StoreProduct::IsBundleVisible(bool ignoreConversionItems, const StoreUserData& inUserData,
                                   bool& outIsPermanent) const {
    // For a listed bundle the design data has the last word, based on what the club owns, so the
    // ownership and expiry checks below are not reached. The out parameter is only set in this
    // branch; otherwise it keeps the caller's false.
    if (ignoreConversionItems) {
        bool isListed = false;
        bool isTheOne = StoreDesignData::Instance().IsPermanentBundleVisible(
            mItem.itemID, inUserData.ownedBundles, isListed);
        outIsPermanent = isListed && isTheOne;
        if (isListed) return isTheOne;
    }
    if (IsOwnedAndSingleTimePurchase(inUserData)) return false;
    // The club's own expiry time decides for these two types, whatever their tags are. With 0 in
    // the record the offer is hidden.
    if (mStoreBundleType == StoreBundleType::BounceBack)
        return IsAhead(inUserData.relegationBundleExpiryTimeUTC);
    if (mStoreBundleType == StoreBundleType::Promotion)
        return IsAhead(inUserData.promotionBundleExpiryTimeUTC);
    if (!IsTagged(StoreTag::cohortBundle)) return true;
    if (ignoreConversionItems) return false;
    // A cohort bundle that isn't the picked one passes here and is left to its condition, which
    // lets it be tested as a candidate. The picked one passes only until its time runs out: with
    // an expiry of 1000 it is visible at tick 999 and hidden at 1000.
    return inUserData.cohortBundleID != mItem.itemID || IsAhead(inUserData.cohortBundleExpiryTimeUTC);
}

// Goes from the special cases to the general one. A permanent bundle that is currently shown
// counts as not owned, even if the club has a purchase record for it.
bool StoreProduct::IsOwnedAndSingleTimePurchase(const StoreUserData& inUserData) const {
    bool isPermanent = false;
    if (StoreDesignData::Instance().IsPermanentBundleVisible(mItem.itemID, inUserData.ownedBundles,
                                                             isPermanent))
        return false;
    // Only the first kit is compared. A club that has unlocked it, by whatever way, counts as an
    // owner without a purchase record.
    if (IsTagged(StoreTag::officialBundle) && !mCustomData.kitRewardIDs.empty()) {
        const auto& kits = BaseGameManager::GetTeam().data->teamCustomisationUserData->unlockedKitStyleIDs;
        if (kits && std::ranges::find(*kits, mCustomData.kitRewardIDs.front()) != kits->end()) return true;
    }
    if (!IsTagged(StoreTag::bundle) && !IsTagged(StoreTag::kit) && !IsTagged(StoreTag::badge)) return false;
    auto owned = std::ranges::find(inUserData.ownedBundles, mItem.itemID, &StoreBundleUserData::key);
    if (owned == inUserData.ownedBundles.end()) return false;
    // A daily item is only owned until its unlock time, after which it can be bought again, so the
    // number of purchases doesn't matter.
    if (IsTagged(StoreTag::dailyRotation)) return IsAhead(owned->unlockedPurchaseTime);
    // With a maximum of 2, one purchase leaves it on offer and the second ends it. Without an
    // entry the maximum is 0, so a purchase record alone is enough.
    return owned->times >= (mEntry ? mEntry->storeBundleData.maxPurchases : 0);
}

// The store's price list replaces the catalogue's as a whole. If the catalogue asks for 20 IN and
// 500 MN and the store lists only 15 IN, the MN cost is 0.
int32_t StoreProduct::GetCurrencyCost(Currency inCurrency) const {
    return FindAmount(mStoreItem ? mStoreItem->virtualCurrencyPrices : mItem.virtualCurrencyPrices,
                      inCurrency);
}
int32_t StoreProduct::GetCurrencyReward(Currency inCurrency) const {
    return mItem.bundledVirtualCurrencies ? FindAmount(*mItem.bundledVirtualCurrencies, inCurrency) : 0;
}
bool StoreProduct::HasCurrencyReward() const {
    return mItem.bundledVirtualCurrencies && !mItem.bundledVirtualCurrencies->empty();
}

std::string StoreProduct::GetCostText() const {
    return ToText(mStoreItem ? mStoreItem->virtualCurrencyPrices : mItem.virtualCurrencyPrices);
}
std::string StoreProduct::GetCurrencyRewardText() const {
    return mItem.bundledVirtualCurrencies ? ToText(*mItem.bundledVirtualCurrencies) : "";
}
std::string StoreProduct::GetItemRewardText() const {
    std::string text;
    // Empty lists are left out, and each kind ends with a semicolon, the last one too.
    auto add = [&](std::string_view kind, const std::vector<int32_t>& ids) {
        if (!ids.empty()) text += fmt::format("{}:{};", kind, fmt::join(ids, ","));
    };
    add("footballer", mCustomData.footballerRewardsIDs);
    add("badge", mCustomData.badgeRewardsIDs);
    add("kit", mCustomData.kitRewardIDs);
    return text;
}

bool StoreProduct::IsItemOnSale() const {
    return StoreDesignData::Instance().GetSaleItem(mItem.itemID, TimeManager::UTCNow()) != nullptr;
}
float StoreProduct::GetItemSaleMultiplier() const {
    const auto* sale = StoreDesignData::Instance().GetSaleItem(mItem.itemID, TimeManager::UTCNow());
    return sale ? sale->saleMultiplier : 1;
}
TimeSpan StoreProduct::GetItemTimeRemaining() const {
    // The same moment is used to find the sale and to measure what is left of it, so the sale
    // can't end between the two steps.
    DateTime now = TimeManager::UTCNow();
    const auto* sale = StoreDesignData::Instance().GetSaleItem(mItem.itemID, now);
    return sale ? sale->GetTimeRemaining(now) : TimeSpan();
}
// Asks the design data, whereas IsTagged looks at the tags of the catalogue item.
bool StoreProduct::HasTag(std::string_view inTag) const {
    return StoreDesignData::Instance().HasTag(mItem.itemID, inTag);
}
