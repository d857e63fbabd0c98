#pragma once

#include "app/BaseGameManager.h"

// The club's kits and its emblem.
class TeamCustomisationManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
