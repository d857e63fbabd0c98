#pragma once
// The formations, mentalities, playing styles, strategies and half-time talks to choose from.

#include "data/DatabaseScriptableObject.h"
#include "match/base/Formation.h"
#include "match/base/Tactics.h"
#include "match/session/Mentality.h"

struct Databases;
struct MatchInputs;

struct FormationsDatabase {
    std::vector<Formation> formations;
    RECORD(FormationsDatabase, formations)

    const Formation* GetData(int32_t inId) const; // null if there is none, as below
};

struct MentalitiesDatabase : DatabaseScriptableObject {
    std::vector<Mentality> data;
    DERIVED_RECORD(MentalitiesDatabase, DatabaseScriptableObject, data)

    const Mentality* GetData(int32_t inId) const;
};

struct PlaystylesDatabase : DatabaseScriptableObject {
    std::vector<Playstyle> playstyles;
    DERIVED_RECORD(PlaystylesDatabase, DatabaseScriptableObject, playstyles)

    const Playstyle* GetPlaystyle(int32_t inId) const;
};

struct StrategiesDatabase : DatabaseScriptableObject {
    std::vector<Strategy> strategies;
    DERIVED_RECORD(StrategiesDatabase, DatabaseScriptableObject, strategies)

    const Strategy& GetStategyEntry(int32_t inId) const; // throws if there is none
    const Strategy* GetStategyEntry(TeamStrategy inStrategy) const;
};

struct HalfTimeTacticsDatabase : DatabaseScriptableObject {
    std::vector<HalfTimeTacticEntry> data;
    DERIVED_RECORD(HalfTimeTacticsDatabase, DatabaseScriptableObject, data)

    // The first one if there is none with this id.
    const HalfTimeTacticEntry& GetData(int32_t inId) const;
};

// What the teams of a match can choose from.
void AddTactics(MatchInputs& outInputs, Databases& inDatabases);

// The lines that sum up a playing style, in the user's language.
std::vector<std::string> GetShortDescriptions(const Playstyle& inPlaystyle);
