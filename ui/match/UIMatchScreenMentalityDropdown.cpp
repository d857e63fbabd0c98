#include "ui/match/UIMatchScreenMentalityDropdown.h"

#include "app/SpriteUtility.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "match/simulation/HighlightFrameData.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UITeamData.h"
#include "ui/match/CurrentMatch.h"

COMPONENT_TYPE(UIMentalityData)
COMPONENT_TYPE(UIMatchScreenMentalityDropdown)

void UIMentalityData::Setup(Team& inTeam) {
    auto data = CurrentMatch::Get().GetLatestTeamData(inTeam);
    if (!data) return;
    if (teamData) teamData->Setup(inTeam);
    GameUtility::SetTextOptional(currentFormationLabel, data->GetFormation().name);
    GameUtility::SetColor(footballerImages, inTeam.GetTeamColor(false));
    if (!footballerImages.empty()) footballerImages.front()->SetColour(inTeam.GetGKTeamColor());
    pitchPositionWidget->Setup(footballerRectTransforms, true, data->GetFormation());
    const auto& mentalities = *Databases::Get().mentalitiesDatabase;
    const Mentality* mentality = mentalities.GetData(data->GetMentalityID());
    if (!mentality) return;
    GameUtility::SetTextOptional(currentMentalityLabel, Localisation::Localise(mentality->nameID));
    GameUtility::SetSpriteOptional(currentMentalityIcon,
                                   SpriteUtility::FromFile(mentalities.GetCachedIcon(mentality->icon)));
    GameUtility::SetTextOptional(fitnessImpactLabel, mentality->GetFitnessImpactText());
    GameUtility::SetColor(fitnessImpactLabel, mentality->GetFitnessImpactColor());
}

void UIMatchScreenMentalityDropdown::OnEnter() {
    for (size_t i = 0; i < mentalityData.size(); i++)
        mentalityData[i]->Setup(CurrentMatch::Get().GetTeamByID(static_cast<int>(i)));
}
