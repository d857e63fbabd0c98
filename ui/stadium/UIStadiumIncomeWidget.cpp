/*
 * Shows what the stadium earns and lets the player collect it once a cooldown has run out.
 * UIStadiumFreeCashWidget displays the sum or the time left and opens UIStadiumIncomeWidget, which
 * it closes again through the callback it hands to Setup. Setup rebuilds the list of steps and
 * takes over the navigation bar, the main canvas and the view of the ground; Close gives them
 * back, so the two belong together. Both widgets work out the cooldown afresh from the stored time
 * of the last collection, so neither keeps a timer of its own.
 */
#include "ui/stadium/UIStadiumIncomeWidget.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "career/TutorialManager.h"
#include "club/Team.h"
#include "data/DesignData.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "data/StadiumDesignData.h"
#include "data/TimeFormat.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "stadium/management/StadiumManager.h"
#include "stadium/world/StadiumScene.h"
#include "ui/framework/GridList.h"
#include "ui/framework/ScrollToBehaviourVAV.h"
#include "ui/framework/TextHelpInfo.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UISetters.h"

#include <algorithm>

COMPONENT_TYPE(UIStadiumIncomeEntry)
COMPONENT_TYPE(UIStadiumIncomeWidget)
COMPONENT_TYPE(UIStadiumFreeCashWidget)

using GameUtility::SetActive;
using GameUtility::SetTextOptional;
using PlayFabInterfaces::StadiumDesignData;

namespace {

constexpr int32_t incomeText = 10040002;

StadiumManager& Manager() { return *Game::instance->stadiumManager; }

std::string Money(int32_t inAmount) {
    return GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inAmount),
                                                    GameUtility::CurrencyMode::Full, Currency::Money,
                                                    GameUtility::Sign::Always);
}

TimeSpan GetPause() {
    return TimeSpan::Seconds(
        PlayFabInterfaces::FreeRewardDesignData::Instance().stadiumFreeMoneyCooldownSeconds);
}

// Negative when it can be collected
TimeSpan GetTimeLeft() {
    // With a cooldown of 3600 seconds, a collection 600 seconds ago leaves 3000, and one 4000
    // seconds ago gives -400. Exactly zero already counts as ready, as the callers test for <=
    // TimeSpan().
    DateTime last(BaseGameManager::GetTeam().data->freeRewardUserData->freeStadiumMoneyInteractionTimeUTC);
    return last + GetPause() - TimeManager::UTCNow();
}

}

// A step

void UIStadiumIncomeEntry::Setup(int32_t inIncomeAmount, int32_t inCapacityAmount, bool inIsComplete,
                                 bool inIsActive, bool inOpensTraining) {
    SetTextOptional(capacityLabel, GameUtility::ConvertToNumberWithCommas(inCapacityAmount));
    SetTextOptional(incomeLabel, Money(inIncomeAmount));
    // Exactly one of these three containers is shown. The step reached last is both complete and
    // active, and active wins, so it isn't marked as passed too.
    SetActive(lockedContainer, !inIsActive && !inIsComplete);
    SetActive(completeContainer, inIsComplete && !inIsActive);
    SetActive(activeContainer, inIsActive);
    SetActive(trainingContainer, inOpensTraining);
    if (helpTextInfo) helpTextInfo->OnEnter();
}

// The list

void UIStadiumIncomeWidget::Created() {
    collectButton->onClick.ListenAlways([this] { OnCollectButton(); });
    GameUtility::AddOnClickListener(closeButtons, [this] { Close(); });
}

