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

namespace {

int32_t GetSeats(const std::vector<StadiumStandUserData>& inStands, const StadiumDatabase& inParts,
                 DateTime inNow) {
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

}

int32_t StadiumUserData::GetStadiumCapacity() const {
    StadiumDatabase* database = Databases::Get().stadiumDatabase.Get();
    return database ? GetSeats(sectionData, *database, TimeManager::UTCNow()) : 0;
}

int32_t StadiumUserData::GetIncome(const PlayFabInterfaces::StadiumDesignData& inRules,
                                   const StadiumDatabase& inParts, DateTime inNow) const {
    int32_t income = 0;
    auto add = [&](const std::vector<StadiumStandUserData>& stands, size_t place) {
        int32_t seats = GetSeats(stands, inParts, inNow);
        for (const auto& step : inRules.stadiumIncomes)
            if (seats >= step.capacity && place < step.rewards.size()) income += step.rewards[place];
    };
    size_t current = 0;
    for (size_t i = 0; i < prestigeData.size(); i++)
        if (prestigeData[i].prestigeIndex == currentPrestigeIndex)
            current = i; // its copy is older than the stadium itself
        else
            add(prestigeData[i].sectionData, i);
    add(sectionData, current);
    return income;
}
