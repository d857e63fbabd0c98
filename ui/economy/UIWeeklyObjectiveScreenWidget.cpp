/*
 * Shows one objective with its progress and rewards, and collects the reward when the button is
 * pressed. Setup keeps the id of the objective, evaluates it, and lets ShowProgress fill the bar
 * and return the values that the description needs. OnClaimButton looks the objective up again by
 * that id and gives the manager a callback, which runs Setup once more with the objective marked
 * as complete. The widget can show another objective by then, so the callback compares the ids
 * first.
 */
#include "ui/economy/UIWeeklyObjectiveScreenWidget.h"

#include "Code/Criteria/CriteriaExpressionDatabase.h"
#include "Code/Criteria/LogicExpressionData.h"
#include "career/Game.h"
#include "data/Databases.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "economy/FinancesManager.h"
#include "economy/RewardDatabases.h"
#include "economy/WeeklyObjectiveManager.h"
#include "platform/base/Log.h"
#include "platform/base/Maths.h"
#include "platform/base/Numbers.h"
#include "platform/ui/Slider.h"
#include "ui/economy/LegendsScreen.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UIServices.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIWeeklyObjectiveScreenWidget)

namespace {

constexpr int32_t reachedText = 10002158;
constexpr int32_t notReachedText = 10002160;
constexpr float commasFrom = 10000;
constexpr int32_t manyPoints = 20;

using Statement = LogicExpressionData::LogicStatement;
}

void UIWeeklyObjectiveScreenWidget::Created() {
    claimButton->onClick.ListenAlways([this] { OnClaimButton(); });
}

void UIWeeklyObjectiveScreenWidget::Setup(const ObjectiveCriteriaDatabaseEntry& inData, bool isComplete) {
    mObjectiveID = inData.id;
    bool isReached = inData.Evaluate();
    // A collected objective counts as reached here, even if its criteria no longer hold.
    GameUtility::TextValues values = ShowProgress(inData, isReached || isComplete);
    GameUtility::SetActive(completeContainers, isComplete);
    // An objective that is neither reached nor collected shows neither of the two groups.
    GameUtility::SetActive(notCompleteContainers, !isComplete && isReached);
    claimButton->SetInteractable(isReached);
    rewardItem->Setup(inData.reward);
    // Each comparison adds 0 or 1, so the pile grows in three sizes: 1 point gives 1, 5 points
    // give 2, and 20 points give 3.
    int32_t pile = 1 + (inData.LPReward > 1) + (inData.LPReward >= manyPoints);
    lpPile->Setup(Sprite("icons/legend-points"), pile);
    lpLabel->SetText("+" + std::to_string(inData.LPReward));
    description->SetText(Localisation::Localise(inData.description, values));
    GetObject().SetActive(true);
}

// The first condition is the task itself, the second one a share of matches won. Returns what the description
// says of them.
GameUtility::TextValues
UIWeeklyObjectiveScreenWidget::ShowProgress(const ObjectiveCriteriaDatabaseEntry& inData, bool inIsReached) {
    GameUtility::TextValues values;
    const auto& conditions =
        Databases::Get().expressionDatabase->GetDataForExpression(inData.criteriaString)->logicStatements;
    if (conditions.empty()) return values;
    const Statement& task = conditions.front();
    auto progress = task.left.paths.at(0).GetData().ToNumber();
    // Either side may fail to give a number. Then there is no share to draw, and the bar is just
    // full or empty with a text to match.
    auto target = Numbers::ParseFloat(task.GetData<std::string>());
    if (progress && target) {
        // The target alone picks the format, so both numbers of a pair look alike. With a target
        // of 25000, a progress of 900 takes the comma format too, which drops fractions. A target
        // of exactly 10000 doesn't.
        auto text = [&](float value) {
            return *target > commasFrom ? GameUtility::ConvertToNumberWithCommas(static_cast<int32_t>(value))
                                        : GameUtility::ToLanguage(Numbers::ToText(value));
        };
        // Bar and text stop at the target: a progress of 7 with a target of 5 gives a full bar and
        // "5/5". The description gets the uncapped 7 through stringValue1.
        barSlider->SetValue(Maths::Clamp01(*progress / *target));
        barText->SetText(text(std::min(*progress, *target)) + "/" + text(*target));
        auto name = [&](float value) {
            bool isMoney = std::ranges::find(task.left.paths[0].criteria, CriteriaEnum::Criteria::SCSpent) !=
                           task.left.paths[0].criteria.end();
            return isMoney ? GameUtility::GetAutoScaledCurrencyString(value, GameUtility::CurrencyMode::Full,
                                                                      Currency::Money)
                           : text(value);
        };
        values.stringValue1 = name(*progress);
        values.stringValue2 = name(*target);
    } else {
        barSlider->SetValue(inIsReached ? 1 : 0);
        barText->SetText(Localisation::Localise(inIsReached ? reachedText : notReachedText));
    }

    bool hasWinRate = conditions.size() > 1;
    GameUtility::SetActive(winRateContainers, hasWinRate);
    // The size is tested first, so the second condition is read only if there is one.
    GameUtility::SetActive(winRateAchievedContainers, hasWinRate && conditions[1].GetResult());
    if (!hasWinRate) return values;
    const auto& path = conditions[1].left.paths.at(0);
    auto winRate = path.GetData().ToNumber();
    // A rate that can't be read is logged and shown as 0 percent, and the description still gets
    // both of its values.
    if (!winRate) Log::Error("Cannot parse criteria into WinRate: " + path.criteriaString);
    values.stringValue3 = GameUtility::FormatPercent(winRate.value_or(0));
    values.stringValue4 = GameUtility::FormatPercent(conditions[1].GetData<float>());
    return values;
}

void UIWeeklyObjectiveScreenWidget::OnClaimButton() {
    const auto* objective = Databases::Get().objectiveCriteriaDatabase->GetDatabaseEntry(mObjectiveID);
    if (!objective) return;
    // The answer may come after the widget is gone, so the callback holds a Ref and tests it
    // instead of using `this`. The pointer to the objective is kept as well, so its database entry
    // has to stay in place until then.
    auto onClaimed = [self = Ref(*this), objective] {
        if (self && self->mObjectiveID == objective->id) self->Setup(*objective, true);
        UIManager::instance->RefreshCurrentScreen(false);
        auto* screen = UIManager::instance->GetScreen<LegendsScreen>();
        // The points fly from this widget's label, so they need the widget and also the legends
        // screen in front. The refresh above happens in any case.
        if (self && screen && UIManager::instance->CurrentScreen() == screen)
            screen->TriggerPointsParticles(self->lpLabel->GetRectangle(), objective->LPReward);
    };
    auto& source = rewardItem->icon->GetRectangle();
    Game::instance->financesManager->SetParticleTranforms(source, source, source);
    uiServices.playSound("AchievementGained");
    WeeklyObjectiveManager& objectives = *Game::instance->weeklyObjectiveManager;
    if (objective->IsDaily())
        objectives.ClaimDailyObjectiveReward(objective->id, onClaimed);
    else
        objectives.ClaimWeeklyObjectiveReward(objective->id, onClaimed);
}
