/*
 * Shows the tasks of the day or week and the reward track, and counts new legend points up one at
 * a time. The number on display is mShownPoints, which may lag behind the saved total:
 * TriggerPointsParticles lowers it and AddPoint raises it again, while ShowPoints jumps to the
 * total. OnUpdate compares end times to find out when the task list is stale or has to be
 * requested again. The widget at the end draws the same progress from the saved total and counts
 * what can be collected.
 */
#include "ui/economy/LegendsScreen.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/LegendRewardsDatabase.h"
#include "club/LegendsManager.h"
#include "club/LegendsUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/FreeRewardUserData.h"
#include "economy/RewardDatabases.h"
#include "economy/WeeklyObjectiveManager.h"
#include "platform/ui/Animator.h"
#include "platform/ui/Button.h"
#include "platform/ui/Label.h"
#include "platform/ui/Slider.h"
#include "platform/ui/Toggle.h"
#include "ui/economy/UILegendBundleDialogBox.h"
#include "ui/economy/UILegendRewardEntry.h"
#include "ui/economy/UIWeeklyObjectiveScreenWidget.h"
#include "ui/framework/GridList.h"
#include "ui/framework/Screens.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UILayout.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(LegendsScreen)
COMPONENT_TYPE(UILegendsWidget)

namespace {

const FreeRewardUserData& GetData() { return *BaseGameManager::GetTeam().data->freeRewardUserData; }

// How far it is to the next level
template <class View> void ShowProgress(View& ioView, int32_t inPoints) {
    // A `required` of 0 means that no level follows: the bar is full and the label shows the
    // total. Otherwise, with index 4, 30 points and 120 required, the label reads "30/120", the
    // bar stands at 0.25 and the levels are 4 and 5. The test also keeps the division from having
    // 0 below the line.
    LegendsManager::Level level = LegendsManager::GetLevel(inPoints);
    bool isAtEnd = level.required == 0;
    ioView.pointsLabel->SetText(isAtEnd ? GameUtility::ConvertToNumberWithCommas(inPoints)
                                        : fmt::format("{}/{}", level.points, level.required));
    ioView.progressBar->SetValue(
        isAtEnd ? 1 : static_cast<float>(level.points) / static_cast<float>(level.required));
    ioView.currentLevel->SetText(std::to_string(level.index));
    ioView.nextLevel->SetText(isAtEnd ? "" : std::to_string(level.index + 1));
}

}

// The callback is captured by value, since the caller's reference may be gone when the first reply
// arrives.
void LegendsScreen::RefreshData(const std::function<void()>& inOnComplete) {
    // One after the other, so that `inOnComplete` is called after both.
    Game::instance->weeklyObjectiveManager->RefreshWeeklyObjective(
        [inOnComplete] {
            Game::instance->weeklyObjectiveManager->RefreshDailyObjectives(inOnComplete, false);
        },
        false);
}

void LegendsScreen::OnStart() {
    UIScreen::OnStart();
    // Makes the listener for one of the two task toggles. A toggle that is switched off is
    // ignored, so the list is built for the one switched on.
    auto show = [this](bool isDaily) {
        return [this, isDaily](bool isOn) {
            if (!isOn) return;
            mShowDailyRewards = isDaily;
            SetupChallenges();
        };
    };
    // The entries are filled before scrolling, because ScrollToLevel looks for one of them in the
    // grid.
    rewardsToggle->onChange.ListenAlways([this](bool isOn) {
        trackContainer->SetActive(isOn);
        GameUtility::SetActive(challengeContainers, !isOn);
        if (!isOn) return;
        RefreshEntries();
        ScrollToLevel();
    });
    GameUtility::AddOnClickListener(legendBundleButton, [] {
        UIManager::instance->dialogBoxManager->GetDialog<UILegendBundleDialogBox>()->Show();
    });
    challengeToggle->onChange.ListenAlways(show(false));
    challengeDailyToggle->onChange.ListenAlways(show(true));
}

void LegendsScreen::OnEnter() {
    UIScreen::OnEnter();
    // Allows one more request for an end time that was already asked for during an earlier visit.
    mRefreshedEnd = -1;
    SetupChallenges();
    const LegendsManager& legends = *Game::instance->legendsManager;
    GameUtility::SetActive(legendBundleButton, legends.IsBundleActive());
    Game::instance->legendsManager->SetBundleTimer(legendBundleTimerLabel);
    ShowPoints();
}

void LegendsScreen::ShowPoints() {
    // Also ends a running count: particles that land after this find mShownPoints at their total
    // and add nothing.
    mShownPoints = BaseGameManager::GetTeam().data->legendsUserData->legendPoints;
    ShowLevel();
    if (rewardsToggle->Value())
        RefreshEntries();
    else
        ShowNextEntries();
}

void LegendsScreen::ShowLevel() {
    ShowProgress(*this, mShownPoints);
    GameUtility::SetActive(toNextRewardLabel, LegendsManager::GetLevel(mShownPoints).required > 0);
}

void LegendsScreen::ScrollToLevel() {
    // Without an entry for the current level the track stays where it is.
    auto* entry = trackGrid->FindItem<UILegendRewardEntry>(LegendsManager::GetLevel(mShownPoints).index);
    if (entry)
        GameUtility::SnapScrollRectTo(Rectangle::Of(entry->GetObject()), scrollRect.Find(),
                                      GameUtility::AnchorType::Y,
                                      GameUtility::AnchorLocation::CenterVertical);
}

