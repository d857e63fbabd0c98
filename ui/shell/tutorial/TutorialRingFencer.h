#pragma once

#include "data/TutorialVersion.h"
#include "ui/framework/UIBase.h"

// Locks the control that it is placed on until the tutorial has reached a step, or while a step shows, and is
// itself visible meanwhile. If the tutorial has ended, or can't continue, nothing is locked.
class TutorialRingFencer : public TutorialBlocker {
public:
    // Those named Update are checked in each frame, the others when the screen is entered.
    CLASS_ENUM(LockType, UnlockAfterStep, UnlockAfterStepUpdate, LockDuringStep, LockDuringStepUpdate,
               UnlockAfterStepOptional, UnlockAfterStepUpdateOptional, LockDuringStepOptional,
               LockDuringStepUpdateOptional, Count)

    COMPONENT(TutorialRingFencer, TutorialBlocker, mainTutorialID, optionalTutorialID, lockType,
              toggleObjects, toggleComponents, hasTargetTutorialVersion, targetTutorialVersion)

    int32_t mainTutorialID = 0;
    int32_t optionalTutorialID = 0;
    LockType lockType = LockType::Count;
    std::vector<Ref<Object>> toggleObjects; // shown, and components enabled, only while it is unlocked
    std::vector<Ref<Component>> toggleComponents;
    bool hasTargetTutorialVersion = false; // only used in one version of the tutorial
    TutorialVersion targetTutorialVersion = TutorialVersion::B;

    void Setup() override;
    void OnUpdate() override;
    bool IsActive() const { return mIsActive; } // whether it locks the control

private:
    bool IsForThisVersion() const;
    bool ShouldLock() const;
    void Apply();

    bool mIsActive = false;
};
