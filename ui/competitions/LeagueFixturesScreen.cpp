/*
 * Fills the list of the user's league matches and scrolls it to the last one played, or to its
 * start if there is none yet.
 */
#include "ui/competitions/LeagueFixturesScreen.h"

#include "ui/competitions/UICompetitionsData.h"
#include "ui/competitions/UIFixtureList.h"
#include "ui/competitions/UILeagueInfoDialogBox.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(LeagueFixturesScreen)

void LeagueFixturesScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(menuButton, [] {
        UIManager::instance->dialogBoxManager->GetDialog<UILeagueInfoDialogBox>()->Show();
    });
    GameUtility::AddOnClickListener(viewLeagueButton, [] { UIManager::instance->GoToLeagueScreen(); });
}

void LeagueFixturesScreen::OnEnter() {
    UIScreen::OnEnter();
    competitionsData->Setup(CompetitionsDatabase::Competition::CareerLeague);
    fixtures->Setup();
    // Has to come after the fixtures are set up and before the scrolling: the target is found from
    // the place of a row, which is only right once the new rows are laid out.
    Rectangle::LayOutAll();
    // The last result stands above the next match.
    if (const Rectangle* last = fixtures->FindLastPlayed())
        GameUtility::SnapScrollRectTo(*last, scroll.Find(), GameUtility::AnchorType::Y,
                                      GameUtility::AnchorLocation::Top);
    else
        scroll->SetPosition({0, 1});
}