void UIStadiumIncomeWidget::Setup(std::function<void()> inOnCompleteAction) {
    mOnCompleteAction = std::move(inOnCompleteAction);
    collectButton->SetInteractable(GetTimeLeft() <= TimeSpan());
    SetTextOptional(amountLabel, Money(Manager().GetStadiumCurrentIncome()));
    std::string pause = GameUtility::GetSimpleTimeSpanString(GetPause(), GameUtility::SpanStyle::OneUnit);
    SetTextOptional(headLabel, Localisation::Localise(incomeText, {.stringValue1 = pause}));
    const StadiumUserData& data = Manager().GetData();
    const auto& rules = StadiumDesignData::Instance();
    // Picks one value from the rewards of each step. A step whose list is too short for it is left
    // out of both loops below, so the sum stays consistent.
    size_t place = data.GetPosition();
    int32_t capacity = Manager().GetStadiumCapacity();

    struct Row {
        int32_t income, capacity;
    };
    std::vector<Row> rows;
    // Starts with the income without this stadium's seats, then adds each step of them
    int32_t sum = Manager().GetStadiumCurrentIncome();
    // Say the income is 100 with 5000 seats, and the steps bring 20 at 1000, 30 at 5000 and 40 at
    // 10000. Taking off the two that are reached leaves 50, and the rows become 70, 100 and 140,
    // so the reached row matches today's income.
    for (const auto& step : rules.stadiumIncomes)
        if (step.capacity <= capacity && place < step.rewards.size()) sum -= step.rewards[place];
    for (const auto& step : rules.stadiumIncomes)
        if (place < step.rewards.size()) rows.push_back({sum += step.rewards[place], step.capacity});
    incomeGrid->HideAllEntries();
    Ref<Rectangle> reached;
    // Runs backwards to put the largest step on top. The first complete row it meets becomes the
    // active one, which relies on stadiumIncomes being sorted by rising capacity.
    for (auto row = rows.rbegin(); row != rows.rend(); ++row) {
        bool isComplete = capacity >= row->capacity;
        bool isActive = isComplete && !reached;
        auto* entry = incomeGrid->GetOrCreateNextItem<UIStadiumIncomeEntry>();
        entry->GetObject().SetActive(true);
        // The span of a single seat asks whether a training slot opens at precisely this capacity.
        entry->Setup(row->income, row->capacity, isComplete, isActive,
                     Manager().OpensTrainingSlot(row->capacity - 1, row->capacity));
        if (isActive) reached = Rectangle::Of(entry->GetObject());
    }
    if (progressBar) {
        auto complete = std::ranges::count_if(rows, [&](const Row& row) { return capacity >= row.capacity; });
        progressBar->SetRange(0, static_cast<float>(rows.size()));
        // Half a step back ends the bar in the middle of the reached row: 2 of 3 steps give 1.5 on
        // a range from 0 to 3.
        progressBar->SetValue(static_cast<float>(complete) - 0.5f);
    }
    UIManager::instance->navigation->SetMode(UINavigation::Mode::ShowTopBar); // the money flies there
    SetActive(mainCanvasGroup, false);
    // Taken only while the widget is still hidden. A second Setup without Close would otherwise
    // store the 0 left by the first, and the real value would be lost.
    if (auto* ground = StadiumScene::Find(); ground && !GetObject().IsActive())
        mCovered = std::exchange(ground->roomBelow, 0.0f); // the stadium is seen down to the edge
    GetObject().SetActive(true);
    if (!scrollBehaviour || !reached) return;
    scrollBehaviour->OnEnter();
    scrollBehaviour->SetScrollTarget(*reached, ScrollToBehaviourVAV::Mode::Vertical);
}

void UIStadiumIncomeWidget::Step() {
    if (Game::IsActive()) collectButton->SetInteractable(GetTimeLeft() <= TimeSpan());
    if (scrollBehaviour) scrollBehaviour->OnUpdate();
}

void UIStadiumIncomeWidget::Close() {
    SetActive(mainCanvasGroup, true);
    UIManager::instance->navigation->SetMode(UINavigation::Mode::ShowBoth);
    // If the value is no longer 0, something else has set it since Setup, and that value stays.
    if (auto* ground = StadiumScene::Find(); ground && ground->roomBelow == 0) ground->roomBelow = mCovered;
    GetObject().SetActive(false);
}

void UIStadiumIncomeWidget::OnCollectButton() {
    // The answer may arrive when the widget is gone, so the Ref is tested before the action from
    // the latest Setup runs.
    Game::instance->freeRewardManager->RequestFreeStadiumMoney(Rectangle::Of(collectButton->GetObject()),
                                                               [self = Ref(*this)] {
                                                                   if (self && self->mOnCompleteAction)
                                                                       self->mOnCompleteAction();
                                                               });
}

// The sum

void UIStadiumFreeCashWidget::Created() {
    GameUtility::AddOnClickListener(collectButton, [this] { ShowIncome(); });
}

void UIStadiumFreeCashWidget::OnEnter() {
    // Opens by itself only if there is money to collect now. A click on collectButton opens the
    // list during the cooldown too, with its own collect button disabled.
    if (GetTimeLeft() <= TimeSpan() && Manager().GetStadiumCurrentIncome() > 0) ShowIncome();
}

void UIStadiumFreeCashWidget::ShowIncome() {
    if (Game::instance->tutorialManager->IsAnyTutorialShowing()) return;
    incomeWidget->Setup([self = Ref(*this)] {
        if (self) self->incomeWidget->Close();
    });
}

bool UIStadiumFreeCashWidget::IsIncomeShown() const { return incomeWidget->GetObject().IsActive(); }

void UIStadiumFreeCashWidget::RefreshCashAmount() {
    // Step leaves the amount alone, so this has to be called when the income changes.
    SetTextOptional(cashAmountLabels, Money(Manager().GetStadiumCurrentIncome()));
}

void UIStadiumFreeCashWidget::Step() {
    if (!Game::IsActive()) return;
    TimeSpan left = GetTimeLeft();
    bool isCollected = left > TimeSpan();
    SetActive(collectedContainer, isCollected);
    SetActive(readyToCollectContainer, !isCollected);
    if (isCollected) SetTextOptional(timeRemainingLabel, GameUtility::GetShortTimeSpanString(left));
}
