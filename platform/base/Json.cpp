/*
 * Reads JSON texts into Json values, writes them back and gives access to their contents. For
 * reading, nlohmann's parser finds the tokens and calls JsonBuilder, which hangs each value into
 * the innermost open array or object. Writing walks the finished tree recursively and appends to a
 * single string. Errors in the text and requests for the wrong kind both end in a JsonError.
 */
#include "platform/base/Json.h"

#include "platform/base/Text.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <nlohmann/json.hpp>

// Receives the parser's events and builds the value from them.
struct JsonBuilder {
    using number_integer_t = int64_t;
    using number_unsigned_t = uint64_t;
    using number_float_t = double;
    using string_t = std::string;
    using binary_t = std::vector<uint8_t>;

    // Stays null until the first value arrives. The values after that go into the containers that
    // `open` points to.
    Json root;
    // The arrays and objects that are still open. Pointers stay valid: only the innermost one grows.
    std::vector<Json*> open;
    std::string name; // of the member whose value comes next

    // Puts the value where the text has it and returns its final place, which Open needs to
    // remember a container that is still to be filled.
    Json& Add(Json inValue) {
        if (open.empty()) return root = std::move(inValue);
        if (auto* items = std::get_if<Json::Array>(&open.back()->mValue))
            return items->emplace_back(std::move(inValue));
        // Open pushes nothing but arrays and objects, so what isn't an array here is an object.
        // Its key event came just before and has set `name`.
        auto& members = std::get<Json::Object>(open.back()->mValue);
        return members.emplace_back(Json::Member{std::move(name), std::move(inValue)}).value;
    }
    bool Open(Json inEmpty) {
        // Checked before adding: with 200 containers open, the 201st throws.
        if (open.size() == Json::deepest) throw JsonError("The JSON text is nested too deeply");
        open.push_back(&Add(std::move(inEmpty)));
        return true;
    }
    bool Close() {
        open.pop_back();
        return true;
    }

    // The handlers return true to tell the parser to go on.
    bool null() { return Add(nullptr), true; }
    bool boolean(bool inValue) { return Add(inValue), true; }
    bool number_integer(int64_t inValue) { return Add(inValue), true; }
    // The parser reports whole numbers without a minus sign here. Json's constructor still stores
    // those that fit as Int, so 12 is an Int and only numbers above the int64_t range become UInt.
    bool number_unsigned(uint64_t inValue) { return Add(inValue), true; }
    bool number_float(double inValue, const std::string&) { return Add(inValue), true; }
    bool string(std::string& inValue) { return Add(std::move(inValue)), true; }
    bool binary(binary_t&) { return false; } // can't occur in a text
    bool start_array(size_t) { return Open(Json::Array()); }
    bool end_array() { return Close(); }
    bool start_object(size_t) { return Open(Json::Object()); }
    bool end_object() { return Close(); }
    bool key(std::string& inName) {
        name = std::move(inName);
        return true;
    }
    // Throws instead of returning false, so a broken text can't leave Parse with a half-built
    // value.
    [[noreturn]] bool parse_error(size_t inPosition, const std::string&, const nlohmann::json::exception&) {
        throw JsonError("The text stops being JSON at character " + std::to_string(inPosition));
    }
};

