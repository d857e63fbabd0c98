#pragma once
// The flags of countries: of people by their country, of users by where they play from. content/UIFlags.xml
// says which country stands for each of the latter.

#include "backend/CountryCode.h"
#include "club/Nationality.h"
#include "platform/device/Device.h"
#include "platform/ui/Sprite.h"

struct UIFlags {
    // Read on first use. Throws if the file is missing or broken.
    static const UIFlags& Instance();

    Sprite GetFlag(Nationality::Country inCountry) const; // the British one for what is no country
    Sprite GetFlag(CountryCode inCode) const;
    Nationality::Country GetCountryFromCode(CountryCode inCode) const;
    Sprite GetFlagForLanguage(SystemLanguage inLanguage) const; // the British one for most

    // With a flag of its own, though nobody has it as his country.
    struct OwnFlag {
        CountryCode code = CountryCode::Unknown;
        Sprite flag;
        RECORD(OwnFlag, code, flag)
    };
    std::vector<Nationality::Country> countryToCode; // by CountryCode
    std::vector<OwnFlag> ownFlags;
    RECORD(UIFlags, countryToCode, ownFlags)
};
