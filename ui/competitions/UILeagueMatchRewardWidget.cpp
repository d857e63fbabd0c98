/*
 * Shows the league match rewards as a track and lets the one just earned fly to its counter. Setup
 * turns the number of earned rewards into a state for each item, and chooses between track and
 * countdown. For the animation, Setup has to run with inShowCollectionAnimation first: it marks
 * the item as Current, the one state that Collect accepts. Step sets the track back when the
 * period ends.
 */
#include "ui/competitions/UILeagueMatchRewardWidget.h"

#include "backend/SaveData.h"
#include "career/BaseGameManager.h"
#include "career/Game.h"
#include "club/Team.h"
#include "data/FreeRewardDesignData.h"
#include "data/NumberFormat.h"
#include "data/TimeFormat.h"
#include "economy/FreeRewardManager.h"
#include "economy/FreeRewardUserData.h"
#include "platform/ui/Animator.h"
#include "ui/framework/CountdownLabels.h"
#include "ui/framework/UIColors.h"
#include "ui/framework/UIManager.h"
#include "ui/framework/UINavigation.h"
#include "ui/framework/UIParticleWidget.h"
#include "ui/framework/UISetters.h"

COMPONENT_TYPE(UILeagueMatchRewardItem)
COMPONENT_TYPE(UIPostMatchRewardAnimationEventHelper)
COMPONENT_TYPE(UILeagueMatchRewardWidget)

using PlayFabInterfaces::CostData;
using PlayFabInterfaces::FreeRewardDesignData;
using RewardState = UILeagueMatchRewardItem::RewardState;

void UILeagueMatchRewardItem::Setup(const CostData& inReward, RewardState inState) {
    mState = inState;
    // Current and Next look the same; the difference matters to Collect.
    backing->SetStyle(inState == RewardState::Collected ? "reward-collected"
                      : inState == RewardState::Future  ? "reward"
                                                        : "reward-current");
    icon->SetPicture(inState == RewardState::Collected
                         ? Sprite("icons/done")
                         : UIColors::Instance().GetCurrencySprite(inReward.currency));
    auto mode = inReward.currency == Currency::Money ? GameUtility::CurrencyMode::Thousands
                                                     : GameUtility::CurrencyMode::Full;
    amountLabel->SetText("+" +
                         GameUtility::GetAutoScaledCurrencyString(static_cast<float>(inReward.amount), mode));
}

// The balance has it already, so the counter starts below it.
void UIPostMatchRewardAnimationEventHelper::PopRewardMoney() const {
    // at() throws for a tier outside the table, so the index given to Setup must lie within it.
    const CostData& reward =
        FreeRewardDesignData::Instance().leagueMatchRewardsPerTier.at(static_cast<size_t>(mTier));
    if (auto& particles = UIManager::instance->navigation->particleWidget)
        particles->TriggerMoney(reward.amount, reward.currency, Rectangle::Of(GetObject()), 0, nullptr, -1,
                                -reward.amount);
}

void UILeagueMatchRewardWidget::Setup(bool inShowRewardsAtMaxIndex, bool inShowCollectionAnimation) {
    const auto& tiers = FreeRewardDesignData::Instance().leagueMatchRewardsPerTier;
    TimeSpan timeLeft = Game::instance->freeRewardManager->GetTimeToLeagueRewardsRefresh();
    int32_t tier = BaseGameManager::GetTeam().data->freeRewardUserData->currentLeagueRewardTier;
    // Once the period is over the stored tier is out of date, so the track starts from 0 whatever
    // it says.
    mNextRewardIndex = timeLeft > TimeSpan() ? tier : 0;

    bool showsRewards = inShowRewardsAtMaxIndex || mNextRewardIndex < std::ssize(tiers);
    GameUtility::SetActive(rewardGameObject, showsRewards);
    GameUtility::SetActive(timerGameobject, !showsRewards);
    bool isCounting = showsRewards && mNextRewardIndex > 0;
    GameUtility::SetActive(atLeast1MatchPlayedContainers, isCounting);
    // The countdown also runs beside the track once something is earned.
    if (!showsRewards || isCounting)
        GameUtility::AutoUpdateTimer(timeLeft, {}, GameUtility::GetShortTimeSpanString, timerText);
    for (size_t i = tiers.size(); i < rewards.size(); i++)
        rewards[i]->GetObject().SetActive(false);
    for (int i = 0; i < std::min(std::ssize(rewards), std::ssize(tiers)); i++) {
        // With 2 of 4 earned, the animation gives Collected, Current, Future, Future; without it
        // the track reads Collected, Collected, Next, Future.
        auto state = i >= mNextRewardIndex ? RewardState::Future : RewardState::Collected;
        if (i == mNextRewardIndex && !inShowCollectionAnimation) state = RewardState::Next;
        if (i == mNextRewardIndex - 1 && inShowCollectionAnimation) state = RewardState::Current;
        rewards[static_cast<size_t>(i)]->Setup(tiers[static_cast<size_t>(i)], state);
    }
}

// After some hours the rewards can be earned again, also while the user stays on the screen.
void UILeagueMatchRewardWidget::Step() {
    // Setup puts the index back to 0 when the time has run out, so this fires once and not on each
    // frame.
    if (mNextRewardIndex > 0 && Game::IsActive() &&
        Game::instance->freeRewardManager->GetTimeToLeagueRewardsRefresh() <= TimeSpan())
        Setup(false, false);
}

void UILeagueMatchRewardWidget::Collect() {
    const auto& tiers = FreeRewardDesignData::Instance().leagueMatchRewardsPerTier;
    int32_t index = mNextRewardIndex - 1;
    // With nothing earned the index is -1. The upper bound covers a tier beyond the items in the
    // scene or the rewards in the table.
    if (index < 0 || index >= std::min(std::ssize(rewards), std::ssize(tiers))) return;
    UILeagueMatchRewardItem& item = *rewards[static_cast<size_t>(index)];
    if (item.GetState() != RewardState::Current) return;
    const CostData& reward = tiers[static_cast<size_t>(index)];
    // Marked as Collected here, so a second call returns above and the reward doesn't fly twice.
    item.Setup(reward, RewardState::Collected);
    item.GetObject().Get<Animator>().Play("Pulse");
    auto& helper = item.GetObject().Get<UIPostMatchRewardAnimationEventHelper>();
    // PopRewardMoney reads the tier that this stores, so the order matters.
    helper.Setup(index);
    helper.PopRewardMoney();
}
