/*
 * Offers the prizes of a past event that were left uncollected, one event at a time. ShowIfNeeded
 * loads the dialog only if there is such an event, Show lists its prizes, and the button claims
 * them all with one request. The refresh after that gives the next event its turn.
 */
#include "ui/competitions/events/UIEventClaimPrizesDialogBox.h"

#include "career/Game.h"
#include "competitions/EventsManager.h"
#include "ui/competitions/events/EventLook.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/framework/GridList.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIEventClaimPrizesDialogBox)

namespace {

// Takes the first event of the list, or null if there is none. The vector is local but holds
// pointers, so the result does not die with it.
const EventUserData* FindEvent() {
    auto events = Game::instance->eventsManager->GetPastEventsWithUnclaimedRewards();
    return events.empty() ? nullptr : events.front();
}

}

void UIEventClaimPrizesDialogBox::ShowIfNeeded() {
    if (!FindEvent()) return;
    UIManager::instance->dialogBoxManager->LoadDialogAsync<UIEventClaimPrizesDialogBox>(
        [](UIEventClaimPrizesDialogBox* dialog) {
            // Null if the dialog could not be loaded.
            if (dialog) dialog->Show();
        },
        true);
}

void UIEventClaimPrizesDialogBox::OnStart() {
    UIDialogBox::OnStart();
    claimButton->onClick.ListenAlways([this] { OnClaimButton(); });
}

void UIEventClaimPrizesDialogBox::Show() {
    constexpr int32_t titleText = 10012020;
    // Asked again, because loading takes time and the prizes may have been claimed meanwhile.
    const EventUserData* run = FindEvent();
    if (!run) return;
    mUniqueID = run->uniqueID;
    const EventsDatabaseEntry& event = EventsManager::GetEntry(*run);
    eventName->SetText(Localisation::Localise(titleText, {.stringValue1 = event.GetName()}));
    ShowEventLook(event, eventGradients, eventBanners);
    rewardList->HideAllEntries();
    auto show = [&](const RewardItemData& reward) {
        auto* item = rewardList->GetOrCreateNextItem<UIRewardItem>();
        item->Setup(reward);
        item->GetObject().SetActive(true);
    };
    int32_t last = event.GetMatchCount();
    // The final prize counts as claimed together with the last match: with 7 wins out of 7 and
    // only matches 1 to 6 claimed, it is still due.
    bool hasFinalReward =
        run->currentWins == last && std::ranges::find(run->claimedRewards, last) == run->claimedRewards.end();
    if (auto reward = run->GetFinalReward(event); reward && hasFinalReward) show(*reward);
    // Only won matches are looked at, so 3 wins give matches 1 to 3 and no wins give nothing. VIP
    // prizes depend on having the pass now, not at the time of the win.
    for (int32_t match = 1; match <= run->currentWins; match++)
        for (const RewardItemData& reward :
             run->GetUnclaimedRewards(event, match, EventsManager::HasVIPPass()))
            if (auto drawn = run->GetDrawnReward(reward, match)) show(*drawn);
    UIDialogBox::Show();
}

void UIEventClaimPrizesDialogBox::OnClaimButton() {
    // Claims the event the user was shown, even if FindEvent would pick another by now.
    Game::instance->eventsManager->RequestCollectUnclaimRewards(mUniqueID, [self = Ref(*this)] {
        if (!self) return;
        self->Hide();
        UIManager::instance->RefreshCurrentScreen(false); // opens won packs, then claims for other events
    });
}
