#pragma once
// Rounds numbers, formats them as text and parses them. The texts are the same in every language: a point for
// decimals, commas for thousands.

#include <cmath>
#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>

namespace Numbers {

// Rounds toward zero. Throws if the value is too large or not a number, such as 0 / 0.
inline int32_t Truncate(double inValue) {
    if (!(inValue > -2147483649.0 && inValue < 2147483648.0))
        throw std::range_error("The value fits in no whole number");
    return static_cast<int32_t>(inValue);
}
// Rounds to the nearest, halves to the even neighbour; throws as Truncate does.
inline int32_t Round(double inValue) { return Truncate(std::nearbyint(inValue)); }

// The fewest digits that read back as the same number: 0.1, 3, 1E+16.
std::string ToText(float inValue);
std::string ToText(double inValue);

// By a pattern such as "#,##0.##", "+#;-#;0" or "0,,.0m": "0" is a digit that is always written, "#" one that
// is written only if needed. A comma between them groups thousands, each comma after the last whole digit
// divides by 1000, "%" multiplies by 100. ";" separates the patterns for positive, negative and zero values.
// Anything else is written as it is. "P0" is a whole percentage, "45 %". Halves of the shortest decimal form
// are rounded away from zero: 0.35 becomes 0.4.
std::string Format(float inValue, std::string_view inPattern);
std::string Format(double inValue, std::string_view inPattern);
std::string Format(int32_t inValue, std::string_view inPattern);
std::string Format(int64_t inValue, std::string_view inPattern);

// The whole text has to be the number, except for spaces around it. nullopt if it isn't, or if the number is
// too large.
std::optional<int32_t> ParseInt(std::string_view inText);
std::optional<int64_t> ParseLong(std::string_view inText);
std::optional<float> ParseFloat(std::string_view inText);
std::optional<double> ParseDouble(std::string_view inText);

}
