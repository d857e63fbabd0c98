/*
 * Finds looks by their ID and draws one for a footballer from a seed.
 */
#include "club/FootballerVisualsDatabase.h"

#include "club/FootballerDatabase.h"
#include "platform/base/ExtensionMethodsUtility.h"

RECORD_TYPE(FootballerVisualsDatabaseEntry)
RECORD_TYPE(FootballerVisualsDatabase)

const FootballerVisualsDatabaseEntry& FootballerVisualsDatabase::GetFootballerData(int32_t inId) const {
    auto* entry = ExtensionMethodsUtility::GetEntry(
        data, inId, [](const FootballerVisualsDatabaseEntry& row, int32_t id) { return row.id == id; });
    if (!entry) throw std::logic_error("Could not find player with ID: " + std::to_string(inId));
    return *entry;
}

std::vector<const FootballerVisualsDatabaseEntry*>
FootballerVisualsDatabase::GetFootballerData(std::span<const int32_t> inIds) const {
    std::vector<const FootballerVisualsDatabaseEntry*> entries;
    // The result keeps the order and the repeats of the IDs, and one unknown ID makes the whole
    // call throw. The pointers lead into data, so they hold only until it changes.
    for (int32_t id : inIds)
        entries.push_back(&GetFootballerData(id));
    return entries;
}

int32_t FootballerVisualsDatabase::GetID(const FootballerDatabaseEntry& inEntry, int32_t inSeed) const {
    std::vector<int32_t> results;
    // The candidates stand in table order, so adding, removing or reordering rows can change which
    // look a seed draws.
    for (const FootballerVisualsDatabaseEntry& entry : data)
        if (entry.visualsAvailable && entry.dataID == inEntry.id) results.push_back(entry.id);
    if (results.empty()) throw std::logic_error("No results found for footballer entry.");
    return ExtensionMethodsUtility::GetRandomElement(results, inSeed);
}
