/*
 * Runs the daily login gifts: the row of days, the extra gifts for watching adverts, and today's
 * matches or the VIP offer below them. Setup finds today's place in the row and redraws everything
 * from the saved data. It is called to open the dialogue and again after each claim or a change of
 * VIP status, so the view follows the data and is not changed by the button handlers. Requests to
 * the reward manager and the advert manager finish later, which is why their callbacks hold
 * references that are checked before use.
 */
#include "ui/economy/UIDailyLoginRewardWidget.h"

#include "backend/SaveData.h"
#include "career/App.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FreeRewardDesignData.h"
#include "data/Localisation.h"
#include "data/NumberFormat.h"
#include "economy/AdvertisementManager.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreManager.h"
#include "economy/StoreUserData.h"
#include "platform/base/Preferences.h"
#include "ui/competitions/NewsScreen.h"
#include "ui/competitions/UIDailyLoginCompetitionEntry.h"
#include "ui/economy/UIReferralWidget.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIDialogBoxManager.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UIDailyLoginRewardEntry)
COMPONENT_TYPE(UIDailyLoginAdRewardEntry)
COMPONENT_TYPE(UIDailyLoginRewardWidget)

namespace {

using RewardType = DailyLoginRewardDatabase::RewardType;

constexpr int32_t dayText = 10002002;

// The count is the number of sprites in the pile and is independent of the amount written beside
// it.
struct Gift {
    Sprite sprite;
    int32_t count;
    std::string amount;
};

Gift GetGift(const DailyLoginRewardDatabase::DailyRewardEntry& inReward) {
    using enum RewardType;
    // The size of the reward only sets the height of the pile; the number comes from rewardValue.
    // A LargeCash of 20000 is a pile of five with 20000 as its amount.
    auto currency = [&](Currency which, int32_t count) {
        return Gift{UIColors::Instance().GetCurrencySprite(which), count,
                    "+" + GameUtility::ConvertToNumberWithCommas(inReward.rewardValue)};
    };
    auto packs = [&](std::string_view key) {
        return Gift{GameUtility::GetFootballerPackSprite(key), 1, "+" + std::to_string(inReward.rewardValue)};
    };
    switch (inReward.rewardType) {
    case SmallCash:
        return currency(Currency::Money, 1);
    case MediumCash:
        return currency(Currency::Money, 3);
    case LargeCash:
        return currency(Currency::Money, 5);
    case SmallToken:
        return currency(Currency::Influence, 1);
    case MediumToken:
        return currency(Currency::Influence, 3);
    case LargeToken:
        return currency(Currency::Influence, 5);
    case BasicFootballerPack:
        return packs("Basic");
    default:
        // Every type without a case of its own is shown as a pack, and the design data decides
        // which one.
        return packs(PlayFabInterfaces::FreeRewardDesignData::Instance().dailyRewardPackType);
    }
}

bool IsVIP() {
    const auto& store = BaseGameManager::GetTeam().data->storeUserData;
    // Missing store data counts as not being a VIP.
    return store && store->isVIPpassActive;
}

}

void UIDailyLoginRewardEntry::Setup(const Day& inDay, int32_t inIndex, State inState, bool inIsCurrent) {
    collectedState->SetActive(inState == State::Collected);
    readyToCollect->SetActive(inState == State::Ready);
    waitingState->SetActive(inState == State::Waiting);
    readyToCollectDayContainer->SetActive(inIsCurrent);
    // Indices start at 0, while the days shown to the user start at 1.
    GameUtility::SetTextOptional(dayLabel, Localisation::Localise(dayText, {.intValue1 = inIndex + 1}));
    const auto& rewards = IsVIP() ? inDay.vipRewards : inDay.freeRewards;
    if (rewards.empty()) return;
    Gift first = GetGift(rewards.front());
    pile->Setup(first.sprite, first.count);
    itemRewardLabel->SetText(first.amount);
    // The view has room for two rewards; any further ones are not shown.
    secondReward->GetObject().SetActive(rewards.size() > 1);
    if (rewards.size() > 1) {
        Gift second = GetGift(rewards[1]);
        secondReward->Setup(second.sprite, second.amount);
    }
    // What a user without VIP would get that day. If there is no such reward, it takes the VIP
    // amount, so that the comparison below finds no difference and hides it.
    std::string regular =
        inDay.freeRewards.empty() ? first.amount : GetGift(inDay.freeRewards.front()).amount;
    // Shown to a VIP as a comparison, until the gift is collected. The formatted amounts are
    // compared, so equal numbers hide it even if the kinds of reward differ.
    regularRewardContainer->SetActive(IsVIP() && inState != State::Collected && regular != first.amount);
    regularRewardLabel->SetText(regular);
}

