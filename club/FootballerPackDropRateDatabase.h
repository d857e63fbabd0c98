#pragma once
// What footballer packs hold: the chance of each pack tier, by table and by the highest league that the user
// has reached.

#include "club/FootballerTypes.h"
#include "data/DatabaseScriptableObject.h"

struct FootballerPackDropRateDatabase : DatabaseScriptableObject {
    struct FootballerPackTierDropRateEntry {
        PackTier tier = PackTier::Common;
        float rate = 0;
        RECORD(FootballerPackTierDropRateEntry, tier, rate)
    };

    // Applies from this league up to that of the next row.
    struct FootballerPackDropRateEntry {
        int32_t tier = 0;
        int32_t leagueID = 0;
        std::vector<FootballerPackTierDropRateEntry> tierEntries;
        float duplicateChance = 0;
        RECORD(FootballerPackDropRateEntry, tier, leagueID, tierEntries, duplicateChance)
    };

    // `entries` are sorted by league.
    struct FootballerPackDropTable {
        std::string id;
        std::vector<FootballerPackDropRateEntry> entries;
        RECORD(FootballerPackDropTable, id, entries)
    };

    std::vector<FootballerPackDropTable> footballerPackDropTables;
    DERIVED_RECORD(FootballerPackDropRateDatabase, DatabaseScriptableObject, footballerPackDropTables)

    struct RowOfTier {
        const FootballerPackDropRateEntry* row = nullptr; // null for an unknown table
        int32_t tier = 1;
    };
    // The row that applies to a user; the first one if the user is below its league.
    RowOfTier GetFootballerPackDropRateEntry(std::string_view inTable, int32_t inHighestLeague) const;
    // How many rows of a table a user has reached; 0 if there is no such table.
    int32_t GetFootballerPackTier(std::string_view inTable, int32_t inHighestLeague) const;
};
