#pragma once
// Texts made from names, and small work on texts. Letters are counted as in platform/base/Text.h.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace GameUtility {

// Of a club: its initials, filled up from its last word, or the start of its only word.
std::string CalculateShortName(std::string_view inName);

// "Goldmere, England", with the comma of the player's language.
std::string Enumerate(const std::string& inFirst, const std::string& inSecond);

// Whole numbers between semicolons; none for "NULL". What is no number counts as 0.
std::optional<std::vector<int32_t>> GetIntArrayFromString(std::string_view inText);

// The least number of letters to insert, take out or change.
int32_t ComputeLevenshteinDistance(std::string_view inSource, std::string_view inTarget);
}
