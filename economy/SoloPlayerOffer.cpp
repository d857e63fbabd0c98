/*
 * Finds a footballer who would improve the club, and his price. The best possible eleven is sorted
 * from weakest to strongest, and the first position with a suitable candidate decides. A first
 * pass asks for a clear improvement on the starter there, a second one only for somebody better
 * than the weakest of the current eleven. An offer kept in the squad data skips both passes, but
 * its price is still looked up.
 */
#include "economy/SoloPlayerOffer.h"

#include "club/BestEleven.h"
#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "data/StoreDesignData.h"
#include "match/session/TacticsDatabases.h"

#include <cmath>

using namespace PlayFabInterfaces;

std::optional<SoloPlayerOffer> SoloPlayerOffer::Find(const SquadUserData& inSquad,
                                                     const Formation& inFormation, Databases& inDatabases,
                                                     const StoreDesignData& inStore,
                                                     const FootballersDesignData& inFootballers) {
    const FootballerDatabase& database = *inDatabases.footballerDatabase;
    auto scale = static_cast<float>(inFootballers.statUIScale);
    auto getOverall = [](const FootballerDatabaseEntry& entry) {
        return entry.stats.GetStat01(FootballerStats::Stat::Overall);
    };
    // Upgrades are counted in displayed points, while the overall runs from 0 to 1. With a scale
    // of 100, a base of 0.70 and 3 points gained give 0.73.
    auto getNow = [&](const FootballerUserData& footballer) {
        const FootballerDatabaseEntry& entry = database.GetFootballerData(footballer.id);
        int32_t gained =
            footballer.uLvl > 0
                ? inDatabases.footballerUpgradeDatabase->GetOverallGained(entry.rarity, footballer.uLvl)
                : 0;
        return getOverall(entry) + static_cast<float>(gained) / scale;
    };
    // Looks at the best eleven, not at the current one: if the bench has somebody better for a position,
    // nobody new is needed there.
    auto starters = GetBestStatingElevenForFormation(inFormation, inSquad, database, getNow);
    // Stable, so that starters of equal strength keep their order and the result is reproducible.
    std::ranges::stable_sort(starters, {}, getNow);
    // It may hold a weak reserve, but the store promises somebody better than the weakest starter.
    float weakest = 1;
    for (const auto& starter : inSquad.startingEleven)
        weakest = std::min(weakest, getNow(*starter));

    // A negative id means that no offer is kept.
    const FootballerDatabaseEntry* found =
        inSquad.keptOfferID >= 0 ? &database.GetFootballerData(inSquad.keptOfferID) : nullptr;
    auto findAbove = [&](float minimum, int32_t slot) {
        // A starter without a valid slot in this formation has no position to search for.
        if (slot < 0 || slot >= std::ssize(inFormation.positionData)) return;
        for (const auto* entry : database.GetFootballerDataOfOVRRange(
                 minimum, inFormation.positionData[static_cast<size_t>(slot)].slotPosition))
            // Superstars are sold elsewhere. Of the others, the one who is just good enough is the cheapest.
            if (entry->rarity <= Rarity::Legendary && !inSquad.ContainsFootballer(entry->id) &&
                (!found || getOverall(*entry) < getOverall(*found)))
                found = entry;
    };
    // The margin is in hundredths: with a starter at 0.60, the weakest at 0.62 and a margin of 2,
    // the search begins at 0.64. Once somebody is found, the remaining positions are skipped.
    for (const auto& starter : starters)
        if (!found)
            findAbove(std::max(getNow(starter), weakest) + static_cast<float>(inStore.minDifferenceOVR) / 100,
                      starter.fPosID);
    // Now one displayed point above the weakest is enough, but never less than 0.5. With a scale
    // of 100, a weakest of 0.62 gives 0.63 and one of 0.40 gives 0.50.
    for (const auto& starter : starters)
        if (!found) findAbove(std::max(0.5f, weakest + 1 / scale), starter.fPosID);
    if (!found) return std::nullopt;

    // Rounds, because the product can lie just below a whole number, and cutting it off could land
    // in the wrong band.
    auto rating = static_cast<int32_t>(std::nearbyint(getOverall(*found) * scale));
    std::optional<int32_t> cost;
    // Both ends belong to a band. If bands overlap, the last one wins; if none fits, there is no
    // offer.
    for (const auto& band : inStore.soloPlayerCostBands)
        if (band.minOVR <= rating && rating <= band.maxOVR) cost = band.cost;
    return cost ? std::optional(SoloPlayerOffer{found, *cost}) : std::nullopt;
}
