#pragma once
// Boots the app, again after each reload, and then decides with which career or screen it goes on. The
// player's back, continue and refresh buttons come in here as well.

#include "app/AppState.h"

#include <memory>
#include <vector>

class AppStateManager {
public:
    AppStateManager();
    ~AppStateManager();

    void OnStart();  // begins the boot
    void OnReload(); // no state from here on, until the boot is begun anew
    void OnUpdate();

    template <class T> void ChangeState() {
        for (auto& state : mStates)
            if (dynamic_cast<T*>(state.get())) return ChangeState(*state);
    }
    // Null before the start and while the app reloads.
    AppState* CurrentState() const { return mCurrentState; }
    template <class T> T* CurrentState() const { return dynamic_cast<T*>(mCurrentState); }

    // The bars' buttons, offered to the screen first, then to what the game is at.
    void OnBackButton();
    void OnContinueButton();
    void OnRefreshButton();
    // The device's back key was released in this frame.
    void OnBackKeyReleased() { mIsBackKeyReleased = true; }

private:
    void ChangeState(AppState& inState);
    void HandleBackKey();

    std::vector<std::unique_ptr<AppState>> mStates; // the same for the whole run
    AppState* mCurrentState = nullptr;
    bool mIsBackKeyReleased = false;
};
