#pragma once

#include "app/BaseGameManager.h"

// The legends that the user can earn.
class LegendsManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
