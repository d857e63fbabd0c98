/*
 * Fills in the default rating symbols and sorts an overall into a rarity or a pack tier by walking
 * a table of ascending bounds until the first one fits.
 */
#include "data/FootballersDesignData.h"

namespace PlayFabInterfaces {

RECORD_TYPE(FootballersDesignData)
RECORD_TYPE(FootballerGlobalData)

FootballersDesignData::FootballersDesignData() {
    using enum SimplifiedMatchRating;
    // Eleven symbols, one for each whole rating from 0 to 10.
    ratingSimplified = {ThumbDownAnimation,
                        ThumbDownAnimation,
                        ThumbDownAnimation,
                        ThumbDownAnimation,
                        ThumbDownAnimation,
                        ThumbDown,
                        None,
                        None,
                        ThumbUp,
                        ThumbUp,
                        Star};
}

Rarity FootballersDesignData::GetRarity(int32_t inOverall) const {
    // An overall of 50 isn't below the first bound, so it gets index 1.
    for (size_t rarity = 0; rarity < rarityByOvrUpperBounds.size(); ++rarity)
        if (inOverall < rarityByOvrUpperBounds[rarity]) return static_cast<Rarity>(rarity);
    return Rarity::Common;
}

PackTier FootballersDesignData::GetPackTier(int32_t inOverall) const {
    // Here 49 still belongs to tier 0, and 50 moves on to tier 1.
    for (size_t tier = 0; tier < packTierByOvrUpperBounds.size(); ++tier)
        if (inOverall <= packTierByOvrUpperBounds[tier]) return static_cast<PackTier>(tier);
    return PackTier::Common;
}

}
