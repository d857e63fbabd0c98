#pragma once

#include "app/BaseGameManager.h"

// The search for footballers.
class ScoutingManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
