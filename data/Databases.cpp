#include "data/Databases.h"

#include "match/session/TacticsDatabases.h"

void Databases::LoadDatabases() {
    mentalitiesDatabase.Get();
    halfTimeTacticsDatabase.Get();
}
