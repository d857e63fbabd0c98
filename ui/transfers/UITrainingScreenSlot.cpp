/*
 * Runs a training slot's tab, the header, and its page, the content. The header is given its fixed
 * properties by Init and its footballer and job by Setup, from which it derives the state. The
 * page keeps a reference to the header, reads footballer, job and index from it, and copies its
 * state. Both then watch the job in Step and move themselves from InProgress to Completed.
 * Picking, starting and claiming leave the page as events, while rushing goes straight to the
 * training manager.
 */
#include "ui/transfers/UITrainingScreenSlot.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "club/Team.h"
#include "club/TrainingManager.h"
#include "data/DesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/StoreUserData.h"
#include "platform/ui/Toggle.h"
#include "ui/club/UIPlayerData.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/economy/UIRushTimerButton.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UITrainingScreenSlotHeader)
COMPONENT_TYPE(UITrainingScreenSlotContent)

using namespace GameUtility;
using PlayFabInterfaces::DesignData;

namespace {

constexpr int32_t regularSlotText = 10001435;
constexpr int32_t vipSlotText = 10001990;
constexpr int32_t trainText = 10001424;

std::string GetTimeLeft(const TrainingJob& inJob) {
    return GetShortTimeSpanString(inJob.GetTimeTillCompleted());
}

}

// The tab

void UITrainingScreenSlotHeader::Init(int32_t inSlotIndex, int32_t inUnlockCapacity, bool inIsVIP) {
    mSlotIndex = inSlotIndex;
    mUnlockCapacity = inUnlockCapacity;
    mIsVIPSlot = inIsVIP;
    GetObject().SetActive(true);
}

void UITrainingScreenSlotHeader::Setup(const FootballerPtr& inFootballer, const TrainingJob* inTrainingJob,
                                       int32_t inStadiumCapacity) {
    // Keeps a copy, so the caller's job need not outlive the call. It has to be set before
    // FindState, which looks at it first.
    mTrainingJob = inTrainingJob ? std::optional(*inTrainingJob) : std::nullopt;
    TrainingSlotState state = FindState(inStadiumCapacity);
    bool isClosed = state == TrainingSlotState::Locked || state == TrainingSlotState::VIPLocked;
    // A closed slot shows nobody, even if a footballer was picked for it earlier.
    mFootballer = isClosed ? nullptr : inFootballer;
    if (mFootballer)
        for (auto& portrait : portraits)
            portrait->Setup(mFootballer);
    // The index starts at 0 and the name at 1, so slot 0 is shown as number 1.
    mSlotName =
        Localisation::Localise(mIsVIPSlot ? vipSlotText : regularSlotText, {.intValue1 = mSlotIndex + 1});
    SetTextOptional(slotText, mSlotName);
    SetTextOptional(unlockCapacityText, ConvertToNumberWithCommas(mUnlockCapacity));
    SetState(state);
}

// A training that has begun goes on, whatever has become of the stadium or the VIP pass.
TrainingSlotState UITrainingScreenSlotHeader::FindState(int32_t inStadiumCapacity) const {
    if (mTrainingJob)
        return mTrainingJob->IsComplete() ? TrainingSlotState::Completed : TrainingSlotState::InProgress;
    const auto& store = BaseGameManager::GetTeam().data->storeUserData;
    // Missing store data counts as no pass. A VIP slot with an active pass still has to meet the
    // capacity below.
    if (mIsVIPSlot && !(store && store->isVIPpassActive)) return TrainingSlotState::VIPLocked;
    // Reaching the capacity exactly is enough: a slot that needs 5000 seats is locked at 4999 and
    // available at 5000.
    return inStadiumCapacity < mUnlockCapacity ? TrainingSlotState::Locked : TrainingSlotState::Available;
}

void UITrainingScreenSlotHeader::SetState(TrainingSlotState inState) {
    mState = inState;
    SetActive(StateContainers, true, Number(inState));
    SetActive(VIPSlotContainers, mIsVIPSlot);
    // Brings bar and time up to date with the state at once, without waiting for the next Step.
    UpdateTimer();
}

void UITrainingScreenSlotHeader::UpdateTimer() {
    // Without a job the bar and the time keep their last values.
    if (!mTrainingJob) return;
    SetSliderShareOptional(std::vector{progressBar}, mTrainingJob->GetProgress01());
    SetTextOptional(remainingTimeText, GetTimeLeft(*mTrainingJob));
}

void UITrainingScreenSlotHeader::Step() {
    UpdateTimer();
    // The job can be read without a test, since FindState gives InProgress only when there is one.
    // After the change the condition is false, so the switch happens once.
    if (mState == TrainingSlotState::InProgress && mTrainingJob->IsComplete())
        SetState(TrainingSlotState::Completed);
}

