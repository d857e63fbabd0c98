#pragma once

#include "economy/Currency.h"
#include "platform/scene/Component.h"

class Animator;
class Label;
class Rectangle;
class Slider;

// The counter of one currency in the top bar. It counts up with the coins that arrive and down when something
// is bought; a tap opens the place to get more.
class UICurrencyWidget : public Component {
public:
    COMPONENT(UICurrencyWidget, Component, valueLabel, targetLabel, targetBar, animator, container, icon,
              interactionContainers, mCurrency)

    Required<Label> valueLabel;
    Ref<Label> targetLabel; // the experience needed for the current step of the career road
    Ref<Slider> targetBar;
    Ref<Animator> animator;
    Ref<Object> container;
    Ref<Rectangle> icon;                            // where coins fly to and from
    std::vector<Ref<Object>> interactionContainers; // shown only while it can be tapped

    void Setup(Currency inCurrency) { mCurrency = inCurrency; }
    void SetInteractable(bool inIsInteractable);
    void OnValueChange(int32_t inNewValue);                 // shows it at once
    int32_t Value() const { return mCurrentValue; }         // as it is shown
    void ShowExperience(int32_t inValue, int32_t inTarget); // of a step of the career road
    void OnMoneySpent(int32_t inNewValue);                  // counts down to it within a second
    void CompletePending() { mTimer = 1; }                  // ends this countdown
    void OnButtonClick();

    // Plays an animation of the counter. PlayAgainAfter does so only if the current one has reached this
    // time.
    void Play(std::string_view inState);
    void PlayAgainAfter(std::string_view inState, float inTime);

protected:
    void Created() override;

private:
    void SetText();
    Routine CountDown(int32_t inNewValue);

    Currency mCurrency = Currency::Money;
    int32_t mCurrentValue = -1; // until the first value comes
    float mTimer = 0;
};

// The money that would be left after a planned purchase. Scenes take it from the template "MoneyLeft".
class UIMoneyWidget : public Component {
public:
    COMPONENT(UIMoneyWidget, Component, wageBudgetLabel, outOfBudgetBacking)

    Required<Label> wageBudgetLabel;
    Ref<Object> outOfBudgetBacking; // shown if there isn't enough money

    void Setup(int32_t inDisplayOffset);
};