namespace {

// std::to_chars writes the shortest digits that read back as the same number; 32 characters hold
// the longest int64_t, uint64_t or double. A double of 1.0 is written as "1" and is an Int when
// parsed again, which Number() accepts as well.
template <class T> void WriteNumber(T inValue, std::string& outText) {
    char digits[32];
    outText.append(digits, std::to_chars(digits, digits + sizeof digits, inValue).ptr);
}

void WriteEscaped(char16_t inUnit, std::string& outText) {
    constexpr char digits[] = "0123456789abcdef";
    outText += "\\u";
    for (int shift = 12; shift >= 0; shift -= 4)
        outText += digits[inUnit >> shift & 15];
}

// Each round takes three runs from the front: plain ASCII, non-ASCII, and ASCII that needs
// escaping. A run may be empty, but every letter belongs to one of the three, so each round
// shortens the text and the loop ends.
void WriteText(std::string_view inText, Json::Letters inLetters, std::string& outText) {
    // Both lists must keep the same order: a line feed is at place 4 in the first, and place 4 of
    // the second is 'n'.
    constexpr std::string_view special = "\"\\\b\f\n\r\t", marks = "\"\\bfnrt";
    auto isAscii = [](char letter) { return static_cast<uint8_t>(letter) < 0x80; };
    // On ARM a char is never negative, so comparing with ' ' alone wouldn't exclude non-ASCII letters.
    auto isPlain = [&](char letter) {
        return isAscii(letter) && letter >= ' ' && letter != '"' && letter != '\\';
    };
    // Removes and returns the leading letters for which the test holds.
    auto take = [&](auto holds) {
        auto end = std::find_if_not(inText.begin(), inText.end(), holds);
        std::string_view run(inText.begin(), end);
        inText.remove_prefix(run.size());
        return run;
    };

    outText += '"';
    while (!inText.empty()) {
        outText += take(isPlain);
        std::string_view foreign = take([&](char letter) { return !isAscii(letter); });
        if (inLetters == Json::Letters::Ascii) {
            Text::EachUnit(foreign, [&](char16_t unit) { WriteEscaped(unit, outText); });
        } else {
            while (!foreign.empty())
                Text::Append(outText, Text::TakeCharacter(foreign));
        }
        for (char letter : take([&](char letter) { return isAscii(letter) && !isPlain(letter); })) {
            size_t place = special.find(letter);
            if (place == special.npos)
                WriteEscaped(static_cast<char16_t>(letter), outText);
            else
                (outText += '\\') += marks[place];
        }
    }
    outText += '"';
}

// Calls itself for items and members. Parse limits how deep its values are nested, but values put
// together in code aren't checked here.
void WriteValue(const Json& inValue, Json::Letters inLetters, std::string& outText) {
    switch (inValue.GetKind()) {
    case Json::Kind::Null:
        outText += "null";
        break;
    case Json::Kind::Bool:
        outText += inValue.Bool() ? "true" : "false";
        break;
    case Json::Kind::Int:
        WriteNumber(inValue.Whole(), outText);
        break;
    case Json::Kind::UInt:
        WriteNumber(inValue.UnsignedWhole(), outText);
        break;
    case Json::Kind::Double:
        if (std::isfinite(inValue.Number()))
            WriteNumber(inValue.Number(), outText);
        else
            outText += "null";
        break;
    case Json::Kind::Text:
        WriteText(inValue.Text(), inLetters, outText);
        break;
    case Json::Kind::Array:
        outText += '[';
        for (const Json& item : inValue.Items()) {
            // The first item is known by its address, so commas stand only between items.
            if (&item != inValue.Items().data()) outText += ',';
            WriteValue(item, inLetters, outText);
        }
        outText += ']';
        break;
    case Json::Kind::Object:
        outText += '{';
        // Members of the same name are all written, in their order, though Find sees just the
        // last.
        for (const Json::Member& member : inValue.Members()) {
            if (&member != inValue.Members().data()) outText += ',';
            WriteText(member.name, inLetters, outText);
            outText += ':';
            WriteValue(member.value, inLetters, outText);
        }
        outText += '}';
        break;
    }
}

}

// Goes through the float's shortest text. Widening 0.1f directly would give 0.10000000149011612,
// but its text "0.1" read as a double gives 0.1. Infinity and NaN are simply widened.
Json::Json(float inValue) {
    double value = inValue;
    if (std::isfinite(inValue)) {
        char digits[32];
        auto end = std::to_chars(digits, digits + sizeof digits, inValue).ptr;
        std::from_chars(digits, end, value);
    }
    mValue = value;
}

Json Json::Parse(std::string_view inText) {
    JsonBuilder builder;
    // The result needs no check, because parse_error throws. By default sax_parse also treats text
    // behind the value as an error.
    nlohmann::json::sax_parse(inText, &builder);
    return std::move(builder.root);
}

std::string Json::ToText(Letters inLetters) const {
    std::string text;
    WriteValue(*this, inLetters, text);
    return text;
}

// A 5 is stored as Int and has to be accepted here too. A negative Int goes on to As, which finds
// no uint64_t and throws.
uint64_t Json::UnsignedWhole() const {
    if (GetKind() == Kind::Int && Whole() >= 0) return static_cast<uint64_t>(Whole());
    return As<uint64_t>("a whole number from 0 on");
}

// Whole numbers beyond 2^53 may be rounded: 9007199254740993 becomes 9007199254740992.
double Json::Number() const {
    if (GetKind() == Kind::Int) return static_cast<double>(Whole());
    if (GetKind() == Kind::UInt) return static_cast<double>(UnsignedWhole());
    return As<double>("a number");
}

// Searches from the back, so {"a":1,"a":2} gives 2 for "a". The pointer leads into this value's
// own members and is lost when they change or go.
const Json* Json::Find(std::string_view inName) const {
    const Object* members = std::get_if<Object>(&mValue);
    if (!members) return nullptr;
    for (auto member = members->rbegin(); member != members->rend(); ++member)
        if (member->name == inName) return &member->value;
    return nullptr;
}

void Json::Refuse(const char* inWanted) const {
    // Indexed by the variant's position, so the names must follow the order of Kind. Int and UInt
    // share their wording.
    constexpr const char* names[] = {"nothing",  "true or false", "a whole number", "a whole number",
                                     "a number", "a text",        "an array",       "an object"};
    throw JsonError(std::string("The JSON value is ") + names[mValue.index()] + ", not " + inWanted);
}
