#pragma once

#include "app/BaseGameManager.h"

#include <cstdint>
#include <functional>

// Leads new users through the game. There are no steps yet: the tutorial counts as finished.
class TutorialManager : public BaseGameManager {
public:
    static constexpr int32_t mainTutorialFlow = 0; // the main branch
    static constexpr int32_t cupTutorialStep = static_cast<int32_t>(0xB12A2E39);
    static constexpr int32_t freeToExploreTutorialStep = -839323897; // then side branches may open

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
    // Whom the present step wants to be dragged, and onto whom; -1 for nobody.
    int32_t GetTargetFootballerIDForCurrentStep() const { return -1; }
    int32_t GetFootballerToSwapIDForCurrentStep() const { return -1; }
    int32_t GetCurrentStepID() const { return 0; }
    // Show what waits on the current screen.
    void TryShowTutorialBranch() {}
    void TryShowTutorial() {}
    // Goes on where the user left it. False if there is nothing to go on with.
    bool TryResumeTutorial() { return false; }
    // Stores the user's progress, if it has changed.
    void UpdateTutorialUserData(const std::function<void()>& inOnDone) {
        if (inOnDone) inOnDone();
    }
};
