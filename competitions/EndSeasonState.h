#pragma once

#include "app/GameState.h"

// The end of a season: the backend ranks the club, and the next season is set up. The screens that tell the
// player are still to come, so it goes straight on to the club.
class EndSeasonState : public GameState {
public:
    using InternalState = EndSeasonInternalState;

    State GetState() const override { return State::EndSeasonState; }
    UIManager::ScreenSet GetScreenSet() const override { return mScreens; }
    bool RequireScreenSetChange() const override { return false; }
    void OnEnter() override;
    void OnUpdate() override;

private:
    UIManager::ScreenSet mScreens; // those of the last match, until this is over
    bool mIsOver = false;
};
