/*
 * Looks up sponsors and splits a sponsor's bonus among its targets. Target 0 has its own fields,
 * while 1 to 3 are found at index 0 to 2 of the secondary lists.
 */
#include "economy/SponsorDatabase.h"

#include <cmath>

RECORD_TYPE(SponsorDatabaseEntry)
RECORD_TYPE(SponsorDatabase)

SponsorBonusType SponsorDatabaseEntry::GetBonusType(int32_t inTarget) const {
    // A target beyond the list throws.
    return inTarget == 0 ? bonusType : bonusSecondaryTypes.at(static_cast<size_t>(inTarget - 1));
}

int32_t SponsorDatabaseEntry::GetTarget(int32_t inTarget) const {
    return inTarget == 0 ? bonusTarget : bonusSecondaryTargets.at(static_cast<size_t>(inTarget - 1));
}

int32_t SponsorDatabaseEntry::GetBonus(int32_t inTarget, float inMainShare) const {
    auto fee = static_cast<float>(bonusFee);
    if (inTarget == 0) return static_cast<int32_t>(inMainShare * fee);
    // The three others share the rest equally. A fee of 1000 with a main share of 0.4 gives 400
    // and three times 200. Because of rounding the parts may not add up exactly: a share of 0.5
    // gives 500 and three times 167.
    return static_cast<int32_t>(std::nearbyint((1 - inMainShare) * fee / 3));
}

const SponsorDatabaseEntry* SponsorDatabase::GetSponsorById(int32_t inID) const {
    for (const SponsorDatabaseEntry& sponsor : sponsors)
        if (sponsor.ID == inID) return &sponsor;
    return nullptr;
}
