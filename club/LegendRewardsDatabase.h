#pragma once
// The steps of the legend track.

#include "data/DatabaseScriptableObject.h"

struct LegendRewardsEntry {
    CLASS_ENUM(RewardType, Tokens, LegendPlayer, Pack, SoftCurrency)

    int32_t id = 0;
    int32_t lpRequired = 0; // legend points needed on top of those of the previous steps
    RewardType rewardType = RewardType::Tokens;
    std::string rewardData;
    RECORD(LegendRewardsEntry, id, lpRequired, rewardType, rewardData)
};

struct LegendRewardsDatabase : DatabaseScriptableObject {
    std::vector<LegendRewardsEntry> data;
    DERIVED_RECORD(LegendRewardsDatabase, DatabaseScriptableObject, data)
};
