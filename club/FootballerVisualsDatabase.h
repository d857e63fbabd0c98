#pragma once
// How footballers look and what they are called. Several looks can belong to one footballer.

#include "backend/CountryCode.h"
#include "club/Nationality.h"
#include "data/DatabaseScriptableObject.h"
#include "platform/base/Enum.h"

#include <span>

struct FootballerDatabaseEntry;

ENUM(Haircut, Bald, Crop, Short, Side, Quiff, Curls, Long, Bun)

struct FootballerVisualsDatabaseEntry {
    int32_t id = 0; // from 1: 0 in a career means that none is chosen
    int32_t dataID = 0;
    bool visualsAvailable = false; // may be drawn for a new footballer
    std::string name;
    std::string firstName;
    std::string lastName;
    std::string playfabImageKey; // of his portrait
    CountryCode countryCode = CountryCode::AF;
    Nationality::Country country = Nationality::Country::Afghanistan;
    // His look in the stadium, which matches the portrait; colours are #RRGGBB
    std::string skin = "#DDA577", hair = "#30211A";
    Haircut haircut = Haircut::Short;
    bool hasBeard = false;
    RECORD(FootballerVisualsDatabaseEntry, id, dataID, visualsAvailable, name, firstName, lastName,
           playfabImageKey, countryCode, country, skin, hair, haircut, hasBeard)

    std::string nameAccessor() const { return firstName + " " + lastName; }
};

struct FootballerVisualsDatabase : DatabaseScriptableObject {
    std::vector<FootballerVisualsDatabaseEntry> data;
    DERIVED_RECORD(FootballerVisualsDatabase, DatabaseScriptableObject, data)

    // Throws if there is none.
    const FootballerVisualsDatabaseEntry& GetFootballerData(int32_t inId) const;
    const FootballerVisualsDatabaseEntry& GetFootballerDatabaseEntry(int32_t inId) const {
        return GetFootballerData(inId);
    }
    std::vector<const FootballerVisualsDatabaseEntry*>
    GetFootballerData(std::span<const int32_t> inIds) const;

    // The look that a footballer gets from a seed: the backend and every device find the same one. Throws for
    // a footballer without a look.
    int32_t GetID(const FootballerDatabaseEntry& inEntry, int32_t inSeed) const;
};
