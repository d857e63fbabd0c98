#pragma once

#include "ui/framework/UIScreen.h"

class Animator;
class Button;
class GridList;
class Image;
class Label;
class Slider;
class UIFinancesButton;
class UIKitMakerWidget;
class UIPile;
class UISegmentSlider;
struct CurrentShirtSponsor;
struct SponsorDatabaseEntry;

// A sponsor who offers a contract, or has one.
class UISponsorData : public Component {
public:
    COMPONENT(UISponsorData, Component, logos, nameLabel, kitMakerWidget, descriptionLabel, lengthLabel,
              upfrontMoneyLabel, bonusMoneyLabel, difficultContainer, difficultLabel, bestUpfrontContainer,
              bestBonusContainer, upfrontContainer, bonusContainer, upfrontPile, bonusPile, steps,
              targetLabel, timeRemainingSlider, signButton)

    std::vector<Ref<Image>> logos; // with the sponsor's name in it
    Ref<Label> nameLabel;
    Ref<UIKitMakerWidget> kitMakerWidget; // the club's shirt with that name
    Ref<Label> descriptionLabel, lengthLabel;
    Ref<Label> upfrontMoneyLabel, bonusMoneyLabel;
    Ref<Object> difficultContainer; // hidden for medium difficulty
    Ref<Label> difficultLabel;
    Ref<Object> bestUpfrontContainer, bestBonusContainer; // where this one pays more than the other
    Ref<Object> upfrontContainer, bonusContainer;         // hidden if there is no such payment
    Ref<UIPile> upfrontPile, bonusPile;                   // the more coins, the higher the payment
    Ref<GridList> steps;                                  // one for each step to the target of an offer
    Ref<Label> targetLabel;
    Ref<UISegmentSlider> timeRemainingSlider; // the matches that are left of a contract
    Ref<Button> signButton;

    void Setup(const SponsorDatabaseEntry& inSponsor);
    void ShowTimeRemaining(const CurrentShirtSponsor& inContract) const;

private:
    void ShowSteps(int32_t inCount) const;
};

// The sponsor's place on the shirt: taken, free, or locked until the last rewards of an ended contract are
// collected.
class UISponsorSlotWidget : public Component {
public:
    COMPONENT(UISponsorSlotWidget, Component, sponsorData, availablePanel, lockedPanel)
    Required<UISponsorData> sponsorData;
    Required<Object> availablePanel, lockedPanel;

    void Setup(const SponsorDatabaseEntry* inSponsor, bool inIsLocked);
};

// One of the four targets of a contract.
class UISponsorTarget : public Component {
public:
    CLASS_ENUM(SponsorTargetState, Locked, Active, Collect, Completed, None)

    COMPONENT(UISponsorTarget, Component, stateContainers, openContainers, frameContainer,
              targetDescriptionLabels, targetProgressLabels, targetProgressBars, rewardAmountLabels,
              matchesToUnlockLabel, collectButton, collectButtonAdView, revealAnimation)

    std::vector<Ref<Object>> stateContainers; // by state
    std::vector<Ref<Object>> openContainers;  // unless it is locked
    Ref<Object> frameContainer;               // around what can be collected
    std::vector<Ref<Label>> targetDescriptionLabels, targetProgressLabels;
    std::vector<Ref<Slider>> targetProgressBars;
    std::vector<Ref<Label>> rewardAmountLabels;
    Ref<Label> matchesToUnlockLabel;
    Ref<Button> collectButton, collectButtonAdView;
    Ref<Animator> revealAnimation; // plays when the target is new, and while its reward can be collected

    void Setup(const SponsorDatabaseEntry& inSponsor, const CurrentShirtSponsor& inContract,
               int32_t inTarget);

protected:
    void Created() override;

private:
    void Claim(bool inAdWatched);

    int32_t mTarget = 0;
};

// Asks whether a contract shall end before its time, and what that costs.
class UISponsorCancellationPanel : public Component {
public:
    COMPONENT(UISponsorCancellationPanel, Component, confirmCostButton, confirmFreeButton, cancelButton,
              freeCancellationObjects, notFreeCancellationObjects, hiddenMeanwhile)
    Required<UIFinancesButton> confirmCostButton;
    Required<Button> confirmFreeButton, cancelButton;
    std::vector<Ref<Object>> freeCancellationObjects, notFreeCancellationObjects;
    Ref<Object> hiddenMeanwhile; // makes room for the question

    void Setup(const SponsorDatabaseEntry& inSponsor, bool inIsUpfrontFeeClaimed);
    void ClosePanel();

protected:
    void Created() override;

private:
    void CancelSponsorship();
};

// Choose a sponsor, follow the contract, collect the payments.
class SponsorScreen : public UIScreen {
public:
    COMPONENT(SponsorScreen, UIScreen, sponsorSelection, sponsorsOptions, refreshContainer, refreshButton,
              refreshTimerLabel, sponsorActive, sponsorSlot, currentSponsor, endedSponsor,
              remainingMatchesLabel, targets, sponsorComplete, sponsorDealEndedContainer,
              cancelContractButton, cancellationPanel)

    Required<Object> sponsorSelection;
    std::vector<Ref<UISponsorData>> sponsorsOptions; // two
    Ref<Object> refreshContainer;                    // not for the first sponsors of a career
    Required<Button> refreshButton;
    Ref<Label> refreshTimerLabel;

    Required<Object> sponsorActive;
    Required<UISponsorSlotWidget> sponsorSlot;
    Required<UISponsorData> currentSponsor, endedSponsor; // shown during the contract, and after it
    Ref<Label> remainingMatchesLabel;
    std::vector<Ref<UISponsorTarget>> targets; // four
    Ref<Object> sponsorComplete;           // shown once all rewards are collected before the contract ends
    Ref<Object> sponsorDealEndedContainer; // until the last reward is collected
    Required<Button> cancelContractButton;
    Required<UISponsorCancellationPanel> cancellationPanel;

    static void EnterScreen();
    static void Redraw(); // if it is still shown

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;
    void RefreshScreen();

private:
    void ShowOptions();
    void ShowContract(const SponsorDatabaseEntry& inSponsor);
};
