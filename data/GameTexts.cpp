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

std::string FirstCharacter(std::string_view inText) {
    std::string result;
    if (!inText.empty()) Text::Append(result, Text::TakeCharacter(inText));
    return result;
}

}

std::string CalculateShortName(std::string_view inName) {
    std::vector<std::string> words = Text::Split(inName, " ", Text::Pieces::NotEmpty);
    if (words.size() < 2) return Text::First(inName, 3);

    std::string initials;
    for (const std::string& word : words)
        initials += Text::Trim(FirstCharacter(word));
    size_t length = Text::Length(initials);
    if (length > 2) return initials;
    if (Text::Length(words.back()) > 2) return initials + Text::Slice(words.back(), 1, 3 - length);
    return Text::First(inName, 3);
}

std::string Enumerate(const std::string& inFirst, const std::string& inSecond) {
    constexpr int32_t bothText = 10025804;
    return frontendText(bothText, {.stringValue1 = inFirst, .stringValue2 = inSecond});
}

std::optional<std::vector<int32_t>> GetIntArrayFromString(std::string_view inText) {
    if (inText == "NULL") return std::nullopt;
    std::vector<int32_t> numbers;
    for (const std::string& piece : Text::Split(inText, ";")) {
        auto number = Numbers::ParseInt(piece);
        if (!number) Log::Info("GameUtility.GetIntArrayFromString: Couldn't convert value to int: " + piece);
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
        int32_t diagonal = row[0]++;
        for (size_t i = 0; i < target.size(); i++) {
            int32_t changed = diagonal + (letter == target[i] ? 0 : 1);
            diagonal = row[i + 1];
            row[i + 1] = std::min({changed, row[i] + 1, diagonal + 1});
        }
    }
    return row.back();
}

}
