/*
 * Shows the state of the club and keeps its countdowns running. OnEnter copies the scouting state
 * and picks one training job from the team's data, and the Setup methods turn these members into
 * visible containers. OnUpdate writes the remaining times in each frame and calls the same Setup
 * methods again when a job completes, so a change shows without entering the screen anew.
 */
#include "ui/club/ClubScreen.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "career/NotificationsManager.h"
#include "career/TutorialManager.h"
#include "club/ScoutingManager.h"
#include "club/Team.h"
#include "data/TimeFormat.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/management/StadiumUserData.h"
#include "stadium/world/StadiumScene.h"
#include "ui/club/UIFanApprovalWidget.h"
#include "ui/club/UITeamData.h"
#include "ui/framework/UISetters.h"
#include "ui/transfers/ScoutingScreen.h"
#include "ui/transfers/TrainingScreen.h"

#include <algorithm>

COMPONENT_TYPE(ClubScreen)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;

namespace {

// Does nothing while there is no stadium scene to be found.
void SetCamera(StadiumScene::CameraType inType) {
    auto* stadium = StadiumScene::Find();
    if (stadium) stadium->SetCamera(inType);
}

}

void ClubScreen::OnStart() {
    UIScreen::OnStart();
    GameUtility::AddOnClickListener(scoutingButton, [] { ScoutingScreen::TryEnterScreen(); });
    GameUtility::AddOnClickListener(trainingButton, [this] {
        // The job is copied at the time of the click, because OnExit clears the member when the
        // screen changes.
        UIManager::instance->ChangeScreen<TrainingScreen>(true, [job = mTrainingJob](TrainingScreen& screen) {
            if (job) screen.Setup(*job);
        });
    });
}

void ClubScreen::OnEnter() {
    UIScreen::OnEnter();
    SetCamera(StadiumScene::CameraType::ClubScreenCamera);
    const Team& team = BaseGameManager::GetTeam();
    teamData->Setup(BaseGameManager::GetTeam(), true);
    if (const auto& player = team.data->playerUserData; player && fanApprovalWidget)
        fanApprovalWidget->Setup(*player);
    SetupStadium();

    // A team without scouting data is shown as available for scouting, with no job.
    const auto& scouting = team.data->scoutingUserData;
    mScoutingState = scouting ? scouting->state : ScoutingState::Available;
    mScoutingJob = scouting ? scouting->scoutingJob : nullptr;
    SetupScouting();

    // Cleared first, so that a job from the last visit doesn't stay when the list is empty now.
    mTrainingJob.reset();
    if (const auto& training = team.data->trainingUserData; training && !training->trainingJobs.empty()) {
        const std::vector<TrainingJob>& jobs = training->trainingJobs;
        // A finished job wins over those still running. With jobs that end at 11:00 and 12:00, the
        // first is picked at 10:00 because it ends sooner, and at 11:30 because it is complete. If
        // several are complete, the first in the list is taken.
        auto next = std::ranges::find_if(jobs, [](const TrainingJob& job) { return job.IsComplete(); });
        if (next == jobs.end())
            next = std::ranges::min_element(jobs, {}, &TrainingJob::GetFinishTimeDateTime);
        // This is a copy, so the record can change without leaving the screen with a dangling job.
        mTrainingJob = *next;
    }
    SetupTraining();
}

void ClubScreen::OnExit() {
    SetCamera(StadiumScene::CameraType::HomeScreenCamera);
    mTrainingJob.reset();
    UIScreen::OnExit();
}

void ClubScreen::SetupStadium() {
    // Income and building are shown independently: both can be visible at once.
    bool hasIncome = Game::instance->notificationsManager->HasNotification(
        NotificationsManager::Notification::StadiumIncomeToCollect);
    SetActive(stadiumReadyToCollect, hasIncome);
    SetActive(stadiumNormalContainers, !hasIncome);

    auto next = Game::instance->stadiumManager->GetJobFinishingNext();
    bool isBuilding = next && !next->IsComplete();
    SetActive(stadiumUpgrading, isBuilding);
    SetActive(stadiumCompleteContainer, next && !isBuilding);
    // Only a running job is kept. When it completes, OnUpdate sees that once and comes back here,
    // and the finished job is then dropped, so the team isn't set up again in each frame.
    mBuildJob = isBuilding ? next : nullptr;
}

void ClubScreen::SetupScouting() {
    bool isDone = !mScoutingJob || mScoutingJob->IsComplete();
    // Footballers wait to be signed once the state is Completed, except when the job is over and
    // its result is empty. Then the plain Completed container is shown instead.
    bool isFound = mScoutingState == ScoutingState::Completed && mScoutingJob &&
                   !(isDone && mScoutingJob->scoutingResult.empty());
    // The state was copied on entry and still says InProgress when the time runs out, so the job's
    // own clock decides what is shown.
    ScoutingState shown =
        mScoutingState == ScoutingState::InProgress && isDone ? ScoutingState::Completed : mScoutingState;
    // No container has the index -1, as the purchase timer takes their place.
    SetActive(scoutingStateContainers, true, isFound ? -1 : Number(shown));
    SetActive(scoutingPurchaseTimerContainer, isFound);
}

void ClubScreen::SetupTraining() {
    TrainingState state = mTrainingJob ? mTrainingJob->GetState() : TrainingState::None;
    SetActive(trainingStateContainers, true, Number(state));
    SetActive(trainingCompleteTimer, state == TrainingState::InProgress);
}

void ClubScreen::OnUpdate() {
    UIScreen::OnUpdate();
    bool isBuilt = mBuildJob && mBuildJob->IsComplete();
    if (isBuilt) teamData->Setup(BaseGameManager::GetTeam(), true); // with its new seats
    // During a tutorial the stadium is looked up again in each frame, not just when a building is
    // done.
    if (isBuilt || Game::instance->tutorialManager->IsAnyTutorialShowing()) SetupStadium();
    if (mScoutingJob && mScoutingState == ScoutingState::InProgress) {
        SetTextOptional(scoutingTimer,
                        GameUtility::GetShortTimeSpanString(mScoutingJob->GetTimeTillCompleted()));
        GameUtility::SetSliderShareOptional(scoutingSlider, mScoutingJob->GetProgress01());
        if (mScoutingJob->IsComplete()) SetupScouting();
    } else if (mScoutingJob && mScoutingJob->purchaseEndTimeUTC != 0) {
        // An end time of 0 means that no deadline is set, so only other values get here.
        TimeSpan left = DateTime(mScoutingJob->purchaseEndTimeUTC) - TimeManager::UTCNow();
        SetTextOptional(scoutingPurchaseTimer, GameUtility::GetShortTimeSpanString(left));
        if (left < TimeSpan())
            Game::instance->scoutingManager->RestartLateScouting([self = Ref(*this)] {
                // The answer can come after the user has gone elsewhere, and another screen must
                // not be refreshed for it.
                if (UIManager::instance->CurrentScreen() == self.Find())
                    UIManager::instance->RefreshCurrentScreen(true);
            });
    }
    // SetupTraining shows this label only for a job in progress, so its visibility tells whether a
    // countdown is due.
    if (mTrainingJob && trainingCompleteTimer && trainingCompleteTimer->GetObject().IsActive()) {
        SetTextOptional(trainingCompleteTimer,
                        GameUtility::GetShortTimeSpanString(mTrainingJob->GetTimeTillCompleted()));
        if (mTrainingJob->IsComplete()) SetupTraining();
    }
}
