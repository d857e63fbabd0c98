#pragma once

#include "app/AppState.h"

// The app has booted: it goes on with the saved career, with a new one, or on the title screen.
class AppReadyState : public AppState {
public:
    void OnEnter() override;
    void OnUpdate() override;

private:
    static bool IsFirstCareer();
    static void BeginCareer();

    bool mIsAsking = false; // the user answers first
};
