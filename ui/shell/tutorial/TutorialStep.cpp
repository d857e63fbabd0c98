/*
 * Shows a step, runs its actions when the user has completed it, and then hands over to the next
 * step. OnTutorialComplete() starts at the first action; MoveToNextStepAction() and
 * ProcessStepAction() call each other until the list is used up, and Finish() follows. An action
 * that has to wait for a save clears mCanMoveToNextStepAction, which stops this chain, and
 * Continue() sets it and resumes. Show() must come first, since it supplies the step data that the
 * rest reads.
 */
#include "ui/shell/tutorial/TutorialStep.h"

#include "analytics/AnalyticsManager.h"
#include "analytics/TrevastManager.h"
#include "backend/TimeManager.h"
#include "backend/TutorialUserData.h"
#include "career/App.h"
#include "career/Game.h"
#include "career/GameStateManager.h"
#include "career/NotificationsManager.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "competitions/LeagueManager.h"
#include "competitions/LeagueUserData.h"
#include "economy/FreeRewardManager.h"
#include "platform/scene/Object.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UILoadingDialogBox.h"
#include "ui/shell/home/HomeScreen.h"
#include "ui/shell/home/HomeScreenWidgets.h"

#include <algorithm>

COMPONENT_TYPE(Tutorial)
COMPONENT_TYPE(TutorialStep)

namespace {

// Both helpers dereference without a check, so a game must be running, and for UserData() the
// team's tutorial data must be loaded.
TutorialManager& Manager() { return *Game::instance->tutorialManager; }
TutorialUserData& UserData() { return *BaseGameManager::GetTeam().data->tutorialUserData; }

}

void Tutorial::Show(const StepData&) {
    mIsOn = true;
    GetObject().SetActive(true);
}

void Tutorial::Hide() {
    GetObject().SetActive(false);
    mIsOn = false;
}

void Tutorial::Disabled() {
    // Repeated here for an object that is switched off without Hide(), which would otherwise still
    // count as showing.
    mIsOn = false;
    if (Game::instance) Manager().OnTutorialHidden(ID);
}

bool TutorialStep::Has(StepAction inAction) const {
    return std::ranges::find(stepActions, inAction) != stepActions.end();
}

bool TutorialStep::IsLastOfBranch() const {
    return mStepData->sequenceID == Manager().GetLastStepSequenceID();
}

void TutorialStep::Show(const StepData& inData) {
    Tutorial::Show(inData);
    mStepData = inData;
    mStepData->isSeen = false; // the step may be shown again after going back
    mCanMoveToNextStepAction = true;
    // The last step is made a checkpoint whatever its data says, because SubmitCheckpoint() is
    // what marks the branch as complete. The data is shared, so its other holders see the change.
    if (IsLastOfBranch()) mStepData->gameData.isCheckpoint = true;
    // With SetTeamName the checkpoint is stored last: the name may be refused, and the first name is only
    // free until the checkpoint is stored.
    bool isStoredFirst = !Has(StepAction::SetTeamName);
    // A list with only ChangeScreen becomes AUTO_SubmitPlayFab, ChangeScreen; with SetTeamName in
    // it the new action goes to the end.
    if (mStepData->gameData.isCheckpoint) AddOnCompleteAction(StepAction::AUTO_SubmitPlayFab, isStoredFirst);
    if (Has(StepAction::SetCheckpointOnStart)) {
        UserData().checkpointID = ID;
        // Nothing waits for this save, hence no callback.
        Manager().UpdateTutorialUserData(nullptr);
    }
    TrevastManager::OnTutorialStepStarted(mStepData->sequenceID, mStepData->gameData.name);
}

void TutorialStep::AddOnCompleteAction(StepAction inAction, bool inInsertFront) {
    // The list outlives a showing, so without this check each Show() would add the action once
    // more.
    if (!Has(inAction)) stepActions.insert(inInsertFront ? stepActions.begin() : stepActions.end(), inAction);
}

bool TutorialStep::OnTutorialComplete() {
    if (!Game::IsActive()) return false;
    // A save is still pending. The completion counts, but starting again at the first action would
    // run actions twice.
    if (!mCanMoveToNextStepAction) return true;
    mNextStepAction = 0;
    MoveToNextStepAction();
    return true;
}

void TutorialStep::MoveToNextStepAction() {
    if (!mCanMoveToNextStepAction) return;
    // The index advances before the call, because ProcessStepAction() comes back here; otherwise
    // the same action would repeat endlessly.
    if (mNextStepAction < stepActions.size()) return ProcessStepAction(stepActions[mNextStepAction++]);
    // An action may have moved the tutorial on, and then this step must not finish in place of the
    // new one.
    if (Manager().NextTutorialId() != ID) return;
    ID == TutorialManager::cupTutorialStep ? FinishWithNewCup() : Finish();
}

