/*
 * Adds up 30 days of the pass: a fixed gift for each day plus the calendar's VIP rewards, sorted
 * into money and influence by their type.
 */
#include "economy/VIPReward.h"

#include "data/Databases.h"
#include "data/StoreDesignData.h"
#include "economy/RewardDatabases.h"

VIPReward::Amounts VIPReward::GetMaxVIPReward(Databases& inDatabases) {
    constexpr size_t passDays = 30;
    const auto& design = PlayFabInterfaces::StoreDesignData::Instance();
    const auto& calendar = inDatabases.dailyLoginRewardDatabase->data;
    Amounts sum;
    for (size_t day = 0; day < passDays; day++) {
        sum.money += design.vipMoneyAmount;
        sum.influence += design.vipInfluenceAmount;
        // An empty calendar would make the modulo below divide by zero; the fixed gift still
        // counts.
        if (calendar.empty()) continue;
        using enum DailyLoginRewardDatabase::RewardType;
        // A shorter calendar starts over: with 7 entries, day 9 reads entry 2.
        for (const auto& reward : calendar[day % calendar.size()].vipRewards) {
            if (reward.rewardType == SmallCash || reward.rewardType == MediumCash ||
                reward.rewardType == LargeCash)
                sum.money += reward.rewardValue;
            if (reward.rewardType == SmallToken || reward.rewardType == MediumToken ||
                reward.rewardType == LargeToken)
                sum.influence += reward.rewardValue;
        }
    }
    return sum;
}
