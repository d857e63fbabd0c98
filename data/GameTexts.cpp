/*
 * Makes display texts from names and enumeration values, reads number lists and measures how alike
 * two texts are. The functions keep no state between calls: the name functions share
 * FirstCharacter, and the similarity is built on the edit distance. Enumerate gets its pattern
 * through the frontendText hook, which Localisation::OnStart points at the loaded tables.
 */
#include "data/GameTexts.h"

#include "data/FrontendText.h"
#include "platform/base/Log.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <limits>
#include <numeric>

namespace GameUtility {
namespace {

bool IsUpper(char inLetter) { return inLetter >= 'A' && inLetter <= 'Z'; }
bool IsLower(char inLetter) { return inLetter >= 'a' && inLetter <= 'z'; }

std::string FirstCharacter(std::string_view inText) {
    std::string result;
    if (!inText.empty()) Text::Append(result, Text::TakeCharacter(inText));
    return result;
}

}

std::string GetReverseCamelCaseString(std::string_view inText) {
    std::string result;
    for (size_t i = 0; i < inText.size(); i++) {
        char last = i > 0 ? inText[i - 1] : ' ';
        char letter = inText[i];
        // A capital starts a word after anything but a capital, or when a small letter follows it.
        // So a run of capitals stays whole: FACup becomes FA Cup.
        bool startsWord =
            IsUpper(letter) && (!IsUpper(last) || (i + 1 < inText.size() && IsLower(inText[i + 1])));
        bool endsWord = (IsUpper(last) || IsLower(last)) && !IsUpper(letter) && !IsLower(letter);
        if (i > 0 && (startsWord || endsWord)) result += ' ';
        result += letter;
    }
    return result;
}

std::string GetTruncatedFullName(std::string_view inFirstName, std::string_view inLastName) {
    if (Text::Trim(inFirstName).empty()) return std::string(inLastName);
    return Text::Fill("{0}. {1}", {FirstCharacter(inFirstName), inLastName});
}

std::string Enumerate(const std::string& inFirst, const std::string& inSecond) {
    constexpr int32_t bothText = 10025804;
    return frontendText(bothText, {.stringValue1 = inFirst, .stringValue2 = inSecond});
}

std::string CalculateShortName(std::string_view inName) {
    std::vector<std::string> words = Text::Split(inName, " ", Text::Pieces::NotEmpty);
    if (words.size() < 2) return Text::First(inName, 3);
    std::string initials;
    for (const std::string& word : words)
        initials += FirstCharacter(word);
    size_t length = Text::Length(initials);
    if (length > 2) return initials;
    // Two initials are filled up to three with the second letter of the last word: Goldmere United
    // gives GU and n, so GUn. In Goldmere FC the last word is too short, which leaves Gol.
    if (Text::Length(words.back()) > 2) return initials + Text::Slice(words.back(), 1, 3 - length);
    return Text::First(inName, 3);
}

std::optional<std::vector<int32_t>> GetIntArrayFromString(std::string_view inText) {
    if (inText == "NULL") return std::nullopt;
    std::vector<int32_t> numbers;
    for (const std::string& piece : Text::Split(inText, ";")) {
        auto number = Numbers::ParseInt(piece);
        if (!number) Log::Info("GameUtility.GetIntArrayFromString: Couldn't convert value to int: " + piece);
        // A bad piece keeps its place, so that later numbers don't move up: 3;x;5 gives 3, 0, 5.
        numbers.push_back(number.value_or(0));
    }
    return numbers;
}

int32_t ComputeLevenshteinDistance(std::string_view inSource, std::string_view inTarget) {
    std::u16string source = Text::Units(inSource);
    std::u16string target = Text::Units(inTarget);
    // One row of the table at a time: the distances from the source so far to each start of the target.
    std::vector<int32_t> row(target.size() + 1);
    std::iota(row.begin(), row.end(), 0);
    for (char16_t letter : source) {
        // The inner loop overwrites the cell up and to the left, so its old value is carried along
        // here. For ab against b the row goes from 0 1 to 1 1 to 2 1, and the last cell, 1, is the
        // distance.
        int32_t diagonal = row[0]++;
        for (size_t i = 0; i < target.size(); i++) {
            int32_t changed = diagonal + (letter == target[i] ? 0 : 1);
            diagonal = row[i + 1];
            row[i + 1] = std::min({changed, row[i] + 1, diagonal + 1});
        }
    }
    return row.back();
}

float CalculateSimilarity01(std::string_view inSource, std::string_view inTarget) {
    // This also keeps two empty texts from dividing by zero. Texts that differ score at most 1:
    // cat and cut give 1 - 1/3, about 0.67.
    if (inSource == inTarget) return std::numeric_limits<float>::max();
    auto longer = static_cast<float>(std::max(Text::Length(inSource), Text::Length(inTarget)));
    return 1 - static_cast<float>(ComputeLevenshteinDistance(inSource, inTarget)) / longer;
}

}
