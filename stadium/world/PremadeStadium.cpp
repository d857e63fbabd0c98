/*
 * Finds a stadium's entry by its ID in a database that is loaded once, and turns the file named
 * there into the same kind of record that a club's stadium has, so the scene shows either in the
 * same way.
 */
#include "stadium/world/PremadeStadium.h"

#include "data/Database.h"

#include <algorithm>

RECORD_TYPE(PremadeStadiumEntry)
RECORD_TYPE(PremadeStadiumDatabase)
RECORD_TYPE(PremadeStadium)

const PremadeStadiumDatabase& PremadeStadiumDatabase::Get() {
    static Database<PremadeStadiumDatabase> shipped{"PremadeStadiumDatabase"};
    return *shipped;
}

const PremadeStadiumEntry* PremadeStadiumDatabase::GetEntry(int32_t inID) const {
    auto found = std::ranges::find(entries, inID, &PremadeStadiumEntry::id);
    return found == entries.end() ? nullptr : &*found;
}

StadiumUserData PremadeStadium::Read(const PremadeStadiumEntry& inEntry) {
    Database<PremadeStadium> file{inEntry.path.c_str()};
    StadiumUserData record;
    record.seed = file->seed;
    record.urbanValue = file->urbanValue;
    record.biome = file->biome;
    record.sectionData = file->stands;
    // The file holds no pitch. Without this default one, SetupStands would leave the last pitch.
    record.pitchData = std::make_shared<StadiumPitchUserData>();
    return record;
}
