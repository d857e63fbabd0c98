#pragma once

#include <compare>
#include <string>
#include <string_view>

// Sorts country names, and finds the letter that each is listed under, as readers of the current language
// expect it.
namespace CountryIndex {

std::strong_ordering Compare(std::string_view inA, std::string_view inB);
// É is listed under E, ガーナ under カ, and 中国 under Z in Chinese.
std::string GetLetter(std::string_view inName);

}
