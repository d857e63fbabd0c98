#pragma once
// The field types of the records in TrevastEvents.h. They say whether the receiver needs a field and how long
// its text may be. Fields that were never set aren't sent.

#include "platform/base/Json.h"

#include <cstddef>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

enum class FieldUse : bool { Extra, Needed };

template <class T, FieldUse use, size_t longest> struct EventField {
    EventField() = default;
    template <class U>
    requires(std::constructible_from<T, U> && !std::same_as<std::remove_cvref_t<U>, EventField>)
        EventField(U&& inValue)
        : value(T(std::forward<U>(inValue))) {}

    std::optional<T> value;
};
// The longest text in UTF-16 units; 0 for any.
template <class T, size_t longest = 0> using Needed = EventField<T, FieldUse::Needed, longest>;
template <class T, size_t longest = 0> using Extra = EventField<T, FieldUse::Extra, longest>;

// An event as its record describes it.
struct DescribedEvent {
    struct Field {
        std::string_view name;
        bool isSet;
        Json value; // a default value if it isn't set
        bool isNeeded;
        size_t longest;
    };

    // The object that the receiver gets: "video_id" for VideoId.
    std::string Serialize() const;
    // What the game's own log gets: every field under its own name, and whether it was set.
    Json ToClientLog() const;
    // The fields that are missing or too long. The event is sent all the same.
    std::vector<std::string> FindFaults() const;

    std::string_view className;
    std::string_view type;
    std::vector<Field> fields;
};

namespace EventFieldDetail {

std::string_view TakeName(std::string_view& ioNames);

template <class T> Json ToJson(const T& inValue) { return inValue; }
Json ToJson(double inValue); // 1 and not 1.0
Json ToJson(const std::vector<std::string>& inTexts);

template <class T, FieldUse use, size_t longest>
DescribedEvent::Field Describe(std::string_view inName, const EventField<T, use, longest>& inField) {
    return {inName, inField.value.has_value(), ToJson(inField.value.value_or(T{})), use == FieldUse::Needed,
            longest};
}

}

#define TREVAST_EVENT(Class, type, ...)                                                                      \
    DescribedEvent Describe() const {                                                                        \
        [[maybe_unused]] std::string_view names = #__VA_ARGS__;                                              \
        return {#Class, type, DescribeFields(names __VA_OPT__(, ) __VA_ARGS__)};                             \
    }                                                                                                        \
    template <class... Fields>                                                                               \
    static std::vector<DescribedEvent::Field> DescribeFields([[maybe_unused]] std::string_view ioNames,      \
                                                             const Fields&... inFields) {                    \
        /* Braces keep the order. */                                                                         \
        return {EventFieldDetail::Describe(EventFieldDetail::TakeName(ioNames), inFields)...};               \
    }
