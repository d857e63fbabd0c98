#pragma once

#include "app/BaseGameManager.h"

// The career road.
class CareerXPManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // Rewards can't be claimed yet.
    bool IsAnyRewardsAvailable() const { return false; }
};
