#include "ui/competitions/events/EventsResultsScreen.h"

#include "app/Game.h"
#include "app/UISetters.h"
#include "competitions/EventsManager.h"
#include "ui/club/trophies/TrophyController.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"

COMPONENT_TYPE(EventsResultsScreen)

void EventsResultsScreen::OnEnter() {
    UIScreen::OnEnter();
    if (trophyController) trophyController->Setup(CompetitionsDatabase::Competition::TournamentEvent, true);
    rewardsGrid->HideAllEntries();
    // It may have ended while the prize was on its way.
    const EventUserData* run = Game::instance->eventsManager->GetMostRecentActiveEvent();
    if (!run) return;
    const EventsDatabaseEntry& event = EventsManager::GetEntry(*run);
    GameUtility::SetTextOptional(eventNames, event.GetName());
    auto show = [&](const std::optional<RewardItemData>& reward) {
        if (!reward) return;
        auto* item = rewardsGrid->GetOrCreateNextItem<UIRewardItem>();
        item->Setup(*reward);
        item->GetObject().SetActive(true);
    };
    int32_t last = event.GetMatchCount();
    show(run->GetFinalReward(event));
    for (const RewardItemData& reward : EventsDatabaseEntry::GetRewards(event.rewards, last))
        show(run->GetDrawnReward(reward, last));
    if (!EventsManager::HasVIPPass()) return;
    for (const RewardItemData& reward : EventsDatabaseEntry::GetRewards(event.vipRewards, last))
        show(run->GetDrawnReward(reward, last));
}

void EventsResultsScreen::OnExit() {
    if (trophyController) trophyController->OnExit();
    UIScreen::OnExit();
}

UIManager::NavigationResult EventsResultsScreen::OnBackButton() {
    UIManager::instance->ChangeScreen(UIManager::Screen::EventsScreen, false);
    return UIManager::NavigationResult::HandledByScreen;
}
