#pragma once
// A JSON value. Whole numbers are exact to 64 bits, members keep their order.
//
//     Json badge = Json::Object{{"emblemID", 12}, {"kitID", 3}};
//     badge.ToText()                                   // {"emblemID":12,"kitID":3}
//     Json::Parse(text).Find("kitID")->Whole()

#include <concepts>
#include <cstdint>
#include <stdexcept>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// The text isn't JSON, or a value isn't of the kind that was asked for.
struct JsonError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

class Json {
public:
    // UInt is only used for numbers that are too large for Int.
    enum class Kind : uint8_t { Null, Bool, Int, UInt, Double, Text, Array, Object };
    enum class Letters : uint8_t { Utf8, Ascii };
    struct Member;
    using Array = std::vector<Json>;
    using Object = std::vector<Member>;

    // Arrays and objects may be nested this deep, so that a text from outside can't exhaust the stack.
    static constexpr size_t deepest = 200;

    Json() = default;
    Json(std::nullptr_t);
    Json(bool inValue);
    template <std::integral T> Json(T inValue);
    Json(double inValue);
    Json(float inValue); // as short as the float is written: 0.1f is 0.1
    Json(std::string inText);
    Json(std::string_view inText);
    Json(const char* inText);
    Json(Array inItems);
    Json(Object inMembers);

    // Throws JsonError unless the whole text is one value.
    static Json Parse(std::string_view inText);
    // Without spaces. What JSON can't express becomes null (infinity) or U+FFFD (broken UTF-8).
    std::string ToText(Letters inLetters = Letters::Utf8) const;

    Kind GetKind() const { return static_cast<Kind>(mValue.index()); }
    bool IsNull() const { return GetKind() == Kind::Null; }
    bool IsNumber() const { return GetKind() >= Kind::Int && GetKind() <= Kind::Double; }

    // The value, if it is of this kind; otherwise they throw JsonError.
    bool Bool() const { return As<bool>("true or false"); }
    int64_t Whole() const { return As<int64_t>("a whole number"); }
    uint64_t UnsignedWhole() const;
    double Number() const;
    const std::string& Text() const { return As<std::string>("a text"); }
    const Array& Items() const { return As<Array>("an array"); }
    const Object& Members() const { return As<Object>("an object"); }

    // The last member of this name; null if there is none or this is no object.
    const Json* Find(std::string_view inName) const;

    bool operator==(const Json&) const = default;

private:
    template <class T> const T& As(const char* inWanted) const {
        const T* value = std::get_if<T>(&mValue);
        if (!value) Refuse(inWanted);
        return *value;
    }
    [[noreturn]] void Refuse(const char* inWanted) const;

    friend struct JsonBuilder;

    // In the order of Kind.
    std::variant<std::monostate, bool, int64_t, uint64_t, double, std::string, Array, Object> mValue;
};

struct Json::Member {
    std::string name;
    Json value;

    bool operator==(const Member&) const = default;
};

inline Json::Json(std::nullptr_t) {}
template <std::integral T> Json::Json(T inValue) {
    if (std::in_range<int64_t>(inValue))
        mValue = static_cast<int64_t>(inValue);
    else
        mValue = static_cast<uint64_t>(inValue);
}
inline Json::Json(bool inValue) : mValue(inValue) {}
inline Json::Json(double inValue) : mValue(inValue) {}
inline Json::Json(std::string inText) : mValue(std::move(inText)) {}
inline Json::Json(std::string_view inText) : mValue(std::string(inText)) {}
inline Json::Json(const char* inText) : mValue(std::string(inText)) {}
inline Json::Json(Array inItems) : mValue(std::move(inItems)) {}
inline Json::Json(Object inMembers) : mValue(std::move(inMembers)) {}
