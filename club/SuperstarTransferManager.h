#pragma once

#include "app/BaseGameManager.h"

// Superstars on the market, and their contracts.
class SuperstarTransferManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
