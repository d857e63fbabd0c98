#pragma once
// Where adverts need the user's consent.

#include "platform/base/Record.h"

struct GDPR_CountriesDatabase {
    struct CountryData {
        std::string region;
        std::string code; // ISO 3166-1, two letters
        RECORD(CountryData, region, code)
    };
    // How services tell where somebody is.
    struct CountryOuter {
        std::optional<CountryData> country;
        RECORD(CountryOuter, country)
    };

    std::vector<CountryData> countries;
    RECORD(GDPR_CountriesDatabase, countries)

    static const GDPR_CountriesDatabase& Get();
    bool HasCountry(std::string_view inIsoCode) const;
};
