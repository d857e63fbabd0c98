/*
 * Shows the amount of one currency as text and answers a click by opening the store, a dialog or a
 * screen that fits the currency. New values come in through OnValueChange, which stores and draws
 * them at once, or through OnMoneySpent, which lets a routine count to them. mCurrentValue holds
 * the last value drawn or counted and is where the next countdown starts. A second widget shows
 * money with an offset and marks a negative result.
 */
#include "ui/framework/UICurrencyWidget.h"

#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "data/StoreDesignData.h"
#include "platform/base/Clock.h"
#include "platform/base/Maths.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Slider.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"
#include "ui/framework/UISmallInfoDialogBox.h"

COMPONENT_TYPE(UICurrencyWidget)
COMPONENT_TYPE(UIMoneyWidget)

using GameUtility::CurrencyMode;

namespace {

int32_t MaximumTickets() {
    const auto* store = PlayFabInterfaces::StoreDesignData::Find();
    return store ? store->maximumTickets : 0;
}

std::string FullMoney(int32_t inValue) {
    return GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inValue), CurrencyMode::Full);
}

}

void UICurrencyWidget::Created() {
    if (auto* button = GetObject().Find<Button>()) button->onClick.ListenAlways([this] { OnButtonClick(); });
}

void UICurrencyWidget::SetInteractable(bool inIsInteractable) {
    for (auto& object : interactionContainers)
        if (object) object->SetActive(inIsInteractable);
}

void UICurrencyWidget::OnValueChange(int32_t inNewValue) {
    mCurrentValue = inNewValue;
    SetText();
}

void UICurrencyWidget::SetText() {
    auto value = static_cast<float>(mCurrentValue);
    switch (mCurrency) {
    case Currency::Money:
    case Currency::Influence:
        return valueLabel->SetText(FullMoney(mCurrentValue));
    case Currency::CareerXP:
        return ShowExperience(mCurrentValue, uiServices.careerXPOfStep());
    case Currency::WageBudget:
        return valueLabel->SetText(GameUtility::GetWageBudgetString(value, CurrencyMode::Thousands));
    case Currency::Fans:
        return valueLabel->SetText(GameUtility::GetFansString(value));
    case Currency::MatchTicket:
        // Tickets are read from the balance, not from mCurrentValue, so the value passed in does
        // not affect this text.
        return valueLabel->SetText(
            fmt::format("{}/{}", uiServices.balance(Currency::MatchTicket), MaximumTickets()));
    default:
        return;
    }
}

// The value restarts with each step of the career road, so the end of the step is shown too: otherwise
// experience would seem to get lost.
void UICurrencyWidget::ShowExperience(int32_t inValue, int32_t inTarget) {
    mCurrentValue = inValue;
    valueLabel->SetText(FullMoney(inValue));
    // A target of 0 or less clears the label and empties the bar, which also avoids the division.
    // Otherwise 30 of 120 fills the bar to 0.25.
    GameUtility::SetTextOptional(targetLabel, inTarget > 0 ? "/" + FullMoney(inTarget) : "");
    if (targetBar)
        targetBar->SetValue(inTarget > 0 ? static_cast<float>(inValue) / static_cast<float>(inTarget) : 0);
}

void UICurrencyWidget::Play(std::string_view inState) {
    if (animator) animator->Play(inState);
}

// The countdown calls this in each frame, so the state is restarted only once its time has passed
// the limit; a plain Play would keep starting it over.
void UICurrencyWidget::PlayAgainAfter(std::string_view inState, float inTime) {
    if (animator && animator->Time() > inTime) animator->Play(inState);
}

void UICurrencyWidget::OnMoneySpent(int32_t inNewValue) {
    // An earlier countdown is stopped first, or two routines would write mCurrentValue in turn and
    // pull it towards different ends.
    StopRoutines();
    if (GetObject().IsActiveWithParents())
        StartRoutine(CountDown(inNewValue));
    else
        OnValueChange(inNewValue);
}

Routine UICurrencyWidget::CountDown(int32_t inNewValue) {
    co_await NextFrame();
    // Lets the animation that is running reach 1 first; without an animator there is no such wait.
    while (animator && animator->Time() < 1)
        co_await NextFrame();
    // Read after the waiting, so a value that came in meanwhile becomes the start.
    const int32_t start = mCurrentValue;
    mTimer = 0;
    if (auto& particles = UIManager::instance->navigation->particleWidget)
        particles->TriggerMoneySpent(start - inNewValue, mCurrency, icon);
    while (mCurrentValue != inNewValue) {
        mTimer += Clock::FrameSeconds();
        // The count takes about one second: from 1000 to 400, a timer of 0.25 shows 850. At a
        // share of 1 the result is exactly the new value, which ends the loop.
        double share = Maths::Clamp01(mTimer);
        OnValueChange(static_cast<int32_t>(start + (static_cast<double>(inNewValue) - start) * share));
        PlayAgainAfter("OnMoneySpent", 1);
        co_await NextFrame();
    }
}

void UICurrencyWidget::OnButtonClick() {
    switch (mCurrency) {
    case Currency::MatchTicket:
        // The dialog needs an active game and a balance that differs from the maximum; otherwise
        // only a message appears.
        if (uiServices.isGameActive() && uiServices.balance(Currency::MatchTicket) != MaximumTickets()) {
            UIDialogBox* dialog = UIManager::instance->dialogBoxManager->GetDialog("MatchTicketsDialogBox");
            if (dialog) dialog->Show();
        } else {
            UISmallInfoDialogBox::Show(Localisation::Localise(10002198));
        }
        break;
    case Currency::Influence:
    case Currency::Money:
        uiServices.openStore(mCurrency);
        break;
    case Currency::CareerXP:
        UIManager::instance->ChangeScreen(UIManager::Screen::CareerRoadScreen, true);
        break;
    default:
        break;
    }
}

// The offset is added for display only: a balance of 500 with an offset of -700 shows -200 and
// switches the backing on.
void UIMoneyWidget::Setup(int32_t inDisplayOffset) {
    int32_t value = uiServices.balance(Currency::Money) + inDisplayOffset;
    wageBudgetLabel->SetText(FullMoney(value));
    if (outOfBudgetBacking) outOfBudgetBacking->SetActive(value < 0);
}
