/*
 * Ties the tutorial's readiness to start to that of newGameManager.
 */
#include "ui/shell/tutorial/TutorialManager.h"

#include "app/Game.h"
#include "competitions/NewGameManager.h"

bool TutorialManager::AreOnStartDependenciesReady() const {
    return Game::instance->newGameManager->IsReady();
}
