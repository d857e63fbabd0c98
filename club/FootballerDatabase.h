#pragma once
// The footballers of the game: what they can do. How they look and what they are called is in
// FootballerVisualsDatabase.

#include "club/FootballerStats.h"
#include "club/FootballerTypes.h"
#include "data/DatabaseScriptableObject.h"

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
};

struct FootballerDatabase : DatabaseScriptableObject {
    std::vector<FootballerDatabaseEntry> data;
    DERIVED_RECORD(FootballerDatabase, DatabaseScriptableObject, data)
};
