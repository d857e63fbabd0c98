#pragma once

#include "app/BaseGameManager.h"

// Brings the user back into a match that was interrupted. None is kept yet.
class ReconnectionManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    bool RequiresReconnect() const { return false; }
    void PrepareForReconnect() {}
    static void RemoveLocalFiles() {}
};
