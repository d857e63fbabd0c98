/*
 * Declares the tab and the page of a training slot, with the states that they share. The tab works
 * out its state from the job, the VIP pass and the stadium's capacity. The page is pointed at a
 * tab by Setup and shows the details and buttons for it. Set up the tab first and then the page,
 * since the page takes over the state that the tab has found.
 */
#pragma once
// A slot of the training screen: its tab and its page.

#include "club/SquadManager.h"
#include "club/TrainingUserData.h"
#include "platform/scene/Component.h"
#include "platform/ui/Graphic.h"

#include <optional>

class Button;
class Label;
class Slider;
class Toggle;
class UIFinancesButton;
class UIPlayerData;
class UIRushTimerButton;

// The order matters, as the number of a state selects its entry in StateContainers. Count is no
// real state: both classes start with it until they are set up.
ENUM(TrainingSlotState, Available, InProgress, Completed, Locked, VIPLocked, Count)

class UITrainingScreenSlotHeader : public Component {
public:
    COMPONENT(UITrainingScreenSlotHeader, Component, StateContainers, VIPSlotContainers, slotText, portraits,
              remainingTimeText, unlockCapacityText, progressBar, toggle)
    std::vector<Ref<Object>> StateContainers; // by TrainingSlotState
    std::vector<Ref<Object>> VIPSlotContainers;
    Ref<Label> slotText;
    std::vector<Ref<UIPlayerData>> portraits;
    Ref<Label> remainingTimeText, unlockCapacityText;
    Ref<Slider> progressBar;
    Required<Toggle> toggle;

    using FootballerPtr = SquadManager::FootballerPtr;
    // Sets what stays the same for the slot, and makes the tab visible.
    void Init(int32_t inSlotIndex, int32_t inUnlockCapacity, bool inIsVIP);
    // Called whenever footballer, job or capacity may have changed. A null job means that no
    // training has begun.
    void Setup(const FootballerPtr& inFootballer, const TrainingJob* inTrainingJob,
               int32_t inStadiumCapacity);

    // Null for an empty slot and for one that is locked.
    const FootballerPtr& GetFootballer() const { return mFootballer; }
    const std::optional<TrainingJob>& GetTrainingJob() const { return mTrainingJob; }
    TrainingSlotState GetState() const { return mState; }
    const std::string& GetSlotName() const { return mSlotName; }
    int32_t GetSlotIndex() const { return mSlotIndex; }
    int32_t GetUnlockCapacity() const { return mUnlockCapacity; } // in seats
    bool IsVIPSlot() const { return mIsVIPSlot; }

protected:
    void Step() override;

private:
    // A job comes before all else, then the pass, then the capacity.
    TrainingSlotState FindState(int32_t inStadiumCapacity) const;
    void SetState(TrainingSlotState inState);
    void UpdateTimer();

    FootballerPtr mFootballer;
    // A copy of the job, empty if nobody trains here.
    std::optional<TrainingJob> mTrainingJob;
    TrainingSlotState mState = TrainingSlotState::Count;
    // In the language that was set at the last Setup.
    std::string mSlotName;
    int32_t mSlotIndex = 0;
    int32_t mUnlockCapacity = 0;
    bool mIsVIPSlot = false;
};

// The page for one tab at a time. It stores no footballer or job of its own.
class UITrainingScreenSlotContent : public Component {
public:
    COMPONENT(UITrainingScreenSlotContent, Component, StateContainers, footballerContainers, footballerData,
              trainingTimeRequired, trainingCardGradients, trainingDuplicatesReward, emptyContainers,
              selectedContainers, selectFootballerButton, trainButtons, rushTimerButton, claimButton,
              trainingSlotUnlockRequirement, vipButton)
    std::vector<Ref<Object>> StateContainers;      // by TrainingSlotState
    std::vector<Ref<Object>> footballerContainers; // while the slot has a footballer
    std::vector<Ref<UIPlayerData>> footballerData;
    std::vector<Ref<Label>> trainingTimeRequired;
    std::vector<Ref<GradientEffect>> trainingCardGradients; // in the colours of his card
    std::vector<Ref<Label>> trainingDuplicatesReward;
    std::vector<Ref<Object>> emptyContainers, selectedContainers; // without and with a footballer
    std::vector<Ref<Button>> selectFootballerButton;
    std::vector<Ref<UIFinancesButton>> trainButtons;
    // Optional; without it the page offers no rush.
    Ref<UIRushTimerButton> rushTimerButton;
    Ref<Button> claimButton;
    Ref<Label> trainingSlotUnlockRequirement;
    Ref<Button> vipButton;

    // Call it again after the tab has been set up anew, because mState here is a copy and would
    // not follow.
    void Setup(const UITrainingScreenSlotHeader& inHeader);

    Event<int32_t> OnSelectFootballerButton; // with the slot, like the next
    Event<int32_t> OnStartTrainingButton;
    Event<int32_t> OnClaimRewardButton; // with the footballer

protected:
    void Created() override;
    void Step() override;

private:
    void SetState(TrainingSlotState inState);
    void ShowFootballer();
    void SetupTrainButtons();
    // True if the user watches an ad for it.
    void OnRushTraining(bool inWatchAd);

    // Not set until the first Setup, so the buttons must not be used before that.
    Ref<const UITrainingScreenSlotHeader> mSlot;
    // Moves to Completed in this class's own Step, independently of the tab.
    TrainingSlotState mState = TrainingSlotState::Count;
};
