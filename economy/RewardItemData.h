#pragma once
// One thing that a club is given: an amount of a currency, or an item by its id.

#include "platform/base/Record.h"

// SC is money, HC influence, ST superstar tokens. The backend's currency code "ST" is another thing.
ENUM(RewardItemType, SC, HC, Emblem, Kit, Pack, Cosmetic, ST)

struct RewardItemData {
    RewardItemType itemType = RewardItemType::SC;
    std::string itemID; // empty for a currency
    int32_t amount = 0; // 0 for an emblem, a kit or a cosmetic
    RECORD(RewardItemData, itemType, itemID, amount)
};
