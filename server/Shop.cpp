/*
 * Sells the products of the catalogue. A purchase is an order in OrdersUserData that goes through
 * Start, Pay, Confirm and Grant; FindOrder and Grant insist on the state that the step before has
 * set. Grant removes the order, hands over currencies and contents, and notes the purchase, which
 * CheckLimit reads before the next one. PayAtOnce takes the price without an order. Refresh clears
 * orders that were never granted, gives back what was paid for them, and keeps the legend offer
 * and the VIP pass up to date.
 */
#include "server/Shop.h"

#include "club/LegendsUserData.h"
#include "club/SquadUserData.h"
#include "club/TeamCustomisationUserData.h"
#include "club/TeamUserData.h"
#include "competitions/LeagueUserData.h"
#include "data/FootballersDesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/StoreDesignData.h"
#include "economy/FreeRewardUserData.h"
#include "economy/SoloPlayerOffer.h"
#include "economy/StoreUserData.h"
#include "match/session/TacticsDatabases.h"
#include "platform/base/RecordJson.h"
#include "platform/kits/backend/BackendError.h"
#include "server/Career.h"
#include "server/Packs.h"
#include "server/Rewards.h"
#include "server/SquadCondition.h"
#include "server/functions/LegendFunctions.h"

RECORD_TYPE(CatalogueEntry)
RECORD_TYPE(OrdersUserData)
RECORD_TYPE(OrdersUserData::Order)

using PlayFabInterfaces::CostData;
using Order = OrdersUserData::Order;
using State = OrdersUserData::State;