// The page

void UITrainingScreenSlotContent::Created() {
    // These listeners are added once and ask mSlot at the click, so they follow the page when
    // Setup gives it another header.
    AddOnClickListener(selectFootballerButton, [this] { OnSelectFootballerButton(mSlot->GetSlotIndex()); });
    AddOnClickListener(claimButton, [this] { OnClaimRewardButton(mSlot->GetFootballer()->databaseId); });
    AddOnClickListener(vipButton,
                       [] { UIVipDialogBox::Open([] { UIManager::instance->RefreshCurrentScreen(true); }); });
    // The first callback rushes without an ad, the second one with an ad.
    if (rushTimerButton)
        rushTimerButton->Setup([this] { OnRushTraining(false); }, [this] { OnRushTraining(true); });
}

void UITrainingScreenSlotContent::Setup(const UITrainingScreenSlotHeader& inHeader) {
    // Comes first, because the helpers called below read the slot through mSlot.
    mSlot = inHeader;
    SetTextOptional(trainingTimeRequired,
                    GetSimpleTimeSpanString(TimeSpan::Hours(DesignData::Instance().trainingTimeHours)));
    SetTextOptional(trainingSlotUnlockRequirement, ConvertToNumberWithCommas(inHeader.GetUnlockCapacity()));
    SetActive(footballerContainers, inHeader.GetFootballer() != nullptr);
    if (inHeader.GetFootballer()) ShowFootballer();
    SetActive(emptyContainers, !inHeader.GetFootballer());
    SetActive(selectedContainers, inHeader.GetFootballer() != nullptr);
    SetupTrainButtons();
    SetState(inHeader.GetState());
}

// Needs a footballer in the slot; Setup calls it only then.
void UITrainingScreenSlotContent::ShowFootballer() {
    const auto& footballer = mSlot->GetFootballer();
    auto overall = static_cast<float>(footballer->GetOverallForUI(OverallType::Database));
    // His database overall gives the pack tier, and the tier is the index of the card's colours.
    auto tier = static_cast<size_t>(UIPlayerData::GetPackTierForOVR(overall));
    SetGradient(trainingCardGradients, UIColors::Instance().cardColors.at(tier).cardGradients);
    for (auto& view : footballerData)
        view->Setup(footballer);
    SetTextOptional(trainingDuplicatesReward,
                    "×" + std::to_string(DesignData::Instance().trainingDuplicatesReward));
}

void UITrainingScreenSlotContent::SetupTrainButtons() {
    const auto& footballer = mSlot->GetFootballer();
    UIFinancesButton::Price price;
    // Null stands for an empty slot. The buttons are set up all the same, with false as their last
    // argument.
    DesignData::Instance().GetTrainingCost(footballer ? &footballer->GetData() : nullptr, price.money,
                                           price.influence);
    for (auto& button : trainButtons)
        button->Setup(
            Localisation::Localise(trainText), price,
            [this] { OnStartTrainingButton(mSlot->GetSlotIndex()); }, nullptr, footballer != nullptr);
}

void UITrainingScreenSlotContent::SetState(TrainingSlotState inState) {
    mState = inState;
    SetActive(StateContainers, true, Number(inState));
    // Only this state is sure to have a job in the header, which ShowJob needs.
    if (inState == TrainingSlotState::InProgress && rushTimerButton)
        rushTimerButton->ShowJob(*mSlot->GetTrainingJob());
}

void UITrainingScreenSlotContent::Step() {
    // The state is tested first, so mSlot is not touched before the first Setup.
    if (mState == TrainingSlotState::InProgress && mSlot->GetTrainingJob()->IsComplete())
        SetState(TrainingSlotState::Completed);
}

void UITrainingScreenSlotContent::OnRushTraining(bool inWatchAd) {
    // The slot's footballer identifies the job to rush.
    Game::instance->trainingManager->RushTraining(mSlot->GetFootballer()->databaseId, inWatchAd,
                                                  [self = Ref(*this), inWatchAd] {
                                                      // The button can be used without a test: this method
                                                      // is reached only through callbacks that were given
                                                      // to it.
                                                      if (self && inWatchAd)
                                                          self->rushTimerButton->AnimateWatchAdRush();
                                                      // The refresh lets the screen take up the changed
                                                      // job. If the page is gone by then, nothing is
                                                      // refreshed.
                                                      if (self)
                                                          UIManager::instance->RefreshCurrentScreen(true);
                                                  });
}
