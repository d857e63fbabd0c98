#pragma once
// Boots the app, again after each reload, and then decides which career or screen follows. It also handles
// the back, continue and refresh buttons.

#include "app/AppState.h"

#include <memory>
#include <vector>

class AppStateManager {
public:
    AppStateManager();
    ~AppStateManager();

    void OnStart();  // begins the boot
    void OnReload(); // no state is current until the boot begins again
    void OnUpdate();

    template <class T> void ChangeState() {
        for (auto& state : mStates)
            if (dynamic_cast<T*>(state.get())) return ChangeState(*state);
    }
    // Null before the start and while the app reloads.
    AppState* CurrentState() const { return mCurrentState; }
    template <class T> T* CurrentState() const { return dynamic_cast<T*>(mCurrentState); }

    // The buttons in the bars. The current screen handles them first, then the state of the career.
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