void UIDailyLoginAdRewardEntry::Setup(const Day& inDay, UIDailyLoginRewardEntry::State inState) {
    using enum UIDailyLoginRewardEntry::State;
    // Without an advert to watch the gift could not be collected, so the whole entry is hidden.
    GetObject().SetActive(!inDay.adRewards.empty() && AdvertisementManager::HasRewardedVideos());
    if (inDay.adRewards.empty()) return;
    collectedState->SetActive(inState == Collected);
    readyToCollect->GetObject().SetActive(inState == Ready);
    waitingState->SetActive(inState == Waiting);
    Gift gift = GetGift(inDay.adRewards.front());
    GameUtility::SetSpriteOptional(itemRewardImage, gift.sprite);
    GameUtility::SetTextOptional(itemRewardLabel, gift.amount);
}

Ref<Rectangle> UIDailyLoginRewardEntry::GetRewardTransform() const {
    return Rectangle::Of(pile->GetObject());
}

void UIDailyLoginRewardWidget::OnStart() {
    UIDialogBox::OnStart();
    collectButton->onClick.ListenAlways([this] { OnClaimButton(); });
    continueButton->onClick.ListenAlways([this] {
        Hide();
        UIManager::instance->RefreshCurrentScreen(false); // a gift may have been a pack
        UINewsDialogBox::ShowUrgent();
    });
    // The index is captured by value, so each button keeps its own day after the loop has ended.
    for (size_t i = 0; i < rewardEntryAd.size(); i++)
        rewardEntryAd[i]->readyToCollect->onClick.ListenAlways(
            [this, i] { OnClaimAdButton(static_cast<int32_t>(i)); });
    vipButton->onClick.ListenAlways([this] {
        // VIPs get other rewards, so all days are drawn again once the VIP dialogue reports back.
        UIVipDialogBox::Open([self = Ref(*this)] {
            if (self) self->Setup();
        });
    });
}

// Returns false if there is nothing to show, which is when today's gift is already collected and
// the dialogue is not open. If it is open, a collected gift is only redrawn, so the user sees the
// result of the claim.
bool UIDailyLoginRewardWidget::Setup() {
    const FreeRewardUserData& data = *BaseGameManager::GetTeam().data->freeRewardUserData;
    const auto& days = Databases::Get().dailyLoginRewardDatabase->data;
    bool isUnlocked = Game::instance->freeRewardManager->IsDailyLoginRewardUnlocked();
    if (!isUnlocked && !IsShown()) {
        // Each call of ShallShowReferralPopup counts as a session, so it is only called at every third one.
        if (Preferences::GetInt("LoginCount", 1) % 3 == 0 &&
            Game::instance->freeRewardManager->ShallShowReferralPopup())
            UIManager::instance->dialogBoxManager->GetDialog<UIFriendsReferralDialogBox>()->Show();
        else
            Game::instance->storeManager->OnSessionStart();
        return false;
    }
    // After the last gift is collected the counter is back at the first day, but today is still the last one.
    auto count = static_cast<int32_t>(days.size());
    // With 7 days and a counter of 0 this gives (0 + 7 - 1) % 7 = 6, the last day; a counter of 3
    // gives 2. Adding the count first keeps the value from becoming negative. The database must
    // have at least one day here.
    mTargetIndex = isUnlocked ? data.dailyLoginCounter : (data.dailyLoginCounter + count - 1) % count;
    auto shown = static_cast<int32_t>(std::min(days.size(), rewardEntry.size()));
    for (int32_t i = 0; i < shown; i++) {
        using enum UIDailyLoginRewardEntry::State;
        bool isCurrent = i == mTargetIndex;
        // With today at index 2, days 0 and 1 are collected and day 3 is waiting. Day 2 is ready
        // while its gift is unlocked and collected afterwards.
        auto state = i < mTargetIndex || (isCurrent && !isUnlocked) ? Collected : isCurrent ? Ready : Waiting;
        auto place = static_cast<size_t>(i);
        rewardEntry[place]->Setup(days[place], i, state, isCurrent);
    }
    // Reads mTargetIndex, so it has to come after that is set.
    SetupAdvertRewards();
    // While today's gift is open, the stored counter does not include today yet.
    totalDaysLabel->SetText(std::to_string(data.totalDaysPlayedCounter + (isUnlocked ? 1 : 0)));
    ShowToday(!isUnlocked);
    collectButton->GetObject().SetActive(isUnlocked);
    continueButton->GetObject().SetActive(!isUnlocked);
    if (!IsShown()) Show();
    return true;
}

