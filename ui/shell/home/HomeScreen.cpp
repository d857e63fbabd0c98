#include "ui/shell/home/HomeScreen.h"

#include "app/BaseGameManager.h"
#include "app/Game.h"
#include "club/Team.h"
#include "platform/ui/Label.h"

COMPONENT_TYPE(HomeScreen)

void HomeScreen::OnEnter() {
    UIScreen::OnEnter();
    Game::instance->matchMode = Game::MatchMode::Normal;
    Game::instance->hasDoneSessionStart = true;
    clubName->SetText(BaseGameManager::GetTeam().GetName());
}
