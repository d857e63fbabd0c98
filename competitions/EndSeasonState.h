#pragma once

#include "app/GameState.h"

// The end of a season. Nothing leads here yet.
class EndSeasonState : public GameState {
public:
    using InternalState = EndSeasonInternalState;

    State GetState() const override { return State::EndSeasonState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::matchScreenSet; }
    bool RequireScreenSetChange() const override { return false; }
};
