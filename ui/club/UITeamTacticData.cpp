/*
 * Fills the entry of one formation and marks it if the team uses it: in a match by the team's
 * latest match data, otherwise by the formation saved for the club.
 */
#include "ui/club/UITeamTacticData.h"

#include "backend/SaveData.h"
#include "club/Team.h"
#include "club/TeamUserData.h"
#include "data/Databases.h"
#include "match/engine/SimulationTeamData.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UITeamTacticData)

void UITeamTacticData::Setup(int32_t inID, const Team& inTeam) {
    // The result is used unchecked, so the ID must be in the database.
    Setup(*Databases::Get().formationsDatabase->GetData(inID), inTeam);
}

void UITeamTacticData::Setup(const Formation& inFormation, const Team& inTeam) {
    if (footballersPitchPositionWidget)
        footballersPitchPositionWidget->Setup(pitchPositionRects, true, inFormation);
    GameUtility::SetTextOptional(nameLabel, inFormation.name);
    // During a match this is the formation that the team plays now, not the one that it starts matches with.
    if (CurrentMatch::IsActive()) {
        // If there is none for this team, the formation counts as not selected.
        auto tactics = CurrentMatch::Get().GetLatestTeamData(inTeam);
        GameUtility::SetActive(isSelectedInMatchContainer,
                               tactics && tactics->GetFormation().id == inFormation.id);
    } else {
        const auto& record = inTeam.data->teamUserData;
        // A team without user data has no saved formation, so this mark is off.
        GameUtility::SetActive(isSelectedContainer, record && record->formationID == inFormation.id);
    }
}
