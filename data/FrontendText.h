#pragma once
// What the formatting of numbers and times needs from the user's language: words of the frontend table, and
// number and date formats. `Localisation` fills this in.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace GameUtility {

// The values of a text's placeholders, by their names.
struct TextValues {
    std::optional<int32_t> intValue1;
    std::optional<int32_t> intValue2;
    std::optional<std::string> stringValue1;
    std::optional<std::string> stringValue2;
    std::optional<std::string> stringValue3;
    std::optional<std::string> stringValue4;
};

inline std::function<std::string(int32_t inNumber, const TextValues& inValues)> frontendText;

struct FigureStyle {
    std::string_view groups = ","; // between groups of three digits
    std::string_view decimals = ".";
    std::string_view percent = "0%"; // a pattern of Numbers::Format, as the dates are of DateTime::ToText
    std::string_view date = "dd/MM/yyyy";
    std::string_view dayAndMonth = "dd/MM";
};
inline FigureStyle figureStyle;
}
