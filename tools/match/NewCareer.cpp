#include "tools/match/NewCareer.h"

#include "app/Game.h"
#include "app/GameStateManager.h"
#include "competitions/NewGameState.h"
#include "platform/scene/Object.h"
#include "ui/framework/UIScreen.h"

void NewCareer::SkipFounding() {
    const UIManager* ui = UIManager::instance.Find();
    const UIScreen* screen = ui && ui->IsIdle() ? ui->CurrentScreen() : nullptr;
    if (!screen || screen->GetObject().Name() != NameOf(UIManager::Screen::CreateTeamScreen)) return;
    NewGameState::tutorialOn = false;
    Game::instance->gameStateManager->OnContinueButton();
}
