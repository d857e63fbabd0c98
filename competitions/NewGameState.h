#pragma once

#include "app/GameState.h"

// The first steps of a new career. There are none yet: the backend has made the club, and the user goes on to
// it.
class NewGameState : public GameState {
public:
    using InternalState = NewGameInternalState;

    State GetState() const override { return State::NewGameState; }
    void OnUpdate() override;
};
