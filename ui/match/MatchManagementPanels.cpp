#include "ui/match/MatchManagementPanels.h"

#include "app/Game.h"
#include "match/session/MatchManager.h"

COMPONENT_TYPE(UIMatchScreenSquadWidget)
COMPONENT_TYPE(UIMatchScreenPlayingStyleWidget)
COMPONENT_TYPE(UIMatchMentalitySlimWidget)
COMPONENT_TYPE(UIMatchScreenPenaltyPanel)
COMPONENT_TYPE(UIMatchScreenHalftimeWidget)

void UIMatchScreenHalftimeWidget::OnReadyButton() {
    if (mState != State::Regular) return;
    SetState(State::HalfTimeReveal);
    Game::instance->matchManager->ReadyToStartSecondHalf();
}
