#pragma once
// Complete stadiums that belong to no club, such as the arena of finals.

#include "data/DatabaseScriptableObject.h"
#include "stadium/management/StadiumUserData.h"

struct PremadeStadiumEntry {
    int32_t id = -1;
    std::string path;        // its file, among the databases
    bool isExternal = false; // comes with the extra content
    int32_t level = 0;       // decides how far away the camera is
    RECORD(PremadeStadiumEntry, id, path, isExternal, level)
};

struct PremadeStadiumDatabase : DatabaseScriptableObject {
    std::vector<PremadeStadiumEntry> entries;
    DERIVED_RECORD(PremadeStadiumDatabase, DatabaseScriptableObject, entries)

    static const PremadeStadiumDatabase& Get();
    const PremadeStadiumEntry* GetEntry(int32_t inID) const; // null if there is none
};

// What such a file holds: the stands, and the land that belongs to them.
struct PremadeStadium {
    int32_t seed = 0;
    float urbanValue = 0;
    Biome biome = Biome::Temperate;
    StadiumUserData::Stands stands; // by Direction
    RECORD(PremadeStadium, seed, urbanValue, biome, stands)

    static StadiumUserData Read(const PremadeStadiumEntry& inEntry); // throws if its file is missing
};
