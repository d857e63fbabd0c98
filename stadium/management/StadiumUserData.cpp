#include "stadium/management/StadiumUserData.h"

#include "app/SaveData.h"
#include "data/Databases.h"
#include "stadium/management/StadiumDatabase.h"

#include <algorithm>

RECORD_TYPE(BuildJob)
RECORD_TYPE(StadiumStandUserData)
RECORD_TYPE(StadiumPitchUserData)
RECORD_TYPE(StadiumConditionsData)
RECORD_TYPE(StadiumPrestigeData)
RECORD_TYPE(StadiumUserData)
SAVE_DATA_FIELD(stadiumUserData)

int32_t StadiumUserData::GetStadiumCapacity() const {
    StadiumDatabase* database = Databases::Get().stadiumDatabase.Get();
    if (!database || database->stadiumParts.empty()) return 0;
    const auto& parts = database->stadiumParts;
    int32_t capacity = 0;
    for (const StadiumStandUserData& stand : sectionData) {
        auto part = std::ranges::find(parts, stand.seatingId, &StadiumDatabaseEntry::ID);
        if (part == parts.end()) part = parts.begin();
        if (stand.buildJob && !stand.buildJob->IsComplete())
            part = std::ranges::find_if(parts, [&](const StadiumDatabaseEntry& other) {
                return other.style == part->style && other.stadiumType == part->stadiumType &&
                       other.category == part->category && other.pieceType == part->pieceType &&
                       other.level == part->level - 1;
            });
        if (part != parts.end()) capacity += part->fanCapacity;
    }
    return capacity;
}
