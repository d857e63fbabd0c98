/*
 * Shows the user's present eleven, with formation, rating and links between neighbours. OnStart
 * collects the rectangles of the cards once, and Show reads the squad afresh each time it is
 * called, so changes made in between appear at the next opening.
 */
#include "ui/club/UISquadDialogBox.h"

#include "career/BaseGameManager.h"
#include "club/Team.h"
#include "ui/club/UICohesionLinks.h"
#include "ui/club/UIFootballersPitchPositionsWidget.h"
#include "ui/club/UISquadFootballerWidget.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UISquadDialogBox)

void UISquadDialogBox::OnStart() {
    for (auto& widget : startingElevenPlayers)
        mStartingElevenTransforms.emplace_back(Rectangle::Of(widget->GetObject()));
    UIDialogBox::OnStart();
}

void UISquadDialogBox::Show() {
    UIDialogBox::Show();
    Team& team = BaseGameManager::GetTeam();
    const SquadManager& squad = team.squadManager;
    const Formation& formation = *team.GetFormation();
    // Counted for the shown formation and added to the rating: with 78 and a cohesion of 6 the
    // labels read "+6" and "84".
    int32_t cohesion = squad.GetCohesionCount(&formation);
    GameUtility::SetTextOptional(currentFormationLabel, formation.name);
    GameUtility::SetTextOptional(cohesionLabel, "+" + std::to_string(cohesion));
    GameUtility::SetTextOptional(teamRatingLabel, std::to_string(squad.GetStartingElevenRating() + cohesion));
    footballersPitchPositionWidget->Setup(mStartingElevenTransforms, true, formation);
    for (size_t i = 0; i < startingElevenPlayers.size(); i++) {
        // A card's index is its formation slot, so the order of startingElevenPlayers decides who
        // appears where.
        auto slot = static_cast<int32_t>(i);
        startingElevenPlayers[i]->Setup(squad.GetStartingEleven(slot),
                                        SquadManager::SquadList::StartingEleven, slot, &formation);
    }
    // Follows the loop so that the cards passed on already hold the present eleven.
    if (cohesionLinks) cohesionLinks->Show(startingElevenPlayers, formation);
    if (teamData) teamData->Setup(team);
}
