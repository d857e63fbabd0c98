/*
 * Reads curves from text and evaluates them. ReadCurve, registered with FieldReader during static
 * initialisation, turns each part between commas into a key. At then finds the keys around a time
 * and blends their values with the ease of the later one.
 */
#include "platform/ui/Curve.h"

#include "platform/base/Text.h"
#include "platform/ui/FieldReader.h"

#include <charconv>

RECORD_TYPE(CurveKey)
RECORD_TYPE(Curve)

namespace {

bool ReadFloat(const std::string& inText, float& outValue) {
    auto [end, error] = std::from_chars(inText.data(), inText.data() + inText.size(), outValue);
    // from_chars stops at the first character it can't use, so the end has to be the string's
    // closing zero: '1x' fails.
    return error == std::errc() && !*end;
}

bool ReadCurve(void* outValue, std::string_view inText) {
    auto& keys = static_cast<Curve*>(outValue)->keys;
    keys.clear();
    for (const std::string& part : Text::Split(inText, ",")) {
        std::vector<std::string> words = Text::Split(part, " ", Text::Pieces::NotEmpty);
        CurveKey key;
        if (words.size() < 2 || words.size() > 3 || !ReadFloat(words[0], key.at) ||
            !ReadFloat(words[1], key.value))
            return false;
        if (words.size() == 3) {
            auto ease = ValueOf<EaseKind>(words[2]);
            if (!ease) return false;
            key.ease = *ease;
        }
        keys.push_back(key);
    }
    return true;
}

const bool isFormAdded = FieldReader::AddOwn(
    Curve::Type(), ReadCurve,
    "a curve such as '0 -40, 1 0 Out' (time, value, and one of Linear, Out, In, InOut, Back, Step)");

}

float Curve::At(float inTime) const {
    if (keys.empty()) return 0;
    size_t next = 0;
    // Stops at the first key later than inTime, so below to.at is greater than from.at and the
    // division can't be by zero.
    while (next < keys.size() && keys[next].at <= inTime)
        next++;
    if (next == 0) return keys.front().value;
    if (next == keys.size()) return keys.back().value;
    const CurveKey& from = keys[next - 1];
    const CurveKey& to = keys[next];
    // For '0 -40, 1 0 Out' at 0.5 the ease is 0.875 and the result -40 + 40 * 0.875 = -5.
    return from.value + (to.value - from.value) * Ease(to.ease, (inTime - from.at) / (to.at - from.at));
}
