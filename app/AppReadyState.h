#pragma once

#include "app/AppState.h"

// The app has booted. It continues with the saved career, a new one, or the title screen.
class AppReadyState : public AppState {
public:
    void OnEnter() override;
    void OnUpdate() override;

private:
    static bool IsFirstCareer();
    static void BeginCareer();

    bool mIsAsking = false; // waits until the user has answered the first questions
};