std::function<void()> TutorialStep::Continue() {
    return [self = Ref(*this)] {
        if (!self || !Game::IsActive()) return;
        self->mCanMoveToNextStepAction = true;
        self->MoveToNextStepAction();
    };
}

void TutorialStep::FinishWithNewCup() {
    UILoadingDialogBox::ShowDialog();
    mCanMoveToNextStepAction = false;
    LeagueManager& leagues = *Game::instance->leagueManager;
    leagues.GetLeagueData()->careerCupData = nullptr;
    leagues.SetupOfflineCompetitions([self = Ref(*this)] {
        // Comes before the checks, so that the dialog also closes if the step or the game is gone.
        UILoadingDialogBox::HideDialog();
        if (!self || !Game::IsActive()) return;
        if (auto* home = UIManager::instance->GetScreen<HomeScreen>(); home && home->competitionButton)
            home->competitionButton->Setup();
        self->mCanMoveToNextStepAction = true;
        // Finishes directly: MoveToNextStepAction() would find the list used up again and set up
        // another cup.
        self->Finish();
    });
}

void TutorialStep::Finish() {
    // What follows may change the active branch, and may destroy this step.
    Ref<TutorialStep> self = *this;
    TutorialManager& manager = Manager();
    bool isLast = IsLastOfBranch();
    manager.SetTutorialSeen(ID);
    TrevastManager::OnTutorialStepFinished(mStepData->sequenceID,
                                           NameOf(TutorialManager::GetTutorialVersion()),
                                           mStepData->gameData.sendAnalyticsEvent);
    if (ID == TutorialManager::freeToExploreTutorialStep)
        App::instance->analytics->attribution.SendMainTutorialCompletedEvent();
    Hide();
    // Uses the local copy, as the step may no longer exist after Hide().
    if (isLast) {
        manager.SetActiveBranch(TutorialManager::mainTutorialFlow);
        Game::instance->notificationsManager->RefreshSoon(); // badges are hidden while a branch shows
    }
    if (!self || Has(StepAction::DontMoveToNextTutorialStep)) return;
    // A side branch is tried only if no other step could show and this one didn't end its branch.
    if (!manager.TryShowTutorial() && !isLast) manager.TryShowTutorialBranch();
}

void TutorialStep::ProcessStepAction(StepAction inAction) {
    mCurrentAction = inAction;
    switch (inAction) {
    case StepAction::ChangeScreen:
        UIManager::instance->ChangeScreen(targetScreen, true);
        break;
    case StepAction::AUTO_SubmitPlayFab:
        // The action can also be listed for a step that is no checkpoint; then it is passed over.
        // Otherwise SubmitCheckpoint() decides when the chain goes on.
        if (mStepData->gameData.isCheckpoint) return SubmitCheckpoint();
        break;
    case StepAction::TriggerStateContinueButton:
        Game::instance->gameStateManager->OnContinueButton();
        break;
    case StepAction::RefreshNotifications:
        Game::instance->notificationsManager->RefreshNotifications(nullptr, nullptr);
        break;
    case StepAction::ShowDailyRewards: {
        // Reset before the screen changes, so that the screen opened below already finds it false.
        Game::instance->hasDoneSessionStart = false;
        bool hasPrizeShot = Manager().IsOnOrPastTutorialStep(TutorialManager::prizeShotTutorialStep,
                                                             TutorialManager::mainTutorialFlow) &&
                            Game::instance->freeRewardManager->IsBasicPrizeShotUnlocked();
        UIManager::instance->ChangeScreen(
            hasPrizeShot ? UIManager::Screen::PrizeShotScreen : UIManager::Screen::HomeScreen, true);
        break;
    }
    // Conditions and actions without a case here count as done, so the chain simply goes on.
    default:
        break;
    }
    MoveToNextStepAction();
}

void TutorialStep::SubmitCheckpoint() {
    TutorialManager& manager = Manager();
    // A second completion of the same showing ends here, so neither the save nor the actions after
    // it are repeated. Show() clears the flag.
    if (std::exchange(mStepData->isSeen, true)) return;
    // Must precede the calls below, since Continue() sets it again and may run at once.
    mCanMoveToNextStepAction = false;
    bool isMain = manager.GetActiveBranchID() == TutorialManager::mainTutorialFlow;
    if (isMain) UserData().checkpointID = ID;
    // Completion is recorded before the update at the end, so that the same save contains it.
    if (IsLastOfBranch()) {
        if (isMain) UserData().tutorialCompletionTimeUTC = TimeManager::UTCNow().ticks;
        manager.SetBranchComplete(manager.GetActiveBranchID());
    }
    // In this branch the chain goes on at once, without an update from here.
    if (manager.GetActiveBranchID() == TutorialManager::teamNameBranch) return Continue()();
    manager.UpdateTutorialUserData(Continue());
}
