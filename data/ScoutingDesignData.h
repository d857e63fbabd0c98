/*
 * Holds the settings of scouting as one record, whose defaults come partly from the initialisers
 * here and partly from the constructor. GetScoutingCost reads the price list and splits an entry
 * into money and influence.
 */
#pragma once
// Scouting missions and what they cost.

#include "backend/DesignDataRows.h"
#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct ScoutingDesignData : SharedTitleData<ScoutingDesignData> {
    CLASS_ENUM(ScoutingMethod, DropTable)

    struct PositionCostMultiplier {
        FootballerPosition position = FootballerPosition::GoalKeeper;
        float multiplier = 0;
        RECORD(PositionCostMultiplier, position, multiplier)
    };

    // Fills the two lists of records, `scoutingCost` and `positionMultipliers`, which have no
    // initialisers below.
    ScoutingDesignData();

    // The price of a mission by the highest league that the club has reached.
    void GetScoutingCost(int32_t inMaxLeague, int32_t& outMoneyCost, int32_t& outInfluenceCost) const;

    std::string dropTable = "Scouting"; // of FootballerPackDropRateDatabase
    int32_t maxScoutingSlots = 4;
    int32_t jobTimeHours = 12;
    // One price per league, starting with league 0; the last one also holds for all higher
    // leagues. It must not be empty when GetScoutingCost is called.
    std::vector<CostData> scoutingCost;
    int32_t rushScoutingCost = 5;
    int32_t purchaseTimeHours = 24;
    std::vector<PositionCostMultiplier> positionMultipliers;
    float dualPositionMultiplier = 1.2f;
    std::vector<int32_t> scoutingPurchaseCost = {4000,  6000,  6400,  6800,  7200,  8000,  8800,  12000,
                                                 14000, 16000, 26000, 28000, 32000, 48000, 52000, 56000};

    // Read by nothing
    ScoutingMethod scoutingMethod = ScoutingMethod::DropTable;

    // A new setting has to be named here as well as declared above, or the record doesn't know it.
    DERIVED_RECORD(ScoutingDesignData, TitleData, scoutingMethod, dropTable, maxScoutingSlots, jobTimeHours,
                   scoutingCost, rushScoutingCost, purchaseTimeHours, positionMultipliers,
                   dualPositionMultiplier, scoutingPurchaseCost)
};

}
