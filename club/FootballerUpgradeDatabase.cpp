/*
 * Looks up upgrade steps by rarity and level and adds up what they gain. For the top level and the
 * gains, superstars get 0 before any table is read.
 */
#include "club/FootballerUpgradeDatabase.h"

RECORD_TYPE(FootballerUpgradeDatabaseEntry)
RECORD_TYPE(FootballerUpgradeRarityTable)
RECORD_TYPE(FootballerUpgradeDatabase)
RECORD_TYPE(FitnessUpgradeDatabase)
RECORD_TYPE(FitnessUpgradeDatabase::FitnessUpgradeDatabaseEntry)

const std::vector<FootballerUpgradeDatabaseEntry>&
FootballerUpgradeDatabase::GetRarityTable(Rarity inRarity) const {
    // Goes by the place in the list, not by the table's own rarity field; at() throws if the list
    // is too short.
    return footballerUpgradeTables.at(static_cast<size_t>(inRarity)).entries;
}

const FootballerUpgradeDatabaseEntry*
FootballerUpgradeDatabase::GetFootballerUpgradeDatabaseEntry(Rarity inRarity, int32_t inLevel) const {
    for (const FootballerUpgradeDatabaseEntry& entry : GetRarityTable(inRarity))
        if (entry.upgradeLevel == inLevel) return &entry;
    return nullptr;
}

int32_t FootballerUpgradeDatabase::GetMaxLevel(Rarity inRarity) const {
    return IsSuperstar(inRarity) ? 0 : static_cast<int32_t>(GetRarityTable(inRarity).size());
}

int32_t FootballerUpgradeDatabase::GetOverallGained(Rarity inRarity, int32_t inLevel) const {
    if (IsSuperstar(inRarity)) return 0;
    int32_t gained = 0;
    for (const FootballerUpgradeDatabaseEntry& entry : GetRarityTable(inRarity))
        if (entry.upgradeLevel < inLevel) gained += entry.gainOVR;
    return gained;
}

int32_t FootballerUpgradeDatabase::GetMaxOverallGained(Rarity inRarity) const {
    // The sum takes only steps below the given level, so asking for one past the top includes the
    // last step. With levels 1 to 3 gaining 2, 3 and 4, level 3 gives 5 and level 4 gives 9.
    return GetOverallGained(inRarity, GetMaxLevel(inRarity) + 1);
}

const FitnessUpgradeDatabase::FitnessUpgradeDatabaseEntry*
FitnessUpgradeDatabase::GetFitnessUpgradeEntry(int32_t inLevel) const {
    auto entry = std::ranges::find(entries, inLevel, &FitnessUpgradeDatabaseEntry::level);
    return entry != entries.end() ? &*entry : nullptr;
}