void LegendsScreen::TriggerPointsParticles(Ref<Rectangle> inSpawn, int32_t inCount) {
    int32_t all = BaseGameManager::GetTeam().data->legendsUserData->legendPoints;
    // The saved total must already include the new points. With a total of 120 and 5 new ones, the
    // display drops to 115 and climbs back to 120 as the particles land. The test in the callback
    // keeps it from going past the total.
    mShownPoints = all - inCount;
    ShowLevel();
    UIManager::instance->navigation->particleWidget->TriggerParticlesGained(
        *pointsIcon, inSpawn,
        [self = Ref(*this), all] {
            if (self && self->mShownPoints < all) self->AddPoint();
        },
        Sprite("icons/legend-points"), inCount);
}

void LegendsScreen::AddPoint() {
    // GetLevel gets the old count, and the increment is done before ShowLevel reads it. If a level
    // starts at 100, the step from 99 to 100 gives two different indexes, so the animation plays
    // and the rewards are listed again. Other steps just move the bar.
    int32_t level = LegendsManager::GetLevel(mShownPoints++).index;
    ShowLevel();
    if (LegendsManager::GetLevel(mShownPoints).index == level) return;
    levelUpAnimator->Play("Pulse");
    if (!rewardsToggle->Value()) return ShowNextEntries();
    RefreshEntries();
    ScrollToLevel();
}

int64_t LegendsScreen::GetEnd() const {
    const FreeRewardUserData& data = GetData();
    return mShowDailyRewards ? data.nextDailyObjectiveStartUTC : data.nextWeeklyObjectiveStartUTC;
}

void LegendsScreen::OnUpdate() {
    UIScreen::OnUpdate();
    int64_t end = GetEnd();
    // The end time changes when new tasks arrive. SetupChallenges stores it in mShownEnd, so the
    // list is built once per change and not in each frame.
    if (end != mShownEnd) SetupChallenges();
    // May be negative once the time is up, so the label below gets at least zero. The end time is
    // written to mRefreshedEnd only after that moment, as the condition stops at its first half
    // until then.
    TimeSpan left = DateTime(end) - TimeManager::UTCNow();
    // Asks only once; errors are reported elsewhere. The backend also pays rewards that were reached but not
    // collected, so the points are shown again.
    if (left <= TimeSpan() && std::exchange(mRefreshedEnd, end) != end)
        RefreshData([self = Ref(*this)] {
            // If the screen was left in the meantime nothing is lost, as OnEnter shows the points
            // anyway.
            if (self && self->GetObject().IsActive()) self->ShowPoints();
        });
    challengeRefreshTime->SetText(GameUtility::GetShortTimeSpanString(std::max(left, TimeSpan())));
}

// Lists the whole track, claimed or not, and then the shorter list of next rewards, so callers
// needn't call ShowNextEntries as well.
void LegendsScreen::RefreshEntries() {
    trackBar->SetValue(Game::instance->legendsManager->GetProgress01());
    trackGrid->HideAllEntries();
    for (const LegendRewardsEntry& entry : Databases::Get().legendRewardsDatabase->data)
        trackGrid->GetOrCreateNextItem<UILegendRewardEntry>()->Setup(entry);
    ShowNextEntries();
}

// Takes the first unclaimed rewards in database order. With rewards 1 to 12 and the first three
// claimed, it lists 4 to 11. The label disappears when everything is claimed.
void LegendsScreen::ShowNextEntries() {
    if (!nextGrid) return;
    constexpr int32_t shown = 8;
    const auto& claimed = BaseGameManager::GetTeam().data->legendsUserData->claimedRewards;
    nextGrid->HideAllEntries();
    int32_t count = 0;
    for (const LegendRewardsEntry& entry : Databases::Get().legendRewardsDatabase->data)
        if (count < shown && std::ranges::find(claimed, entry.id) == claimed.end()) {
            nextGrid->GetOrCreateNextItem<UILegendRewardEntry>()->Setup(entry);
            count++;
        }
    GameUtility::SetActive(nextLabel, count > 0);
}

void LegendsScreen::SetupChallenges() {
    const FreeRewardUserData& data = GetData();
    const auto& objectives = mShowDailyRewards ? data.dailyObjectives : data.weeklyObjectives;
    const auto& collected =
        mShowDailyRewards ? data.dailyObjectivesCollected : data.weeklyObjectivesCollected;
    mShownEnd = GetEnd();
    objectiveGrid->HideAllEntries();
    // An id that the database doesn't know is passed over, so the list can be shorter than the
    // saved one.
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
    ShowProgress(*this, BaseGameManager::GetTeam().data->legendsUserData->legendPoints);
    using enum WeeklyObjectiveManager::RewardType;
    // Two uncollected task rewards and one on the track give "3" and hide the progress. With none,
    // the progress is shown instead.
    size_t count = Game::instance->weeklyObjectiveManager->GetUnclaimedRewards(All).size() +
                   static_cast<size_t>(Game::instance->legendsManager->GetUnclaimedRewards());
    GameUtility::SetActive(claimContainers, count > 0);
    GameUtility::SetActive(progressContainer, count == 0);
    claimLabel->SetText(std::to_string(count));
}
