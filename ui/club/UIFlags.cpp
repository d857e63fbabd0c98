/*
 * Turns a nationality, a country code or a language into a flag. Codes and languages are mapped to
 * a country first, unless a code has a flag of its own, and the country's number then picks a
 * sprite from the database. The tables for codes are read once and shared by all callers.
 */
#include "ui/club/UIFlags.h"

#include "club/PeopleDatabases.h"
#include "data/Databases.h"
#include "platform/ui/FieldReader.h"

RECORD_TYPE(UIFlags)
RECORD_TYPE(UIFlags::OwnFlag)

using Nationality::Country;

const UIFlags& UIFlags::Instance() {
    // If reading throws, the instance stays unset and the next call tries again.
    static const auto instance = ReadContent<UIFlags>("UIFlags.xml");
    return instance;
}

Sprite UIFlags::GetFlag(Country inCountry) const {
    const std::vector<std::string>& flags = Databases::Get().countrySpritesDatabase->countrySprites;
    // The cast makes a negative number huge, so the one comparison below catches both ends of the
    // range.
    auto place = static_cast<size_t>(Number(inCountry));
    return Sprite(flags.at(place < flags.size() ? place : static_cast<size_t>(Number(Country::UK))));
}

Sprite UIFlags::GetFlag(CountryCode inCode) const {
    auto own = std::ranges::find(ownFlags, inCode, &OwnFlag::code);
    return own != ownFlags.end() ? own->flag : GetFlag(GetCountryFromCode(inCode));
}

Country UIFlags::GetCountryFromCode(CountryCode inCode) const {
    // The code's number is the place in the list, so the list must follow the order of the enum. A
    // code past its end throws.
    return countryToCode.at(static_cast<size_t>(Number(inCode)));
}

Sprite UIFlags::GetFlagForLanguage(SystemLanguage inLanguage) const {
    static constexpr std::pair<SystemLanguage, Country> countries[] = {
        {SystemLanguage::Catalan, Country::Spain},           {SystemLanguage::Spanish, Country::Spain},
        {SystemLanguage::French, Country::France},           {SystemLanguage::German, Country::Germany},
        {SystemLanguage::Italian, Country::Italy},           {SystemLanguage::Japanese, Country::Japan},
        {SystemLanguage::Korean, Country::SouthKorea},       {SystemLanguage::Polish, Country::Poland},
        {SystemLanguage::Portuguese, Country::Portugal},     {SystemLanguage::Russian, Country::Russia},
        {SystemLanguage::Turkish, Country::Turkey},          {SystemLanguage::Arabic, Country::SaudiArabia},
        {SystemLanguage::ChineseSimplified, Country::China},
    };
    auto country = std::ranges::find(countries, inLanguage, &std::pair<SystemLanguage, Country>::first);
    return GetFlag(country != std::end(countries) ? country->second : Country::UK);
}
