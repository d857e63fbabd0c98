#pragma once

#include "platform/scene/Component.h"

#include <functional>

class Button;
class GridList;
class Label;
class ScrollToBehaviourVAV;
class Slider;
class TextHelpInfo;

// What the club earns with a certain number of seats.
class UIStadiumIncomeEntry : public Component {
public:
    COMPONENT(UIStadiumIncomeEntry, Component, capacityLabel, incomeLabel, lockedContainer, activeContainer,
              completeContainer, trainingContainer, helpTextInfo)

    Ref<Label> capacityLabel, incomeLabel;
    Ref<Object> lockedContainer, activeContainer, completeContainer; // still to come, reached last, passed
    Ref<Object> trainingContainer;                                   // brings a training slot
    Ref<TextHelpInfo> helpTextInfo;                                  // explains that

    void Setup(int32_t inIncomeAmount, int32_t inCapacityAmount, bool inIsComplete, bool inIsActive,
               bool inOpensTraining);
};

// All steps, the largest first, and the button that collects.
class UIStadiumIncomeWidget : public Component {
public:
    COMPONENT(UIStadiumIncomeWidget, Component, collectButton, amountLabel, headLabel, closeButtons,
              incomeGrid, progressBar, mainCanvasGroup, scrollBehaviour)

    Required<Button> collectButton;
    Ref<Label> amountLabel; // how much the stadium brings
    Ref<Label> headLabel;   // how often
    std::vector<Ref<Button>> closeButtons;
    Required<GridList> incomeGrid;
    Ref<Slider> progressBar;     // beside all steps, up to the middle of the one that is reached
    Ref<Object> mainCanvasGroup; // gone while the list is shown
    Ref<ScrollToBehaviourVAV> scrollBehaviour; // scrolls to the step that is reached

    void Setup(std::function<void()> inOnCompleteAction);
    void Close();

protected:
    void Created() override;
    void Step() override;

private:
    void OnCollectButton();

    std::function<void()> mOnCompleteAction;
    float mCovered = 0; // how much of the stadium's view the panels had covered before
};

// The income that waits to be collected, or the time until there is some again.
class UIStadiumFreeCashWidget : public Component {
public:
    COMPONENT(UIStadiumFreeCashWidget, Component, cashAmountLabels, timeRemainingLabel, collectedContainer,
              readyToCollectContainer, collectButton, incomeWidget)

    std::vector<Ref<Label>> cashAmountLabels;
    Ref<Label> timeRemainingLabel;
    Ref<Object> collectedContainer;
    std::vector<Ref<Object>> readyToCollectContainer;
    std::vector<Ref<Button>> collectButton;
    Required<UIStadiumIncomeWidget> incomeWidget;

    void OnEnter(); // opens the income if there is some
    void RefreshCashAmount();
    bool IsIncomeShown() const;

protected:
    void Created() override;
    void Step() override;

private:
    void ShowIncome();
};
