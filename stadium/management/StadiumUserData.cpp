#include "stadium/management/StadiumUserData.h"

#include "app/SaveData.h"
#include "data/Databases.h"
#include "data/StadiumDesignData.h"
#include "stadium/management/StadiumDatabase.h"

#include <algorithm>

RECORD_TYPE(BuildJob)
RECORD_TYPE(StadiumStandUserData)
RECORD_TYPE(StadiumPitchUserData)
RECORD_TYPE(StadiumConditionsData)
RECORD_TYPE(StadiumPrestigeData)
RECORD_TYPE(StadiumUserData)
SAVE_DATA_FIELD(stadiumUserData)

int32_t StadiumUserData::CountSeats(const Stands& inStands, const StadiumDatabase& inParts, DateTime inNow) {
    const auto& parts = inParts.stadiumParts;
    if (parts.empty()) return 0;
    int32_t seats = 0;
    for (const StadiumStandUserData& stand : inStands) {
        auto part = std::ranges::find(parts, stand.seatingId, &StadiumDatabaseEntry::ID);
        if (part == parts.end()) part = parts.begin();
        if (stand.buildJob && !stand.buildJob->IsComplete(inNow))
            part = std::ranges::find_if(parts, [&](const StadiumDatabaseEntry& other) {
                return other.style == part->style && other.stadiumType == part->stadiumType &&
                       other.category == part->category && other.pieceType == part->pieceType &&
                       other.level == part->level - 1;
            });
        if (part != parts.end()) seats += part->fanCapacity;
    }
    return seats;
}

int32_t StadiumUserData::GetStadiumCapacity() const {
    StadiumDatabase* database = Databases::Get().stadiumDatabase.Get();
    return database ? CountSeats(sectionData, *database, TimeManager::UTCNow()) : 0;
}

int32_t StadiumUserData::GetIncome(const PlayFabInterfaces::StadiumDesignData& inRules,
                                   const StadiumDatabase& inParts, DateTime inNow) const {
    int32_t income = 0;
    auto add = [&](const Stands& stands, size_t place) {
        int32_t seats = CountSeats(stands, inParts, inNow);
        for (const auto& step : inRules.stadiumIncomes)
            if (seats >= step.capacity && place < step.rewards.size()) income += step.rewards[place];
    };
    for (size_t i = 0; i < prestigeData.size(); i++)
        // The copy of the stadium in use is older than the stadium itself.
        if (prestigeData[i].prestigeIndex != currentPrestigeIndex) add(prestigeData[i].sectionData, i);
    add(sectionData, GetPosition());
    return income;
}

size_t StadiumUserData::GetPosition() const {
    auto own = std::ranges::find(prestigeData, currentPrestigeIndex, &StadiumPrestigeData::prestigeIndex);
    return own == prestigeData.end() ? 0 : static_cast<size_t>(own - prestigeData.begin());
}

const StadiumUserData::Stands* StadiumUserData::FindStands(int32_t inPrestigeIndex) const {
    if (currentPrestigeIndex == -1 || inPrestigeIndex == -1 || inPrestigeIndex == currentPrestigeIndex)
        return &sectionData;
    auto copy = std::ranges::find(prestigeData, inPrestigeIndex, &StadiumPrestigeData::prestigeIndex);
    return copy == prestigeData.end() ? nullptr : &copy->sectionData;
}

bool StadiumUserData::ContainsPreset(int32_t inPrestigeIndex) const {
    return std::ranges::find(prestigeData, inPrestigeIndex, &StadiumPrestigeData::prestigeIndex) !=
           prestigeData.end();
}

bool StadiumUserData::IsComplete(int32_t inPrestigeIndex, int32_t inHighestLevel) const {
    const Stands* stands = FindStands(inPrestigeIndex);
    return stands && std::ranges::all_of(*stands, [&](const StadiumStandUserData& stand) {
               return stand.level == inHighestLevel;
           });
}

bool StadiumUserData::HasCompletedGroup(StadiumRegionDatabase::ReigonGroup inGroup,
                                        const StadiumRegionDatabase& inRegions, int32_t inHighestLevel) const {
    return std::ranges::all_of(inRegions.data, [&](const auto& region) {
        return region.group != inGroup ||
               (ContainsPreset(region.ID) && IsComplete(region.ID, inHighestLevel));
    });
}

bool StadiumUserData::CanReach(const StadiumRegionDatabase::StadiumRegionDatabaseEntry& inRegion,
                               const StadiumRegionDatabase& inRegions, int32_t inHighestLevel) const {
    int32_t reached = Number(currentRegionGroup), group = Number(inRegion.group);
    return inRegion.group == StadiumRegionDatabase::ReigonGroup::A || group <= reached ||
           (group == reached + 1 && HasCompletedGroup(currentRegionGroup, inRegions, inHighestLevel));
}
