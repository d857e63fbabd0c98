/*
 * Finds entries in the game's tables of pitches, peripherals, regions, cosmetics and landscapes by
 * searching them from the front, so the first match wins. What happens on a miss differs: some
 * lookups fall back to the first entry, others return null, the input key or an exception. The
 * pointers and references to entries lead into the tables, so they hold only while the tables stay
 * unchanged.
 */
#include "stadium/management/SurroundingsDatabases.h"

#include "data/Database.h"
#include "platform/base/Log.h"

#include <algorithm>
#include <fmt/format.h>

RECORD_TYPE(StadiumPitchDatabaseEntry)
RECORD_TYPE(StadiumPitchDatabase)
RECORD_TYPE(StadiumPeripheral)
RECORD_TYPE(StadiumPeripheralsDatabase)
RECORD_TYPE(StadiumRegionDatabase)
RECORD_TYPE(StadiumRegionDatabase::StadiumRegionDatabaseEntry)
RECORD_TYPE(CosmeticsDatabase)
RECORD_TYPE(CosmeticsDatabase::CosmeticsDatabaseEntry)
RECORD_TYPE(ExtraCosmeticsAddressableDatabase)
RECORD_TYPE(ExtraCosmeticsAddressableDatabase::AddressableDatabaseEntry)
RECORD_TYPE(UIGenerationPresets)
RECORD_TYPE(UIGenerationPresets::GenerationPresetInfo)

const StadiumPitchDatabaseEntry& StadiumPitchDatabase::GetStadiumPitchEntry(int32_t inId) const {
    auto found = std::ranges::find(pitches, inId, &StadiumPitchDatabaseEntry::ID);
    if (found != pitches.end()) return *found;
    // A wrong id is logged and the first pitch stands in for it, so a price calculation goes on
    // with that pitch's cost. An empty table throws.
    Log::Error("StadiumPitchEntry entry not found Id: " + std::to_string(inId));
    return pitches.at(0);
}

const StadiumPeripheral& StadiumPeripheralsDatabase::GetStadiumPeripheral(int32_t inId) const {
    auto found = std::ranges::find(stadiumPeripherals, inId, &StadiumPeripheral::id);
    if (found != stadiumPeripherals.end()) return *found;
    Log::Error("StadiumPeripheral entry not found Id: " + std::to_string(inId));
    return stadiumPeripherals.at(0);
}

// Keeps the order of the table; the list is empty if nothing fits.
std::vector<const StadiumPeripheral*>
StadiumPeripheralsDatabase::GetPeripheralsByCategory(StadiumPeripheral::Category inCategory) const {
    std::vector<const StadiumPeripheral*> found;
    for (const StadiumPeripheral& each : stadiumPeripherals)
        if (each.category == inCategory) found.push_back(&each);
    return found;
}

// Picks the peripheral with the highest unlock level that inLevel reaches: of 1, 3 and 5, level 4
// gets the one for 3. On a tie the earlier entry stays. Null if even the lowest is out of reach.
const StadiumPeripheral*
StadiumPeripheralsDatabase::SearchPeripheralForLevel(StadiumPeripheral::Category inCategory,
                                                     int32_t inLevel) const {
    const StadiumPeripheral* best = nullptr;
    for (const StadiumPeripheral* each : GetPeripheralsByCategory(inCategory))
        if (each->levelUnlocked <= inLevel && (!best || each->levelUnlocked > best->levelUnlocked))
            best = each;
    return best;
}

// Null for an unknown region, including the -1 of a club without one; callers must check.
const StadiumRegionDatabase::StadiumRegionDatabaseEntry* StadiumRegionDatabase::GetEntry(int32_t inID) const {
    auto found = std::ranges::find(data, inID, &StadiumRegionDatabaseEntry::ID);
    return found == data.end() ? nullptr : &*found;
}

const StadiumRegionDatabase::StadiumRegionDatabaseEntry*
StadiumRegionDatabase::GetEntryFromPresetIndex(int32_t inPresetIndex) const {
    auto found = std::ranges::find(data, inPresetIndex, &StadiumRegionDatabaseEntry::presetIndex);
    return found == data.end() ? nullptr : &*found;
}

// An empty result matters to StadiumUserData::HasCompletedGroup, which then takes the group as
// complete.
std::vector<const StadiumRegionDatabase::StadiumRegionDatabaseEntry*>
StadiumRegionDatabase::GetEntriesOfGroup(ReigonGroup inTargetGroup) const {
    std::vector<const StadiumRegionDatabaseEntry*> found;
    for (const StadiumRegionDatabaseEntry& each : data)
        if (each.group == inTargetGroup) found.push_back(&each);
    return found;
}

const CosmeticsDatabase::CosmeticsDatabaseEntry& CosmeticsDatabase::GetEntry(int32_t inID) const {
    auto found = std::ranges::find(databaseEntries, inID, &CosmeticsDatabaseEntry::ID);
    // -1 means the first entry, and an unknown id silently ends there too. An empty table throws.
    return inID == -1 || found == databaseEntries.end() ? databaseEntries.at(0) : *found;
}

std::string CosmeticsDatabase::CosmeticsDatabaseEntry::GetPrefab() const {
    return ExtraCosmeticsAddressableDatabase::Get().GetAddressablePath(prefab);
}

const ExtraCosmeticsAddressableDatabase& ExtraCosmeticsAddressableDatabase::Get() {
    // Created on the first call and kept until the program ends, so references to it can be held.
    static Database<ExtraCosmeticsAddressableDatabase> shipped{"ExtraCosmeticsAddressableDatabase"};
    return *shipped;
}

// A key without an entry is returned unchanged, so a prefab may also hold a path directly. The
// result can then refer to inKey itself and must not outlive it; GetPrefab returns a copy.
const std::string& ExtraCosmeticsAddressableDatabase::GetAddressablePath(const std::string& inKey) const {
    auto found = std::ranges::find(entries, inKey, &AddressableDatabaseEntry::key);
    return found == entries.end() ? inKey : found->addressablePath;
}

// For ids that may be missing: null instead of the exception that GetPresetByID throws.
const UIGenerationPresets::GenerationPresetInfo* UIGenerationPresets::FindPresetByID(int32_t inID) const {
    auto found = std::ranges::find(presets, inID, &GenerationPresetInfo::id);
    return found == presets.end() ? nullptr : &*found;
}

const UIGenerationPresets::GenerationPresetInfo& UIGenerationPresets::GetPresetByID(int32_t inID) const {
    if (const GenerationPresetInfo* found = FindPresetByID(inID)) return *found;
    throw std::out_of_range(fmt::format("No generation with preset id: {}", inID));
}
