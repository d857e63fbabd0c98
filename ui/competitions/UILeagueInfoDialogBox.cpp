/*
 * Shows the user's current league in a dialog box, which the all-tiers button closes.
 */
#include "ui/competitions/UILeagueInfoDialogBox.h"

#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UILeagueData.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueInfoDialogBox)

void UILeagueInfoDialogBox::OnStart() {
    UIDialogBox::OnStart();
    GameUtility::AddOnClickListener(allTiersButton, [this] { Hide(); });
}

// Without a current league nothing opens; otherwise both parts are filled before the box appears.
void UILeagueInfoDialogBox::Show() {
    const auto* league = Game::instance->leagueManager->GetCurrentLeagueDatabaseEntry();
    if (!league) return;
    leagueData->Setup(league->ID);
    competitionsData->Setup(*league);
    UIDialogBox::Show();
}
