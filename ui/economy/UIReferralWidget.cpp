/*
 * Shows the invitation or the rewards for friends who have come, a ladder of bonus steps, and the
 * time until the bonuses are refreshed. Show draws it all from the user's data and the design
 * data, and the requests to the reward manager come back to it when they are answered. A step can
 * be claimed by its own button, while CollectFrom goes through the friends' rewards and the open
 * steps one request at a time.
 */
#include "ui/economy/UIReferralWidget.h"

#include "backend/SaveData.h"
#include "backend/TimeManager.h"
#include "career/Game.h"
#include "club/PlayerUserData.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/FinancesManager.h"
#include "economy/FreeRewardManager.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(FriendReferralScreen)
COMPONENT_TYPE(UIReferralScreenBonusEntry)
COMPONENT_TYPE(UIReferralWidget)
COMPONENT_TYPE(UIFriendsReferralDialogBox)

using GameUtility::SetActive;
using PlayFabInterfaces::FreeRewardDesignData;

namespace {

FreeRewardManager& GetManager() { return *Game::instance->freeRewardManager; }
const FreeRewardUserData& GetData() { return *BaseGameManager::GetTeam().data->freeRewardUserData; }

// The league is passed as 0 while the user's data or its monthly stats aren't there.
std::string GetText(const FreeRewardDesignData::ReferralRewardEntry& inReward) {
    const auto& player = BaseGameManager::GetTeam().data->playerUserData;
    int32_t league =
        player && player->monthlySeasonStats ? player->monthlySeasonStats->highestLeagueReached : 0;
    return inReward.GetRewardText(1, league, Databases::Get());
}

void FlyFrom(const Button& inButton) {
    auto& place = inButton.GetRectangle();
    Game::instance->financesManager->SetParticleTranforms(place, {}, place);
}

}

// A step

void UIReferralScreenBonusEntry::Setup(const Reward& inReward, BonusState inState) {
    GameUtility::SetTextOptional(rewardTexts, GetText(inReward));
    SetActive(rewardStateGameObjects, true, Number(inState));
}

// The widget

void UIReferralWidget::Created() {
    // Answers can come after the widget has gone, so this holds a Ref and checks it before
    // drawing.
    auto show = [self = Ref(*this)] {
        if (self) self->Show();
    };
    shareInviteButton->onClick.ListenAlways([show] { GetManager().RequestReferralCode(show); });
    claimRewardButton->onClick.ListenAlways([this] { CollectFrom(FreeRewardManager::waitingReferrals); });
    for (size_t i = 0; i < bonusEntries.size(); i++)
        bonusEntries[i]->claimButton->onClick.ListenAlways([this, show, i] {
            // The index of the entry is also the slot that the manager is asked for, so the
            // entries must be in the order of the steps.
            FlyFrom(*bonusEntries[i]->claimButton);
            GetManager().RequestReferralReward(static_cast<int32_t>(i), show);
        });
}

// Collects everything in the total above the button: first the rewards for each friend, then those of the
// open steps.
void UIReferralWidget::CollectFrom(int32_t inSlot) {
    // Read again for each slot, since the answer to the previous request may have changed it.
    const FreeRewardUserData& data = GetData();
    // Behind the last step the chain ends with a redraw, which shows what is left to claim.
    if (inSlot >= std::ssize(data.referralBonusData)) return Show();
    auto goOn = [self = Ref(*this), inSlot] {
        if (self) self->CollectFrom(inSlot + 1);
    };
    bool waits = inSlot == FreeRewardManager::waitingReferrals
                     ? data.unclaimedReferralCount > 0
                     : data.referralBonusData[static_cast<size_t>(inSlot)].state ==
                           FreeRewardUserData::ReferralBonusState::Available;
    // A slot with nothing to claim is passed over at once, without a request.
    if (!waits) return goOn();
    FlyFrom(*claimRewardButton);
    // The next slot is looked at when goOn runs, so two of these requests aren't sent side by
    // side.
    GetManager().RequestReferralReward(inSlot, goOn);
}

