/*
 * Turns the held value into a text or a number by visiting the variant with a handler for each
 * type. The two conversions treat none differently: it has no text and throws, but counts as 0 in
 * comparisons by size.
 */
#include "Code/Criteria/CriteriaValue.h"

#include "platform/base/Numbers.h"

#include <stdexcept>

namespace {

// Joins lambdas into one callable, so that overload resolution picks the handler by the type held.
template <class... Cases> struct Overloaded : Cases... { using Cases::operator()...; };

}

std::string CriteriaValue::ToText() const {
    return std::visit(Overloaded{[](std::monostate) -> std::string { throw MissingTarget(); },
                                 [](bool value) -> std::string { return value ? "True" : "False"; },
                                 [](int32_t value) { return std::to_string(value); },
                                 [](int64_t value) { return std::to_string(value); },
                                 [](float value) { return Numbers::ToText(value); },
                                 [](double value) { return Numbers::ToText(value); },
                                 [](const std::string& value) { return value; },
                                 [](const EnumValue& value) { return value.type->NameOf(value.number); },
                                 [](const Object&) -> std::string {
                                     throw std::logic_error("An object of the game is no text");
                                 }},
                      mValue);
}

std::optional<float> CriteriaValue::ToNumber() const {
    using Number = std::optional<float>;
    // The handlers with an exact type win over the auto one, which is left with bool, the
    // integers, float and double. An enumeration counts by its number, not its name.
    return std::visit(
        Overloaded{[](std::monostate) -> Number { return 0.0f; },
                   [](const std::string& value) -> Number { return Numbers::ParseFloat(value); },
                   [](const EnumValue& value) -> Number { return static_cast<float>(value.number); },
                   [](const Object&) -> Number { return std::nullopt; },
                   [](auto value) -> Number { return static_cast<float>(value); }},
        mValue);
}
