#pragma once
// Every text that the player reads, by its id: a prefix and a number. Placeholders such as {String1} or
// {PlayerTeam_Name} take their values from the call and from the running game; what a post or a comment is
// about stands in StringVariableParser.
//
//     Localisation::Localise(10001598, {.intValue1 = 3}); // "3 days ago"
//
// Texts are in reading order, in Arabic as well: who draws them shapes and orders the letters.

#include "club/Nationality.h"
#include "data/FrontendText.h"
#include "data/LocalisationReader.h"
#include "platform/base/EnumUtility.h"
#include "platform/base/Event.h"

#include <array>
#include <functional>

// The full id of an enumeration value's text, and of a shorter one where that may have no room.
struct LocalisationIDAttribute {
    std::string ID, shortID;
};

namespace Localisation {

// Languages

// In the order in which the player sees them.
extern const std::array<SystemLanguage, 13> supportedLanguages;
bool IsValidLanguage(SystemLanguage inLanguage);

// Chooses the player's language, or else the device's, and loads the texts. Throws if a table is missing or
// broken.
void OnStart();
SystemLanguage CurrentLanguage();
void SetCurrentLanguage(SystemLanguage inLanguage, bool inSaveToPlayerPrefs);
// Once the texts are those of the new language.
inline Event<> OnLanguageChange;

// In the tables; what the speakers call it; its code, such as "pt-br".
std::string_view GetLanguageColumnName(SystemLanguage inLanguage);
std::string_view GetLanguageLocalisation(SystemLanguage inLanguage);
std::string_view GetLanguageLocale(SystemLanguage inLanguage);

// Tell the backend, so that others can write to this user in his language.
void UpdateLanguageTag();
void UpdateCountryTag(Nationality::Country inCountry);
// What others do for it.
struct Services {
    std::function<void(const std::string& languageTag, const std::string& systemLanguage)> sendLanguageTag;
    std::function<void(const std::string& countryTag)> sendCountryTag;
    std::function<std::vector<std::string>&()> profileTags; // of the user's cached profile
};
inline Services services;

// Texts

constexpr std::string_view frontendPrefix = "VAV_F_Frontend_";

// The prefix where there is no such text.
std::string Localise(std::string_view inPrefix, int32_t inNumber);
std::string Localise(int32_t inFrontendNumber);
// With values for this text alone: those of a text that it becomes a part of stay as they are.
std::string Localise(int32_t inFrontendNumber, const GameUtility::TextValues& inValues);
// With these values in the places of the placeholders, one after the other.
std::string Localise(std::string_view inPrefix, int32_t inNumber,
                     std::span<const std::string> inSpecialStrings);
// For another user. Only invitations are kept in all languages; others come in the current one.
std::string Localise(int32_t inFrontendNumber, SystemLanguage inLanguage,
                     const GameUtility::TextValues& inValues = {});
// By the full id, which comes back if it is none: plain texts pass through.
std::string Localise(std::string_view inFullID);
std::string Localise(std::string_view inFullID, const GameUtility::TextValues& inValues);

std::string Localise(const EnumType& inType, int64_t inNumber);
template <NamedEnum T> std::string Localise(T inValue) {
    return Localise(EnumTypeOf<T>(), static_cast<int64_t>(inValue));
}

// The placeholders' values now, to be handed in when the text is shown later.
std::vector<std::string> ExtractLocalisedSpecialStrings(std::string_view inPrefix, int32_t inNumber);

bool HasID(std::string_view inFullID);
// As stored, with its placeholders; the id where there is none.
std::string GetText(std::string_view inFullID);
// Throws where there is none.
LocalisationEntry GetEntry(std::string_view inFullID);
std::vector<LocalisationEntry> GetTextEntries();

// The support desk's first answer.
std::string GetZendeskAutoReplyText();

// Reads all tables anew.
void LoadData();
inline std::string folder = "content/Data/Localisation/";
// To test layouts: the longest translation of each text, from the next load on.
inline bool useLongestString = false;
}
