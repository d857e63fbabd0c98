/*
 * Gives each training slot a tab and a page with the same index, and fills both from the club's
 * training jobs. OnStart makes the slots and connects their events, and OnEnter fills them afresh
 * at each visit. Picking a footballer stores him and offers him in the slots without a job;
 * starting or claiming then goes through the training manager, whose callback updates the slots.
 * The chosen footballer and the current slot are kept between these steps.
 */
#include "ui/transfers/TrainingScreen.h"

#include "backend/SaveData.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "club/TrainingManager.h"
#include "data/DesignData.h"
#include "platform/ui/Button.h"
#include "platform/ui/PageCarousel.h"
#include "platform/ui/Rectangle.h"
#include "platform/ui/Toggle.h"
#include "stadium/management/StadiumUserData.h"
#include "ui/framework/GridList.h"
#include "ui/shell/tutorial/TutorialMaskTarget.h"
#include "ui/transfers/UIFootballerTrainingCompletePopup.h"
#include "ui/transfers/UITrainingScreenFootballerSelectWidget.h"

COMPONENT_TYPE(TrainingScreen)

using PlayFabInterfaces::DesignData;

namespace {

const SaveData& Records() { return *BaseGameManager::GetTeam().data; }
SquadManager& Squad() { return BaseGameManager::GetTeam().squadManager; }

// A regular job must match the tab's index, while a VIP job matches by its kind alone. A job whose
// footballer has left the squad counts as none, so callers may look him up without a check. The
// result points into the club's own list: use it at once and don't keep it.
const TrainingJob* FindJob(const UITrainingScreenSlotHeader& inHeader) {
    const auto& jobs = Records().trainingUserData->trainingJobs;
    auto job = std::ranges::find_if(jobs, [&](const TrainingJob& each) {
        bool isHere = each.isVIPSlot == inHeader.IsVIPSlot() &&
                      (each.isVIPSlot || each.slotIndex == inHeader.GetSlotIndex());
        return isHere && Squad().HasFootballer(each.footballerId);
    });
    return job == jobs.end() ? nullptr : &*job;
}

}

void TrainingScreen::EnterFinished() {
    // A copy of the first complete job, so that the callback doesn't depend on the list. With none
    // complete, the screen opens at the slot it last showed.
    std::optional<TrainingJob> finished;
    for (const TrainingJob& job : Records().trainingUserData->trainingJobs)
        if (!finished && job.IsComplete()) finished = job;
    UIManager::instance->ChangeScreen<TrainingScreen>(true, [finished](TrainingScreen& screen) {
        if (finished) screen.Setup(*finished);
    });
}

void TrainingScreen::OnStart() {
    UIScreen::OnStart();
    footballerSelect->Hide();
    trainingCompletePopup->GetObject().SetActive(false);
    footballerSelect->OnSelectFootballer.ListenAlways(
        [this](const FootballerPtr& footballer) { Setup(footballer); });
    footballerSelect->OnStartTraining.ListenAlways([this](int32_t slot) { OnStartTraining(slot); });
    // Tabs and pages drive each other: a tab scrolls to its page through SelectSlot, and a page
    // turns on its tab through OnSlotChanged.
    scrollRect->onPage.ListenAlways([this](int32_t slot) { OnSlotChanged(slot); });
    MakeSlots();
}

void TrainingScreen::MakeSlots() {
    trainingSlotHeader->HidePrefab();
    trainingSlotContent->HidePrefab();
    // Regular slots come first, so their index is also their place in the list of capacities.
    // Three capacities and one VIP slot give regular slots 0 to 2 and VIP slot 3.
    for (int32_t capacity : DesignData::Instance().trainingUnlockSlotCapacities)
        MakeSlot(capacity, false);
    for (int32_t i = 0; i < vipSlotCount; i++)
        MakeSlot(0, true);
}

void TrainingScreen::MakeSlot(int32_t inUnlockCapacity, bool inIsVIP) {
    // The number of headers so far is the new slot's index, so header and content must both be
    // appended at the end of this method, once per call.
    auto slot = static_cast<int32_t>(mSlotHeaders.size());
    auto& header = *trainingSlotHeader->GetOrCreateNextItem<UITrainingScreenSlotHeader>();
    header.Init(slot, inUnlockCapacity, inIsVIP);
    header.toggle->onChange.ListenAlways([this, slot](bool isOn) {
        if (isOn) SelectSlot(slot);
    });
    auto& content = *trainingSlotContent->GetOrCreateNextItem<UITrainingScreenSlotContent>();
    content.GetObject().SetActive(true);
    content.OnSelectFootballerButton.ListenAlways([this](int32_t index) {
        footballerSelect->Show(index, mSlotHeaders.at(static_cast<size_t>(index))->GetSlotName(), nullptr);
    });
    content.OnStartTrainingButton.ListenAlways([this](int32_t index) { OnStartTraining(index); });
    content.OnClaimRewardButton.ListenAlways([this](int32_t id) { OnClaimReward(id); });
    // The tutorial points at the first slot's button. The last button in the list is taken, so the
    // list must not be empty.
    if (auto* mark = slot == 0 ? GetObject().Find<TutorialButtonMaskTarget>() : nullptr) {
        const Ref<Button>& choose = content.selectFootballerButton.back();
        mark->buttonToPress = choose;
        mark->targetTransform = Rectangle::Of(choose->GetObject());
    }
    mSlotHeaders.emplace_back(header);
    mSlotContents.emplace_back(content);
}

