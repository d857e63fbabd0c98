/*
 * Gives access to the shipped list of countries and looks up a country by its code.
 */
#include "economy/GDPR_CountriesDatabase.h"

#include "data/Database.h"

#include <algorithm>

RECORD_TYPE(GDPR_CountriesDatabase)
RECORD_TYPE(GDPR_CountriesDatabase::CountryData)
RECORD_TYPE(GDPR_CountriesDatabase::CountryOuter)

const GDPR_CountriesDatabase& GDPR_CountriesDatabase::Get() {
    // Created by the first call and shared by all later ones.
    static Database<GDPR_CountriesDatabase> shipped{"GDPR_CountriesDatabase"};
    return *shipped;
}

bool GDPR_CountriesDatabase::HasCountry(std::string_view inIsoCode) const {
    // The comparison is exact, so "de" doesn't find "DE".
    return std::ranges::find(countries, inIsoCode, &CountryData::code) != countries.end();
}
