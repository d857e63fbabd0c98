#pragma once

#include <compare>
#include <string>
#include <string_view>

// The order and the letters in which readers of the current language look for a country.
namespace CountryIndex {

std::strong_ordering Compare(std::string_view inA, std::string_view inB);
// É stands under E, ガーナ under カ, and 中国 under Z in Chinese.
std::string GetLetter(std::string_view inName);

}
