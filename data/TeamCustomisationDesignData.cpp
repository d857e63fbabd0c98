/*
 * Builds the default kit prices, which rise with quality: 5 Influence for quality 0, 10 for
 * quality 1 and up to 30 for quality 5.
 */
#include "data/TeamCustomisationDesignData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(TeamCustomisationDesignData)

TeamCustomisationDesignData::TeamCustomisationDesignData() {
    for (int32_t quality = 0; quality <= 5; ++quality)
        kitsPurchaseCosts.push_back({quality, {Currency::Influence, 5 + 5 * quality}});
}

}
