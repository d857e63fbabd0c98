#pragma once

#include "career/GameState.h"

// The short moment after a career has been loaded: decides where the user goes on.
class GameReadyState : public GameState {
public:
    State GetState() const override { return State::GameReadyState; }
    void OnEnter() override;
    void OnUpdate() override;

    // Where to, unless the career stopped in the middle of something.
    void SetNextState(State inState) { mNextState = inState; }

private:
    void ChooseNextState();

    State mNextState = State::FrontendState;
};
