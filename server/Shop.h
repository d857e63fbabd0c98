#pragma once
// The store's side of a purchase: start an order, pay it, confirm it, then the game asks for the goods. An
// order that doesn't get that far is cancelled at the next login, and its price refunded.

#include "backend/PlayfabData.h"
#include "platform/kits/backend/BackendTypes.h"

#include <map>

class Career;
struct Rules;
struct SoloPlayerOffer;

// One row of content/Data/Catalogue.json. What else it grants is in StoreBundlesDatabase.
struct CatalogueEntry {
    std::string itemID;
    std::string displayName;
    std::vector<std::string> tags;
    std::map<std::string, int32_t> virtualCurrencyPrices; // by currency code
    std::map<std::string, int32_t> bundledVirtualCurrencies;
    RECORD(CatalogueEntry, itemID, displayName, tags, virtualCurrencyPrices, bundledVirtualCurrencies)
};

struct OrdersUserData : PlayfabData {
    CLASS_ENUM(State, Started, Paid, Confirmed)

    struct Order {
        std::string orderID;
        std::string itemID;
        State state = State::Started;
        std::string currency; // with which it was paid
        int32_t price = 0;
        RECORD(Order, orderID, itemID, state, currency, price)
    };

    std::vector<Order> orders;
    int32_t lastOrder = 0;
    DERIVED_RECORD(OrdersUserData, PlayfabData, orders, lastOrder)
};

namespace Shop {

constexpr const char* legendBundle = "vav_football_legend_bundle";

std::vector<CatalogItem> GetCatalogue(const Rules& inRules);

// These throw a PlayFabError if the user can't buy the item.
StartPurchaseResult Start(Career& ioCareer, const std::string& inItemID);
void Pay(Career& ioCareer, const std::string& inOrderID, const std::string& inCurrency);
void Confirm(Career& ioCareer, const std::string& inOrderID);

// Buys an item without an order: takes the price and counts the purchase; the caller gives the goods. False
// if the club can't pay.
bool PayAtOnce(Career& ioCareer, const std::string& inItemID);
// Whether the item is one pack of this kind, and nothing else.
bool IsPack(const Rules& inRules, const std::string& inItemID, const std::string& inPackID);

// Gives the goods of each confirmed order once; false if there is none. A deal of the day can be bought again
// after the reset, whose time the game works out and this function keeps within limits.
bool Grant(Career& ioCareer, const std::string& inItemID, int64_t inResetTicks = 0);

// The footballer whom the store offers on his own, if there is one.
std::optional<SoloPlayerOffer> FindSoloPlayer(Career& ioCareer);

// After a promotion or a relegation there is an offer for some days.
void StartSeasonOffers(Career& ioCareer);

// At a login: refunds unfinished orders, and ends a pass that has run out.
void Refresh(Career& ioCareer);

}
