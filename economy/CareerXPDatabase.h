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
        int32_t GeneratedID = -1; // of a step beyond the written ones
        int32_t uiLevel = -1;     // the number of its group
        int32_t packTableID = -1;
        int32_t requiredXP = -1;
        int32_t XPTotalToLevel = -1; // from the start of the road to the end of this step
        CareerXPRewardLevel rewardLevel = CareerXPRewardLevel::Count;
        std::vector<CareerXPEntry> careerXPRewardEntries;
        RECORD(CareerXPDatabaseEntry, ID, GeneratedID, uiLevel, packTableID, requiredXP, XPTotalToLevel,
               rewardLevel, careerXPRewardEntries)
    };

    std::vector<CareerXPDatabaseEntry> data;
    DERIVED_RECORD(CareerXPDatabase, DatabaseScriptableObject, data)
};
