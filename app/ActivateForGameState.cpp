/*
 * Switches its object on or off when created and at later screen changes while its topmost object
 * is active; without a running career the object stays as it was.
 */
#include "app/ActivateForGameState.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(ActivateForGameState)

void ActivateForGameState::Created() {
    mScreenChanged = UIManager::instance->OnScreenChanged.Listen([this](UIScreen*) {
        if (GetObject().Top().IsActive()) Refresh();
    });
    Refresh();
}

void ActivateForGameState::Refresh() {
    if (Game::IsActive()) GetObject().SetActive(Game::instance->gameStateManager->GetState() == state);
}
