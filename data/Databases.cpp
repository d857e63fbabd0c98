/*
 * Hands out the current set of databases and loads two of them early.
 */
#include "data/Databases.h"

#include "match/session/TacticsDatabases.h"

Databases& Databases::Get() {
    if (ofTheApp) return *ofTheApp;
    static Databases own;
    return own;
}

void Databases::LoadDatabases() {
    mentalitiesDatabase.Get();
    halfTimeTacticsDatabase.Get();
}
