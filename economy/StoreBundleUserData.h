#pragma once
// A store bundle that the club has bought.

#include "platform/base/Record.h"

struct StoreBundleUserData {
    std::string key; // the catalogue item
    int32_t times = 0;
    int64_t unlockedPurchaseTime = 0; // ticks: when a bundle of the daily rotation may be bought again
    RECORD(StoreBundleUserData, key, times, unlockedPurchaseTime)
};
