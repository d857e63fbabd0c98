#pragma once

#include "app/BaseGameManager.h"

#include <memory>

struct CareerXPUserData;

// The career road.
class CareerXPManager : public BaseGameManager {
public:
    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }

    // Takes over a record that an answer brought. Null changes nothing.
    void ParseResult(const std::shared_ptr<CareerXPUserData>& inResult);

    // Rewards can't be claimed yet.
    bool IsAnyRewardsAvailable() const { return false; }
};
