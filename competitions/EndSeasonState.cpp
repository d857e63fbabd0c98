/*
 * Chains the season's end and the setup of the next competitions as callbacks, the last of which
 * only raises a flag. The next update sees it and changes the state.
 */
#include "competitions/EndSeasonState.h"

#include "app/Game.h"
#include "app/GameStateManager.h"
#include "competitions/LeagueManager.h"

void EndSeasonState::OnEnter() {
    bool isAfterMatch = Game::instance->gameStateManager->DidComeFromMatchSimulationState();
    mScreens = isAfterMatch ? UIManager::matchScreenSet : UIManager::ScreenSet();
    mIsOver = false;
    GameState::OnEnter();
    // The career ends with all its states: who answers then has nobody to tell.
    Game::instance->leagueManager->OnSeasonEnd(Game::instance->WhileItLasts([this] {
        Game::instance->leagueManager->SetupOfflineCompetitions(
            Game::instance->WhileItLasts([this] { mIsOver = true; }));
    }));
}

void EndSeasonState::OnUpdate() {
    if (!mIsOver) return;
    // Lowered first, so that the steps below run once for each entry.
    mIsOver = false;
    Game::instance->OnMatchEnd();
    Game::instance->gameStateManager->ChangeState(State::FrontendState);
}
