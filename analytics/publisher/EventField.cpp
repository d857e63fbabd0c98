/*
 * Turns the fields of a described event into what leaves the game and what stays in it. The field
 * names arrive as one string, the macro's arguments as written, and are cut off it one by one in
 * field order. Only the text for the receiver changes them to snake case and leaves out unset
 * fields; the log and the list of faults keep the names as declared.
 */
#include "analytics/publisher/EventField.h"

#include "platform/base/Text.h"

#include <cctype>
#include <cmath>

namespace {

// A capital at the start adds no underscore, and a run of capitals is split letter by letter:
// UserID becomes user_i_d.
std::string InSnakeCase(std::string_view inName) {
    std::string text;
    for (char letter : inName) {
        bool isCapital = std::isupper(static_cast<unsigned char>(letter));
        if (isCapital && !text.empty()) text += '_';
        text += static_cast<char>(std::tolower(static_cast<unsigned char>(letter)));
    }
    return text;
}

}

// Shortens ioNames, so that the next call finds the next name: "A, B" returns "A" and leaves " B",
// whose space is trimmed then. The last name has no comma and leaves ioNames empty.
std::string_view EventFieldDetail::TakeName(std::string_view& ioNames) {
    size_t end = ioNames.find(',');
    std::string_view name = ioNames.substr(0, end);
    ioNames.remove_prefix(end == std::string_view::npos ? ioNames.size() : end + 1);
    return Text::Trim(name);
}

Json EventFieldDetail::ToJson(double inValue) {
    constexpr double exact = 1e15; // beyond it numbers are written with an exponent
    // The limit also keeps infinity, which equals its own truncation, out of the cast to an
    // integer.
    if (inValue == std::trunc(inValue) && std::abs(inValue) < exact) return static_cast<int64_t>(inValue);
    return inValue;
}

Json EventFieldDetail::ToJson(const std::vector<std::string>& inTexts) {
    return Json::Array(inTexts.begin(), inTexts.end());
}

std::string DescribedEvent::Serialize() const {
    Json::Object members;
    for (const Field& field : fields)
        if (field.isSet) members.push_back({InSnakeCase(field.name), field.value});
    return Json(std::move(members)).ToText(Json::Letters::Ascii);
}

Json DescribedEvent::ToClientLog() const {
    Json::Object members;
    for (const Field& field : fields) {
        members.push_back({std::string(field.name), field.value});
        members.push_back({"Is" + std::string(field.name) + "Set", field.isSet});
    }
    return members;
}

std::vector<std::string> DescribedEvent::FindFaults() const {
    std::vector<std::string> faults;
    for (const Field& field : fields) {
        std::string name = "Field '" + std::string(field.name) + "' ";
        if (field.isNeeded && !field.isSet) faults.push_back(name + "is required but wasn't set");
        // A limit of 0 ends the check early, so Text() is asked only of fields that have a limit.
        if (field.longest && Text::Length(field.value.Text()) > field.longest)
            faults.push_back(name + "is too big, maximum size is " + std::to_string(field.longest));
    }
    return faults;
}
