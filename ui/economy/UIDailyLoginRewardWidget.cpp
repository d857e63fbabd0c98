#include "ui/economy/UIDailyLoginRewardWidget.h"

#include "Code/Criteria/StringVariableParser.h"
#include "app/BaseGameManager.h"
#include "app/Game.h"
#include "app/NumberFormat.h"
#include "app/SaveData.h"
#include "app/UISetters.h"
#include "club/Team.h"
#include "data/Databases.h"
#include "data/FreeRewardDesignData.h"
#include "data/Localisation.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "economy/StoreUserData.h"
#include "ui/economy/UIRewardItem.h"
#include "ui/economy/UIVipDialogBox.h"
#include "ui/framework/UIColors.h"

COMPONENT_TYPE(UIDailyLoginRewardEntry)
COMPONENT_TYPE(UIDailyLoginRewardWidget)

namespace {

using RewardType = DailyLoginRewardDatabase::RewardType;

constexpr int32_t dayText = 10002002;

struct Gift {
    Sprite sprite;
    int32_t count;
    std::string amount;
};

Gift GetGift(const DailyLoginRewardDatabase::DailyRewardEntry& inReward) {
    using enum RewardType;
    auto currency = [&](Currency which, int32_t count) {
        return Gift{UIColors::Instance().GetCurrencySprite(which), count,
                    GameUtility::ConvertToNumberWithCommas(inReward.rewardValue)};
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
        return packs(PlayFabInterfaces::FreeRewardDesignData::Instance().dailyRewardPackType);
    }
}

bool IsVIP() {
    const auto& store = BaseGameManager::GetTeam().data->storeUserData;
    return store && store->isVIPpassActive;
}

}

void UIDailyLoginRewardEntry::Setup(const Day& inDay, int32_t inIndex, State inState, bool inIsCurrent) {
    collectedState->SetActive(inState == State::Collected);
    readyToCollect->SetActive(inState == State::Ready);
    waitingState->SetActive(inState == State::Waiting);
    readyToCollectDayContainer->SetActive(inIsCurrent);
    StringVariableParser::intValue1 = inIndex + 1;
    GameUtility::SetTextOptional(dayLabel, Localisation::Localise(dayText));
    const auto& rewards = IsVIP() ? inDay.vipRewards : inDay.freeRewards;
    if (rewards.empty()) return;
    Gift first = GetGift(rewards.front());
    pile->Setup(first.sprite, first.count);
    itemRewardLabel->SetText(first.amount);
    secondRewardLabel->GetObject().SetActive(rewards.size() > 1);
    if (rewards.size() > 1) secondRewardLabel->SetText("+" + GetGift(rewards[1]).amount);
}

Ref<Rectangle> UIDailyLoginRewardEntry::GetRewardTransform() const {
    return Rectangle::Of(pile->GetObject());
}

void UIDailyLoginRewardWidget::OnStart() {
    UIDialogBox::OnStart();
    collectButton->onClick.ListenAlways([this] { OnClaimButton(); });
    continueButton->onClick.ListenAlways([this] { Hide(); });
    vipButton->onClick.ListenAlways([this] {
        UIVipDialogBox::Open([self = Ref(*this)] {
            if (self) self->Setup();
        });
    });
}

bool UIDailyLoginRewardWidget::Setup() {
    const FreeRewardUserData& data = *BaseGameManager::GetTeam().data->freeRewardUserData;
    const auto& days = Databases::Get().dailyLoginRewardDatabase->data;
    bool isUnlocked = Game::instance->freeRewardManager->IsDailyLoginRewardUnlocked();
    if (!isUnlocked && !IsShown()) return false;
    // After the last day the run begins anew, but today it is still the last one.
    auto count = static_cast<int32_t>(days.size());
    mTargetIndex = isUnlocked ? data.dailyLoginCounter : (data.dailyLoginCounter + count - 1) % count;
    auto shown = static_cast<int32_t>(std::min(days.size(), rewardEntry.size()));
    for (int32_t i = 0; i < shown; i++) {
        using enum UIDailyLoginRewardEntry::State;
        bool isCurrent = i == mTargetIndex;
        auto state = i < mTargetIndex || (isCurrent && !isUnlocked) ? Collected : isCurrent ? Ready : Waiting;
        auto place = static_cast<size_t>(i);
        rewardEntry[place]->Setup(days[place], i, state, isCurrent);
    }
    totalDaysLabel->SetText(std::to_string(data.totalDaysPlayedCounter + (isUnlocked ? 1 : 0)));
    noVipActiveContainer->SetActive(!IsVIP());
    collectButton->GetObject().SetActive(isUnlocked);
    continueButton->GetObject().SetActive(!isUnlocked);
    if (!IsShown()) Show();
    return true;
}

void UIDailyLoginRewardWidget::OnClaimButton() {
    FreeRewardManager& rewards = *Game::instance->freeRewardManager;
    if (!rewards.IsDailyLoginRewardUnlocked()) return Hide();
    auto current = static_cast<size_t>(mTargetIndex);
    rewards.RequestDailyLoginReward(
        [self = Ref(*this)] {
            if (self) self->Setup();
        },
        current < rewardEntry.size() ? rewardEntry[current]->GetRewardTransform() : Ref<Rectangle>());
}
