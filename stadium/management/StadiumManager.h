#pragma once

#include "app/BaseGameManager.h"
#include "platform/base/DateTime.h"

// The club's stadium, and those of others that the user visits.
class StadiumManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // The pitch recovers with time. The backend is asked how far it has, at most every five minutes.
    void RequestPitchWearUpdate();

    void ClearLikedStadiums() {} // of this session

private:
    DateTime mLastPitchWearUpdate;
};
