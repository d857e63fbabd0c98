/*
 * Registers the values by which criteria can ask about a stadium: two names read straight from its
 * data, and a level and a capacity worked out by functions.
 */
#include "Code/Criteria/CriteriaTable.h"
#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "stadium/management/StadiumUserData.h"

namespace {

// The level of all stands; -1 if they differ.
int32_t GetSharedLevel(const StadiumUserData& inStadium) {
    // The first stand sets the level to compare with, so 3, 3, 2 gives -1. Without stands, at(0)
    // throws.
    int32_t level = inStadium.sectionData.at(0).level;
    for (const StadiumStandUserData& stand : inStadium.sectionData)
        if (stand.level != level) return -1;
    return level;
}

// Always of the user's own stadium, whichever one is given.
int32_t GetOwnCapacity(const StadiumUserData&) {
    const Team& club = Need(Need(Need(Game::instance).player).team);
    return Need(club.data->stadiumUserData).GetStadiumCapacity();
}

const auto criteria = CriteriaOf<StadiumUserData>("Stadium").Add({
    {Criteria::Name, &StadiumUserData::stadiumName},
    {Criteria::TheName, &StadiumUserData::theStadiumName},
    {Criteria::LevelCompleted, GetSharedLevel},
    {Criteria::Capacity, GetOwnCapacity},
});

}
