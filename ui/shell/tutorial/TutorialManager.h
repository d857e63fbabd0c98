#pragma once

#include "app/BaseGameManager.h"

#include <cstdint>
#include <functional>

// Leads new users through the game. There are no steps yet: the tutorial counts as finished.
class TutorialManager : public BaseGameManager {
public:
    static constexpr int32_t mainTutorialFlow = 0; // the main branch
    static constexpr int32_t cupTutorialStep = static_cast<int32_t>(0xB12A2E39);

    void OnStart() override {
        BaseGameManager::OnStart();
        SetReady(true);
    }
    bool AreOnStartDependenciesReady() const override;

    bool IsAnyTutorialShowing() const { return false; }
    bool IsTutorialActive() const { return false; } // also between two of its steps
    bool IsOnOrPastTutorialStep(int32_t /*inID*/, int32_t /*inBranchToCheck*/) const { return true; }
    bool IsPastTutorialStep(int32_t /*inID*/, int32_t /*inBranchToCheck*/) const { return true; }
    void SetBranchComplete(int32_t /*inBranchID*/) {}
    // Goes on where the user left it. False if there is nothing to go on with.
    bool TryResumeTutorial() { return false; }
    // Stores the user's progress, if it has changed.
    void UpdateTutorialUserData(const std::function<void()>& inOnDone) {
        if (inOnDone) inOnDone();
    }
};
