/*
 * Shows how many match tickets the club has and offers two ways to get more: a refill paid with
 * influence, and an advert. Both end in OnTicketsUpdated, which refreshes the screen and closes
 * the dialog. Countdowns run on the reset times in the reward data and call the method that
 * started them when they reach zero, so the texts and buttons are worked out anew. The widget does
 * the same for its own labels and opens the dialog.
 */
#include "ui/economy/MatchTicketsDialogBox.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/App.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/FeatureToggleDesignData.h"
#include "data/StoreDesignData.h"
#include "data/TimeFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "ui/economy/UIFinancesButton.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(MatchTicketsDialogBox)
COMPONENT_TYPE(UIMatchTicketsWidget)

using PlayFabInterfaces::StoreDesignData;

namespace {

const FreeRewardUserData& GetRewards() { return *BaseGameManager::GetTeam().data->freeRewardUserData; }
int32_t GetTickets() { return Game::instance->financesManager->matchTickets; }
// The callers test for more than 0, so a count at or above the maximum is treated as full.
int32_t GetMissing() { return StoreDesignData::Instance().maximumTickets - GetTickets(); }

std::string GetCountText() {
    return fmt::format("<sprite=15> {}/{}", GetTickets(), StoreDesignData::Instance().maximumTickets);
}

// Takes a point in time and passes on the time left until then, measured once at the call.
void CountDown(int64_t inTimeUTC, const Ref<Label>& inLabel, std::function<void()> inOnZero) {
    GameUtility::AutoUpdateTimer(DateTime(inTimeUTC) - TimeManager::UTCNow(), std::move(inOnZero),
                                 GameUtility::GetShortTimeSpanString, {inLabel});
}

}

void MatchTicketsDialogBox::OnStart() {
    UIDialogBox::OnStart();
    adviewPurchase->onClick.ListenAlways([this] { OnAdviewPurchaseClick(); });
}

void MatchTicketsDialogBox::Show() {
    UIDialogBox::Show();
    UpdateData();
}

void MatchTicketsDialogBox::UpdateData() {
    const auto& design = StoreDesignData::Instance();
    // The price grows with what is missing: at 10 influence per ticket, 3 missing tickets cost 30.
    // It has to be worked out again whenever the count changes, which is why the countdown calls
    // UpdateData.
    int32_t missing = GetMissing();
    // The first time is free.
    int32_t cost = GetRewards().hasClaimedFreeRefill ? design.refillTicketsCost * missing : 0;
    hardCurrencyPurchase->Setup("", {.influence = cost}, [self = Ref(*this)] {
        Game::instance->freeRewardManager->RequestTicketRefill([self] {
            if (self) self->OnTicketsUpdated();
        });
    });
    hardCurrencyPurchase->SetInteractable(missing > 0);
    SetupTimerData();
    ticketCountLabel->SetText(GetCountText());
    GameUtility::SetActive(timerContainer, missing > 0);
    if (missing > 0)
        CountDown(GetRewards().matchTicketResetTimeUTC, timerLabel, [self = Ref(*this)] {
            // A hidden dialog needs no update, since Show calls UpdateData when it opens again.
            if (self && self->IsShown()) self->UpdateData();
        });
    adViewLabel->SetText(fmt::format("<sprite=15> +{}", design.ticketsGainedFromAd));
}

void MatchTicketsDialogBox::SetupTimerData() {
    int64_t next = GetRewards().matchTickerAdViewResetTimeUTC;
    bool isReady = DateTime(next) < TimeManager::UTCNow();
    // The button needs three things: the waiting time is over, there is room for a ticket, and an
    // advert is available. The countdown depends on the time alone, so the button can be disabled
    // with no countdown beside it.
    adviewPurchase->SetInteractable(isReady && GetMissing() > 0 && AdvertisementManager::HasRewardedVideos());
    GameUtility::SetActive(adviewTimerContainer, !isReady);
    if (!isReady)
        CountDown(next, adViewTimerLabel, [self = Ref(*this)] {
            if (self && self->IsShown()) self->SetupTimerData();
        });
}

void MatchTicketsDialogBox::OnAdviewPurchaseClick() {
    App::instance->advertisementManager->RequestAdvert(
        AdvertisementManager::AdPlacementType::ExtraMatchTicket,
        [self = Ref(*this)] {
            // The ticket is requested once the advert has been watched, even if the dialog is gone
            // by then. Only the update afterwards needs the dialog.
            Game::instance->freeRewardManager->RequestNewMatchTicketFromAd([self] {
                if (self) self->OnTicketsUpdated();
            });
        },
        -1);
}

void MatchTicketsDialogBox::OnTicketsUpdated() {
    UIManager::instance->RefreshCurrentScreen(true);
    Hide();
}

// The widget

void UIMatchTicketsWidget::Created() {
    buyTicketsButtons->onClick.ListenAlways(
        [] { UIManager::instance->dialogBoxManager->GetDialog<MatchTicketsDialogBox>()->Show(); });
}

// Also runs when the countdown reaches zero, to read the count and the next reset time again.
void UIMatchTicketsWidget::OnEnter() {
    UIBase::OnEnter();
    using PlayFabInterfaces::FeatureToggleDesignData;
    bool isActive =
        FeatureToggleDesignData::Instance().IsFeatureActive(FeatureToggleDesignData::Features::MatchTickets);
    // Set in both directions, so the widget comes back if the feature is on at a later visit.
    GetObject().SetActive(isActive);
    if (!isActive) return;
    ticketCountLabel->SetText(GetCountText());
    // White while there is at least one ticket, the warning colour at 0.
    ticketCountLabel->SetColour(GetTickets() > 0 ? Colour{1, 1, 1}
                                                 : UIColors::Instance().financialNegativeColor);
    GameUtility::SetActive(timerContainer, GetMissing() > 0);
    if (GetMissing() > 0)
        CountDown(GetRewards().matchTicketResetTimeUTC, timerLabel, [self = Ref(*this)] {
            if (self) self->OnEnter();
        });
}
