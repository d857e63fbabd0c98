#include "competitions/NewGameState.h"

#include "app/Game.h"
#include "app/GameStateManager.h"
#include "data/Localisation.h"

void NewGameState::OnScreensLoaded() {
    InternalState last = Game::instance->gameStateManager->UserData().newGameCurrentState;
    bool isDone = last == InternalState::PostMatch || last == InternalState::Exit;
    SetState(isDone ? InternalState::Exit : InternalState::Introduction);
}

void NewGameState::OnContinueButton() {
    if (mState == InternalState::Introduction) SetState(InternalState::Exit);
}

void NewGameState::SetState(InternalState inState) {
    mState = inState;
    GameStateManager& states = *Game::instance->gameStateManager;
    states.UpdateNewGameState(inState);
    if (inState == InternalState::Introduction)
        return UIManager::instance->ChangeScreen(UIManager::Screen::CreateTeamScreen, false);
    if (inState != InternalState::Exit) return;
    UIManager::instance->ChangeScreen(UIManager::Screen::LoadingScreen, false);
    states.ChangeState(State::FrontendState);
    Localisation::UpdateLanguageTag();
}
