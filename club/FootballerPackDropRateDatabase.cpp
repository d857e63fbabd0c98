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
            if (entry.leagueID > inHighestLeague) break;
            tier++;
        }
        break;
    }
    return tier;
}
