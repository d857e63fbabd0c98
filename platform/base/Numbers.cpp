/*
 * Writes numbers as text, either as short as possible or by a pattern such as "#,##0.00", and
 * reads them back. For writing, a number first becomes a Decimal, a string of digits with the
 * place of its point, so that shifting and rounding work on decimal digits without binary errors.
 * FormatDecimal then chooses the part of the pattern that fits the sign, and Pattern lays the
 * digits out. Reading goes through std::from_chars and demands that the whole trimmed text is a
 * number.
 */
#include "platform/base/Numbers.h"

#include "platform/base/Text.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace Numbers {
namespace {

// 0.d1d2d3... times 10 to the power of `point`, without zeros at either end; zero has no digits.
struct Decimal {
    std::string digits;
    // 12.5 has the digits "125" and point 2; 0.05 has "5" and point -1.
    int point = 0;
    bool isNegative = false;

    // Zeros at the end can go without a trace, but each one removed at the front moves the point:
    // "005" with point 1 becomes "5" with point -1. Digits that are all zeros end up empty.
    void Trim() {
        digits.erase(digits.find_last_not_of('0') + 1);
        size_t zeros = std::min(digits.find_first_not_of('0'), digits.size());
        digits.erase(0, zeros);
        point -= static_cast<int>(zeros);
    }
    // Halves away from zero.
    void RoundTo(int inPlaces) {
        // The number of digits that stay. It is negative if the last place to keep lies further
        // left than the first digit, and then the value becomes zero.
        int kept = point + inPlaces;
        if (kept >= static_cast<int>(digits.size())) return;
        bool isUp = kept >= 0 && digits[static_cast<size_t>(kept)] >= '5';
        digits.resize(static_cast<size_t>(std::max(kept, 0)));
        if (isUp) {
            // Carries over nines, which turn into zeros and drop out. 0.995 to two places keeps
            // "99", loses both and becomes "1" with point 1, which is 1.
            while (!digits.empty() && digits.back() == '9')
                digits.pop_back();
            if (digits.empty()) {
                digits = "1";
                point++;
                return;
            }
            digits.back()++;
        }
        Trim();
    }
};

// Takes the digits from the scientific form: 12.5 is "1.25e+01", which gives "125" and, with the
// exponent raised by one, point 2. T matters, because a float of 0.1 needs just the digit 1, while
// the same value widened to double needs many more.
template <class T> Decimal ShortestDecimal(T inValue) {
    char text[40];
    char* end = std::to_chars(text, std::end(text), inValue, std::chars_format::scientific).ptr;
    Decimal result;
    for (char* at = text; at != end && *at != 'e'; at++) {
        if (*at == '-')
            result.isNegative = true;
        else if (*at != '.')
            result.digits += *at;
    }
    char* exponent = std::find(text, end, 'e') + 1;
    // std::from_chars doesn't accept a plus sign.
    if (*exponent == '+') exponent++;
    std::from_chars(exponent, end, result.point);
    // The scientific form has one digit before the point, a Decimal has none.
    result.point++;
    result.Trim();
    return result;
}

template <class T> std::string ShortestText(T inValue) {
    if (std::isnan(inValue)) return "NaN";
    if (std::isinf(inValue)) return inValue > 0 ? "Infinity" : "-Infinity";
    Decimal value = ShortestDecimal(inValue);
    auto count = static_cast<int>(value.digits.size());
    // Negative zero has no digits either and loses its sign here.
    if (count == 0) return "0";

    std::string text = value.isNegative ? "-" : "";
    // From 1E+16 on and below 0.00001 the exponent is written, with at least two digits: 0.000001
    // has point -5 and gives "1E-06".
    if (value.point > 16 || value.point < -4) {
        text += value.digits[0];
        if (count > 1) text += "." + value.digits.substr(1);
        return text + fmt::format("E{:+03}", value.point - 1);
    }
    if (value.point <= 0)
        return text + "0." + std::string(static_cast<size_t>(-value.point), '0') + value.digits;
    // The digits end before the point: "12" with point 4 is filled up to "1200".
    if (value.point >= count)
        return text + value.digits + std::string(static_cast<size_t>(value.point - count), '0');
    auto whole = static_cast<size_t>(value.point);
    return text + value.digits.substr(0, whole) + "." + value.digits.substr(whole);
}

// What one of the patterns between semicolons asks for.
struct Pattern {
    // Only a view, so the pattern's text must outlive this object.
    std::string_view text;
    int leastWhole = 0; // digits before the point
    int leastDecimals = 0;
    int mostDecimals = 0;
    bool isGrouped = false;
    int shift = 0; // how far "%" and trailing commas move the decimal point

    // "#,##0.0#" asks for at least one whole digit, one to two decimals and grouping.
    explicit Pattern(std::string_view inText) : text(inText) {
        bool isDecimal = false;
        bool hasDigit = false;
        int openCommas = 0;
        for (char letter : text) {
            if (letter == '.') isDecimal = true;
            if (letter == '%') shift += 2;
            if (letter == ',' && hasDigit && !isDecimal) openCommas++;
            if (letter != '0' && letter != '#') continue;
            if (isDecimal) {
                mostDecimals++;
                if (letter == '0') leastDecimals = mostDecimals;
            } else {
                hasDigit = true;
                // A comma counts as grouping once another digit place follows it. Those still open
                // at the end scale instead, by three places each: "0,," writes 12000000 as "12".
                isGrouped |= openCommas > 0;
                openCommas = 0;
                // After the first '0' a '#' counts as well, so "0#" asks for two digits.
                if (letter == '0' || leastWhole > 0) leastWhole++;
            }
        }
        shift -= 3 * openCommas;
    }

