#pragma once

#include "app/BaseGameManager.h"

// What fans and media write about the club.
class TweetManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
};
