/*
 * Looks up the steps of the career road and their rewards. Searches run in the order of the data,
 * and the pointers they return lead into its vectors, so they hold only until those change.
 */
#include "economy/CareerXPDatabase.h"

#include "platform/base/Log.h"

RECORD_TYPE(CareerXPDatabase)
RECORD_TYPE(CareerXPDatabase::CareerXPEntry)
RECORD_TYPE(CareerXPDatabase::CareerXPDatabaseEntry)

using Entry = CareerXPDatabase::CareerXPDatabaseEntry;

// Without a value, the first reward of the type matches.
const CareerXPDatabase::CareerXPEntry* Entry::FindReward(CareerXPRewardType inType,
                                                         std::optional<int32_t> inValue) const {
    for (const CareerXPEntry& reward : careerXPRewardEntries)
        if (reward.rewardType == inType && (!inValue || reward.rewardValue == *inValue)) return &reward;
    return nullptr;
}

bool Entry::IsRewardOnlyOfType(CareerXPRewardType inType) const {
    // Also true for a step without rewards.
    return std::ranges::all_of(careerXPRewardEntries,
                               [&](const CareerXPEntry& reward) { return reward.rewardType == inType; });
}

const Entry* CareerXPDatabase::GetEntry(int32_t inID) const {
    auto entry = std::ranges::find(data, inID, &CareerXPDatabaseEntry::ID);
    if (entry != data.end()) return &*entry;
    Log::Warning("Entry not found: " + std::to_string(inID));
    return nullptr;
}

int32_t CareerXPDatabase::GetEntryIndex(int32_t inID) const {
    const CareerXPDatabaseEntry* entry = GetEntry(inID);
    // An unknown ID gives 0, the same as the first step; only the warning tells them apart.
    return entry ? static_cast<int32_t>(entry - data.data()) : 0;
}

const Entry* CareerXPDatabase::GetNextRewardOfType(int32_t inStartId, CareerXPRewardType inType,
                                                   std::optional<int32_t> inValue) const {
    // Begins with the start step itself: from 20 in 10, 20, 30, step 20 is tested first. An
    // unknown ID searches from the beginning.
    for (auto i = static_cast<size_t>(GetEntryIndex(inStartId)); i < data.size(); i++)
        if (data[i].FindReward(inType, inValue)) return &data[i];
    return nullptr;
}
