/*
 * Picks the language, loads its text tables and turns ids into finished texts. The current
 * language and the prefix table are shared by the functions here, and LoadData rebuilds the table
 * whenever the language changes. A Localise call looks up an entry, then Fill and Walk replace its
 * placeholders, with values from LocalisationUtility::GetData or from a list in the call.
 * LocaliseWith lends a call its own values and puts the old ones back afterwards. OnStart chooses
 * the language before it loads, and only then opens the texts to the frontendText hook.
 */
#include "data/Localisation.h"

#include "Code/Criteria/StringVariableParser.h"
#include "club/CountryTag.h"
#include "data/DebugUtility.h"
#include "data/FrontendText.h"
#include "data/LocalisationUtility.h"
#include "data/SpecialStringsGenderTable.h"
#include "platform/base/Log.h"
#include "platform/base/Preferences.h"
#include "platform/base/Text.h"
#include "platform/text/Fonts.h"

#include <algorithm>
#include <tuple>

namespace Localisation {
namespace {

struct LanguageRow {
    SystemLanguage language;
    // Must equal the header of the language's column in the tables letter by letter, because the
    // reader finds the column by comparing the two.
    std::string_view column;
    std::string_view ownName;
    std::string_view locale;
    GameUtility::FigureStyle figures;
};

// A space at which a line can't wrap, so that a number or its percent sign isn't split over two
// lines.
constexpr std::string_view noBreak = "\u00A0";
constexpr GameUtility::FigureStyle points = {".", ","};
constexpr GameUtility::FigureStyle yearFirst = {",", ".", "0%", "yyyy/MM/dd", "MM/dd"};

// The first row is the fallback for a language that isn't listed. The order is also that of
// supportedLanguages, and a new row needs the array size in the header raised too, or the code
// won't compile.
constexpr LanguageRow languages[] = {
    {SystemLanguage::English, "English", "English", "en-gb", {}},
    {SystemLanguage::French, "French", "Français", "fr", {noBreak, ",", "0\u00A0%"}},
    {SystemLanguage::Italian, "Italian", "Italiano", "it", points},
    {SystemLanguage::German, "German", "Deutsch", "de", {".", ",", "0\u00A0%", "dd.MM.yyyy", "dd.MM."}},
    {SystemLanguage::Spanish, "Spanish", "Español", "es", points},
    {SystemLanguage::Portuguese, "Brasilian", "Português", "pt-br", points},
    {SystemLanguage::Polish, "Polish", "Polski", "pl", {noBreak, ",", "0%", "dd.MM.yyyy", "dd.MM"}},
    {SystemLanguage::Turkish, "Turkish", "Türkçe", "tr", {".", ",", "%0", "dd.MM.yyyy", "dd.MM"}},
    {SystemLanguage::Russian, "Russian", "Русский", "ru", {noBreak, ",", "0%", "dd.MM.yyyy", "dd.MM"}},
    {SystemLanguage::Japanese, "Japanese", "日本語", "ja", yearFirst},
    {SystemLanguage::Korean, "Korean", "한국어", "ko", yearFirst},
    {SystemLanguage::Arabic, "Arabic", "عربي", "ar", {}},
    {SystemLanguage::ChineseSimplified, "Chinese", "简体中文", "zh-cn", yearFirst},
};

// File names without folder and extension. If two tables hold the same prefix and number, the text
// of the one listed first is kept.
constexpr std::string_view tables[] = {"Boot",          "Commentary", "Dilemmas", "Frontend",
                                       "Nationalities", "Tutorial",   "Tweets",   "TwitterHandles"};
const std::string languagePreference = "Language";

SystemLanguage currentLanguage = SystemLanguage::English;
std::optional<PrefixTable> prefixTable; // empty until the first load

// Catalan borrows the Spanish row, and an unlisted language gets the English one, so there is a
// row for every input.
const LanguageRow& RowOf(SystemLanguage inLanguage) {
    if (inLanguage == SystemLanguage::Catalan) inLanguage = SystemLanguage::Spanish;
    auto row = std::find_if(std::begin(languages), std::end(languages),
                            [&](const LanguageRow& row) { return row.language == inLanguage; });
    return row != std::end(languages) ? *row : languages[0];
}

struct SplitID {
    std::string prefix;
    int32_t number;
};

// Takes the first run of digits as the number and what is left as the prefix:
// VAV_F_Frontend_10001186 gives VAV_F_Frontend_ and 10001186. This matches the reader, which cuts
// at the last underscore, only as long as prefixes hold no digit.
SplitID ExtractPrefixAndID(std::string_view inFullID) {
    constexpr std::string_view digits = "0123456789";
    size_t start = inFullID.find_first_of(digits);
    if (start == std::string_view::npos) {
        Log::Error("Trying to split id: " + std::string(inFullID));
        throw std::invalid_argument("An id without a number");
    }
    // If the digits reach the end, the search gives npos and the length is huge; substr cuts it to
    // what is there.
    std::string number(inFullID.substr(start, inFullID.find_first_not_of(digits, start) - start));
    return {Text::Replace(inFullID, number, ""), GameUtility::ConvertStringToObject<int32_t>(number)};
}

// For callers that treat an unknown prefix as an error but an unknown number as a missing text. It
// also throws before the first load.
void NeedPrefix(std::string_view inPrefix) {
    if (!prefixTable || !prefixTable->HasPrefix(inPrefix))
        throw std::out_of_range("No text table has the prefix " + std::string(inPrefix));
}

// The entry points into the table, so it must not be kept across LoadData, which destroys the old
// table.
std::optional<LocalisationEntry> Find(std::string_view inPrefix, int32_t inNumber) {
    return prefixTable ? prefixTable->Find(inPrefix, inNumber) : std::nullopt;
}

std::string_view LongestText(const LocalisationEntry& inEntry) {
    std::string_view longest;
    // Entries loaded while useLongestString was off mostly have no translations. They come out
    // empty here, and Fill then shows its NO LOC mark, until the tables are loaded again.
    if (!inEntry.textAllLanguages) return longest;
    for (auto& [language, text] : *inEntry.textAllLanguages)
        if (Text::Length(text) > Text::Length(longest)) longest = text;
    return longest;
}

std::string_view TextOf(const LocalisationEntry& inEntry) {
    return useLongestString ? LongestText(inEntry) : GetGenderText(inEntry.text);
}

std::string_view TextIn(SystemLanguage inLanguage, const LocalisationEntry& inEntry) {
    if (useLongestString) return LongestText(inEntry);
    // Tries the wanted language, then English. An entry without translations falls through to the
    // text of the current language.
    if (inEntry.textAllLanguages)
        for (SystemLanguage wanted : {inLanguage, SystemLanguage::English})
            for (auto& [language, text] : *inEntry.textAllLanguages)
                if (language == wanted) return text;
    return inEntry.text;
}

// Splits a text at its placeholders. Braces are never part of a name; text after an unclosed brace is
// dropped.
template <class OnText, class OnPlaceholder>
void Walk(std::string_view inText, OnText inOnText, OnPlaceholder inOnPlaceholder) {
    // The name is gathered over several rounds, since an opening brace inside a placeholder
    // doesn't end it: {A{B} is reported once, as AB. For Hi {A}! the calls are text Hi with its
    // space, placeholder A, text !.
    std::string name;
    bool isInside = false;
    while (true) {
        size_t brace = inText.find_first_of("{}");
        std::string_view part = inText.substr(0, brace);
        if (isInside)
            name += part;
        else
            inOnText(part);
        if (brace == std::string_view::npos) return;
        isInside = inText[brace] == '{';
        if (!isInside) {
            inOnPlaceholder(name);
            name.clear();
        }
        inText.remove_prefix(brace + 1);
    }
}

void AppendValue(const std::string& inName, std::string& ioText) {
    size_t length = ioText.size();
    LocalisationUtility::GetData(inName, ioText);
    // GetData reports nothing back, so an unchanged length is the sign of a missing value. An
    // empty value therefore shows the error mark too.
    if (ioText.size() == length) ioText += "<color=#008080ff><b>-ERROR: {" + inName + "} -</b></color>";
}

// Without vowel marks, which are only printed in school books, and with the digits that the rest of the game
// uses.
std::string PlainArabic(std::string_view inText) {
    std::string result;
    while (!inText.empty()) {
        char32_t letter = Text::TakeCharacter(inText);
        bool isDiacritic = (letter >= U'\u064B' && letter <= U'\u0652') || letter == U'\u0670';
        // Both sets of digits run from 0 to 9 in order, so the distance from the first is enough:
        // U+0663 is 3 above U+0660 and becomes 3.
        if (letter >= U'\u0660' && letter <= U'\u0669') letter = letter - U'\u0660' + U'0';
        if (!isDiacritic) Text::Append(result, letter);
    }
    return result;
}

template <class OnPlaceholder>
std::string Fill(int32_t inNumber, std::string_view inText, OnPlaceholder inAppendValue) {
    std::string result;
    // A blank text would be invisible on screen, so its number is shown instead. No placeholder is
    // visited in this case.
    if (Text::Trim(inText).empty())
        result = "<color=#008080ff><b>NO LOC: " + std::to_string(inNumber) + "</b></color>";
    else
        Walk(
            inText, [&](std::string_view part) { result += part; },
            [&](const std::string& name) { inAppendValue(name, result); });
    // Done after filling, so that digits and vowel marks inside the inserted values are converted
    // as well.
    return currentLanguage == SystemLanguage::Arabic ? PlainArabic(result) : result;
}

// Runs inLocalise with the given values in the static members of StringVariableParser. A value
// that isn't given keeps what was set before. As the members are shared, two threads must not do
// this at the same time.
template <class Localise>
std::string LocaliseWith(const GameUtility::TextValues& inValues, const Localise& inLocalise) {
    using Values = StringVariableParser;
    // A tuple of references: reading it copies the members into values, and assigning to it writes
    // them back.
    static constexpr auto current = [] {
        return std::tie(Values::intValue1, Values::intValue2, Values::stringValue1, Values::stringValue2,
                        Values::stringValue3, Values::stringValue4);
    };
    // The destructor runs after the result is made, and also when inLocalise throws. Calls can
    // therefore be nested: if an outer text has intValue1 = 3 and an inner one sets 5, the outer
    // one finds 3 again.
    struct Before {
        std::tuple<int32_t, int32_t, std::string, std::string, std::string, std::string> values = current();
        ~Before() { current() = std::move(values); }
    } before;
    if (inValues.intValue1) Values::intValue1 = *inValues.intValue1;
    if (inValues.intValue2) Values::intValue2 = *inValues.intValue2;
    if (inValues.stringValue1) Values::stringValue1 = *inValues.stringValue1;
    if (inValues.stringValue2) Values::stringValue2 = *inValues.stringValue2;
    if (inValues.stringValue3) Values::stringValue3 = *inValues.stringValue3;
    if (inValues.stringValue4) Values::stringValue4 = *inValues.stringValue4;
    return inLocalise();
}
}

const std::array<SystemLanguage, 13> supportedLanguages = [] {
    std::array<SystemLanguage, std::size(languages)> list{};
    std::transform(std::begin(languages), std::end(languages), list.begin(),
                   [](const LanguageRow& row) { return row.language; });
    return list;
}();

// RowOf answers with another language's row when it has to substitute, so the comparison fails for
// unlisted languages and for Catalan.
bool IsValidLanguage(SystemLanguage inLanguage) { return RowOf(inLanguage).language == inLanguage; }
std::string_view GetLanguageColumnName(SystemLanguage inLanguage) { return RowOf(inLanguage).column; }
std::string_view GetLanguageLocalisation(SystemLanguage inLanguage) { return RowOf(inLanguage).ownName; }
std::string_view GetLanguageLocale(SystemLanguage inLanguage) { return RowOf(inLanguage).locale; }
SystemLanguage CurrentLanguage() { return currentLanguage; }
std::string GetZendeskAutoReplyText() { return Localise(10072000); }

void OnStart() {
    if (IsValidLanguage(Device::Language())) currentLanguage = Device::Language();
    // A stored choice wins over the device's language. If nothing stored can be parsed, the
    // language from the step before stays.
    if (auto chosen =
            GameUtility::ParseEnum(EnumTypeOf<SystemLanguage>(), Preferences::GetText(languagePreference)))
        currentLanguage = static_cast<SystemLanguage>(*chosen);
    LoadData();

    // Lets code such as GameUtility::Enumerate reach the texts without including this module. It
    // is set after LoadData, so not at all if a table throws.
    GameUtility::frontendText = [](int32_t number, const GameUtility::TextValues& values) {
        return Localise(number, values);
    };
}

// Works from currentLanguage, which must be set before the call. Fonts and figure style change
// along with the texts. Views from earlier entries are invalid afterwards.
void LoadData() {
    Fonts::SetLanguage(GetLanguageLocale(currentLanguage));
    GameUtility::figureStyle = RowOf(currentLanguage).figures;
    prefixTable.emplace();
    for (std::string_view table : tables)
        LocalisationReader::LoadFromFile(Text::Join({{folder, std::string(table), ".csv"}}, ""),
                                         currentLanguage, *prefixTable);
}

void SetCurrentLanguage(SystemLanguage inLanguage, bool inSaveToPlayerPrefs) {
    // Saved before the early return: a user may pick the language that is already in use because
    // of the device, and that choice has to be stored too.
    if (inSaveToPlayerPrefs) Preferences::SetText(languagePreference, NameOf(inLanguage));
    if (inLanguage == currentLanguage) return;
    currentLanguage = inLanguage;
    // Listeners of OnLanguageChange fetch their texts again, so the new table must be in place
    // before the event is raised.
    LoadData();
    OnLanguageChange();
    UpdateLanguageTag();
}

void UpdateLanguageTag() {
    if (services.sendLanguageTag)
        services.sendLanguageTag("Language_" + NameOf(currentLanguage), NameOf(Device::Language()));
}

void UpdateCountryTag(Nationality::Country inCountry) {
    const std::string own = GetCountryTag(inCountry);
    if (services.sendCountryTag) services.sendCountryTag(own);
    if (!services.profileTags) return;
    bool hasChanged = false;
    // A reference, so the edits below change the cached profile itself.
    std::vector<std::string>& tags = services.profileTags();
    for (std::string& tag : tags) {
        size_t start = tag.find("Country");
        if (start == tag.npos) continue;
        // What stands before the word is kept and the rest is replaced: premium_Country_Old
        // becomes premium_ followed by the new tag.
        tag = tag.substr(0, start) + own;
        hasChanged = true;
    }
    if (!hasChanged) tags.push_back(own);
}

std::string Localise(std::string_view inPrefix, int32_t inNumber) {
    if (!prefixTable) return std::string(inPrefix);
    auto entry = Find(inPrefix, inNumber);
    // An unknown text shows its prefix, while one that is stored but blank gets the NO LOC mark
    // from Fill.
    return Fill(inNumber, entry ? TextOf(*entry) : inPrefix, AppendValue);
}

std::string Localise(int32_t inFrontendNumber, const GameUtility::TextValues& inValues) {
    return LocaliseWith(inValues, [&] { return Localise(inFrontendNumber); });
}

std::string Localise(std::string_view inFullID, const GameUtility::TextValues& inValues) {
    return LocaliseWith(inValues, [&] { return Localise(inFullID); });
}

std::string Localise(int32_t inFrontendNumber) { return Localise(frontendPrefix, inFrontendNumber); }

// Values go by position and the names in the braces are ignored: {A} beat {B} with X and Y gives X
// beat Y. Too few values throw, spare ones are ignored, and an unknown number gives an empty text.
std::string Localise(std::string_view inPrefix, int32_t inNumber,
                     std::span<const std::string> inSpecialStrings) {
    NeedPrefix(inPrefix);
    auto entry = Find(inPrefix, inNumber);
    if (!entry) return {};
    auto value = inSpecialStrings.begin();
    return Fill(inNumber, TextOf(*entry), [&](const std::string& name, std::string& text) {
        if (value == inSpecialStrings.end()) throw std::out_of_range("There is no value for {" + name + "}");
        text += *value++;
    });
}

std::string Localise(int32_t inFrontendNumber, SystemLanguage inLanguage,
                     const GameUtility::TextValues& inValues) {
    auto entry = Find(frontendPrefix, inFrontendNumber);
    std::string_view text = entry ? GetGenderText(TextIn(inLanguage, *entry)) : frontendPrefix;
    return LocaliseWith(inValues, [&] { return Fill(inFrontendNumber, text, AppendValue); });
}

std::string Localise(std::string_view inFullID) {
    // Ids contain an underscore, so ordinary text leaves here without an exception or a log entry.
    // Text such as My_Team gets further, fails for want of a number and is returned by the handler
    // below.
    if (inFullID.find('_') == std::string_view::npos) return std::string(inFullID);
    try {
        SplitID id = ExtractPrefixAndID(inFullID);
        return Localise(id.prefix, id.number);
    } catch (const std::exception& exception) {
        DebugUtility::LogExceptionSilent("Localisation Error:" + std::string(inFullID), exception);
        return std::string(inFullID);
    }
}

std::string Localise(const EnumType& inType, int64_t inNumber) {
    auto* attribute = GameUtility::GetAttribute<LocalisationIDAttribute>(inType, inNumber);
    SplitID id = ExtractPrefixAndID(
        attribute ? attribute->ID : inType.NameOf(inNumber) + "<size=10> enum not localised </size>");
    return Localise(id.prefix, id.number);
}

std::vector<std::string> ExtractLocalisedSpecialStrings(std::string_view inPrefix, int32_t inNumber) {
    std::vector<std::string> values;
    auto entry = Find(inPrefix, inNumber);
    if (!entry) {
        Log::Error("Could not find data for key: " + std::to_string(inNumber));
        return values;
    }
    // Adds one value for each placeholder, repeated ones included, because the overload that takes
    // special strings uses up one value each time.
    Walk(
        GetGenderText(entry->text), [](std::string_view) {},
        [&](const std::string& name) { AppendValue(name, values.emplace_back()); });
    return values;
}

// An id without any digit throws instead of giving false.
bool HasID(std::string_view inFullID) {
    SplitID id = ExtractPrefixAndID(inFullID);
    return Find(id.prefix, id.number).has_value();
}

std::string GetText(std::string_view inFullID) {
    SplitID id = ExtractPrefixAndID(inFullID);
    NeedPrefix(id.prefix);
    auto entry = Find(id.prefix, id.number);
    return std::string(entry ? entry->text : inFullID);
}

LocalisationEntry GetEntry(std::string_view inFullID) {
    // Allows a call before OnStart; the tables are then loaded in the language set at that moment.
    if (!prefixTable) LoadData();
    SplitID id = ExtractPrefixAndID(inFullID);
    auto entry = Find(id.prefix, id.number);
    if (!entry) throw std::out_of_range("There is no text " + std::string(inFullID));
    return *entry;
}

std::vector<LocalisationEntry> GetTextEntries() {
    if (!prefixTable) LoadData();
    return prefixTable->GetTextEntries();
}

}
