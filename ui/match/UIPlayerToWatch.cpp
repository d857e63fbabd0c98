/*
 * Shows a footballer's marker at the place that his slot in the formation gives him, and hides the
 * object if the team doesn't have him.
 */
#include "ui/match/UIPlayerToWatch.h"

#include "club/Team.h"
#include "match/base/Formation.h"
#include "ui/club/UIPlayerData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIPlayerToWatch)

void UIPlayerToWatch::Setup(const Team& inTeam, int32_t inFootballerDatabaseID) {
    auto footballer = inTeam.GetFootballer(inFootballerDatabaseID);
    GetObject().SetActive(footballer != nullptr);
    if (!footballer) return;
    playerData->Setup(footballer);
    GameUtility::SetColor(teamBackings, inTeam.GetTeamColor(false));
    const Formation* formation = inTeam.GetFormation();
    auto slot = static_cast<size_t>(std::max(0, footballer->GetUserData()->fPosID));
    if (!formation || slot >= formation->positionData.size()) return;
    const auto& place = formation->positionData[slot].UIPosition01;
    // The two coordinates change places: {0.2, 0.7} in the formation becomes {0.7, 0.2} on the
    // pitch.
    PitchObject::Setup(true, {place[1], place[0]});
}