namespace {

constexpr int seasonOfferDays = 2;

// The game shows both errors in the same way.
constexpr auto invalidOrder = static_cast<PlayFabErrorCode>(1000);
constexpr auto insufficientFunds = static_cast<PlayFabErrorCode>(1059);

// Only builds the error; the callers throw it.
PlayFabError Refusal(const std::string& inText) { return {.code = invalidOrder, .message = inText}; }

const CatalogueEntry& FindItem(const Rules& inRules, const std::string& inItemID) {
    auto item = std::ranges::find(inRules.catalogue, inItemID, &CatalogueEntry::itemID);
    if (item == inRules.catalogue.end()) throw Refusal("The store doesn't have " + inItemID);
    return *item;
}

Order& FindOrder(OrdersUserData& ioOrders, const std::string& inOrderID, State inState) {
    auto order = std::ranges::find(ioOrders.orders, inOrderID, &Order::orderID);
    // An order in another state is treated like a missing one. That keeps an order from being paid
    // twice, or confirmed before it is paid.
    if (order == ioOrders.orders.end() || order->state != inState)
        throw Refusal("There is no such order: " + inOrderID);
    return *order;
}

const StoreBundleCustomData& GetContents(const Rules& inRules, const std::string& inItemID) {
    // Products without a row share this empty record, so callers can go through the contents
    // without a check. It is static because a reference to it is returned.
    static const StoreBundleCustomData none;
    const auto& rows = inRules.databases.storeBundlesDatabase->data;
    auto row = std::ranges::find(rows, inItemID, &StoreBundleEntry::itemID);
    return row != rows.end() ? row->storeBundleData : none;
}

bool IsTagged(const CatalogueEntry& inItem, std::string_view inTag) {
    return std::ranges::find(inItem.tags, inTag) != inItem.tags.end();
}

void NotePurchase(Career& ioCareer, const std::string& inItemID, int64_t inResetTicks = 0) {
    auto store = ioCareer.Change<StoreUserData>();
    // A product has one entry, however often it is bought; `times` counts the purchases for the
    // limit in CheckLimit.
    auto owned = std::ranges::find(store->ownedBundles, inItemID, &StoreBundleUserData::key);
    StoreBundleUserData& bundle =
        owned != store->ownedBundles.end() ? *owned : store->ownedBundles.emplace_back();
    bundle.key = inItemID;
    bundle.times++;
    store->lastPurchaseTimeUTC = ioCareer.now.ticks;
    const CatalogueEntry& item = FindItem(ioCareer.rules, inItemID);
    if (IsTagged(item, "pack_bundle")) store->disableInterstitialAds = true;
    // Only products of the daily rotation are locked for a time. The others are limited by their
    // number.
    if (!IsTagged(item, "daily_rotation")) return;
    DateTime midnight = ioCareer.now.Date() + TimeSpan::Days(1);
    int32_t days = ioCareer.rules.Get<PlayFabInterfaces::StoreDesignData>().maxDailyTick;
    // The lock ends at the next midnight at the earliest, which is also what the default of 0
    // gives. With a maxDailyTick of 6 it ends at most six days after that midnight.
    bundle.unlockedPurchaseTime =
        std::clamp(inResetTicks, midnight.ticks, (midnight + TimeSpan::Days(days)).ticks);
}

int32_t CountRefreshed(const StoreBundleCustomData& inContents) {
    return inContents.fitnessBoostAmount + inContents.teamFitnessBoostAmount;
}

// Whether the club already has all the looks in it.
bool HasAllLooks(Career& ioCareer, const StoreBundleCustomData& inContents) {
    auto looks = ioCareer.Get<TeamCustomisationUserData>();
    // A kind without ids counts as complete. If the club has no list of a kind, a single id of
    // that kind is enough to make this false.
    auto hasAll = [](const std::optional<std::vector<int32_t>>& owned, const std::vector<int32_t>& ids) {
        return std::ranges::all_of(
            ids, [&](int32_t id) { return owned && std::ranges::find(*owned, id) != owned->end(); });
    };
    return hasAll(looks->unlockedKitStyleIDs, inContents.kitRewardIDs) &&
           hasAll(looks->unlockedEmblemIDs, inContents.badgeRewardsIDs) &&
           hasAll(looks->unlockedChatPacks, inContents.chatMessageRewardsIDs);
}

// What a product brings of each currency; more in a sale.
std::vector<CostData> GetCurrencies(const Career& inCareer, const CatalogueEntry& inItem) {
    // GetStore returns a copy, which has to stay alive while the sale item found in it is used.
    const auto store = inCareer.rules.GetStore(inCareer.now);
    const auto* sale = store.GetSaleItem(inItem.itemID, inCareer.now);
    std::vector<CostData> currencies;
    for (auto& [currency, amount] : inItem.bundledVirtualCurrencies)
        currencies.push_back(
            {Wallet::GetCurrency(currency),
             static_cast<int32_t>(static_cast<float>(amount) * (sale ? sale->saleMultiplier : 1))});
    return currencies;
}

// Orders that are paid but not granted yet. They count as bought; an order that was only started doesn't.
int32_t CountPaid(Career& ioCareer, const std::string& inItemID) {
    return static_cast<int32_t>(
        std::ranges::count_if(ioCareer.Get<OrdersUserData>()->orders, [&](const Order& order) {
            return order.itemID == inItemID && order.state != State::Started;
        }));
}

// Throws for the first reason against a purchase and changes nothing. Start and Pay both call it,
// because the club may have changed between the two, for instance through another order for the
// same product.
void CheckLimit(Career& ioCareer, const CatalogueEntry& inItem) {
    for (const CostData& gain : GetCurrencies(ioCareer, inItem))
        if (!ioCareer.wallet.HasRoom(gain))
            throw Refusal("The club can't hold the money of " + inItem.itemID);
    auto legends = ioCareer.Get<LegendsUserData>();
    int32_t paid = CountPaid(ioCareer, inItem.itemID);
    // A timer of 0, from before the offer was first made, counts as run out too.
    if (inItem.itemID == Shop::legendBundle &&
        (legends->bundlePurchased || paid > 0 || legends->bundleUpsellTimer <= ioCareer.now.ticks))
        throw Refusal("The legend bundle isn't on offer");
    const StoreBundleCustomData& contents = GetContents(ioCareer.rules, inItem.itemID);
    // Looks are refused only when the club has all of them; a product with a single new one can
    // still be bought.
    bool isLook = IsTagged(inItem, "kit_purchase") || IsTagged(inItem, "badge_purchase") ||
                  IsTagged(inItem, "chatpack_purchase");
    if (isLook && HasAllLooks(ioCareer, contents)) throw Refusal("The club already has " + inItem.itemID);
    // A product that restores fitness would be wasted on a rested squad.
    if (CountRefreshed(contents) > 0 && !SquadCondition::IsAnybodyTired(*ioCareer.Get<SquadUserData>()))
        throw Refusal("Nobody is tired");
    if (!contents.footballerRewardsIDs.empty() && Packs::IsSquadFull(ioCareer))
        throw Refusal("There is no room in the squad for who comes with " + inItem.itemID);
    // The limits below are for bundles. Anything else can be bought again and again.
    if (!IsTagged(inItem, "pack_bundle")) return;
    auto store = ioCareer.Get<StoreUserData>();
    // The display name tells these two kinds of bundle apart. StartSeasonOffers sets their end to
    // 0 when there is nothing to offer, which counts as over.
    if ((inItem.displayName == NameOf(StoreBundleType::Promotion) &&
         store->promotionBundleExpiryTimeUTC <= ioCareer.now.ticks) ||
        (inItem.displayName == NameOf(StoreBundleType::BounceBack) &&
         store->relegationBundleExpiryTimeUTC <= ioCareer.now.ticks))
        throw Refusal(inItem.itemID + " isn't on offer");
    auto owned = std::ranges::find(store->ownedBundles, inItem.itemID, &StoreBundleUserData::key);
    bool isOwned = owned != store->ownedBundles.end();
    // Without an entry or a paid order there is nothing to count. The next step relies on this
    // return: if nothing is paid there, `owned` points to an entry.
    if (!isOwned && paid == 0) return;
    // Bundles of the daily rotation wait for their lock to end, and one paid order is enough to
    // block them. Others add paid orders to past purchases: with a maxPurchases of 3, one paid and
    // two granted are the limit.
    bool isSpent = IsTagged(inItem, "daily_rotation")
                       ? paid > 0 || owned->unlockedPurchaseTime > ioCareer.now.ticks
                       : paid + (isOwned ? owned->times : 0) >= contents.maxPurchases;
    if (isSpent) throw Refusal("The club has already bought " + inItem.itemID);
}

// A pass that is still valid is extended.
void StartVIPPass(Career& ioCareer, int32_t inDays) {
    auto store = ioCareer.Change<StoreUserData>();
    // With three days left, a pass of seven days ends in ten days. Without a valid pass it ends in
    // seven.
    int64_t begin = store->HasVIPPass(ioCareer.now) ? store->vipPassExpirationTimeUTC : ioCareer.now.ticks;
    store->isVIPpassActive = true;
    // Rewards::SettleMatchMoney compares this time with the end of its hours. A new time for an
    // extension would make a pass that was valid all along look late.
    if (begin == ioCareer.now.ticks) store->vipPassPurchaseTimeUTC = begin; // an extension keeps the old time
    store->vipPassLength = inDays;
    store->vipPassExpirationTimeUTC = begin + inDays * TimeSpan::ticksPerDay;
}

TimeSpan GetLegendOfferTime(const Rules& inRules) {
    return TimeSpan::Hours(inRules.Get<PlayFabInterfaces::FreeRewardDesignData>().legendBundleAvailableHours);
}

// Its gifts can be claimed for as long as the bundle is usually on offer.
void TakeLegendBundle(Career& ioCareer) {
    auto legends = ioCareer.Change<LegendsUserData>();
    legends->bundlePurchased = true;
    // The timer changes its meaning here: until now it was the end of the offer, from now on it is
    // the last moment to claim the gifts. GiveLegendGifts waits for it.
    legends->bundleUpsellTimer = (ioCareer.now + GetLegendOfferTime(ioCareer.rules)).ticks;
}

void GiveContents(Career& ioCareer, const StoreBundleCustomData& inContents) {
    for (const StoreBundleFootballerPack& pack : inContents.footballerPacks)
        Rewards::GivePacks(ioCareer, pack.id, pack.amount);
    // The looks go through Unlock, so those that the club already has aren't added twice.
    for (int32_t id : inContents.kitRewardIDs)
        Rewards::Unlock(ioCareer.Change<TeamCustomisationUserData>()->unlockedKitStyleIDs, id);
    for (int32_t id : inContents.badgeRewardsIDs)
        Rewards::Unlock(ioCareer.Change<TeamCustomisationUserData>()->unlockedEmblemIDs, id);
    for (int32_t id : inContents.chatMessageRewardsIDs)
        Rewards::Unlock(ioCareer.Change<TeamCustomisationUserData>()->unlockedChatPacks, id);
    // The number of cards comes from the store's title data and is the same for each footballer in
    // the bundle.
    int32_t cards = ioCareer.rules.Get<PlayFabInterfaces::StoreDesignData>().storeBundleFootballerDuplicates;
    for (int32_t id : inContents.footballerRewardsIDs)
        Packs::GiveFootballer(ioCareer, id, cards);
    // Refresh gets the sum of both kinds of boost and is left out when there is none.
    if (int32_t count = CountRefreshed(inContents); count > 0)
        SquadCondition::Refresh(*ioCareer.Change<SquadUserData>(), count, ioCareer);
    ioCareer.wallet.Earn(Currency::SuperLeagueCupTicket, inContents.cupTicketAmount);
    if (inContents.lpAmount > 0) ioCareer.Change<LegendsUserData>()->legendPoints += inContents.lpAmount;
    if (inContents.vipPassLength > 0) StartVIPPass(ioCareer, inContents.vipPassLength);
}

// Gives those gifts that weren't claimed in time, since they are paid for.
void GiveLegendGifts(Career& ioCareer) {
    auto legends = ioCareer.Get<LegendsUserData>();
    // Nothing is due before the bundle is bought or while the user can still claim the gifts.
    if (!legends->bundlePurchased || legends->bundleUpsellTimer > ioCareer.now.ticks) return;
    PlayFabInterfaces::ClaimLegendBundleRewardsRequest gift;
    // Tries all gifts by their index and leaves it to the claim to sort out which are still due.
    // That is why Shop::Refresh can call this time after time.
    for (size_t i = 0; i < LegendsUserData::bundleGifts; i++) {
        gift.rewardIndex = static_cast<int32_t>(i);
        CloudFunctions::ClaimLegendBundleRewards(ioCareer, gift); // refuses those that were claimed
    }
}

}

