/*
 * Counts the rows of a drop table that a user's highest league has reached, and uses that count as
 * the tier that picks the row.
 */
#include "club/FootballerPackDropRateDatabase.h"

RECORD_TYPE(FootballerPackDropRateDatabase)
RECORD_TYPE(FootballerPackDropRateDatabase::FootballerPackTierDropRateEntry)
RECORD_TYPE(FootballerPackDropRateDatabase::FootballerPackDropRateEntry)
RECORD_TYPE(FootballerPackDropRateDatabase::FootballerPackDropTable)

int32_t FootballerPackDropRateDatabase::GetFootballerPackTier(std::string_view inTable,
                                                              int32_t inHighestLeague) const {
    int32_t tier = 0;
    for (const FootballerPackDropTable& table : footballerPackDropTables) {
        if (table.id != inTable) continue;
        for (const FootballerPackDropRateEntry& entry : table.entries) {
            // Relies on the rows being sorted: with leagues 1, 3 and 5, a highest league of 4
            // gives tier 2.
            if (entry.leagueID > inHighestLeague) break;
            tier++;
        }
        break;
    }
    return tier;
}

FootballerPackDropRateDatabase::RowOfTier
FootballerPackDropRateDatabase::GetFootballerPackDropRateEntry(std::string_view inTable,
                                                               int32_t inHighestLeague) const {
    // Raised to 1 so that the index below can't go under 0. An unknown or empty table is caught
    // before indexing.
    int32_t tier = std::max(1, GetFootballerPackTier(inTable, inHighestLeague));
    auto table = std::ranges::find(footballerPackDropTables, inTable, &FootballerPackDropTable::id);
    if (table == footballerPackDropTables.end() || table->entries.empty()) return {};
    return {&table->entries[static_cast<size_t>(tier - 1)], tier};
}
