#include "ui/club/ReleaseRefusal.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/Localisation.h"

#include <algorithm>

namespace {

constexpr int32_t smallestSquadText = 10039008, goalkeeperText = 10085400;

bool IsGoalkeeper(const Footballer& inFootballer) {
    return inFootballer.GetData().preferedPosition.at(0) == FootballerPosition::GoalKeeper;
}

}

std::string GetReleaseRefusal(const Footballer& inFootballer, const std::vector<int32_t>& inLeaving) {
    const SquadManager& squad = BaseGameManager::GetTeam().squadManager;
    auto isLeaving = [&](const auto& other) {
        return std::ranges::find(inLeaving, other->databaseId) != inLeaving.end();
    };
    auto leaving = std::ranges::count_if(
        squad.GetFootballers(), [&](const auto& other) { return !other->IsSuperstar() && isLeaving(other); });
    if (!inFootballer.IsSuperstar() && squad.IsSquadThin(-static_cast<int32_t>(leaving)))
        return Localisation::Localise(
            smallestSquadText, {.intValue1 = PlayFabInterfaces::DesignData::Instance().minimumSquadSize});
    // A squad that has lost its last one must still be able to let others go.
    bool isLastGoalkeeper =
        IsGoalkeeper(inFootballer) && std::ranges::none_of(squad.GetFootballers(), [&](const auto& other) {
            return other->databaseId != inFootballer.databaseId && IsGoalkeeper(*other) && !isLeaving(other);
        });
    return isLastGoalkeeper ? Localisation::Localise(goalkeeperText) : "";
}