std::vector<CatalogItem> Shop::GetCatalogue(const Rules& inRules) {
    std::vector<CatalogItem> items;
    // The catalogue has signed amounts, while the game's items have unsigned ones.
    auto amounts = [](const std::map<std::string, int32_t>& values) {
        return std::map<std::string, uint32_t>(values.begin(), values.end());
    };
    for (const CatalogueEntry& entry : inRules.catalogue)
        items.push_back({.itemID = entry.itemID,
                         .displayName = entry.displayName,
                         .tags = entry.tags,
                         .virtualCurrencyPrices = amounts(entry.virtualCurrencyPrices),
                         .bundledVirtualCurrencies = amounts(entry.bundledVirtualCurrencies),
                         .customData = ToJsonText(GetContents(inRules, entry.itemID), JsonForm::Plain)});
    return items;
}

StartPurchaseResult Shop::Start(Career& ioCareer, const std::string& inItemID) {
    const CatalogueEntry& item = FindItem(ioCareer.rules, inItemID);
    // Checked before the order is added, so a refusal leaves no order behind.
    CheckLimit(ioCareer, item);
    auto orders = ioCareer.Change<OrdersUserData>();
    Order& order = orders->orders.emplace_back();
    // The counter goes on when orders are removed, so an id isn't used again. After a lastOrder of
    // 4 comes "5".
    order.orderID = std::to_string(++orders->lastOrder);
    order.itemID = inItemID;
    // Offers the price in all currencies that the product is sold for; Pay then takes the one that
    // the user chose.
    return {order.orderID,
            {{inItemID, {item.virtualCurrencyPrices.begin(), item.virtualCurrencyPrices.end()}}}};
}

