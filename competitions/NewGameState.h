#pragma once

#include "app/GameState.h"

// The first steps of a new career: the user founds his club, then goes on to it. Each step is stored, so that
// he comes back to it after he has left the game.
class NewGameState : public GameState {
public:
    using InternalState = NewGameInternalState;

    State GetState() const override { return State::NewGameState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::newGameScreenSet; }
    void OnScreensLoaded() override;
    void OnContinueButton() override;

    InternalState GetInternalState() const { return mState; }

    static inline bool tutorialOn = true; // off: a new career begins as if the tutorial had been done

private:
    void SetState(InternalState inState);
    static void GoOnWithTutorial();

    InternalState mState = InternalState::Count;
};
