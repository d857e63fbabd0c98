#pragma once
// How far apart in strength two opponents may be. Events use EventsMatchMakingData; no file has these yet.

#include "data/DatabaseScriptableObject.h"

struct DynamicMatchMakingDatabaseEntry {
    int32_t id = 0;
    float minOVR = 0; // of the user's club
    float maxOVR = 0;
    float lowerBound = 0;
    float upperBound = 0;
    RECORD(DynamicMatchMakingDatabaseEntry, id, minOVR, maxOVR, lowerBound, upperBound)
};

struct DynamicMatchMakingDatabase : DatabaseScriptableObject {
    std::vector<DynamicMatchMakingDatabaseEntry> databaseEntries;
    DERIVED_RECORD(DynamicMatchMakingDatabase, DatabaseScriptableObject, databaseEntries)
};
