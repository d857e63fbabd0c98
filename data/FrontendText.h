#pragma once
// What numbers and times take from the player's language: words of the frontend table, and how figures are
// written. `Localisation` fills this in.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>
#include <string_view>

namespace GameUtility {

// What the text shows beside its words, by the names under which texts ask for it.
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