void Shop::Pay(Career& ioCareer, const std::string& inOrderID, const std::string& inCurrency) {
    Order& order = FindOrder(*ioCareer.Change<OrdersUserData>(), inOrderID, State::Started);
    const CatalogueEntry& item = FindItem(ioCareer.rules, order.itemID);
    // This order is still Started, so CountPaid leaves it out and it doesn't count against its own
    // limit.
    CheckLimit(ioCareer, item);
    auto price = item.virtualCurrencyPrices.find(inCurrency);
    if (price == item.virtualCurrencyPrices.end())
        throw Refusal(order.itemID + " is not sold for " + inCurrency);
    // If the money isn't enough, the order stays Started and can be paid later.
    if (!ioCareer.wallet.Pay({{Wallet::GetCurrency(inCurrency), price->second}}))
        throw PlayFabError{.code = insufficientFunds, .message = "Not enough " + inCurrency};
    order.state = State::Paid;
    // The currency and price are kept with the order, because Refresh gives back exactly these if
    // the order is never granted.
    order.currency = inCurrency;
    order.price = price->second;
}

void Shop::Confirm(Career& ioCareer, const std::string& inOrderID) {
    // From here on Grant can find the order; one that is only paid is passed over.
    FindOrder(*ioCareer.Change<OrdersUserData>(), inOrderID, State::Paid).state = State::Confirmed;
}

