#pragma once
// One thing that a club is given: an amount of a currency, or an item by its id.

#include "economy/Currency.h"
#include "platform/base/Record.h"

#include <optional>

// SC is money, HC influence, ST superstar tokens. The backend's currency code "ST" is another thing.
ENUM(RewardItemType, SC, HC, Emblem, Kit, Pack, Cosmetic, ST)

struct RewardItemData {
    RewardItemType itemType = RewardItemType::SC;
    std::string itemID; // empty for a currency
    int32_t amount = 0; // 0 for an emblem, a kit or a cosmetic
    RECORD(RewardItemData, itemType, itemID, amount)

    // From its short form, such as SC_5000, Kit_12 or Pack_Daily_1. What can't be read is logged and is none.
    static std::optional<RewardItemData> Parse(const std::string& inString);

    std::optional<Currency> GetCurrency() const; // none for an item
    std::string ToString() const;
};
