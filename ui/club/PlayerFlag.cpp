#include "ui/club/PlayerFlag.h"

#include "backend/CountryCode.h"
#include "club/CountryTag.h"
#include "ui/club/UIFlags.h"

using Nationality::Country;

Country GetCountryEnum(const std::optional<PlayerProfileModel>& inProfile) {
    if (!inProfile) return Country::Count;
    for (const std::string& tag : inProfile->tags)
        if (auto country = ReadCountryTag(tag)) return *country;
    return Country::Count;
}

std::optional<Sprite> GetCountryFlag(const std::optional<PlayerProfileModel>& inProfile) {
    Country country = GetCountryEnum(inProfile);
    if (country != Country::Count) return UIFlags::Instance().GetFlag(country);
    if (!inProfile) return std::nullopt;
    for (const std::string& name : inProfile->countryCodes)
        if (auto code = ValueOf<CountryCode>(name)) return UIFlags::Instance().GetFlag(*code);
    return std::nullopt;
}
