#include "Code/Criteria/CriteriaTable.h"
#include "stadium/management/StadiumUserData.h"

namespace {

// Of all stands; -1 if they differ.
int32_t GetSharedLevel(const StadiumUserData& inStadium) {
    int32_t level = inStadium.sectionData.at(0).level;
    for (const StadiumStandUserData& stand : inStadium.sectionData)
        if (stand.level != level) return -1;
    return level;
}

const auto criteria = CriteriaOf<StadiumUserData>("Stadium").Add({
    {Criteria::Name, &StadiumUserData::stadiumName},
    {Criteria::TheName, &StadiumUserData::theStadiumName},
    {Criteria::LevelCompleted, GetSharedLevel},
});

}
