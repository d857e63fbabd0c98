#pragma once

#include "app/BaseGameManager.h"

// Packs of footballers, and their opening.
class FootballerPackManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
