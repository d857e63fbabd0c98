#pragma once

#include "app/BaseGameManager.h"

#include <functional>
#include <memory>

struct FreeRewardUserData;

class FreeRewardManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    bool IsBasicPrizeShotUnlocked() const { return false; } // there is none yet

    void ParseResult(const std::shared_ptr<FreeRewardUserData>& inResult);
    // Starts a new period of match rewards. Does nothing while the last request is under way.
    void RequestResetLeagueMatchTimer(bool inShowLoading, std::function<void()> inCallback);

private:
    bool mRequestingResetLeagueMatchTimer = false;
};
