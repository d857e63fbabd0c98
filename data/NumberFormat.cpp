/*
 * Turns numbers into text in two steps: Numbers::Format applies a pattern and writes commas and
 * points, then ToLanguage exchanges these for the separators in figureStyle. Write joins both
 * steps, and most amounts pass through it. Shortened amounts are either divided here before
 * formatting or divided by the commas in the pattern, and a caller must not combine the two. The
 * Append functions skip patterns and write digits straight into the caller's string. Icons are
 * sprite tags that are placed in front of or between such texts.
 */
#include "data/NumberFormat.h"

#include "data/FrontendText.h"
#include "platform/base/Numbers.h"
#include "platform/base/Text.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <fmt/format.h>
#include <stdexcept>

namespace GameUtility {
namespace {

// A way to shorten amounts. `size` serves code that divides by itself, `format` code that leaves
// the division to the pattern, so both have to stand for the same scale.
struct Unit {
    CurrencyMode mode;
    float size;
    std::string_view letter;
    std::string_view format;
};
// Each comma behind the last whole digit divides by 1000: two of them turn 2,500,000 into 2.5,
// which matches the size 1e6.
constexpr Unit units[] = {
    {CurrencyMode::Billions, 1e9f, "b", "#,##0,,,.#"},
    {CurrencyMode::Millions, 1e6f, "m", "#,##0,,.#"},
    {CurrencyMode::Thousands, 1e3f, "k", "#,##0,"},
    {CurrencyMode::Full, 1, "", "#,#"},
};

// Null for a mode without a row. The callers differ in what they make of it: an exception, no
// letter, or a plain format.
const Unit* FindUnit(CurrencyMode inMode) {
    auto found = std::find_if(std::begin(units), std::end(units),
                              [&](const Unit& unit) { return unit.mode == inMode; });
    return found != std::end(units) ? found : nullptr;
}

// Keeps the type of the value, so that whole numbers aren't forced through a float on their way to
// the formatter.
template <class T> std::string Write(T inValue, std::string_view inPattern) {
    return ToLanguage(Numbers::Format(inValue, inPattern));
}

// The digit that determines the ending of an ordinal number: 1 for 21st, 2 for 22nd, 3 for 103rd; 0 for 4th,
// and for 11th to 13th.
int32_t GetEnding(int32_t inNumber) {
    int32_t last = inNumber % 10;
    // The tens digit decides about the exceptions: 112 ends in 2 but has the tens digit 1, so it
    // gives 0, while 122 gives 2.
    return last <= 3 && inNumber / 10 % 10 != 1 ? last : 0;
}

}

// Both signs are exchanged in a single pass. Two replacements in a row would mix them up in
// German, where the points just written for groups would then become commas. Other characters,
// such as £ or a unit letter, are kept.
std::string ToLanguage(std::string_view inNumber) {
    std::string text;
    for (char sign : inNumber)
        if (sign == ',')
            text += figureStyle.groups;
        else if (sign == '.')
            text += figureStyle.decimals;
        else
            text += sign;
    return text;
}

// Halves are rounded to the even neighbour, so that the two sides of a match add up to 100.
std::string FormatPercent(float inShare) {
    // 0.125 and 0.875 become 12.5 and 87.5, then 12 and 88. Rounding both halves up would give 13
    // and 88, or 101 together. The order relies on the default rounding mode of the platform.
    return Numbers::Format(std::nearbyint(inShare * 100) / 100.0, figureStyle.percent);
}

std::string GetCurrencyString(float inValue) { return Write(inValue, "£#,##0.00"); }

std::string GetCurrencyString(float inValue, CurrencyMode inMode, std::string_view inFormat) {
    const Unit* unit = FindUnit(inMode);
    // Checked before the first use of the unit, which would be null here.
    if (!unit) throw std::invalid_argument("Mode not implemented: " + NameOf(inMode));
    if (inMode == CurrencyMode::Full) return GetCurrencyString(inValue);
    // The value is already divided, so the format must not have dividing commas: 1,250,000 in
    // millions with "0.00" gives 1.25m.
    return Write(inValue / unit->size, inFormat) + std::string(unit->letter);
}

std::string GetAutoScaledCurrencyString(float inValue, CurrencyMode inMode, std::string_view inFormat,
                                        UnitLetter inLetter) {
    // Zero gets neither the format nor a unit letter: "0", not "0k".
    if (inValue == 0) return "0";
    std::string format(inFormat.empty() ? GetFormattingForCurrencyMode(inMode) : inFormat);
    const Unit* unit = FindUnit(inMode);
    // The letter joins the pattern, not the result, so it has to be one that a pattern takes
    // literally. 12,000 with "#,##0,k" gives 12k.
    if (unit && inLetter == UnitLetter::Append) format += unit->letter;
    return Write(static_cast<double>(inValue), format);
}

std::string GetAutoScaledCurrencyString(float inValue, CurrencyMode inMode, Currency inCurrency,
                                        Sign inSign) {
    std::string text(GetCurrencyIcon(inCurrency));
    // Negative amounts bring their own minus, and zero stays without a sign. The sign follows the
    // icon: <sprite=0>+2.5m.
    if (inValue > 0 && inSign == Sign::Always) text += "+";
    return text + GetAutoScaledCurrencyString(inValue, inMode);
}

// The icon and the forced plus belong to the lower amount only, because the upper one goes through
// the overload without a currency: <sprite=0>12k - 20k.
std::string GetAutoScaledCurrencyString(float inMin, float inMax, CurrencyMode inMode, Currency inCurrency,
                                        Sign inSign) {
    return GetAutoScaledCurrencyString(inMin, inMode, inCurrency, inSign) + " - " +
           GetAutoScaledCurrencyString(inMax, inMode);
}

std::string_view GetFormattingForCurrencyMode(CurrencyMode inMode) {
    const Unit* unit = FindUnit(inMode);
    return unit ? unit->format : "#,#";
}

std::string GetWageBudgetString(float inValue, CurrencyMode inMode) {
    return GetAutoScaledCurrencyString(inValue, inMode);
}

// The largest unit is tested first, as a value of a billion passes the other tests, too. Thousands
// are shortened only from 10,000 on. Smaller values, and negative ones of any size, are written
// whole and ignore the format.
std::string GetScaledNumberString(float inValue, std::string_view inFormat) {
    if (inValue >= 1e9f) return Write(inValue / 1e9f, inFormat) + "b";
    if (inValue >= 1e6f) return Write(inValue / 1e6f, inFormat) + "m";
    if (inValue >= 1e4f) return Write(inValue / 1e3f, inFormat) + "k";
    return Write(inValue, "0");
}

std::string GetFansString(float inFans) {
    // Has to equal the lowest limit in GetScaledNumberString. With a lower one, the values between
    // the two would lose their commas.
    constexpr float leastScaled = 1e4f;
    return inFans < leastScaled ? ConvertToNumberWithCommas(Numbers::Truncate(inFans))
                                : GetScaledNumberString(inFans, "0.00");
}

// Divides small values, too: 500 gives 0.5K.
std::string GetNumberToStringWithK(float inValue) { return Write(inValue / 1000, "0.0") + "K"; }
std::string ConvertToNumberWithCommas(int32_t inValue) { return Write(inValue, "#,##0.##"); }
std::string_view GetSign(float inValue) { return inValue >= 0 ? "+" : "-"; }
// The three parts of the pattern are for positive, negative and zero values.
std::string GetIntStringWithSign(float inValue) { return Write(inValue, "+#;-#;0"); }
std::string FormatMatchStat(int32_t inValue) { return inValue == 0 ? "-" : std::to_string(inValue); }
// The comparison is exact, which works because -1 has an exact float value.
std::string GetFormText(float inForm) {
    return inForm == -1 ? "-" : std::to_string(Numbers::Truncate(inForm));
}
std::string GetPointsString(int32_t inPoints) { return frontendText(10001656, {.intValue1 = inPoints}); }
// 1 has a text of its own. Otherwise the ending selects the text: 13 has the ending 0 and 21 the
// ending 1, and both texts take the number as a value. 22 has the ending 2, so the 2 in "2nd" is
// replaced by 22.
std::string GetOrdinalText(int32_t inValue) {
    constexpr int32_t first = 10001406, twentyFirst = 10029900, others = 10001640;
    constexpr int32_t texts[] = {others, twentyFirst, 10001407, 10001639};
    if (inValue == 1) return frontendText(first, {});
    int32_t ending = GetEnding(inValue);
    if (ending < 2) return frontendText(texts[ending], {.intValue1 = inValue});
    // These texts are written for the positions 2 and 3: "2nd".
    return Text::Replace(frontendText(texts[ending], {}), std::to_string(ending), std::to_string(inValue));
}

std::string FormatPosition(int32_t inPosition) {
    return inPosition > 100 ? std::to_string(inPosition) : GetOrdinalText(inPosition);
}

std::string_view GetCurrencyIcon(Currency inCurrency) {
    switch (inCurrency) {
    case Currency::Money:
        return "<sprite=0>";
    case Currency::Fans:
        return "<sprite=1>";
    case Currency::Influence:
        return "<sprite=4>";
    case Currency::SuperLeagueCupTicket:
        return "<sprite=2>";
    default:
        // Empty, so that an amount in such a currency simply starts with its number.
        return {};
    }
}
std::string_view GetXPIcon() { return "<sprite=3>"; }
// Sprite 1 is the icon for fans.
std::string_view GetFootballerCardIcon() { return "<sprite=8>"; }
std::string_view GetFootballerCardIcon(Rarity inRarity) {
    switch (inRarity) {
    case Rarity::Good:
        return "<sprite=8>";
    case Rarity::Great:
        return "<sprite=9>";
    case Rarity::Rare:
        return "<sprite=10>";
    case Rarity::Epic:
        return "<sprite=26>";
    case Rarity::Legendary:
        return "<sprite=11>";
    default:
        return GetFootballerCardIcon();
    }
}

std::string_view GetFootballerPackIcon(int32_t inTier, std::string_view inPackType) {
    struct Row {
        std::string_view packType;
        int32_t tier; // 0 for any
        std::string_view icon;
    };
    // The first match wins, so rows with a tier must precede the row for any tier of the same
    // pack. Premium finds 24 for tier 3 and 17 for tier 5. Basic has no row for any tier, so its
    // tier 1 ends at the common icon below.
    constexpr Row rows[] = {
        {"Basic", 2, "<sprite=20>"},     {"Basic", 3, "<sprite=21>"},    {"Basic", 4, "<sprite=22>"},
        {"Premium", 2, "<sprite=23>"},   {"Premium", 3, "<sprite=24>"},  {"Premium", 4, "<sprite=25>"},
        {"Premium", 0, "<sprite=17>"},   {"Pro", 0, "<sprite=18>"},      {"PremiumPro", 0, "<sprite=19>"},
        {"Champion", 0, "<sprite=16>"},  {"Platinum", 0, "<sprite=46>"}, {"SuperLeagueCup", 0, "<sprite=47>"},
        {"Legendary", 0, "<sprite=48>"}, {"Fortune", 0, "<sprite=49>"},  {"Tournament", 0, "<sprite=50>"},
    };
    for (const Row& row : rows)
        if (row.packType == inPackType && (row.tier == 0 || row.tier == inTier)) return row.icon;
    return "<sprite=14>";
}

void Append(std::string& ioBuilder, int64_t inValue, int inMinDigits) {
    if (inMinDigits <= 0 && inValue == 0) return;
    if (inValue < 0) ioBuilder += '-';
    // Made from the absolute value, as the minus is already written. The digits lie in a buffer
    // inside this object, so they need no allocation.
    fmt::format_int digits(std::abs(inValue));
    auto known = static_cast<int>(digits.size());
    // `place` counts from the right, with 0 for the ones. 1234 with six digits runs from place 5
    // to 0: two zeros, then 1, a separator after place 3, and 234, which gives 001,234.
    for (int place = std::max(known, inMinDigits) - 1; place >= 0; place--) {
        ioBuilder += place < known ? digits.data()[known - 1 - place] : '0';
        if (place > 0 && place % 3 == 0) ioBuilder += figureStyle.groups;
    }
}

void AppendWithSign(std::string& ioBuilder, int64_t inValue, int inMinDigits) {
    if (inValue > 0) ioBuilder += '+';
    Append(ioBuilder, inValue, inMinDigits);
}

// The width says how many digits the whole fraction has, and the loop cuts it off after
// `inDigits`. 50 of 1000 has the width 3 and one leading zero, so two digits give 05; as ItsDigits
// it has the width 2 and gives 50. The width is never below `inDigits`, which keeps the index
// inside the digits.
void AppendAsFractional(std::string& ioBuilder, int64_t inValue, int inDigits, FractionOf inWhole) {
    int width = inWhole == FractionOf::Thousand ? std::max(3, inDigits) : inDigits;
    fmt::format_int digits(inValue);
    int zeros = std::max(0, width - static_cast<int>(digits.size()));
    for (int i = 0; i < inDigits; i++)
        ioBuilder += i < zeros ? '0' : digits.data()[i - zeros];
}

}
