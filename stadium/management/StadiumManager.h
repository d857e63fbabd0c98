#pragma once

#include "app/BaseGameManager.h"

// The club's stadium, and those of others that the user visits.
class StadiumManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    void ClearLikedStadiums() {} // of this session
};
