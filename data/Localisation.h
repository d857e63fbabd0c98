#pragma once
// Every text that the user reads, by its id: a prefix and a number. Placeholders such as {String1} or
// {PlayerTeam_Name} take their values from the call and from the running game; the subject of a post or a
// comment is set in StringVariableParser.
//
//     Localisation::Localise(10001598, {.intValue1 = 3}); // "3 days ago"
//
// Texts are in reading order, also in Arabic: the code that draws them shapes and orders the letters.

#include "club/Nationality.h"
#include "data/FrontendText.h"
#include "data/LocalisationReader.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Event.h"

#include <array>
#include <functional>

// The full id of the text for an enumeration value, and of a shorter one for where there is little room.
struct LocalisationIDAttribute {
    std::string ID, shortID;
};

namespace Localisation {

// Languages

// In the order in which they are shown to the user.
extern const std::array<SystemLanguage, 13> supportedLanguages;
bool IsValidLanguage(SystemLanguage inLanguage);

// Selects the user's chosen language, or else the device's, and loads the texts. Throws if a table is missing
// or broken.
void OnStart();
SystemLanguage CurrentLanguage();
void SetCurrentLanguage(SystemLanguage inLanguage, bool inSaveToPlayerPrefs);
// Raised once the texts of the new language are loaded.
inline Event<> OnLanguageChange;

// The language's name in the tables, its name in the language itself, and its code, such as "pt-br".
std::string_view GetLanguageColumnName(SystemLanguage inLanguage);
std::string_view GetLanguageLocalisation(SystemLanguage inLanguage);
std::string_view GetLanguageLocale(SystemLanguage inLanguage);

// Tell the backend, so that others can write to this user in the right language.
void UpdateLanguageTag();
void UpdateCountryTag(Nationality::Country inCountry);
// What the app provides for it.
struct Services {
    std::function<void(const std::string& languageTag, const std::string& systemLanguage)> sendLanguageTag;
    std::function<void(const std::string& countryTag)> sendCountryTag;
    std::function<std::vector<std::string>&()> profileTags; // of the user's cached profile
};
inline Services services;

// Texts

constexpr std::string_view frontendPrefix = "VAV_F_Frontend_";

// Returns the prefix if there is no such text.
std::string Localise(std::string_view inPrefix, int32_t inNumber);
std::string Localise(int32_t inFrontendNumber);
// With values for this text alone. If it becomes part of another text, that one's values aren't affected.
std::string Localise(int32_t inFrontendNumber, const GameUtility::TextValues& inValues);
// Replaces the placeholders by these values, in order.
std::string Localise(std::string_view inPrefix, int32_t inNumber,
                     std::span<const std::string> inSpecialStrings);
// In another user's language. Only invitations are kept in all languages; other texts come in the current
// one.
std::string Localise(int32_t inFrontendNumber, SystemLanguage inLanguage,
                     const GameUtility::TextValues& inValues = {});
// By the full id. A text that isn't an id is returned unchanged.
std::string Localise(std::string_view inFullID);
std::string Localise(std::string_view inFullID, const GameUtility::TextValues& inValues);

std::string Localise(const EnumType& inType, int64_t inNumber);
template <NamedEnum T> std::string Localise(T inValue) {
    return Localise(EnumTypeOf<T>(), static_cast<int64_t>(inValue));
}

// The current values of the placeholders, to be passed in when the text is shown later.
std::vector<std::string> ExtractLocalisedSpecialStrings(std::string_view inPrefix, int32_t inNumber);

bool HasID(std::string_view inFullID);
// As stored, with its placeholders; the id if there is no such text.
std::string GetText(std::string_view inFullID);
// Throws if there is no such text.
LocalisationEntry GetEntry(std::string_view inFullID);
std::vector<LocalisationEntry> GetTextEntries();

// The automatic reply of the support desk.
std::string GetZendeskAutoReplyText();

// Reads all tables again.
void LoadData();
inline std::string folder = "content/Data/Localisation/";
// To test layouts: the longest translation of each text, from the next load on.
inline bool useLongestString = false;
}
