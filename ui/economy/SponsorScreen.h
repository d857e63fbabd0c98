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

    std::vector<Ref<Image>> logos; // with his name in it
    Ref<Label> nameLabel;
    Ref<UIKitMakerWidget> kitMakerWidget; // the club's shirt with his name
    Ref<Label> descriptionLabel, lengthLabel;
    Ref<Label> upfrontMoneyLabel, bonusMoneyLabel;
    Ref<Object> difficultContainer; // not for what lies between
    Ref<Label> difficultLabel;
    Ref<Object> bestUpfrontContainer, bestBonusContainer; // where he pays more than the other
    Ref<Object> upfrontContainer, bonusContainer;         // where he pays it at all
    Ref<UIPile> upfrontPile, bonusPile;                   // of coins, the more the higher
    Ref<GridList> steps;                                  // to the target of an offer
    Ref<Label> targetLabel;
    Ref<UISegmentSlider> timeRemainingSlider; // the matches that are left of a contract
    Ref<Button> signButton;

    void Setup(const SponsorDatabaseEntry& inSponsor);
    void ShowTimeRemaining(const CurrentShirtSponsor& inContract) const;

private:
    void ShowSteps(int32_t inCount) const;
};

// The place on the shirt: a sponsor has it, it is free, or it is kept until the last one has paid.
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
    Ref<Animator> revealAnimation; // when it is new, and while it can be collected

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
    Ref<Object> hiddenMeanwhile; // so that the question is in sight

    void Setup(const SponsorDatabaseEntry& inSponsor, bool inIsUpfrontFeeClaimed);
    void ClosePanel();

protected:
    void Created() override;

private:
    void CancelSponsorship();
};

// Choose a sponsor, follow his contract, collect what he pays.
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
    Required<UISponsorData> currentSponsor, endedSponsor; // as long as matches are left, and then
    Ref<Label> remainingMatchesLabel;
    std::vector<Ref<UISponsorTarget>> targets; // four
    Ref<Object> sponsorComplete;               // all targets are reached, and matches are left
    Ref<Object> sponsorDealEndedContainer;     // until the last reward is collected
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
