#include "data/Databases.h"

#include "app/App.h"
#include "match/session/TacticsDatabases.h"

Databases& Databases::Get() {
    if (App::instance) return *App::instance->databases;
    static Databases own;
    return own;
}

void Databases::LoadDatabases() {
    mentalitiesDatabase.Get();
    halfTimeTacticsDatabase.Get();
}
