#pragma once
// Texts made from names, and small text utilities. Letters are counted as in platform/base/Text.h.

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace GameUtility {

// "Goldmere, England", with the comma of the user's language.
std::string Enumerate(const std::string& inFirst, const std::string& inSecond);

// The name of an enumeration's value as words: SuperLeagueCup is Super League Cup, Round16 is Round 16.
std::string GetReverseCamelCaseString(std::string_view inText);

// J. Smith, or the last name alone.
std::string GetTruncatedFullName(std::string_view inFirstName, std::string_view inLastName);

// A club's name in about three letters: its initials, or else its first letters.
std::string CalculateShortName(std::string_view inName);

// Whole numbers separated by semicolons; nullopt for "NULL". Anything that isn't a number counts as 0.
std::optional<std::vector<int32_t>> GetIntArrayFromString(std::string_view inText);

// The smallest number of letters to insert, remove or change.
int32_t ComputeLevenshteinDistance(std::string_view inSource, std::string_view inTarget);
// 1 minus the distance divided by the length of the longer text. The largest float for equal texts.
float CalculateSimilarity01(std::string_view inSource, std::string_view inTarget);

}
