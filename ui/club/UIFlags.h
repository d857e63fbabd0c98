#pragma once
// The flags of countries: of people by their nationality, of users by the country code of where they play
// from. content/UIFlags.xml says which country belongs to each code.

#include "backend/CountryCode.h"
#include "club/Nationality.h"
#include "platform/device/Device.h"
#include "platform/ui/Sprite.h"

struct UIFlags {
    // Read on first use. Throws if the file is missing or broken.
    static const UIFlags& Instance();

    Sprite GetFlag(Nationality::Country inCountry) const; // the British one for Count
    Sprite GetFlag(CountryCode inCode) const;
    Nationality::Country GetCountryFromCode(CountryCode inCode) const;
    Sprite GetFlagForLanguage(SystemLanguage inLanguage) const; // the British one for most

    // A code with a flag of its own, because it isn't among the nationalities.
    struct OwnFlag {
        CountryCode code = CountryCode::Unknown;
        Sprite flag;
        RECORD(OwnFlag, code, flag)
    };
    std::vector<Nationality::Country> countryToCode; // by CountryCode
    std::vector<OwnFlag> ownFlags;
    RECORD(UIFlags, countryToCode, ownFlags)
};
