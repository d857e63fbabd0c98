/*
 * Works out the reward from the design tables without changing them.
 */
#include "club/ReleaseReward.h"

#include "club/FootballerDatabase.h"
#include "data/DesignData.h"
#include "data/FootballersDesignData.h"

using namespace PlayFabInterfaces;

std::vector<CostData> GetReleaseReward(const FootballerDatabaseEntry& inFootballer,
                                       int32_t inRemainingContract, int32_t inCareerLeagueID,
                                       const DesignData& inDesign,
                                       const FootballersDesignData& inFootballersDesign) {
    if (!IsSuperstar(inFootballer.rarity)) {
        const std::vector<int32_t>& rewards = inFootballersDesign.releaseRewardByRarity;
        auto tier = static_cast<size_t>(inFootballer.packTier);
        // A tier beyond the table still gives an entry, of 0 money, whereas a superstar without a
        // contract row gets an empty list.
        return {{Currency::Money, tier < rewards.size() ? rewards[tier] : 0}};
    }
    float discount = 0;
    // The last matching row wins, so the bounds need to ascend. With bounds 0, 10 and 20, a
    // remaining contract of 15 takes the row of 10, and exactly 10 takes the row of 0. If none
    // matches, the amounts become 0.
    for (const auto& rate : inDesign.superstarSellingRates)
        if (rate.remainingMatchBound < inRemainingContract) discount = rate.discount;
    auto contract = std::ranges::find(inDesign.superstarContractCosts, inFootballer.rarity,
                                      &DesignData::SuperstarContractCostDatabaseEntry::rarity);
    if (contract == inDesign.superstarContractCosts.end()) return {};
    std::vector<CostData> reward = contract->GetCost(inCareerLeagueID);
    // Scales a copy of the costs and drops fractions: 999 at 0.25 gives 249.
    for (CostData& cost : reward)
        cost.amount = static_cast<int32_t>(static_cast<float>(cost.amount) * discount);
    return reward;
}
