#include "app/PostCompetitionMatchState.h"

#include "app/Game.h"
#include "app/GameStateManager.h"

void PostCompetitionMatchState::OnUpdate() {
    Game::instance->OnMatchEnd();
    Game::instance->gameStateManager->ChangeState(State::FrontendState);
}
