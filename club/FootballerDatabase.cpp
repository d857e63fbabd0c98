/*
 * Finds footballers among the database's rows, works out their overall rating and draws the squad
 * of a new club. The lookups hand out pointers and references into `data`, which hold only as long
 * as that vector isn't changed. GetRandomSquad narrows such a list of pointers with each pick and
 * turns the picks into new user records, which the caller shares and which don't refer to the
 * rows.
 */
#include "club/FootballerDatabase.h"

#include "club/FootballerUpgradeDatabase.h"
#include "club/FootballerUserData.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"
#include "match/base/Formation.h"
#include "platform/base/ExtensionMethodsUtility.h"

RECORD_TYPE(FootballerDatabaseEntry)
RECORD_TYPE(FootballerDatabase)

using ExtensionMethodsUtility::ContainsElement;
using ExtensionMethodsUtility::GetRandomElement;
using PlayFabInterfaces::FootballerGlobalData;
using Entry = FootballerDatabaseEntry;
using Entries = FootballerDatabase::Entries;

namespace {

// The bench in the order in which it is filled. After a formation of eleven slots these seven make
// a squad of 18.
constexpr GeneralPosition benchPositions[] = {GeneralPosition::GoalKeeper, GeneralPosition::Defender,
                                              GeneralPosition::Defender,   GeneralPosition::Midfield,
                                              GeneralPosition::Midfield,   GeneralPosition::Attack,
                                              GeneralPosition::Attack};

template <class Fits> Entries Select(const std::vector<Entry>& inData, Fits inFits) {
    Entries entries;
    // Has to be a reference: the address of a copy would dangle as soon as the loop moved on. The
    // result keeps the order of the rows.
    for (const Entry& entry : inData)
        if (inFits(entry)) entries.push_back(&entry);
    return entries;
}

// Only the main position counts here, whereas Prefers accepts any in the list. The test for an
// empty list must come first, as the index isn't checked.
bool PlaysIn(const Entry& inEntry, GeneralPosition inLine) {
    return !inEntry.preferedPosition.empty() && GetGeneralPosition(inEntry.preferedPosition[0]) == inLine;
}

// Takes candidates out at random until one fits; null when none is left.
template <class Fits> const Entry* Draw(Entries inCandidates, SeededRandom& ioRandom, Fits inFits) {
    // Ends after at most one try for each candidate, since those that don't fit are taken out. The
    // list is the function's own copy, so the caller's pool keeps them for later draws.
    while (!inCandidates.empty()) {
        const Entry* entry = GetRandomElement(inCandidates, ioRandom);
        if (inFits(*entry)) return entry;
        std::erase(inCandidates, entry);
    }
    return nullptr;
}

std::shared_ptr<FootballerUserData> MakeRecord(const Entry& inEntry) {
    auto record = std::make_shared<FootballerUserData>();
    record->id = inEntry.id;
    record->rarity = inEntry.rarity;
    return record;
}

}

bool FootballerDatabaseEntry::Prefers(FootballerPosition inPosition) const {
    return ContainsElement(preferedPosition, inPosition);
}

// Upgrades, pro bonus and boost are in points, so each is divided by the scale of the stats before
// it is added. On a scale of 100, 3 upgrade points and a pro bonus of 2 add 0.05. Without a record
// neither of the two counts; without the upgrade database the pro bonus still does.
float FootballerDatabaseEntry::GetOverall01(const FootballerUserData* inUserData,
                                            const FootballerUpgradeDatabase* inUpgrades) const {
    float scale = FootballerStats::GetStatScale();
    float overall = stats.GetStat01(FootballerStats::Stat::Overall);
    if (inUserData) {
        int32_t points = inUpgrades ? inUpgrades->GetOverallGained(rarity, inUserData->uLvl) : 0;
        if (inUserData->IsPro()) points += PlayFabInterfaces::DesignData::Instance().proOVRBonus;
        overall += static_cast<float>(points) / scale;
    }
    // The boost goes by the footballer's id alone, so it also applies when no record is given.
    const FootballerGlobalData& global = FootballerGlobalData::Instance();
    if (ContainsElement(global.footballersBoosted, id))
        overall += static_cast<float>(global.monthlyOverallBoost) / scale;
    return overall;
}

