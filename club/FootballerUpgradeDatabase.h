#pragma once
// What it takes to make a footballer better, and by how much. Superstars can't be made better.

#include "club/FootballerTypes.h"
#include "data/DatabaseScriptableObject.h"

// The step from this level to the next.
struct FootballerUpgradeDatabaseEntry {
    int32_t upgradeLevel = 0;
    int32_t cost = 0; // money
    int32_t cardsRequired = 0;
    int32_t gainOVR = 0; // points of the shown overall
    RECORD(FootballerUpgradeDatabaseEntry, upgradeLevel, cost, cardsRequired, gainOVR)
};

struct FootballerUpgradeRarityTable {
    Rarity rarity = Rarity::Common;
    std::vector<FootballerUpgradeDatabaseEntry> entries;
    RECORD(FootballerUpgradeRarityTable, rarity, entries)
};

struct FootballerUpgradeDatabase : DatabaseScriptableObject {
    std::vector<FootballerUpgradeRarityTable> footballerUpgradeTables; // one for each rarity, in order
    DERIVED_RECORD(FootballerUpgradeDatabase, DatabaseScriptableObject, footballerUpgradeTables)

    const std::vector<FootballerUpgradeDatabaseEntry>& GetRarityTable(Rarity inRarity) const;
    // The step from this level on; null if there is none.
    const FootballerUpgradeDatabaseEntry* GetFootballerUpgradeDatabaseEntry(Rarity inRarity,
                                                                            int32_t inLevel) const;
    int32_t GetMaxLevel(Rarity inRarity) const;
    // The sum of all steps up to a level, in points of the shown overall.
    int32_t GetOverallGained(Rarity inRarity, int32_t inLevel) const;
    int32_t GetMaxOverallGained(Rarity inRarity) const;
};

// How many matches a footballer stays fit for, by how many he has played. No table ships yet.
struct FitnessUpgradeDatabase : DatabaseScriptableObject {
    struct FitnessUpgradeDatabaseEntry {
        int32_t level = 0;
        int32_t matchesRequired = 0;
        int32_t fitnessMatches = 0;
        RECORD(FitnessUpgradeDatabaseEntry, level, matchesRequired, fitnessMatches)
    };

    std::vector<FitnessUpgradeDatabaseEntry> entries;
    DERIVED_RECORD(FitnessUpgradeDatabase, DatabaseScriptableObject, entries)

    const FitnessUpgradeDatabaseEntry* GetFitnessUpgradeEntry(int32_t inLevel) const; // null for none
};
