/*
 * Fills the dialog with the leagues from the highest down, with at most one star league among
 * them, before the base class shows it.
 */
#include "ui/competitions/LeagueSystemDialogBox.h"

#include "career/Game.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "data/Databases.h"
#include "ui/competitions/UILeagueTierEntry.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(LeagueSystemDialogBox)

void LeagueSystemDialogBox::Show() {
    tierEntries->HideAllEntries();
    const auto& leagues = Databases::Get().leaguesDatabase->data;
    // The star leagues all look alike, so only one is shown: the user's, or else the lowest.
    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    // The search runs upwards and stops at the first star league not below the user's. With star
    // leagues from 11 on, a club in league 5 gets 11 and one in 13 gets 13. Without a season no
    // star league is listed.
    auto star = std::ranges::find_if(leagues, [&](const auto& league) {
        return league.isSuperStarLeague && season && league.ID >= season->leagueID;
    });
    for (auto league = leagues.rbegin(); league != leagues.rend(); ++league)
        if (!league->isSuperStarLeague || (star != leagues.end() && league->ID == star->ID))
            tierEntries->GetOrCreateNextItem<UILeagueTierEntry>()->Setup(league->ID);
    UIDialogBox::Show();
}
