#pragma once

#include "app/BaseGameManager.h"

// What the user can buy.
class StoreManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    void OnGameActive() {} // in each frame in which the whole career is ready
};
