#pragma once

#include "app/BaseGameManager.h"

// Footballers in training.
class TrainingManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
