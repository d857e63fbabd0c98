/*
 * Shows a job that is under way, with its time left, its progress and the price of finishing it
 * now, and offers an advert that shortens it. The ShowJob overloads choose the placement and the
 * time cut for their kind of job, and Show keeps both with a copy of the job. From then on Step
 * updates the time and the cost until the job is complete. The buttons don't change the job: they
 * run the actions given to Setup, and the owner calls ShowJob again with the result.
 */
#include "ui/economy/UIRushTimerButton.h"

#include "career/App.h"
#include "career/Game.h"
#include "club/ScoutingUserData.h"
#include "club/TrainingUserData.h"
#include "data/DesignData.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "platform/ui/Animator.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/economy/FundsDialogs.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIRushTimerButton)

using GameDesign = PlayFabInterfaces::DesignData;

namespace {

constexpr int32_t hoursLessText = 10001632;
constexpr int32_t minutesLessText = 10001989;

}

void UIRushTimerButton::Created() {
    GameUtility::AddOnClickListener(rushButton, [this] { OnRushButton(); });
    GameUtility::AddOnClickListener(watchAdButton, [this] { OnWatchAdButton(); });
}

void UIRushTimerButton::Setup(Action inOnRush, Action inOnWatchAd) {
    OnRush = std::move(inOnRush);
    OnWatchAd = std::move(inOnWatchAd);
}

void UIRushTimerButton::ShowJob(const ScoutingJob& inJob) {
    Show(inJob, AdPlacementType::RushScouting, GameDesign::Instance().rushWatchAdTimeReductionSeconds);
}
void UIRushTimerButton::ShowJob(const TrainingJob& inJob) {
    Show(inJob, AdPlacementType::RushTraining,
         GameDesign::Instance().rushWatchAdTrainingTimeReductionSeconds);
}
void UIRushTimerButton::ShowJob(const BuildJob& inJob) {
    Show(inJob, AdPlacementType::RushStadium, GameDesign::Instance().rushWatchAdTimeReductionSeconds);
}

void UIRushTimerButton::Show(const TimedJob& inJob, AdPlacementType inPlacement, int32_t inReductionSeconds) {
    mTimedJob = inJob;
    mPlacement = inPlacement;
    mReduction = TimeSpan::Seconds(inReductionSeconds);
    ShowWatchAdTime();
    // Set back for each job, since RefreshTimer only ever switches to InstantFinish. It comes next
    // and does so at once if little time is left.
    SetWatchAdState(WatchAdState::TimeReduction);
    RefreshTimer();
    RefreshCost();
    // Decided here and not in Step, so the advert button stays as it is until the job is shown
    // again.
    bool canWatch = mTimedJob->AllowWatchVideo() && AdvertisementManager::HasRewardedVideos();
    GameUtility::SetInteractable(watchAdButton, canWatch);
    GameUtility::SetActive(watchAdButton, canWatch);
}

void UIRushTimerButton::ShowWatchAdTime() {
    // The small addend guards against floating point: 20 minutes may come out a hair below 20, and
    // the cast alone would make that 19.
    auto minutes = static_cast<int64_t>(mReduction.TotalHours() * 60 + 1e-6);
    bool isLong = minutes >= 60;
    GameUtility::SetTextOptional(
        watchAdTimeText,
        Localisation::Localise(isLong ? hoursLessText : minutesLessText,
                               {.stringValue1 = std::to_string(isLong ? minutes / 60 % 24 : minutes)}));
}

void UIRushTimerButton::SetWatchAdState(WatchAdState inState) {
    mWatchAdState = inState;
    GameUtility::SetActive(watchAdStateContainers, true, Number(inState));
}

void UIRushTimerButton::Step() {
    // There is no job before the first ShowJob. A complete one keeps what was drawn last.
    if (!mTimedJob || mTimedJob->IsComplete()) return;
    RefreshTimer();
    RefreshCost();
}

void UIRushTimerButton::RefreshTimer() {
    TimeSpan left = mTimedJob->GetTimeTillCompleted();
    float progress = mTimedJob->GetProgress01();
    GameUtility::SetSliderShareOptional(std::vector{rushProgressBar}, progress);
    GameUtility::SetImageFillAmount(rushProgressFillImage, progress);
    GameUtility::SetTextOptional(remainingTimeText, GameUtility::GetShortTimeSpanString(left));
    // With a cut of 30 minutes, exactly 30 left is still a reduction, and 29 is finished by the
    // advert. Testing the state first makes the switch happen once per job.
    if (mWatchAdState == WatchAdState::TimeReduction && left < mReduction)
        SetWatchAdState(WatchAdState::InstantFinish);
}

void UIRushTimerButton::RefreshCost() {
    int32_t cost = mTimedJob->GetRushCost();
    GameUtility::SetTextOptional(rushCostText, "<sprite=4>" + std::to_string(cost));
    GameUtility::SetActive(rushContainers, cost > 0);
}

void UIRushTimerButton::OnRushButton() {
    FinanceModifyData price;
    price.influenceAmount = mTimedJob ? mTimedJob->GetRushCost() : 0;
    // Only checks the balance. Paying and finishing the job are left to the action.
    if (Game::instance->financesManager->CanAffordTransaction(price)) {
        if (Action action = OnRush) action(); // a copy: it may set the button up again
        return;
    }
    auto* dialog = UIManager::instance->dialogBoxManager->GetDialog<UIInsufficientFundsDialogBox>();
    if (!dialog->IsShown()) dialog->Show(price);
}

void UIRushTimerButton::OnWatchAdButton() {
    App::instance->advertisementManager->RequestAdvert(
        mPlacement,
        [self = Ref(*this)] {
            // The widget may be gone once the advert is over, and then there is no action to run.
            // It is copied for the same reason as in OnRushButton.
            if (Action action = self ? self->OnWatchAd : nullptr) action();
        },
        -1);
}

void UIRushTimerButton::AnimateWatchAdRush() {
    if (GetObject().IsActiveWithParents()) StartRoutine(PlayTimeCut());
}

Routine UIRushTimerButton::PlayTimeCut() {
    if (!mTimedJob || mTimedJob->IsComplete() || !timerAnimator) co_return;
    timerAnimator->GetObject().SetActive(true);
    timerAnimator->Play("IntroTimeHalved");
    // The animator is tested again after each frame, because it can go while the routine waits.
    while (timerAnimator && timerAnimator->Time() < 1)
        co_await NextFrame();
}
