#pragma once
// Reads enumeration values from texts, and attaches attributes to single values:
//
//     struct LocalisationIDAttribute { std::string ID; };
//     static const bool named = GameUtility::SetAttributes<Currency, LocalisationIDAttribute>({
//         {Currency::Money, {"VAV_F_Frontend_10000001"}},
//     });                                                               // in one .cpp
//     GameUtility::GetAttribute<LocalisationIDAttribute>(Currency::Money)->ID

#include "platform/base/Enum.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

#include <initializer_list>
#include <map>
#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>

namespace GameUtility {

// By name (case matters), by number, or several of these separated by commas, whose bits are combined.
std::optional<int64_t> ParseEnum(const EnumType& inType, std::string_view inText);

template <NamedEnum T> bool CanParseEnumFromValue(std::string_view inText) {
    return ParseEnum(EnumTypeOf<T>(), inText).has_value();
}

// A text that does not parse is logged as an error and gives the value 0.
int64_t GetEnumFromValue(const EnumType& inType, std::string_view inText);
template <NamedEnum T> T GetEnumFromValue(std::string_view inText) {
    return static_cast<T>(GetEnumFromValue(EnumTypeOf<T>(), inText));
}

// Converts a text to an enumeration value, a number, a bool or a text. Throws std::invalid_argument if it
// can't.
template <class T> T ConvertStringToObject(const std::string& inText) {
    std::optional<T> value;
    if constexpr (NamedEnum<T>) {
        if (auto number = ParseEnum(EnumTypeOf<T>(), inText)) value = static_cast<T>(*number);
    } else if constexpr (std::is_same_v<T, int32_t>) {
        value = Numbers::ParseInt(inText);
    } else if constexpr (std::is_same_v<T, int64_t>) {
        value = Numbers::ParseLong(inText);
    } else if constexpr (std::is_same_v<T, float>) {
        value = Numbers::ParseFloat(inText);
    } else if constexpr (std::is_same_v<T, double>) {
        value = Numbers::ParseDouble(inText);
    } else if constexpr (std::is_same_v<T, bool>) {
        if (Text::EqualsIgnoringCase(inText, "true")) value = true;
        if (Text::EqualsIgnoringCase(inText, "false")) value = false;
    } else {
        value = inText;
    }
    if (!value) throw std::invalid_argument("\"" + inText + "\" can't be converted");
    return *value;
}

template <class Attribute> std::map<std::pair<const EnumType*, int64_t>, Attribute>& Attributes() {
    static std::map<std::pair<const EnumType*, int64_t>, Attribute> attributes;
    return attributes;
}

template <NamedEnum T, class Attribute>
bool SetAttributes(std::initializer_list<std::pair<T, Attribute>> inAttributes) {
    for (auto& [value, attribute] : inAttributes)
        Attributes<Attribute>()[{&EnumTypeOf<T>(), static_cast<int64_t>(value)}] = attribute;
    return true;
}

// Null if there is none.
template <class Attribute> const Attribute* GetAttribute(const EnumType& inType, int64_t inNumber) {
    auto found = Attributes<Attribute>().find({&inType, inNumber});
    return found != Attributes<Attribute>().end() ? &found->second : nullptr;
}
template <class Attribute, NamedEnum T> const Attribute* GetAttribute(T inValue) {
    return GetAttribute<Attribute>(EnumTypeOf<T>(), static_cast<int64_t>(inValue));
}

}