void TrainingScreen::OnEnter() {
    UIScreen::OnEnter();
    // Must come before SetupSlots, which would otherwise offer a footballer who has left the
    // squad.
    if (mSelectedTrainingFootballer && !Squad().HasFootballer(mSelectedTrainingFootballer->databaseId))
        mSelectedTrainingFootballer = nullptr;
    SetupSlots();
    // A user who is already training a footballer needs no lesson.
    constexpr int32_t trainingBranch = 18;
    TutorialManager& tutorial = *Game::instance->tutorialManager;
    // Read only after SetupSlots, when the header has been given its current job. At least one
    // slot must exist.
    if (mSlotHeaders.at(0)->GetState() != TrainingSlotState::Available)
        tutorial.SetBranchComplete(trainingBranch);
    // A waiting footballer opens the first free slot instead of the remembered one: if slot 0 is
    // busy and slot 1 is available, page 1 is shown. If none is free, the remembered slot stays.
    if (mSelectedTrainingFootballer)
        for (auto& header : mSlotHeaders)
            if (header->GetState() == TrainingSlotState::Available) {
                mCurrentSlot = header->GetSlotIndex();
                break;
            }
    // The page goes first, so that the tab's handler finds it already current and has nothing to
    // scroll.
    scrollRect->SetPage(mCurrentSlot);
    mSlotHeaders.at(static_cast<size_t>(mCurrentSlot))->toggle->SetValue(true);
}

void TrainingScreen::SetupSlots() {
    int32_t capacity = Records().stadiumUserData->GetLargestCapacity();
    for (size_t i = 0; i < mSlotHeaders.size(); i++) {
        const TrainingJob* job = FindJob(*mSlotHeaders[i]);
        // A running job's footballer takes precedence; all slots without a job get the same chosen
        // footballer, or null. The header is filled before the content, which reads from it.
        mSlotHeaders[i]->Setup(job ? Squad().GetFootballer(job->footballerId) : mSelectedTrainingFootballer,
                               job, capacity);
        mSlotContents[i]->Setup(*mSlotHeaders[i]);
    }
}

// The chosen footballer is kept, for users who buy influence in the store and come back.
void TrainingScreen::OnExit() {
    footballerSelect->Hide();
    UIScreen::OnExit();
}

void TrainingScreen::Setup(const TrainingJob& inTrainingJob) {
    mCurrentSlot = inTrainingJob.slotIndex;
    mSelectedTrainingFootballer = nullptr; // else a free slot for that footballer would be shown
}

void TrainingScreen::Setup(const FootballerPtr& inFootballer) {
    mSelectedTrainingFootballer = inFootballer;
    // When the screen isn't open, storing the choice is enough, because OnEnter fills the slots.
    if (UIManager::instance->CurrentScreen() == this) SetupSlots();
}

UIManager::NavigationResult TrainingScreen::OnBackButton() {
    // Back closes one layer at a time: the popup, then the picker, and only then the screen.
    if (trainingCompletePopup->GetObject().IsActive())
        trainingCompletePopup->Hide();
    else if (footballerSelect->GetObject().IsActive())
        footballerSelect->OnCloseButton();
    else
        return UIScreen::OnBackButton();
    return UIManager::NavigationResult::HandledByScreen;
}

void TrainingScreen::SelectSlot(int32_t inSlot) {
    // Without this check, a page change that turns on its tab would ask for another scroll to the
    // same page.
    if (inSlot != scrollRect->Page()) scrollRect->GoTo(inSlot);
}

void TrainingScreen::OnSlotChanged(int32_t inSlot) {
    mCurrentSlot = inSlot;
    mSlotHeaders.at(static_cast<size_t>(inSlot))->toggle->SetValue(true);
}

void TrainingScreen::Refresh() {
    // Backend replies can arrive after the user has moved on, and another screen must not be
    // reloaded for them.
    if (UIManager::instance->CurrentScreen() == this) UIManager::instance->RefreshCurrentScreen(true);
}

void TrainingScreen::OnStartTraining(int32_t inSlot) {
    if (!mSelectedTrainingFootballer) return Refresh();
    Game::instance->trainingManager->StartTraining(inSlot, *mSelectedTrainingFootballer,
                                                   mSlotHeaders.at(static_cast<size_t>(inSlot))->IsVIPSlot(),
                                                   [self = Ref(*this)] {
                                                       if (!self) return;
                                                       // Forgotten before the refresh, or the remaining
                                                       // free slots would still offer the footballer who is
                                                       // now in training.
                                                       self->mSelectedTrainingFootballer = nullptr;
                                                       self->footballerSelect->Hide();
                                                       self->Refresh();
                                                   });
}

void TrainingScreen::OnClaimReward(int32_t inFootballerID) {
    // The popup is filled before the claim, so that its bar starts from the old number of cards.
    // That number is copied for comparison afterwards: 12 before and 20 after make a reward of 8.
    // The footballer must still be in the squad here.
    trainingCompletePopup->Setup(Squad().GetFootballer(inFootballerID));
    int32_t cards = Squad().GetFootballer(inFootballerID)->GetUserData()->dupls;
    Game::instance->trainingManager->CompleteTraining(
        inFootballerID, [self = Ref(*this), inFootballerID, cards] {
            if (!self) return;
            // The slots are updated even when no reward came, so that they show what the records
            // now say.
            self->SetupSlots();
            FootballerPtr footballer = Squad().GetFootballer(inFootballerID);
            int32_t reward = footballer ? footballer->GetUserData()->dupls - cards : 0;
            if (reward <= 0) return; // refused
            self->trainingCompletePopup->SetupUpgradeFootballer(footballer, reward);
            self->trainingCompletePopup->Show();
        });
}