bool Shop::IsPack(const Rules& inRules, const std::string& inItemID, const std::string& inPackID) {
    auto item = std::ranges::find(inRules.catalogue, inItemID, &CatalogueEntry::itemID);
    // An unknown product is simply not a pack here, whereas FindItem would throw.
    if (item == inRules.catalogue.end() ||
        std::ranges::find(item->tags, "footballerpack_purchase") == item->tags.end())
        return false;
    const auto& packs = GetContents(inRules, inItemID).footballerPacks;
    // The product must bring this one pack and no other. Two of it, or a second kind beside it,
    // don't count.
    return packs.size() == 1 && packs[0].id == inPackID && packs[0].amount == 1;
}

// Takes the price in all its currencies together, where Pay takes a single one. It neither checks
// the limits nor hands over the contents, which are left to the caller.
bool Shop::PayAtOnce(Career& ioCareer, const std::string& inItemID) {
    std::vector<CostData> price;
    for (auto& [currency, amount] : FindItem(ioCareer.rules, inItemID).virtualCurrencyPrices)
        price.push_back({Wallet::GetCurrency(currency), amount});
    if (!ioCareer.wallet.Pay(price)) return false;
    // Noted only once the price is paid. Without a reset time, a product of the daily rotation is
    // locked until the next midnight.
    NotePurchase(ioCareer, inItemID);
    return true;
}

