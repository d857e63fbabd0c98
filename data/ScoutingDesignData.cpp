/*
 * Registers the scouting records, fills their default prices and looks up the price for a league.
 */
#include "data/ScoutingDesignData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(ScoutingDesignData)
RECORD_TYPE(ScoutingDesignData::PositionCostMultiplier)

ScoutingDesignData::ScoutingDesignData() {
    // The place in the list is the league, counted from 0, so the order matters.
    scoutingCost = {
        {Currency::Money, 2500},   {Currency::Money, 7500},   {Currency::Money, 15000},
        {Currency::Influence, 25}, {Currency::Influence, 50}, {Currency::Influence, 75},
    };
    positionMultipliers = {
        {FootballerPosition::GoalKeeper, 1.25f},
        {FootballerPosition::DefenderLeft, 1.15f},
        {FootballerPosition::DefenderCentre, 1.15f},
    };
}

void ScoutingDesignData::GetScoutingCost(int32_t inMaxLeague, int32_t& outMoneyCost,
                                         int32_t& outInfluenceCost) const {
    // Leagues past the end pay the last price: 9 becomes 5, which costs 75 influence. An empty
    // list makes at() throw.
    const CostData& cost =
        scoutingCost.at(std::min(static_cast<size_t>(inMaxLeague), scoutingCost.size() - 1));
    // Both outputs are set, and the currency that isn't asked for gets 0, so callers needn't clear
    // them.
    outMoneyCost = cost.currency == Currency::Money ? cost.amount : 0;
    outInfluenceCost = cost.currency == Currency::Influence ? cost.amount : 0;
}

}
