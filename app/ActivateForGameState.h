#pragma once

#include "backend/GameStateUserData.h"
#include "platform/base/Event.h"
#include "platform/scene/Component.h"

// Shows its object only while the career is in one state.
class ActivateForGameState : public Component {
public:
    COMPONENT(ActivateForGameState, Component, state)
    GameStateKind state = GameStateKind::FrontendState;

protected:
    void Created() override;

private:
    void Refresh();

    Subscription mScreenChanged;
};
