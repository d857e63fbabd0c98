#pragma once

#include "career/GameState.h"

// Lasts one frame, after a career was loaded or a match was called off, and decides which state follows.
class GameReadyState : public GameState {
public:
    State GetState() const override { return State::GameReadyState; }
    void OnEnter() override;
    void OnUpdate() override;

    // The state that follows, unless the career was interrupted in the middle of something.
    void SetNextState(State inState) { mNextState = inState; }

private:
    void ChooseNextState();

    State mNextState = State::FrontendState;
};
