#include "ui/economy/LegendsScreen.h"

#include "app/BaseGameManager.h"
#include "app/Game.h"
#include "app/SaveData.h"
#include "app/TimeFormat.h"
#include "app/TimeManager.h"
#include "app/UISetters.h"
#include "club/LegendRewardsDatabase.h"
#include "club/LegendsManager.h"
#include "club/LegendsUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "economy/FreeRewardUserData.h"
#include "economy/RewardDatabases.h"
#include "economy/WeeklyObjectiveManager.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Toggle.h"
#include "ui/economy/UILegendRewardEntry.h"
#include "ui/economy/UIWeeklyObjectiveScreenWidget.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIManager.h"

COMPONENT_TYPE(LegendsScreen)
COMPONENT_TYPE(UILegendsWidget)

namespace {

const FreeRewardUserData& GetData() { return *BaseGameManager::GetTeam().data->freeRewardUserData; }

}

void LegendsScreen::RefreshData(const std::function<void()>& inOnComplete) {
    // One after the other: who waits wants both.
    Game::instance->weeklyObjectiveManager->RefreshWeeklyObjective(
        [inOnComplete] {
            Game::instance->weeklyObjectiveManager->RefreshDailyObjectives(inOnComplete, false);
        },
        false);
}

void LegendsScreen::OnStart() {
    UIScreen::OnStart();
    auto show = [this](bool isDaily) {
        return [this, isDaily](bool isOn) {
            if (!isOn) return;
            mShowDailyRewards = isDaily;
            SetupChallenges();
        };
    };
    rewardsToggle->onChange.ListenAlways([this](bool isOn) {
        trackContainer->SetActive(isOn);
        GameUtility::SetActive(challengeContainers, !isOn);
        if (isOn) RefreshEntries();
    });
    challengeToggle->onChange.ListenAlways(show(false));
    challengeDailyToggle->onChange.ListenAlways(show(true));
}

void LegendsScreen::OnEnter() {
    UIScreen::OnEnter();
    mRefreshedEnd = -1;
    SetupChallenges();
}

int64_t LegendsScreen::GetEnd() const {
    const FreeRewardUserData& data = GetData();
    return mShowDailyRewards ? data.nextDailyObjectiveStartUTC : data.nextWeeklyObjectiveStartUTC;
}

void LegendsScreen::OnUpdate() {
    UIScreen::OnUpdate();
    int64_t end = GetEnd();
    if (end != mShownEnd) SetupChallenges();
    TimeSpan left = DateTime(end) - TimeManager::UTCNow();
    // Asked for once: what goes wrong says so.
    if (left <= TimeSpan() && std::exchange(mRefreshedEnd, end) != end) RefreshData(nullptr);
    challengeRefreshTime->SetText(
        GameUtility::GetSimpleTimeSpanString(std::max(left, TimeSpan()), GameUtility::SpanStyle::ShortHand));
}

void LegendsScreen::RefreshEntries() {
    GameUtility::SetSliderShareOptional(progressBar, Game::instance->legendsManager->GetProgress01());
    GameUtility::SetTextOptional(
        pointsLabel, std::to_string(BaseGameManager::GetTeam().data->legendsUserData->legendPoints));
    trackGrid->HideAllEntries();
    for (const LegendRewardsEntry& entry : Databases::Get().legendRewardsDatabase->data)
        trackGrid->GetOrCreateNextItem<UILegendRewardEntry>()->Setup(entry);
}

void LegendsScreen::SetupChallenges() {
    const FreeRewardUserData& data = GetData();
    const auto& objectives = mShowDailyRewards ? data.dailyObjectives : data.weeklyObjectives;
    const auto& collected =
        mShowDailyRewards ? data.dailyObjectivesCollected : data.weeklyObjectivesCollected;
    mShownEnd = GetEnd();
    objectiveGrid->HideAllEntries();
    for (int32_t id : objectives)
        if (const auto* objective = Databases::Get().objectiveCriteriaDatabase->GetDatabaseEntry(id))
            objectiveGrid->GetOrCreateNextItem<UIWeeklyObjectiveScreenWidget>()->Setup(
                *objective, std::ranges::find(collected, id) != collected.end());
}

void UILegendsWidget::Created() {
    button->onClick.ListenAlways(
        [] { UIManager::instance->ChangeScreen(UIManager::Screen::LegendsScreen, true); });
}

void UILegendsWidget::Setup() {
    using enum WeeklyObjectiveManager::RewardType;
    size_t count = Game::instance->weeklyObjectiveManager->GetUnclaimedRewards(All).size() +
                   static_cast<size_t>(Game::instance->legendsManager->GetUnclaimedRewards());
    claimContainer->SetActive(count > 0);
    claimLabel->SetText(std::to_string(count));
}
