#pragma once
// The walls of prizes of the prize shot, one for each league and kind of shot.

#include "data/DatabaseScriptableObject.h"

struct PrizeShotRewardDatabase : DatabaseScriptableObject {
    // A token is influence, cash is money, and a random prize becomes one of its alternatives.
    CLASS_ENUM(RewardType, Pack, Footballer, Token, Cash, Random, Count)

    struct PrizeShotRewardDatabaseEntry {
        int32_t ID = -1;
        int32_t leagueID = -1;
        bool vipReward = false; // of the premium wall
        RewardType itemType = RewardType::Count;
        int32_t itemValue = -1; // the pack's FootballerPackType; else an amount or an id
        int32_t itemQuantity = -1;
        // Not a probability: the first prize whose rate is above a random number from 0 to 1 is won.
        float itemDropRate = -1;
        std::vector<int32_t> alternativeIDs;
        bool footballerRarityActive = true;
        RECORD(PrizeShotRewardDatabaseEntry, ID, leagueID, vipReward, itemType, itemValue, itemQuantity,
               itemDropRate, alternativeIDs, footballerRarityActive)
    };

    std::vector<PrizeShotRewardDatabaseEntry> data;
    DERIVED_RECORD(PrizeShotRewardDatabase, DatabaseScriptableObject, data)
};
