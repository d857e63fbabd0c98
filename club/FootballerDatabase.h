#pragma once
// The footballers of the game: what they can do. How they look and what they are called is in
// FootballerVisualsDatabase.

#include "club/FootballerStats.h"
#include "club/FootballerTypes.h"
#include "data/DatabaseScriptableObject.h"
#include "platform/base/RandomUtility.h"

struct FootballerUpgradeDatabase;
struct FootballerUserData;
struct Formation;

struct FootballerDatabaseEntry {
    int32_t id = 0;
    int32_t visualID = 0;                             // below 0: drawn from a seed
    std::vector<FootballerPosition> preferedPosition; // the main one first
    FootballerStats stats;
    Rarity rarity = Rarity::Common;
    PackTier packTier = PackTier::Common;
    std::vector<Cohesion> cohesion;
    std::vector<Cohesion> proCohesion;
    RECORD(FootballerDatabaseEntry, id, visualID, preferedPosition, stats, rarity, packTier, cohesion,
           proCohesion)

    bool Prefers(FootballerPosition inPosition) const;
    // His overall rating, whatever his position, with the upgrades of his record and this month's boost.
    float GetOverall01(const FootballerUserData* inUserData,
                       const FootballerUpgradeDatabase* inUpgrades) const;
};

namespace PlayFabInterfaces {
struct FootballerGlobalData;
}

struct FootballerDatabase : DatabaseScriptableObject {
    std::vector<FootballerDatabaseEntry> data;
    DERIVED_RECORD(FootballerDatabase, DatabaseScriptableObject, data)

    using Entries = std::vector<const FootballerDatabaseEntry*>;

    // Throws if there is none.
    const FootballerDatabaseEntry& GetFootballerData(int32_t inId) const;
    const FootballerDatabaseEntry& GetFootballerDatabaseEntry(int32_t inId) const {
        return GetFootballerData(inId);
    }
    Entries GetFootballerData(std::span<const int32_t> inIds) const;

    Entries GetFootballerDataOfRarity(Rarity inRarity) const;
    Entries GetFootballerDataOfPosition(FootballerPosition inPosition) const;
    // Those boosted this month come last
    Entries GetFootballerDataOfPackTier(PackTier inTier,
                                        const PlayFabInterfaces::FootballerGlobalData& inMonth) const;
    Entries GetFootballerDataOfOVRRange(float inMinOverall01, FootballerPosition inPosition) const;

    // Records for a new club: one for each slot of its formation, then the bench. `inRarityCounts` says how
    // many footballers it has of each rarity, from Common on.
    using Squad = std::vector<std::shared_ptr<FootballerUserData>>;
    Squad GetRandomSquad(const Formation& inFormation, std::vector<int32_t> inRarityCounts,
                         SeededRandom& ioRandom = RandomUtility::GlobalRandom()) const;
};
