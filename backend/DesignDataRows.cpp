/*
 * Supplies the definitions that belong to the RECORD declarations of the title data rows, and a
 * text form of a matchmaking row.
 */
#include "backend/DesignDataRows.h"

#include <fmt/format.h>

namespace PlayFabInterfaces {

RECORD_TYPE(CostData)
RECORD_TYPE(KitPurchaseData)
RECORD_TYPE(CountrySpecificReward)
RECORD_TYPE(LoginReward)
RECORD_TYPE(CountrySpecificLoginReward)
RECORD_TYPE(EndSeasonTransferEntry)
RECORD_TYPE(MidSeasonTrainingEntry)
RECORD_TYPE(FootballerPackPityEntry)
RECORD_TYPE(EventsMatchMakingData)
RECORD_TYPE(StadiumIncomeEntry)
RECORD_TYPE(StadiumRegionRewardData)
RECORD_TYPE(SpecificVersionData)
RECORD_TYPE(ServerFallbackVersionData)

std::string EventsMatchMakingData::ToString() const {
    // Match 3 with bands 10 and 20 gives "[match:3 lowerBand:10 upperBand:20]".
    return fmt::format("[match:{} lowerBand:{} upperBand:{}]", match, lowerBand, upperBand);
}

}