    std::string Whole(const Decimal& inValue) const {
        std::string whole = inValue.digits.substr(0, static_cast<size_t>(std::max(inValue.point, 0)));
        whole.resize(static_cast<size_t>(std::max(inValue.point, 0)), '0');
        // Zero may come with point 1, which would have left a "0" here. Only the pattern's own
        // zeros decide whether one is written.
        if (inValue.digits.empty()) whole.clear();
        if (static_cast<int>(whole.size()) < leastWhole)
            whole.insert(0, static_cast<size_t>(leastWhole) - whole.size(), '0');
        // Works from the right, so the places still to come don't move: 1234567 becomes "1234,567"
        // and then "1,234,567".
        for (size_t at = whole.size(); isGrouped && at > 3;)
            whole.insert(at -= 3, ",");
        return whole;
    }

    // Expects a value that is already rounded, as it doesn't cut anything off. 0.05 needs one zero
    // before its digit. Without decimals the point is left out too, so "0.##" writes 3 as "3".
    std::string Decimals(const Decimal& inValue) const {
        std::string decimals;
        if (!inValue.digits.empty()) {
            decimals.assign(static_cast<size_t>(std::max(-inValue.point, 0)), '0');
            size_t whole = static_cast<size_t>(std::max(inValue.point, 0));
            if (whole < inValue.digits.size())
                decimals += inValue.digits.substr(whole);
            else
                decimals.clear();
        }
        if (static_cast<int>(decimals.size()) < leastDecimals)
            decimals.resize(static_cast<size_t>(leastDecimals), '0');
        return decimals.empty() ? decimals : "." + decimals;
    }

    // The first place in the pattern is replaced by the whole part at once and the first point by
    // the decimals; the other places and the commas write nothing. Other letters, "%" included,
    // are copied.
    std::string Write(const Decimal& inValue) const {
        std::string result;
        bool isWholeWritten = false;
        bool isDecimal = false;
        for (char letter : text) {
            bool isPlace = letter == '0' || letter == '#' || letter == '.';
            if (isPlace && !isWholeWritten) result += Whole(inValue);
            if (letter == '.' && !isDecimal) result += Decimals(inValue);
            isWholeWritten |= isPlace;
            isDecimal |= letter == '.';
            if (!isPlace && letter != ',') result += letter;
        }
        return result;
    }
};

std::string FormatDecimal(const Decimal& inValue, std::string_view inPattern) {
    if (inPattern == "P0") inPattern = "#,##0 %";
    std::vector<std::string> parts = Text::Split(inPattern, ";");
    auto rounded = [&](const Pattern& pattern) {
        Decimal value = inValue;
        // Shifts before rounding: 0.256 with "0%" is 25.6 and then "26%". The other way round it
        // would be rounded to zero first.
        value.point += pattern.shift;
        value.RoundTo(pattern.mostDecimals);
        return value;
    };

    // A second part brings its own sign: "0;(0)" writes -5 as "(5)". If it is empty, the first
    // part is used with a minus in front.
    bool hasNegativePart = inValue.isNegative && parts.size() > 1 && !parts[1].empty();
    Pattern pattern(parts[hasNegativePart ? 1 : 0]);
    Decimal value = rounded(pattern);
    // What rounds to zero is written as zero, without a sign.
    if (value.digits.empty())
        return Pattern(parts[parts.size() > 2 && !parts[2].empty() ? 2 : 0]).Write(value);
    return (inValue.isNegative && !hasNegativePart ? "-" : "") + pattern.Write(value);
}

template <class T> std::string FormatReal(T inValue, std::string_view inPattern) {
    return std::isfinite(inValue) ? FormatDecimal(ShortestDecimal(inValue), inPattern)
                                  : ShortestText(inValue);
}

template <class T> std::optional<T> Parse(std::string_view inText) {
    std::string_view text = Text::Trim(inText);
    // from_chars would also accept names such as "inf".
    size_t first = text.find_first_not_of("+-");
    // An empty text or one of signs alone gives npos, which is greater than 1, so text[first]
    // isn't reached. Two signs are refused as well.
    if (first > 1 || !(text[first] == '.' || (text[first] >= '0' && text[first] <= '9'))) return std::nullopt;
    if (text[0] == '+') text.remove_prefix(1);
    T value{};
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    // "12a", or "1.5" for a whole number, stops before the end and gives none, as does a number
    // too large for T.
    return error == std::errc() && end == text.data() + text.size() ? std::optional(value) : std::nullopt;
}

}

std::string ToText(float inValue) { return ShortestText(inValue); }
std::string ToText(double inValue) { return ShortestText(inValue); }

std::string Format(float inValue, std::string_view inPattern) { return FormatReal(inValue, inPattern); }
std::string Format(double inValue, std::string_view inPattern) { return FormatReal(inValue, inPattern); }
std::string Format(int32_t inValue, std::string_view inPattern) {
    return Format(static_cast<int64_t>(inValue), inPattern);
}
std::string Format(int64_t inValue, std::string_view inPattern) {
    Decimal value{std::to_string(inValue), 0, inValue < 0};
    // The sign is cut from the text instead of negating the number, because the lowest int64_t has
    // no positive counterpart.
    if (value.isNegative) value.digits.erase(0, 1);
    // Set before Trim, so that 1200 keeps its size as "12" with point 4.
    value.point = static_cast<int>(value.digits.size());
    value.Trim();
    return FormatDecimal(value, inPattern);
}

std::optional<int32_t> ParseInt(std::string_view inText) { return Parse<int32_t>(inText); }
std::optional<int64_t> ParseLong(std::string_view inText) { return Parse<int64_t>(inText); }
std::optional<float> ParseFloat(std::string_view inText) { return Parse<float>(inText); }
std::optional<double> ParseDouble(std::string_view inText) { return Parse<double>(inText); }

}