// Friends may have come since.
void UIReferralWidget::Enabled() {
    // Draws what is known already, so the page isn't empty during the request. A user without a
    // link is spared the request.
    Show();
    if (!GetData().hasExistingLink) return;
    GetManager().RequestFreeRewardUserData([self = Ref(*this)] {
        if (self) self->Show();
    });
}

void UIReferralWidget::Show() {
    const FreeRewardUserData& data = GetData();
    const FreeRewardDesignData& design = FreeRewardDesignData::Instance();
    GameUtility::SetTextOptional(rewardText, GetText(design.referralReward));
    SetActive(invitedContainer, data.hasExistingLink);
    bool waits = GetManager().HasUnclaimedReferralReward();
    SetActive(claimRewardContainer, waits);
    SetActive(referralCreateContainer, !waits);
    ShowLadder();
    ShowCooldown();
}

void UIReferralWidget::ShowLadder() {
    using Record = FreeRewardUserData::ReferralBonusState;
    using enum FriendReferralScreen::BonusState;
    const FreeRewardUserData& data = GetData();
    const FreeRewardDesignData& design = FreeRewardDesignData::Instance();
    // Rewards of another kind count as 0. The total can thus be hidden while there is still
    // something to claim.
    auto getInfluence = [](const FreeRewardDesignData::ReferralRewardEntry& reward) {
        return reward.rewardId == NameOf(Currency::Influence) ? reward.amount : 0;
    };
    // With 3 friends unclaimed at 50 influence each, the total starts at 150. Open steps are added
    // in the loop.
    int32_t total = getInfluence(design.referralReward) * data.unclaimedReferralCount;
    // Hides the entries for which the design has no step. The min below does the reverse and
    // leaves out steps without an entry.
    for (size_t i = design.referralBonuses.size(); i < bonusEntries.size(); i++)
        bonusEntries[i]->GetObject().SetActive(false);
    bool isNext = true;
    for (size_t i = 0; i < std::min(bonusEntries.size(), design.referralBonuses.size()); i++) {
        // The user's data may hold fewer records than the design has steps. The others count as
        // Unavailable.
        Record record =
            i < data.referralBonusData.size() ? data.referralBonusData[i].state : Record::Unavailable;
        auto state = record == Record::Collected ? Collected : record == Record::Available ? Claim : Locked;
        // Only the first locked step is raised, because exchange gives true just once. Records of
        // Collected, Unavailable, Unavailable become Collected, Waiting, Locked with a link, and
        // Collected, Next, Locked without one.
        if (state == Locked && std::exchange(isNext, false)) state = data.hasExistingLink ? Waiting : Next;
        if (state == Claim) total += getInfluence(design.referralBonuses[i]);
        bonusEntries[i]->Setup(design.referralBonuses[i], state);
    }
    SetActive(totalInfluenceToCollectContianer, total > 0);
    GameUtility::SetTextOptional(totalInfluenceToCollect,
                                 fmt::format("{}+{}", GameUtility::GetCurrencyIcon(Currency::Influence),
                                             GameUtility::ConvertToNumberWithCommas(total)));
}

void UIReferralWidget::ShowCooldown() {
    DateTime end(GetData().referralBonusInteractionUTC);
    SetActive(cooldownTimerContainer, end.ticks > 0);
    if (end.ticks < 1 || !cooldownTimer) return;
    // The answer leads back through Show to this method, which then reads the new end and starts
    // the next countdown.
    auto refresh = [self = Ref(*this)] {
        if (!self || !Game::IsActive()) return;
        GetManager().RequestRefreshReferralBonus([self] {
            if (self) self->Show();
        });
    };
    TimeSpan left = end - TimeManager::UTCNow();
    // The time may have run out while the widget wasn't shown. Then the refresh is requested at
    // once, without a timer.
    if (left <= TimeSpan()) return refresh();
    GameUtility::AutoUpdateTimer(left, refresh, GameUtility::GetShortTimeSpanString, {cooldownTimer});
}

void UIFriendsReferralDialogBox::OnCloseButton() {
    GetManager().UpdateReferralPopupState();
    UIDialogBox::OnCloseButton();
}
