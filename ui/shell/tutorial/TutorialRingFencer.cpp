/*
 * Decides whether the tutorial's progress locks the control above this object, and applies the
 * answer. Setup() decides on entering and applies the result even if it is unchanged; OnUpdate()
 * decides again only for the lock types named Update. mIsActive holds the last answer, which
 * drives the control, the listed objects and components and this object's own visibility.
 */
#include "ui/shell/tutorial/TutorialRingFencer.h"

#include "backend/SaveData.h"
#include "backend/TutorialUserData.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/PlayerVAV.h"
#include "club/Team.h"
#include "ui/framework/UISetters.h"
#include "ui/shell/tutorial/TutorialStep.h"

COMPONENT_TYPE(TutorialRingFencer)

bool TutorialRingFencer::IsForThisVersion() const {
    return !hasTargetTutorialVersion || TutorialManager::GetTutorialVersion() == targetTutorialVersion;
}

void TutorialRingFencer::Setup() {
    // In another version of the tutorial only this object is hidden; the control keeps the state
    // that it has.
    if (!IsForThisVersion()) return GetObject().SetActive(false);
    mIsActive = ShouldLock();
    Apply();
}

void TutorialRingFencer::OnUpdate() {
    bool follows = lockType == LockType::UnlockAfterStepUpdate ||
                   lockType == LockType::LockDuringStepUpdate ||
                   lockType == LockType::UnlockAfterStepUpdateOptional ||
                   lockType == LockType::LockDuringStepUpdateOptional;
    if (!follows || !IsForThisVersion()) return;
    if (std::exchange(mIsActive, ShouldLock()) != mIsActive) Apply();
}

bool TutorialRingFencer::ShouldLock() const {
    const Team* team = Game::IsActive() ? Game::instance->player->GetTeam() : nullptr;
    // Without a team or its tutorial data there is no progress to compare with, so nothing is
    // locked.
    if (!team || !team->data->tutorialUserData) return false;
    const TutorialManager& tutorial = *Game::instance->tutorialManager;
    const TutorialStep* step = tutorial.GetTutorialByID(mainTutorialID);
    switch (lockType) {
    case LockType::UnlockAfterStep:
    case LockType::UnlockAfterStepUpdate:
        // The lock opens while the step is visible, not only after it: if step 5 follows step 4, a
        // lock with mainTutorialID 5 holds during step 4 and opens when step 5 shows.
        return !(step && step->IsVisible()) &&
               !tutorial.IsPastTutorialStep(mainTutorialID, TutorialManager::mainTutorialFlow);
    case LockType::LockDuringStep:
    case LockType::LockDuringStepUpdate:
        return !tutorial.IsMainTutorialFinished() && step && step->IsOn();
    case LockType::UnlockAfterStepOptional:
    case LockType::UnlockAfterStepUpdateOptional:
        return tutorial.HasOptionalTutorialBeenSeen(optionalTutorialID);
    case LockType::LockDuringStepOptional:
    case LockType::LockDuringStepUpdateOptional:
        return tutorial.IsOptionalTutorialActive(optionalTutorialID);
    case LockType::Count:
        break;
    }
    // Reached with Count, the default type: the state stays as it was, which is unlocked from the
    // start.
    return mIsActive;
}

void TutorialRingFencer::Apply() {
    // The search starts at the parent, so a control on this object itself isn't touched.
    const Object* parent = GetObject().Parent();
    if (Button* button = parent ? parent->FindAbove<Button>() : nullptr) button->SetInteractable(!mIsActive);
    if (Toggle* toggle = parent ? parent->FindAbove<Toggle>() : nullptr) toggle->SetInteractable(!mIsActive);
    GameUtility::SetEnabled(toggleComponents, !mIsActive);
    GameUtility::SetActive(toggleObjects, !mIsActive);
    GetObject().SetActive(mIsActive);
}
