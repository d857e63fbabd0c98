#pragma once

#include "career/GameState.h"

// Club management between matches.
class FrontendState : public GameState {
public:
    State GetState() const override { return State::FrontendState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::frontEndScreenSet; }
    void OnStart() override;
    void OnEnter() override;
    void OnExit(const GameState* inNextState, Action inOnScreensUnloaded) override;
    void OnScreensLoaded() override;
    void OnContinueButton() override;

    // The screen to open once in place of the home screen, which the back button then leads to. The rewards
    // of the last match are shown first; if the user goes home from there, it isn't opened.
    void SetNextScreen(UIManager::Screen inScreen) { mNextScreen = inScreen; }

private:
    // False if there is nothing of the kind to show.
    bool ShowWhatTheMatchBrought();
    bool ShowPrizeShot();
    void GoOn();

    UIManager::Screen mNextScreen = UIManager::noScreen;
    Subscription mScreenChanged;
};
