#pragma once

#include "app/BaseGameManager.h"

// The articles of the newspapers.
class NewsManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