bool Shop::Grant(Career& ioCareer, const std::string& inItemID, int64_t inResetTicks) {
    auto orders = ioCareer.Change<OrdersUserData>();
    // Removes all confirmed orders for the product at once and remembers how many there were. Two
    // of them bring the contents twice, and another call finds none and returns false.
    size_t granted = std::erase_if(orders->orders, [&](const Order& order) {
        return order.itemID == inItemID && order.state == State::Confirmed;
    });
    if (granted == 0) return false;
    for (size_t i = 0; i < granted; i++) {
        const CatalogueEntry& item = FindItem(ioCareer.rules, inItemID);
        for (const CostData& gain : GetCurrencies(ioCareer, item))
            ioCareer.wallet.Earn(gain.currency, gain.amount);
        GiveContents(ioCareer, GetContents(ioCareer.rules, inItemID));
        // The legend bundle's gifts aren't handed over here. This only starts the time in which
        // they can be claimed.
        if (inItemID == legendBundle) TakeLegendBundle(ioCareer);
        if (std::ranges::find(item.tags, "prizeshot_purchase") != item.tags.end())
            ioCareer.Change<FreeRewardUserData>()->premiumPrizeShotAccessCount++;
        // Called for each order, so that `times` counts all of them.
        NotePurchase(ioCareer, inItemID, inResetTicks);
    }
    return true;
}

std::optional<SoloPlayerOffer> Shop::FindSoloPlayer(Career& ioCareer) {
    const Rules& rules = ioCareer.rules;
    const Formation* formation =
        rules.databases.formationsDatabase->GetData(ioCareer.Get<TeamUserData>()->formationID);
    // Without a known formation there is no offer.
    if (!formation) return std::nullopt;
    return SoloPlayerOffer::Find(*ioCareer.Get<SquadUserData>(), *formation, rules.databases,
                                 rules.Get<PlayFabInterfaces::StoreDesignData>(),
                                 rules.Get<PlayFabInterfaces::FootballersDesignData>());
}

void Shop::StartSeasonOffers(Career& ioCareer) {
    auto competitions = ioCareer.Get<LeagueUserData>();
    auto store = ioCareer.Change<StoreUserData>();
    int64_t end = (ioCareer.now + TimeSpan::Days(seasonOfferDays)).ticks;
    bool hasMovedUp = competitions->HasMovedUp();
    // A season without a promotion closes an offer that may still be open.
    store->promotionBundleExpiryTimeUTC = hasMovedUp ? end : 0;
    // Promotion offers can be bought again after each promotion.
    for (const CatalogueEntry& item : ioCareer.rules.catalogue)
        if (hasMovedUp && IsTagged(item, "promotion_purchase"))
            std::erase_if(store->ownedBundles, [&](auto& bundle) { return bundle.key == item.itemID; });
    store->relegationBundleExpiryTimeUTC = competitions->HasRelegated() ? end : 0;
}

void Shop::Refresh(Career& ioCareer) {
    if (!ioCareer.account.HasCareer()) return;
    // Any order that is still here is dropped, so this must not run between the payment and the
    // granting of a purchase. The list is emptied before the money is returned, and orders that
    // were only started cost nothing.
    if (ioCareer.Has(OrdersUserData::Type()) && !ioCareer.Get<OrdersUserData>()->orders.empty())
        for (const Order& order : std::exchange(ioCareer.Change<OrdersUserData>()->orders, {}))
            if (order.state != State::Started)
                ioCareer.wallet.GiveBack(Wallet::GetCurrency(order.currency), order.price);
    // The legend bundle is offered once, after the first legend points.
    auto legends = ioCareer.Get<LegendsUserData>();
    // Zero means that the offer has not been made yet. Once the timer is set it doesn't go back to
    // zero here, so the offer isn't repeated.
    if (legends->bundleUpsellTimer == 0 && legends->legendPoints > 0)
        ioCareer.Change<LegendsUserData>()->bundleUpsellTimer =
            (ioCareer.now + GetLegendOfferTime(ioCareer.rules)).ticks;
    GiveLegendGifts(ioCareer);
    auto store = ioCareer.Get<StoreUserData>();
    // StartVIPPass switches the pass on, but its time runs out by itself; the flag follows here.
    // The record is changed only if the two disagree.
    if (store->isVIPpassActive && !store->HasVIPPass(ioCareer.now))
        ioCareer.Change<StoreUserData>()->isVIPpassActive = false;
}
