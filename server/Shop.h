#pragma once
// The store's side of a purchase: start an order, pay it, confirm it, then the game asks for what it brings.
// An order that stops on the way is taken back at the next login, with its price.

#include "backend/PlayfabData.h"
#include "platform/kits/backend/BackendTypes.h"

#include <map>

class Career;
struct Rules;
struct SoloPlayerOffer;

// One row of content/Data/Catalogue.json. What else it grants stands in StoreBundlesDatabase.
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

// These throw what the player can't do: an error of the purchase.
StartPurchaseResult Start(Career& ioCareer, const std::string& inItemID);
void Pay(Career& ioCareer, const std::string& inOrderID, const std::string& inCurrency);
void Confirm(Career& ioCareer, const std::string& inOrderID);

// Buys it at once, without an order: the price is paid and the purchase counted, the caller gives the goods.
// False if it is too dear.
bool PayAtOnce(Career& ioCareer, const std::string& inItemID);
// Whether one of it brings this pack, and nothing else.
bool IsPack(const Rules& inRules, const std::string& inItemID, const std::string& inPackID);

// Each confirmed order once; false if there is none. A deal of the day can be had again after the reset,
// which the game works out and this holds within bounds.
bool Grant(Career& ioCareer, const std::string& inItemID, int64_t inResetTicks = 0);

// Whom the store offers alone, if anybody.
std::optional<SoloPlayerOffer> FindSoloPlayer(Career& ioCareer);

// After a promotion or a relegation there is an offer for some days.
void StartSeasonOffers(Career& ioCareer);

// At a login: unfinished orders are given back, a pass that has run out ends.
void Refresh(Career& ioCareer);

}
