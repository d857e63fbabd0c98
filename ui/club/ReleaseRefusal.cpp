/*
 * Checks two limits in turn, the squad's size and then its goalkeepers, and returns the text for
 * the first one that is broken.
 */
#include "ui/club/ReleaseRefusal.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/Localisation.h"

#include <algorithm>

namespace {

constexpr int32_t smallestSquadText = 10039008, goalkeeperText = 10085400;

}

std::string GetReleaseRefusal(const Footballer& inFootballer, const std::vector<int32_t>& inLeaving) {
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    auto leaving = std::ranges::count_if(squad.GetFootballers(), [&](const auto& other) {
        return !other->IsSuperstar() && std::ranges::find(inLeaving, other->databaseId) != inLeaving.end();
    });
    // Those leaving are passed as a change in size: three ordinary footballers give -3. Superstars
    // don't count towards the minimum, so they are neither counted above nor held back by it.
    if (!inFootballer.IsSuperstar() && squad.IsSquadThin(-static_cast<int32_t>(leaving)))
        return Localisation::Localise(
            smallestSquadText, {.intValue1 = PlayFabInterfaces::DesignData::Instance().minimumSquadSize});
    // Only goalkeepers are checked: a squad that has none left must still be able to release others.
    bool isGoalkeeper = inFootballer.GetData().preferedPosition.at(0) == FootballerPosition::GoalKeeper;
    bool isLastGoalkeeper = isGoalkeeper && squad.IsOnlyGKInSquad(inFootballer.databaseId, inLeaving);
    return isLastGoalkeeper ? Localisation::Localise(goalkeeperText) : "";
}
