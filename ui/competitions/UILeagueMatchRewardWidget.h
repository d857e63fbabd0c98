#pragma once

#include "platform/scene/Component.h"

class Image;
class Label;

namespace PlayFabInterfaces {
struct CostData;
}

// One reward on the track.
class UILeagueMatchRewardItem : public Component {
public:
    CLASS_ENUM(RewardState, Future, Current, Next, Collected)

    COMPONENT(UILeagueMatchRewardItem, Component, backing, icon, amountLabel)

    Required<Image> backing, icon;
    Required<Label> amountLabel;

    void Setup(const PlayFabInterfaces::CostData& inReward, RewardState inState);
    RewardState GetState() const { return mState; }

private:
    RewardState mState = RewardState::Future;
};

// The reward of a tier flies from this object to its counter in the top bar.
class UIPostMatchRewardAnimationEventHelper : public Component {
public:
    COMPONENT(UIPostMatchRewardAnimationEventHelper, Component)

    void Setup(int32_t inTier) { mTier = inTier; } // from 0
    void PopRewardMoney() const;

private:
    int32_t mTier = 0;
};

// What the league matches of a period bring, one after the other. When all is earned it counts down to the
// next period.
class UILeagueMatchRewardWidget : public Component {
public:
    COMPONENT(UILeagueMatchRewardWidget, Component, rewards, rewardGameObject, atLeast1MatchPlayedContainers,
              timerGameobject, timerText)

    std::vector<Ref<UILeagueMatchRewardItem>> rewards;
    Ref<Object> rewardGameObject, timerGameobject;
    std::vector<Ref<Object>> atLeast1MatchPlayedContainers; // beside the rewards, once one is earned
    std::vector<Ref<Label>> timerText;

    // `inShowCollectionAnimation`: the reward that was earned last still waits for Collect.
    void Setup(bool inShowRewardsAtMaxIndex, bool inShowCollectionAnimation);
    // Lets that reward fly to its counter in the top bar. Does nothing if none is waiting.
    void Collect();

protected:
    void Step() override;

private:
    int32_t mNextRewardIndex = 0; // how many have been earned
};
