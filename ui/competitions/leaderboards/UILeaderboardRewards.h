#pragma once

#include "competitions/LeaderboardTables.h"
#include "platform/scene/Component.h"

class Label;

// The reward for a range of places in a leaderboard
class UILeaderboardRewardWidget : public Component {
public:
    COMPONENT(UILeaderboardRewardWidget, Component, topLabel, rewardLabel, playerPositionBacking)
    std::vector<Ref<Label>> topLabel, rewardLabel;
    Ref<Object> playerPositionBacking; // the user's place

    void Setup(const LeaderboardRewardEntry& inReward, bool inIsPlayerPosition);
};

// All of them, for the running month or week.
class UILeaderboardRewards : public Component {
public:
    COMPONENT(UILeaderboardRewards, Component, rewardsEntries, rewardType)
    std::vector<Ref<UILeaderboardRewardWidget>> rewardsEntries;
    LeaderboardRewardType rewardType = LeaderboardRewardType::ReputationMonthly;

    void Setup(); // whenever it is shown, and for new tables

protected:
    void Enabled() override { Setup(); }
};