const Entry& FootballerDatabase::GetFootballerData(int32_t inId) const {
    const Entry* entry = ExtensionMethodsUtility::GetEntry(
        data, inId, [](const Entry& row, int32_t id) { return row.id == id; });
    if (!entry) throw std::logic_error("Could not find player with ID: " + std::to_string(inId));
    return *entry;
}

// Gives one entry for each id, in the same order and with repeats kept. A single unknown id makes
// the whole call throw.
Entries FootballerDatabase::GetFootballerData(std::span<const int32_t> inIds) const {
    Entries entries;
    for (int32_t id : inIds)
        entries.push_back(&GetFootballerData(id));
    return entries;
}

Entries FootballerDatabase::GetFootballerDataOfRarity(Rarity inRarity) const {
    return Select(data, [&](const Entry& entry) { return entry.rarity == inRarity; });
}

Entries FootballerDatabase::GetFootballerDataOfPosition(FootballerPosition inPosition) const {
    return Select(data, [&](const Entry& entry) { return entry.Prefers(inPosition); });
}

Entries FootballerDatabase::GetFootballerDataOfPackTier(PackTier inTier,
                                                        const FootballerGlobalData& inMonth) const {
    Entries entries = Select(data, [&](const Entry& entry) { return entry.packTier == inTier; });
    // Stable, so both groups keep the order of the rows: of ids 1, 2, 3, 4 with 2 boosted, the
    // result is 1, 3, 4, 2.
    std::stable_partition(entries.begin(), entries.end(), [&](const Entry* entry) {
        return !ContainsElement(inMonth.footballersBoosted, entry->id);
    });
    return entries;
}

// Compares the bare rating of the row, without upgrades or boost. The minimum itself is included.
Entries FootballerDatabase::GetFootballerDataOfOVRRange(float inMinOverall01,
                                                        FootballerPosition inPosition) const {
    return Select(data, [&](const Entry& entry) {
        return entry.stats.GetStat01(FootballerStats::Stat::Overall) >= inMinOverall01 &&
               entry.Prefers(inPosition);
    });
}

FootballerDatabase::Squad FootballerDatabase::GetRandomSquad(const Formation& inFormation,
                                                             std::vector<int32_t> inRarityCounts,
                                                             SeededRandom& ioRandom) const {
    // Leaves out rarities that have no count, which keeps every index into `inRarityCounts` below
    // within range. Counts of {15, 3} admit only the two lowest rarities.
    Entries pool = Select(
        data, [&](const Entry& entry) { return static_cast<size_t>(entry.rarity) < inRarityCounts.size(); });
    Squad squad;
    auto add = [&](auto inFits) {
        // If nobody fits, the last one drawn is taken.
        const Entry* last = nullptr;
        // The returned pointer isn't used: `last` already holds the one that fitted or, failing
        // that, the final candidate tried. It stays null only if the pool is empty.
        Draw(pool, ioRandom, [&](const Entry& entry) {
            last = &entry;
            return inFits(entry) && inRarityCounts[static_cast<size_t>(entry.rarity)] != 0;
        });
        if (!last) throw std::logic_error("The footballer database has too few footballers for a squad");
        inRarityCounts[static_cast<size_t>(last->rarity)]--;
        // Keeps the same footballer from being picked twice.
        std::erase(pool, last);
        squad.push_back(MakeRecord(*last));
    };
    // The slots come first, so they choose from the full pool, and they ask for an exact position.
    // The bench then only asks for the right line.
    for (const Formation::FootballerData& slot : inFormation.positionData)
        add([&](const Entry& entry) { return entry.Prefers(slot.slotPosition); });
    for (GeneralPosition line : benchPositions)
        add([&](const Entry& entry) { return PlaysIn(entry, line); });
    return squad;
}
