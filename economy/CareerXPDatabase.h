#pragma once
// The career road: steps that career experience reaches, and their rewards.

#include "data/DatabaseScriptableObject.h"

// A top level closes a group of steps, a dilemma lets the user choose.
ENUM(CareerXPRewardLevel, TopLevel, SubLevel, Dilemma, Count)
// Cash is money, a token is influence, a badge is an emblem.
ENUM(CareerXPRewardType, RandomKit, UniqueKit, MysteryKit, RandomBadge, UniqueBadge, MysteryBadge, GrassStyle,
     FootballerPack, Footballer, Cash, Token, Biome, StadiumLevel2, StadiumLevel3, MysteryFootballer,
     TeamTalk, Playstyle, Fans, StadiumBrick, Count)

struct CareerXPDatabase : DatabaseScriptableObject {
    struct CareerXPEntry {
        CareerXPRewardType rewardType = CareerXPRewardType::Count;
        int32_t rewardValue = -1; // an id or an amount
        RECORD(CareerXPEntry, rewardType, rewardValue)
    };

    struct CareerXPDatabaseEntry {
        int32_t ID = -1;
        int32_t GeneratedID = -1; // of a generated step, which isn't in this database
        int32_t uiLevel = -1;     // the number of its group
        int32_t packTableID = -1;
        int32_t requiredXP = -1;
        int32_t XPTotalToLevel = -1; // from the start of the road to the end of this step
        CareerXPRewardLevel rewardLevel = CareerXPRewardLevel::Count;
        std::vector<CareerXPEntry> careerXPRewardEntries;
        RECORD(CareerXPDatabaseEntry, ID, GeneratedID, uiLevel, packTableID, requiredXP, XPTotalToLevel,
               rewardLevel, careerXPRewardEntries)

        bool IsGenerated() const { return GeneratedID >= 0; }
        // Null for a step without such a reward, or without one of this value.
        const CareerXPEntry* FindReward(CareerXPRewardType inType, std::optional<int32_t> inValue = {}) const;
        bool IsRewardOnlyOfType(CareerXPRewardType inType) const; // also true of a step without rewards
    };

    std::vector<CareerXPDatabaseEntry> data; // from the start of the road to its end
    DERIVED_RECORD(CareerXPDatabase, DatabaseScriptableObject, data)

    // An unknown id is logged: GetEntry then returns null, and GetEntryIndex 0.
    const CareerXPDatabaseEntry* GetEntry(int32_t inID) const;
    int32_t GetEntryIndex(int32_t inID) const;
    // Searches from this step on, including it; null if none is left.
    const CareerXPDatabaseEntry* GetNextRewardOfType(int32_t inStartId, CareerXPRewardType inType,
                                                     std::optional<int32_t> inValue = {}) const;
};
