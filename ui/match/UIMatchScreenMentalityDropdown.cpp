/*
 * Draws both teams' current shapes and previews the mentality picked in the toggles on the shape
 * of the team passed to OnEnter. OnEnter first sets up each shape from the latest match data, then
 * redraws that one team with the toggles' choice. After that, OnUpdate compares the shown toggle
 * with mCurrentMentalityID every frame and redraws only on a change. OnEnter has to run before
 * OnUpdate, because it sets the team that UpdateLabel dereferences.
 */
#include "ui/match/UIMatchScreenMentalityDropdown.h"

#include "club/Team.h"
#include "data/Databases.h"
#include "match/engine/HighlightFrameData.h"
#include "match/session/MatchManager.h"
#include "match/session/TacticsDatabases.h"
#include "platform/ui/SpriteUtility.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UISetters.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/UIMatchMentalitySlimWidget.h"

COMPONENT_TYPE(UIMentalityData)
COMPONENT_TYPE(UIMatchTeamShape)
COMPONENT_TYPE(UIMatchScreenMentalityDropdown)

void UIMentalityData::Setup(const Mentality& inMentality) {
    GameUtility::SetTextOptional(fitnessImpactLabel, inMentality.GetFitnessImpactText());
    GameUtility::SetColor(fitnessImpactBacking, inMentality.GetFitnessImpactColor());
}

// A team

void UIMatchTeamShape::Setup(Team& inTeam) {
    auto data = CurrentMatch::Get().GetLatestTeamData(inTeam);
    if (!data) return;
    if (teamData) teamData->Setup(inTeam);
    GameUtility::SetColor(footballerImages, inTeam.GetTeamColor(false));
    // Has to follow the line that colours all images: slot 0 is the goalkeeper and gets his own
    // colour on top.
    if (!footballerImages.empty()) footballerImages.front()->SetColour(inTeam.GetGKTeamColor());
    if (const Mentality* mentality = Databases::Get().mentalitiesDatabase->GetData(data->GetMentalityID()))
        Show(inTeam, *mentality, true);
}

void UIMatchTeamShape::Show(const Team& inTeam, const Mentality& inMentality, bool inIsInstant) {
    auto data = CurrentMatch::Get().GetLatestTeamData(inTeam);
    if (!data) return;
    GameUtility::SetTextOptional(currentFormationLabel, data->GetFormation().name);
    GameUtility::SetTextOptional(currentMentalityLabel, Localisation::Localise(inMentality.nameID));
    const auto& icon = Databases::Get().mentalitiesDatabase->GetCachedIcon(inMentality.icon);
    GameUtility::SetSpriteOptional(currentMentalityIcon, SpriteUtility::FromFile(icon));
    GameUtility::SetColor(currentMentalityIcon, UIColors::Instance().GetMentalityColor(inMentality.ID));
    // Formation and strategies come from the match, but the mentality is the one passed in, so a
    // choice can be previewed before the match data contains it.
    pitchPositionWidget->Setup(footballerRectTransforms, inIsInstant, data->GetFormation(),
                               data->GetStrategies(), inMentality.ID);
}

// Both teams

void UIMatchScreenMentalityDropdown::OnEnter(Team& inTeam) {
    mTeam = inTeam;
    // The index doubles as the team ID, so the order of teamShapes must match the IDs.
    for (size_t i = 0; i < teamShapes.size(); i++)
        teamShapes[i]->Setup(CurrentMatch::Get().GetTeamByID(static_cast<int>(i)));
    toggles->OnEnter(inTeam);
    UpdateLabel(toggles->GetShown(), true);
}

void UIMatchScreenMentalityDropdown::OnUpdate() {
    toggles->OnUpdate();
    if (toggles->GetShown() != mCurrentMentalityID) UpdateLabel(toggles->GetShown(), false);
}

void UIMatchScreenMentalityDropdown::UpdateLabel(int32_t inID, bool inIsInstant) {
    // Stored before the lookup, so an ID without data isn't looked up again every frame.
    mCurrentMentalityID = inID;
    const Mentality* mentality = Databases::Get().mentalitiesDatabase->GetData(inID);
    if (!mentality) return;
    if (mentalityData) mentalityData->Setup(*mentality);
    teamShapes.at(static_cast<size_t>(CurrentMatch::Get().GetTeamID(*mTeam)))
        ->Show(*mTeam, *mentality, inIsInstant);
}
