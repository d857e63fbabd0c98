#include "competitions/NewGameState.h"

#include "app/Game.h"
#include "app/GameStateManager.h"

void NewGameState::OnUpdate() { Game::instance->gameStateManager->ChangeState(State::FrontendState); }
