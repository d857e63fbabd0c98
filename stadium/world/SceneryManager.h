#pragma once

#include "app/BaseGameManager.h"

// The country around the stadium.
class SceneryManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
    bool AreOnStartDependenciesReady() const override;
};
