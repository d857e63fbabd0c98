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

    // Opened once in place of the home screen, which then lies behind it; after what the match has brought,
    // or not at all if that leads elsewhere.
    void SetNextScreen(UIManager::Screen inScreen) { mNextScreen = inScreen; }

private:
    // False if nothing of the kind is due.
    bool ShowWhatTheMatchBrought();
    bool ShowPrizeShot();
    void GoOn();

    UIManager::Screen mNextScreen = UIManager::noScreen;
    Subscription mScreenChanged;
};
