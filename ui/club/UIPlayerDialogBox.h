#pragma once

#include "club/SquadManager.h"
#include "platform/base/Fields.h"
#include "ui/club/UIPlayerData.h"
#include "ui/club/UISquadScreenPopup.h"

class Animator;
class Button;
class Label;
class Toggle;
class UIFinancesButton;
class UIHoldButton;
class UIFootballerScreenRatingEntry;
class UIPitchPositionWidget;
class UIRushTimerButton;
enum class TrainingState : int32_t;

// All about one of the user's footballers, and what can be done with him. It offers the actions and names
// their prices; its host carries them out, and then calls Refresh.
//
//     <use template="FootballerDialog" field="playerDialogBox"/>
//
//     playerDialogBox->OnStart();                                       // once
//     playerDialogBox->OnUpgrade.ListenAlways([this] { Upgrade(); });
//     playerDialogBox->Show(footballer, formation);
//
// A button is only shown if somebody listens to its event.
class UIPlayerDialogBox : public UISquadScreenPopup {
public:
    using FootballerPtr = SquadManager::FootballerPtr;
    using Objects = std::vector<Ref<Object>>;
    using FinancesButtons = std::vector<Ref<UIFinancesButton>>;

    Required<UIPlayerData> playerWidget;
    std::vector<Ref<Button>> closeButtons;
    std::vector<Ref<Toggle>> dialogToggles;   // its tabs
    std::vector<Ref<Button>> positionsButton; // open the dialog that tells how well he plays in each position
    Ref<UIPitchPositionWidget> pitchPositionWidget;

    // His latest matches, the last one at the end
    std::vector<Ref<UIFootballerScreenRatingEntry>> ratingEntries;
    Ref<Object> ratingContainer;

    // Captain
    Ref<Toggle> captainButton;
    Objects captainContainers;

    // Training
    Ref<Object> trainingContainer;
    Objects trainingStateContainers; // by TrainingState
    Ref<Label> trainingTimeRemaining, trainingRewardDuplicates;
    std::vector<Ref<Button>> trainingButtons; // not while he trains
    Ref<UIRushTimerButton> rushTrainingButton;

    // Release
    Ref<Label> releaseExp;
    Ref<Button> releaseButton;
    Objects releaseContainers;
    Ref<Label> releaseRefusalLabel; // why he has to stay

    // Fitness and injuries
    UIPlayerData::Containers fitnessContainers; // by FootballerFitness
    std::vector<Ref<Label>> recoverFitnessTimers;
    FinancesButtons recoverFitnessButtons;
    Ref<Label> recoverInjuryTimer;
    Ref<UIFinancesButton> recoverInjuryButton;

    // A superstar's contract
    Objects superstartContractExtensionContainers, superstartContractExtendedContainers;
    Ref<Animator> superstartContractExtendedAnimator;
    Ref<UIFinancesButton> superstartContractExtensionButton;
    Ref<Label> contractExtensionLabel;
    float contractExtensionWaitTime = 1; // seconds for which the confirmation is shown

    // While it is held, he is shown as he would be with all upgrades.
    Ref<UIHoldButton> showMaxStatsButton;
    Objects maxStatsContainers;
    std::vector<Ref<Label>> statLabelsToColour;
    Colour normalColour{1, 1, 1}, maxColour{1, 1, 0};

    COMPONENT(UIPlayerDialogBox, UISquadScreenPopup, playerWidget, closeButtons, dialogToggles,
              positionsButton, pitchPositionWidget, captainButton, captainContainers, trainingContainer,
              trainingStateContainers, trainingTimeRemaining, trainingRewardDuplicates, trainingButtons,
              rushTrainingButton, ratingEntries, ratingContainer, releaseExp, releaseButton,
              releaseContainers, releaseRefusalLabel, fitnessContainers, recoverFitnessTimers,
              recoverFitnessButtons, recoverInjuryTimer, recoverInjuryButton,
              superstartContractExtensionContainers, superstartContractExtendedContainers,
              superstartContractExtendedAnimator, superstartContractExtensionButton, contractExtensionLabel,
              contractExtensionWaitTime, showMaxStatsButton, maxStatsContainers, statLabelsToColour,
              normalColour, maxColour)

    void OnStart();
    // By default in the squad's own eleven. -1: the slot that he has there.
    void Show(FootballerPtr inFootballer, const Formation& inFormation,
              std::optional<SquadManager::Eleven> inStartingEleven = {},
              int32_t inFootballerFormationPosition = -1);
    void Refresh();
    void Hide() override;
    const FootballerPtr& GetFootballer() const { return mFootballer; } // null while it is hidden

    Event<> OnClose, OnUpgrade, OnRecoverFitness, OnRecoverInjury, OnTrainingButton, OnReleaseButton,
        OnExtendContract, OnSelectCaptain;
    Event<bool> OnRushTraining; // true: by watching an advert; false: for influence

protected:
    void Step() override;

private:
    void SetupCard(bool inShowMaxStats);
    void SetupMaxStats();
    void SetupRatings();
    void SetupTraining();
    void SetupFitness();
    void SetupInjury();
    void SetupRelease();
    void SetupSuperstar();
    void SetupCaptain();
    void SetTrainingState(TrainingState inState);
    void ShowRecoveryTimes();
    void ShowMaxStats(bool inValue);
    void OnCaptainButton(bool inIsOn);
    void OnExtensionButton();
    Routine ShowExtended();
    bool IsStarter() const;
    bool IsSentOff() const;

    FootballerPtr mFootballer;
    const Formation* mFormation = nullptr;
    std::optional<SquadManager::Eleven> mStartingEleven;
    int32_t mSlot = -1;
    TrainingState mTrainingState{};
    std::optional<int32_t> mMatchesToExtend; // what the contract had left when its extension was asked for
    Subscription mOnUpgrade;
};
