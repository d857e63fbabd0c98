#pragma once
// Enumerations that know their names:
//
//     ENUM(Weather, Sunny, Rainy, Snowy = 5)                at namespace level
//     struct Match { CLASS_ENUM(State, None, Running) };    inside a class
//
// A number after "=" is a literal or the name of an earlier value; a value that repeats a number is a second
// name for it. A name that C++ reserves is written with a "_" at its end, which isn't part of its text.
//
// A long enumeration that many headers mention, but whose values few files use, is split between two headers:
//
//     enum class Screen : int32_t;                          in the header that everybody includes
//     const EnumType& DescribeEnum(Screen);
//     ENUM_VALUES(Screen, Home, Squad, Store)               in a header of its own
//     ENUM_NAMES(Screen)                                    in a .cpp

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

class EnumType {
public:
    struct Value {
        std::string_view name;
        int64_t number;
    };

    EnumType(const char* inName, const char* inValues);

    std::string_view Name() const { return mName; }
    // As written, second names included.
    const std::vector<Value>& Values() const { return mValues; }
    // Each number once, sorted as unsigned numbers, so that -1 comes last.
    const std::vector<Value>& Positions() const { return mPositions; }

    // The number's digits if no value has this number.
    std::string NameOf(int64_t inNumber) const;
    std::optional<int64_t> NumberOf(std::string_view inName) const;

private:
    std::string_view mName;
    std::vector<Value> mValues;
    std::vector<Value> mPositions;
    std::vector<Value> mByName;
};

#define ENUM_WITH(Linkage, Name, Number, ...)                                                                \
    enum class Name : Number { __VA_ARGS__ };                                                                \
    Linkage const EnumType& DescribeEnum(Name) {                                                             \
        static const EnumType type(#Name, #__VA_ARGS__);                                                     \
        return type;                                                                                         \
    }

#define ENUM(Name, ...) ENUM_WITH(inline, Name, int32_t, __VA_ARGS__)
#define CLASS_ENUM(Name, ...) ENUM_WITH(friend, Name, int32_t, __VA_ARGS__)

template <class T> inline constexpr const char* enumValues = nullptr;
#define ENUM_VALUES(Name, ...)                                                                               \
    enum class Name : int32_t { __VA_ARGS__ };                                                               \
    template <> inline constexpr const char* enumValues<Name> = #__VA_ARGS__;
#define ENUM_NAMES(Name)                                                                                     \
    const EnumType& DescribeEnum(Name) {                                                                     \
        static const EnumType type(#Name, enumValues<Name>);                                                 \
        return type;                                                                                         \
    }

template <class T>
concept NamedEnum = std::is_enum_v<T> && requires(T value) {
    DescribeEnum(value);
};

template <NamedEnum T> const EnumType& EnumTypeOf() { return DescribeEnum(T{}); }

template <class T>
requires std::is_enum_v<T>
constexpr auto Number(T inValue) { return static_cast<std::underlying_type_t<T>>(inValue); }

template <NamedEnum T> std::string NameOf(T inValue) {
    return EnumTypeOf<T>().NameOf(static_cast<int64_t>(inValue));
}

template <NamedEnum T> std::optional<T> ValueOf(std::string_view inName) {
    auto number = EnumTypeOf<T>().NumberOf(inName);
    return number ? std::optional(static_cast<T>(*number)) : std::nullopt;
}
