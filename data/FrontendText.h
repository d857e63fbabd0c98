#pragma once
// Where the texts for numbers and times get their words from: the frontend table in the player's language.
// `Localisation` fills this in at start.

#include <cstdint>
#include <functional>
#include <optional>
#include <string>

namespace GameUtility {

// What the text shows beside its words, by the names under which texts ask for it.
struct TextValues {
    std::optional<int32_t> intValue1;
    std::optional<std::string> stringValue1;
    std::optional<std::string> stringValue2;
};

inline std::function<std::string(int32_t inNumber, const TextValues& inValues)> frontendText;
// Between groups of three digits where digits are appended.
inline char numberGroupSeparator = ',';

}
