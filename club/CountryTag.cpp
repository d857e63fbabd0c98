/*
 * Writes a country's number into a tag and reads it back, so renumbering the countries would
 * change what existing tags mean.
 */
#include "club/CountryTag.h"

#include "platform/base/Numbers.h"

using Nationality::Country;

std::string GetCountryTag(Country inCountry) { return "Country_" + std::to_string(Number(inCountry)); }

std::optional<Country> ReadCountryTag(std::string_view inTag) {
    if (inTag.find("Country") == inTag.npos) return std::nullopt;
    auto number = Numbers::ParseLong(inTag.substr(inTag.find('_') + 1));
    // Count itself is no country.
    if (!number || *number < 0 || *number >= Number(Country::Count)) return std::nullopt;
    return static_cast<Country>(*number);
}
