/*
 * Builds the name tables of an enumeration from the source text of its values, numbering them as
 * C++ does: from 0, each one more than the last unless a number is given. The constructor sorts
 * copies of the list by number and by name, and NameOf and NumberOf search them by halving. The
 * names are views into the text passed in, so that text has to outlive the object.
 */
#include "platform/base/Enum.h"

#include <algorithm>
#include <charconv>
#include <stdexcept>

namespace {

std::string_view Trimmed(std::string_view inText) {
    size_t from = inText.find_first_not_of(" \t\n\\");
    if (from == std::string_view::npos) return {};
    return inText.substr(from, inText.find_last_not_of(" \t\n\\") - from + 1);
}

// "delete_" becomes "delete"; a name that is just "_" stays.
std::string_view WithoutGuard(std::string_view inName) {
    return inName.size() > 1 && inName.back() == '_' ? inName.substr(0, inName.size() - 1) : inName;
}

}

EnumType::EnumType(const char* inName, const char* inValues) : mName(inName) {
    std::string_view rest = inValues;
    int64_t next = 0;
    // Also ends the loop after a trailing comma.
    while (!Trimmed(rest).empty()) {
        size_t comma = std::min(rest.find(','), rest.size());
        std::string_view entry = Trimmed(rest.substr(0, comma));
        rest.remove_prefix(std::min(comma + 1, rest.size()));

        size_t equals = entry.find('=');
        std::string_view name = Trimmed(entry.substr(0, equals));
        if (equals != std::string_view::npos) {
            std::string_view number = Trimmed(entry.substr(equals + 1));
            // Reads decimal digits with an optional minus, straight into `next`. The whole text
            // has to be used up: "0x10" stops at the x and is then looked up as a name, without
            // success.
            auto [end, error] = std::from_chars(number.data(), number.data() + number.size(), next);
            if (error != std::errc() || end != number.data() + number.size()) {
                auto earlier = std::find_if(mValues.begin(), mValues.end(), [&](const Value& value) {
                    return value.name == WithoutGuard(number);
                });
                if (earlier == mValues.end())
                    throw std::logic_error(
                        "An enumeration's number has to be a literal or an earlier value: " +
                        std::string(mName) + "::" + std::string(entry));
                next = earlier->number;
            }
        }
        // "A, B = 4, C" gives 0, 4 and 5.
        mValues.push_back({WithoutGuard(name), next++});
    }

    mPositions = mValues;
    auto unsignedOrder = [](const Value& a, const Value& b) {
        return static_cast<uint64_t>(a.number) < static_cast<uint64_t>(b.number);
    };
    // Being stable, the sort keeps values with equal numbers in written order, and `unique` keeps
    // the first. So NameOf answers with the name that was written first.
    std::stable_sort(mPositions.begin(), mPositions.end(), unsignedOrder);
    auto sameNumber = [](const Value& a, const Value& b) { return a.number == b.number; };
    mPositions.erase(std::unique(mPositions.begin(), mPositions.end(), sameNumber), mPositions.end());

    mByName = mValues;
    std::stable_sort(mByName.begin(), mByName.end(),
                     [](const Value& a, const Value& b) { return a.name < b.name; });
}

std::string EnumType::NameOf(int64_t inNumber) const {
    auto before = [](const Value& value, uint64_t number) {
        return static_cast<uint64_t>(value.number) < number;
    };
    // The search has to compare as unsigned, like the sort; with signed comparison, negative
    // numbers wouldn't be found.
    auto found =
        std::lower_bound(mPositions.begin(), mPositions.end(), static_cast<uint64_t>(inNumber), before);
    return found != mPositions.end() && found->number == inNumber ? std::string(found->name)
                                                                  : std::to_string(inNumber);
}

std::optional<int64_t> EnumType::NumberOf(std::string_view inName) const {
    auto before = [](const Value& value, std::string_view name) { return value.name < name; };
    auto found = std::lower_bound(mByName.begin(), mByName.end(), inName, before);
    // lower_bound gives the first name that isn't smaller, which may be another one. Case counts.
    if (found == mByName.end() || found->name != inName) return std::nullopt;
    return found->number;
}
