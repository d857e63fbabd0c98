#include "club/FootballerTypes.h"

Rarity ConvertPackTierToRarity(PackTier inTier) {
    int32_t tier = Number(inTier);
    if (tier < 0 || tier >= Number(PackTier::Count)) return Rarity::Count;
    // From Star_1 on each tier is a rarity of its own; before it three tiers share one.
    if (inTier >= PackTier::Star_1)
        return static_cast<Rarity>(tier - Number(PackTier::Star_1) + Number(Rarity::Star_1));
    return static_cast<Rarity>((tier + 2) / 3);
}
