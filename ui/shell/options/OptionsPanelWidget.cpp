/*
 * Shows a settings panel only while a career exists and its state is listed in showOptionInState;
 * an empty list hides the panel everywhere.
 */
#include "ui/shell/options/OptionsPanelWidget.h"

#include "career/Game.h"
#include "career/GameStateManager.h"
#include "platform/scene/Object.h"

#include <algorithm>

COMPONENT_TYPE(OptionsPanelWidget)

void OptionsPanelWidget::Setup() {
    GetObject().SetActive(Game::instance && std::ranges::find(showOptionInState,
                                                              Game::instance->gameStateManager->GetState()) !=
                                                showOptionInState.end());
}
