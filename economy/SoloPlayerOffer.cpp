#include "economy/SoloPlayerOffer.h"

#include "club/FootballerDatabase.h"
#include "club/FootballerUpgradeDatabase.h"
#include "club/SquadUserData.h"
#include "data/Databases.h"
#include "data/FootballersDesignData.h"
#include "data/StoreDesignData.h"
#include "match/session/TacticsDatabases.h"

#include <cmath>

using namespace PlayFabInterfaces;

namespace {

// The strongest team that the squad can field, each footballer in a position that he prefers. To make room
// for a better one, others change places. `GetBestStatingElevenForFormation` doesn't do that, and so may
// leave a place to a weak reserve although the club has somebody better for it.
std::vector<FootballerUserData>
FindStrongestEleven(const SquadUserData& inSquad, const Formation& inFormation,
                    const FootballerDatabase& inDatabase,
                    const std::function<float(const FootballerUserData&)>& inGetOverall) {
    std::vector<FootballerUserData> all;
    for (const auto* list : {&inSquad.startingEleven, &inSquad.subFootballers, &inSquad.reserveFootballers})
        for (const auto& footballer : *list)
            all.push_back(*footballer);
    // Equals by their id, so that the line-up, which the backend may not know yet, doesn't matter.
    std::ranges::sort(all, {}, [&](const auto& each) { return std::pair(-inGetOverall(each), each.id); });

    std::vector<const FootballerUserData*> slots(inFormation.positionData.size());
    std::vector<bool> isTried;
    auto place = [&](auto& self, const FootballerUserData& footballer) -> bool {
        const FootballerDatabaseEntry& entry = inDatabase.GetFootballerData(footballer.id);
        for (size_t i = 0; i < slots.size(); i++) {
            if (isTried[i] || !entry.Prefers(inFormation.positionData[i].slotPosition)) continue;
            isTried[i] = true;
            if (slots[i] && !self(self, *slots[i])) continue;
            slots[i] = &footballer;
            return true;
        }
        return false;
    };
    for (const FootballerUserData& footballer : all) {
        isTried.assign(slots.size(), false);
        place(place, footballer);
    }

    std::vector<FootballerUserData> eleven;
    for (size_t i = 0; i < slots.size(); i++)
        if (slots[i]) eleven.emplace_back(*slots[i]).fPosID = static_cast<int32_t>(i);
    return eleven;
}

}

std::optional<SoloPlayerOffer> SoloPlayerOffer::Find(const SquadUserData& inSquad,
                                                     const Formation& inFormation, Databases& inDatabases,
                                                     const StoreDesignData& inStore,
                                                     const FootballersDesignData& inFootballers) {
    const FootballerDatabase& database = *inDatabases.footballerDatabase;
    auto scale = static_cast<float>(inFootballers.statUIScale);
    auto getOverall = [](const FootballerDatabaseEntry& entry) {
        return entry.stats.GetStat01(FootballerStats::Stat::Overall);
    };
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
    auto starters = FindStrongestEleven(inSquad, inFormation, database, getNow);
    std::ranges::stable_sort(starters, {}, getNow);

    const FootballerDatabaseEntry* found =
        inSquad.keptOfferID >= 0 ? &database.GetFootballerData(inSquad.keptOfferID) : nullptr;
    auto findAbove = [&](float minimum, int32_t slot) {
        if (slot < 0 || slot >= std::ssize(inFormation.positionData)) return;
        for (const auto* entry : database.GetFootballerDataOfOVRRange(
                 minimum, inFormation.positionData[static_cast<size_t>(slot)].slotPosition))
            // Superstars are sold elsewhere. Of the others, the one who is just good enough is the cheapest.
            if (entry->rarity <= Rarity::Legendary && !inSquad.ContainsFootballer(entry->id) &&
                (!found || getOverall(*entry) < getOverall(*found)))
                found = entry;
    };
    for (const auto& starter : starters)
        if (!found)
            findAbove(getNow(starter) + static_cast<float>(inStore.minDifferenceOVR) / 100, starter.fPosID);
    for (const auto& starter : starters)
        if (!found) findAbove(std::max(0.5f, getNow(starter) + 1 / scale), starter.fPosID);
    if (!found) return std::nullopt;

    auto rating = static_cast<int32_t>(std::nearbyint(getOverall(*found) * scale));
    std::optional<int32_t> cost;
    for (const auto& band : inStore.soloPlayerCostBands)
        if (band.minOVR <= rating && rating <= band.maxOVR) cost = band.cost;
    return cost ? std::optional(SoloPlayerOffer{found, *cost}) : std::nullopt;
}
