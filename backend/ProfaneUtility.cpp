/*
 * Checks typed names against two word lists, masks the words it finds and explains to the user why
 * a name is refused. Load fills the static lists and has to run first: until then they are empty,
 * so no name counts as profane. The profanity checks all go through IsProfaneNameReturnString,
 * which strips invisible characters, asks the allowed list and only then searches for the words.
 * DescribeProblem joins that result with the checks of length and appearance.
 */
#include "backend/ProfaneUtility.h"

#include "data/Localisation.h"
#include "platform/base/EngineRandom.h"
#include "platform/base/Files.h"
#include "platform/base/RecordJson.h"
#include "platform/base/Text.h"
#include "platform/text/Fonts.h"
#include "platform/text/RichText.h"

#include <algorithm>
#include <utf8proc.h>

namespace {

// One byte each, so that the size of the mask in GetMask is also its number of characters.
constexpr std::string_view sanitizedCharacters = "%$@#!?&";

std::vector<std::string> ReadList(const std::string& inName) {
    auto file = Files::Read("content/Data/" + inName + ".json");
    if (!file) throw std::runtime_error("The list " + inName + " is missing");
    auto list = FromJsonText<std::vector<std::string>>(AsText(*file), JsonForm::Plain);
    if (!list) throw std::runtime_error("The list " + inName + " is empty");
    return *list;
}

std::string GetMask(size_t inLength) {
    std::string mask;
    while (mask.size() < inLength)
        mask += sanitizedCharacters[static_cast<size_t>(
            EngineRandom::Range(0, static_cast<int32_t>(sanitizedCharacters.size())))];
    return mask;
}

}

void ProfaneUtility::Load() {
    profaneWords = ReadList("ProfanityList");
    allowedNames = ReadList("AllowedList");
    std::erase(profaneWords, ""); // an empty word would match every name
}

// Compares whole names: an entry "Abc Town" lets "abc town" pass, but not "Abc Town FC".
bool ProfaneUtility::IsNameOnAllowedList(std::string_view inValue) {
    return std::ranges::any_of(allowedNames,
                               [&](const auto& name) { return Text::EqualsIgnoringCase(name, inValue); });
}

bool ProfaneUtility::IsProfaneName(std::string_view inName) {
    std::string word;
    return IsProfaneNameReturnString(inName, word);
}

bool ProfaneUtility::IsProfaneNameReturnString(std::string_view inName, std::string& outProfaneString) {
    outProfaneString.clear();
    const std::string name = RemoveInvisible(inName);
    if (IsNameOnAllowedList(name)) return false;
    // The first match in the order of the list wins, and is returned as the list spells it, not as
    // the name does.
    auto word = std::ranges::find_if(
        profaneWords, [&](const auto& each) { return Text::ContainsIgnoringCase(name, each); });
    if (word == profaneWords.end()) return false;
    outProfaneString = *word;
    return true;
}

bool ProfaneUtility::IsProfaneName(std::string_view inString, std::string& outSanitizedName) {
    outSanitizedName = inString;
    if (!IsProfaneName(inString)) return false;
    // The search goes through the unmasked copy, so that overlapping words are all found. As a
    // mask is as long as its word, places in the copy also fit the masked name: with "abc" and
    // "cd" in "abcd", the first masks places 0 to 2, the second 2 and 3.
    const std::string name = outSanitizedName = RemoveInvisible(inString);
    for (const std::string& word : profaneWords) {
        auto place = Find(name, word);
        if (!place) continue;
        size_t length = Text::Length(word);
        outSanitizedName = Text::First(outSanitizedName, *place) + GetMask(length) +
                           Text::Slice(outSanitizedName, *place + length);
    }
    return true;
}

ProfaneUtility::Result ProfaneUtility::IsAllowableUserName(std::string_view inName) {
    size_t length = Text::Length(Text::Trim(inName)); // as it is stored
    // Three invisible characters have a valid length, hence the test for blanks. Length goes
    // first, so a profane name that is too long gives IncorrectLength.
    if (length < MIN_NAME_LENGTH || length > MAX_NAME_LENGTH || IsBlank(inName))
        return Result::IncorrectLength;
    return IsProfaneName(inName) ? Result::Profane : Result::Okay;
}

bool ProfaneUtility::HasTags(std::string_view inName) {
    // A tag that is read leaves no characters of its own, while a shown one does, so the counts
    // differ if there is one.
    auto count = [&](RichText::Tags tags) { return RichText::Parse(inName, tags).characters.size(); };
    return count(RichText::Tags::Read) != count(RichText::Tags::Shown);
}

bool ProfaneUtility::KeepsItsPlace(std::string_view inName) {
    while (!inName.empty()) {
        char32_t character = Text::TakeCharacter(inName);
        auto category = utf8proc_category(static_cast<utf8proc_int32_t>(character));
        bool turns = (character >= 0x202A && character <= 0x202E) || // embeddings and overrides
                     (character >= 0x2066 && character <= 0x2069);   // isolates
        if (turns || category == UTF8PROC_CATEGORY_CC || category == UTF8PROC_CATEGORY_ZL ||
            category == UTF8PROC_CATEGORY_ZP)
            return false;
    }
    return true;
}

bool ProfaneUtility::CanBeShown(std::string_view inName) {
    return Fonts::CanShow(inName) && !HasTags(inName) && KeepsItsPlace(inName);
}

std::string ProfaneUtility::RemoveInvisible(std::string_view inName) {
    std::string visible;
    while (!inName.empty()) {
        char32_t character = Text::TakeCharacter(inName);
        if (!utf8proc_get_property(static_cast<utf8proc_int32_t>(character))->ignorable)
            Text::Append(visible, character);
    }
    return visible;
}

// Invisible characters go first, as one at the edge could keep the spaces behind it from being
// trimmed.
bool ProfaneUtility::IsBlank(std::string_view inName) { return Text::Trim(RemoveInvisible(inName)).empty(); }

std::string ProfaneUtility::DescribeProblem(std::string_view inName) {
    Result result = IsAllowableUserName(inName);
    bool canBeShown = CanBeShown(inName);
    if (result == Result::Okay && canBeShown) return "";
    // Only one reason is given, and one about appearance outranks the others. The last case covers
    // names that are too short or blank.
    int32_t reason = !canBeShown                                          ? 10018014
                     : result == Result::Profane                          ? 10001419
                     : Text::Length(Text::Trim(inName)) > MAX_NAME_LENGTH ? 10001417
                                                                          : 10001418;
    return Localisation::Localise(10001416) + " - " + Localisation::Localise(reason);
}

std::optional<size_t> ProfaneUtility::Find(std::string_view inName, std::string_view inWord) {
    std::string name = Text::Upper(inName);
    size_t place = name.find(Text::Upper(inWord));
    if (place == std::string::npos) return std::nullopt;
    // The search gives a place in bytes, but callers cut by characters: in "ÄÖAB", "AB" is at byte
    // 4 and place 2.
    return Text::Length(std::string_view(name).substr(0, place));
}
