/*
 * Declares a shared record with two plain costs for names and a list of kit prices, which the
 * constructor fills. Only the kit prices carry their own currency.
 */
#pragma once
// What a new name or kit costs a club.

#include "backend/DesignDataRows.h"
#include "data/TitleData.h"

namespace PlayFabInterfaces {

struct TeamCustomisationDesignData : SharedTitleData<TeamCustomisationDesignData> {
    TeamCustomisationDesignData();

    int32_t changeTeamNameCost = 25;
    int32_t changeManagerNameCost = 25;
    std::vector<KitPurchaseData> kitsPurchaseCosts;
    DERIVED_RECORD(TeamCustomisationDesignData, TitleData, changeTeamNameCost, changeManagerNameCost,
                   kitsPurchaseCosts)
};

}
