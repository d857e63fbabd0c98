#pragma once

#include "app/BaseGameManager.h"

// What waits for the user: the badges on buttons.
class NotificationsManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
