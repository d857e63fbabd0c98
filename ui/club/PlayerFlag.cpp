/*
 * Finds a user's country from the tags of their profile, and the flag from that country or,
 * without such a tag, from the first country code that is known.
 */
#include "ui/club/PlayerFlag.h"

#include "backend/CountryCode.h"
#include "club/CountryTag.h"
#include "ui/club/UIFlags.h"

using Nationality::Country;

Country GetCountryEnum(const std::optional<PlayerProfileModel>& inProfile) {
    if (!inProfile) return Country::UK;
    Country country = Country::Count;
    // Tags that can't be read as a country leave the value alone; of several that can, the last
    // one counts.
    for (const std::string& tag : inProfile->tags)
        country = ReadCountryTag(tag).value_or(country);
    return country;
}

std::optional<Sprite> GetCountryFlag(const std::optional<PlayerProfileModel>& inProfile) {
    if (!inProfile) return std::nullopt;
    Country country = GetCountryEnum(inProfile);
    if (country != Country::Count) return UIFlags::Instance().GetFlag(country);
    for (const std::string& name : inProfile->countryCodes)
        if (auto code = ValueOf<CountryCode>(name)) return UIFlags::Instance().GetFlag(*code);
    return std::nullopt;
}
