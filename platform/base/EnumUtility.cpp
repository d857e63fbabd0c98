#include "platform/base/EnumUtility.h"

#include "platform/base/Log.h"

namespace GameUtility {

std::optional<int64_t> ParseEnum(const EnumType& inType, std::string_view inText) {
    int64_t result = 0;
    for (const std::string& piece : Text::Split(inText, ",")) {
        std::string_view name = Text::Trim(piece);
        auto number = inType.NumberOf(name);
        if (!number) number = Numbers::ParseInt(name);
        if (!number) return std::nullopt;
        result |= *number;
    }
    return result;
}

int64_t GetEnumFromValue(const EnumType& inType, std::string_view inText) {
    auto number = ParseEnum(inType, inText);
    if (!number) Log::Error("Could not parse " + std::string(inText) + ".");
    return number.value_or(0);
}

}
