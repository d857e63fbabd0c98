#pragma once

#include "app/BaseGameManager.h"

// The tournaments that come and go. There are none yet.
class EventsManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // Whether a match of an event has just been played and its outcome is to be shown.
    bool ShowPostMatch() { return false; }
};