// Shows today's matches in place of the VIP offer, once the gift is collected.
void UIDailyLoginRewardWidget::ShowToday(bool inIsCollected) {
    // Each entry decides in its Setup whether it is active, so this must run before the check
    // below.
    GameUtility::ForEach(competitionEntries, [](UIDailyLoginCompetitionEntry& entry) { entry.Setup(); });
    bool hasAny = std::ranges::any_of(competitionEntries,
                                      [](const auto& entry) { return entry->GetObject().IsActive(); });
    GameUtility::SetActive(todayContainer, inIsCollected && hasAny);
    // The offer stays for a user without VIP who has collected the gift if there are no matches to
    // take its place.
    noVipActiveContainer->SetActive(!IsVIP() && !(inIsCollected && hasAny));
}

void UIDailyLoginRewardWidget::SetupAdvertRewards() {
    using enum UIDailyLoginRewardEntry::State;
    const auto& days = Databases::Get().dailyLoginRewardDatabase->data;
    const auto& claimed = BaseGameManager::GetTeam().data->freeRewardUserData->dailyLoginAdClaimed;
    for (size_t i = 0; i < std::min(days.size(), rewardEntryAd.size()); i++) {
        auto day = static_cast<int32_t>(i);
        bool isCollected = std::ranges::find(claimed, day) != claimed.end();
        // Advert gifts of earlier days can still be collected. With today at index 2 and only day
        // 0 claimed, days 1 and 2 are ready and day 3 is waiting.
        rewardEntryAd[i]->Setup(days[i], isCollected ? Collected : day <= mTargetIndex ? Ready : Waiting);
    }
}

void UIDailyLoginRewardWidget::OnClaimAdButton(int32_t inDay) {
    App::instance->advertisementManager->RequestAdvert(
        AdvertisementManager::AdPlacementType::DailyAdReward,
        [self = Ref(*this), inDay] {
            // The advert takes a while, and by its end the dialogue may be destroyed or the game
            // no longer active.
            if (!self || !Game::IsActive()) return;
            Game::instance->freeRewardManager->RequestAdDailyLoginReward(
                [self] {
                    if (self) self->Setup();
                },
                self->rewardEntry.at(static_cast<size_t>(inDay))->GetRewardTransform(), inDay);
        },
        -1);
}

void UIDailyLoginRewardWidget::OnClaimButton() {
    FreeRewardManager& rewards = *Game::instance->freeRewardManager;
    // Nothing is left to claim, so the press only closes the dialogue.
    if (!rewards.IsDailyLoginRewardUnlocked()) return Hide();
    auto current = static_cast<size_t>(mTargetIndex);
    rewards.RequestDailyLoginReward(
        [self = Ref(*this)] {
            if (self) self->Setup();
        },
        current < rewardEntry.size() ? rewardEntry[current]->GetRewardTransform() : Ref<Rectangle>());
}
