#pragma once

#include "app/BaseGameManager.h"

// The tasks of the week and of the day.
class WeeklyObjectiveManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
