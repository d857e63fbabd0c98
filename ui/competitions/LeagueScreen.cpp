/*
 * Shows the league table and, after a match, holds back the continue button until the table
 * reports that it is done. OnEnter either shows the table at once or first has the competitions
 * set up; both ways end in ShowTable.
 */
#include "ui/competitions/LeagueScreen.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "ui/competitions/LeagueSystemDialogBox.h"
#include "ui/competitions/UIFixtureList.h"
#include "ui/competitions/UILeagueStandingsWIdget.h"
#include "ui/framework/UIBottomBar.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(LeagueScreen)

void LeagueScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(menuButton, [] {
        UIManager::instance->dialogBoxManager->GetDialog<LeagueSystemDialogBox>()->Show();
    });
}

void LeagueScreen::OnEnter() {
    UIScreen::OnEnter();
    bool isAfterMatch =
        Game::instance->gameStateManager->GetState() == GameState::State::MatchSimulationState;
    GameUtility::SetActive(toggles, !isAfterMatch);
    if (nextFixtures) nextFixtures->Setup();
    GameUtility::SetActive(nextFixturesContainer, nextFixtures && !nextFixtures->IsEmpty());
    // Locked before ShowTable, whose callback unlocks it. The other way round, a callback that
    // came at once would be undone here and the user could not go on.
    if (isAfterMatch) UIManager::instance->navigation->bottomBar->SetContinueButtonInteractable(false);

    const CareerLeagueData* season = Game::instance->leagueManager->GetCareerLeagueData();
    bool isSetUp = season && season->leagueData;
    GameUtility::SetActive(settingUpLeagueContainer, !isSetUp);
    if (isSetUp) return ShowTable();
    // The setup may finish after the screen is gone, so the callback holds it as a Ref and checks
    // that first.
    Game::instance->leagueManager->SetupOfflineCompetitions([self = Ref(*this)] {
        if (!self) return;
        GameUtility::SetActive(self->settingUpLeagueContainer, false);
        self->ShowTable();
    });
}

void LeagueScreen::ShowTable() {
    leagueStandingsWidget->Setup(
        [] { UIManager::instance->navigation->bottomBar->SetContinueButtonInteractable(true); });
    // The rows need their final places before the view can be centred on the user's row. Without
    // such a row the view stays where it is.
    Rectangle::LayOutAll();
    if (const Rectangle* row = leagueStandingsWidget->GetPlayerRow())
        GameUtility::SnapScrollRectTo(*row, scroll.Find(), GameUtility::AnchorType::Y,
                                      GameUtility::AnchorLocation::CenterVertical);
}
