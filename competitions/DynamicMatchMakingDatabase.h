#pragma once
// How far apart in strength two may be who are put against each other. The bands of today's events stand in
// EventsMatchMakingData; no file has these yet.

#include "data/DatabaseScriptableObject.h"

struct DynamicMatchMakingDatabaseEntry {
    int32_t id = 0;
    float minOVR = 0; // of the player's team
    float maxOVR = 0;
    float lowerBound = 0;
    float upperBound = 0;
    RECORD(DynamicMatchMakingDatabaseEntry, id, minOVR, maxOVR, lowerBound, upperBound)
};

struct DynamicMatchMakingDatabase : DatabaseScriptableObject {
    std::vector<DynamicMatchMakingDatabaseEntry> databaseEntries;
    DERIVED_RECORD(DynamicMatchMakingDatabase, DatabaseScriptableObject, databaseEntries)
};
