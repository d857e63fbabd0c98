#include "server/CareerRoad.h"

#include "economy/CareerXPUserData.h"
#include "server/Rules.h"

void CareerRoad::AddExperience(CareerXPUserData& ioXP, int32_t inGain, const Rules& inRules) {
    ioXP.totalXP += inGain;
    if (ioXP.generatedContentActive) {
        ioXP.generatedUserXP += inGain;
        return;
    }
    ioXP.userXP += inGain;
    const CareerXPDatabase* road = inRules.databases.careerXPDatabase.Get();
    if (!road) return;
    auto step =
        std::ranges::find(road->data, ioXP.currentXPLevel, &CareerXPDatabase::CareerXPDatabaseEntry::ID);
    if (step == road->data.end()) return;
    for (; std::next(step) != road->data.end() && ioXP.userXP >= step->requiredXP; ++step)
        ioXP.userXP -= step->requiredXP;
    ioXP.currentXPLevel = step->ID;
    ioXP.amountOfXPToNextLevel = step->requiredXP;
}
