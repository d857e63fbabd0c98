#pragma once
// One thing that a club is given: an amount of a currency, or an item by its id.

#include "economy/Currency.h"
#include "platform/base/Record.h"

#include <optional>

// SC is money, HC influence, ST superstar tokens. As a currency code of the backend, "ST" means cup tickets.
ENUM(RewardItemType, SC, HC, Emblem, Kit, Pack, Cosmetic, ST)

struct RewardItemData {
    RewardItemType itemType = RewardItemType::SC;
    std::string itemID; // empty for a currency
    int32_t amount = 0; // 0 for an emblem, a kit or a cosmetic
    RECORD(RewardItemData, itemType, itemID, amount)

    // Reads the short form, such as SC_5000, Kit_12 or Pack_Daily_1. If that fails, it is logged and the
    // result is empty.
    static std::optional<RewardItemData> Parse(const std::string& inString);

    std::optional<Currency> GetCurrency() const; // empty for an item
    std::string ToString() const;
};
