/*
 * Checks how numbers, money, places, durations and names become text, along with helpers for
 * lines, dates, colours and vectors. Where a helper needs a translated text it asks the shared
 * function frontendText, which the fixture replaces by one that spells out the text's number and
 * values, so an expectation shows which text was chosen without loading a table. The tables of
 * cases call the helpers while they are built, so the function has to be in place before a test
 * body starts. TearDown takes it away again and resets the clock, which keeps one test from
 * affecting the next.
 */
#include "data/FrontendText.h"
#include "data/GameTexts.h"
#include "data/NumberFormat.h"
#include "data/SharedValues.h"
#include "data/TimeFormat.h"
#include "platform/base/Clock.h"
#include "platform/base/GameMaths.h"
#include "platform/base/TextLines.h"
#include "tests/LogLines.h"

#include <gtest/gtest.h>
#include <numbers>

using namespace GameUtility;

namespace {

// Texts show their number and the values they were given: "#10001646(1)".
class GameUtilityTest : public testing::Test {
protected:
    void SetUp() override {
        // Values are added in a fixed order, number first, and one that is absent leaves no
        // brackets. That tells a text given 0, "(0)", from a text given nothing.
        frontendText = [](int32_t number, const TextValues& values) {
            // Texts with a digit that is replaced.
            if (number == 10001406) return std::string("1st");
            if (number == 10001407) return std::string("2nd");
            if (number == 10001639) return std::string("3rd");
            std::string text = "#" + std::to_string(number);
            if (values.intValue1) text += "(" + std::to_string(*values.intValue1) + ")";
            if (values.stringValue1) text += "(" + *values.stringValue1 + ")";
            if (values.stringValue2) text += "(" + *values.stringValue2 + ")";
            return text;
        };
    }
    void TearDown() override {
        frontendText = nullptr;
        Clock::Reset();
    }
};
}

TEST_F(GameUtilityTest, MoneyAndCounts) {
    // The auto-scaled form drops zeros it doesn't need, as in "2.5m" and "1m", while
    // GetCurrencyString keeps the decimals of its format, as in "2.50m". Rounding comes before the
    // sign: 0.6 becomes "+1", but -0.4 becomes "0" without a minus. GetFormText cuts instead, so
    // 7.9 stays 7.
    const std::pair<std::string, std::string_view> cases[] = {
        {GetAutoScaledCurrencyString(2'500'000, CurrencyMode::Millions), "2.5m"},
        {GetAutoScaledCurrencyString(1'000'000, CurrencyMode::Millions), "1m"},
        {GetAutoScaledCurrencyString(12'345, CurrencyMode::Thousands), "12k"},
        {GetAutoScaledCurrencyString(12'345, CurrencyMode::Full), "12,345"},
        {GetAutoScaledCurrencyString(0, CurrencyMode::Billions, "0.00"), "0"},
        {GetAutoScaledCurrencyString(3e9f, CurrencyMode::Billions, {}, UnitLetter::None), "3"},
        {GetAutoScaledCurrencyString(12'345, CurrencyMode::Thousands, Currency::Money, Sign::Always),
         "<sprite=0>+12k"},
        {GetAutoScaledCurrencyString(5, 20, CurrencyMode::Full, Currency::Influence), "<sprite=4>5 - 20"},
        {GetCurrencyString(2'500'000, CurrencyMode::Millions, "0.00"), "2.50m"},
        {GetCurrencyString(1234.5f, CurrencyMode::Full, "0"), "£1,234.50"},
        {GetScaledNumberString(9999, "0.0"), "9999"},
        {GetScaledNumberString(10'000, "0.0"), "10.0k"},
        {GetScaledNumberString(2'500'000, "0.0"), "2.5m"},
        {ConvertToNumberWithCommas(-1234567), "-1,234,567"},
        {GetIntStringWithSign(0.6f), "+1"},
        {GetIntStringWithSign(-0.4f), "0"},
        {GetNumberToStringWithK(1250), "1.3K"},
        {FormatMatchStat(0), "-"},
        {GetPointsString(3), "#10001656(3)"},
        {GetFormText(-1), "-"},
        {GetFormText(7.9f), "7"},
    };
    for (auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
    // The number 9 lies outside the known modes, and the call has to throw instead of choosing
    // some unit.
    EXPECT_THROW(GetCurrencyString(1, static_cast<CurrencyMode>(9), "0"), std::invalid_argument);
    EXPECT_EQ(GetFootballerPackIcon(3, "Basic"), "<sprite=21>");
    EXPECT_EQ(GetFootballerPackIcon(9, "Premium"), "<sprite=17>");
    EXPECT_EQ(GetFootballerPackIcon(9, "Basic"), "<sprite=14>");
}

TEST_F(GameUtilityTest, Places) {
    // The last two digits decide before the last one: 11 and 13 take the general text, though 1
    // and 3 have their own. For 22 the digit in "2nd" is replaced by the whole number. At 101 only
    // the plain number is left.
    const std::pair<int32_t, std::string_view> cases[] = {
        {1, "1st"},
        {2, "2nd"},
        {3, "3rd"},
        {4, "#10001640(4)"},
        {11, "#10001640(11)"},
        {13, "#10001640(13)"},
        {21, "#10029900(21)"}, // some languages don't treat 21 like 1
        {22, "22nd"},
        {93, "93rd"},
        {101, "101"},
    };
    for (auto& [position, text] : cases)
        EXPECT_EQ(FormatPosition(position), text);
    // GetOrdinalText goes on past 100: 112 counts as a 12 and takes the general text, while 123
    // counts as a 3.
    EXPECT_EQ(GetOrdinalText(112), "#10001640(112)");
    EXPECT_EQ(GetOrdinalText(123), "123rd");
}

TEST_F(GameUtilityTest, DigitsAreAppendedInGroups) {
    // Starting from "x" shows that Append leaves alone what the text already holds.
    auto appended = [](int64_t value, int digits) {
        std::string text = "x";
        Append(text, value, digits);
        return text;
    };
    EXPECT_EQ(appended(1234567, 1), "x1,234,567");
    EXPECT_EQ(appended(-999, 1), "x-999");
    EXPECT_EQ(appended(5, 2), "x05");
    // The digit count is a minimum, and the zeros that fill it are grouped like other digits, so 5
    // in four digits is "0,005". With a minimum of 0 the value 0 adds nothing at all.
    EXPECT_EQ(appended(5, 4), "x0,005");
    EXPECT_EQ(appended(0, 0), "x");
    EXPECT_EQ(appended(0, 1), "x0");

    std::string text;
    // The result grows piece by piece: "+5", then "0" without a sign, ".005" from 5 in three
    // digits, ".12" from 123 thousandths and ".04" from 45 thousandths. Digits that don't fit are
    // cut, not rounded.
    AppendWithSign(text, 5, 1);
    AppendWithSign(text, 0, 1);
    AppendAsFractional(text += '.', 5, 3);
    AppendAsFractional(text += '.', 123, 2, FractionOf::Thousand);
    AppendAsFractional(text += '.', 45, 2, FractionOf::Thousand);
    EXPECT_EQ(text, "+50.005.12.04");
}

TEST_F(GameUtilityTest, MatchClockAndDurations) {
    // Match times are in minutes, so 7.5 is "07:30", while GetTimeString takes seconds. There
    // 59.9996 is rounded before it is split, which gives "01m 00s" and not 60 seconds. 90,000
    // seconds are 25 hours, of which the whole day drops out and "1h 00m" remains.
    const std::pair<std::string, std::string_view> cases[] = {
        {FormatTimeToString(45.9f), "45'"}, {FormatTimeInSeconds(12.5f), "#10024801(12)"},
        {FormatMatchTime(7.5f), "07:30"},   {FormatMatchTime(45), "45:00"},
        {FormatMatchTime(90.75f), "90:45"}, {FormatExtraTime(0.5f), "0:30"},
        {GetTimeString(5), "05s"},          {GetTimeString(59.9996f), "01m 00s"},
        {GetTimeString(249), "04m 09s"},    {GetTimeString(90'000), "1h 00m"},
    };
    for (auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);
}

TEST_F(GameUtilityTest, DurationsInWords) {
    struct Case {
        double seconds;
        SpanStyle style;
        std::string_view text;
    };
    constexpr double hour = 3600, day = 24 * hour;
    // Words changes to the larger unit late: 35 hours are still hours and 36 are one day, 72
    // seconds are still seconds and 73 are one minute. OneUnit takes a unit that divides the span
    // evenly, so 90 minutes don't become hours. ShortHand shows two units: 35 hours are 1 day and
    // 11 hours. Below zero it has a text of its own.
    const Case cases[] = {
        {36 * hour, SpanStyle::Words, "#10001644(1)"},
        {35 * hour, SpanStyle::Words, "#10001645(35)"},
        {73, SpanStyle::Words, "#10001646(1)"},
        {72, SpanStyle::Words, "#10001519(72)"},
        {2 * day, SpanStyle::OneUnit, "#10001641(2)"},
        {0, SpanStyle::OneUnit, "#10001641(0)"},
        {90 * 60, SpanStyle::OneUnit, "#10001643(90)"},
        {90.5, SpanStyle::OneUnit, "#10001519(90)"},
        {35 * hour, SpanStyle::ShortHand, "1#10001648(11)"},
        {day + 300, SpanStyle::ShortHand, "1#10001647(0)(5)"},
        {hour + 300, SpanStyle::ShortHand, "1#10001649(5)"},
        {61, SpanStyle::ShortHand, "1#10001650(1)"},
        {2.5, SpanStyle::ShortHand, "2#10001651"},
        {-1, SpanStyle::ShortHand, "#10001652"},
    };
    for (const Case& row : cases)
        EXPECT_EQ(GetSimpleTimeSpanString(TimeSpan::Seconds(row.seconds), row.style), row.text)
            << row.seconds;
}

TEST_F(GameUtilityTest, TheWeekEndsOnSunday) {
    // 4 March 2024 is a Monday and 10 March the Sunday after it. At noon on that Sunday the week
    // is not over yet, so the same evening is expected and not the one seven days later.
    for (int day = 4; day <= 10; day++) {
        Clock::StepByHand(DateTime(2024, 3, day, 12));
        EXPECT_EQ(GetNextSunday(), DateTime(2024, 3, 10, 23, 59, 59)) << day;
    }
}

TEST_F(GameUtilityTest, NamesAndLines) {
    // A run of capitals stays together until a small letter shows that the last capital begins a
    // word: "HTMLText" splits before the T of "Text". The É takes two bytes in UTF-8, so an
    // initial has to be a whole character and not the first byte. A blank first name leaves no
    // stray point.
    const std::pair<std::string, std::string_view> cases[] = {
        {GetReverseCamelCaseString("SuperLeagueCup"), "Super League Cup"},
        {GetReverseCamelCaseString("HTMLText"), "HTML Text"},
        {GetReverseCamelCaseString("Star_1"), "Star _1"},
        {GetReverseCamelCaseString("UK"), "UK"},
        {GetTruncatedFullName("Émile", "Roux"), "É. Roux"},
        {GetTruncatedFullName("  ", "Roux"), "Roux"},
    };
    for (auto& [text, expected] : cases)
        EXPECT_EQ(text, expected);

    LogLines lines;
    // A piece that is no number becomes 0 and keeps its place, so later entries don't move up. The
    // word "NULL" gives no list at all.
    EXPECT_EQ(GetIntArrayFromString("1;x;3"), (std::vector<int32_t>{1, 0, 3}));
    EXPECT_FALSE(GetIntArrayFromString("NULL"));
    EXPECT_EQ(ComputeLevenshteinDistance("kitten", "sitting"), 3);
    // Two of the four letters differ between "book" and "back", hence 1 - 2/4 = 0.5.
    EXPECT_EQ(CalculateSimilarity01("book", "back"), 0.5f);

    std::string line;
    // Position 8 is the t of "three", in the second line counted from 1. The excerpt begins with
    // the line break at 3 and ends three characters on, before position 11.
    EXPECT_EQ(LineFromPos("one\ntwo three\nfour", 8, 3, line), 2);
    EXPECT_EQ(line, "\ntwo thr");
    const std::pair<int32_t, std::string_view> insertions[] = {{1, "on+e\n\ntwé\nlast"},
                                                               {2, "+one\n\ntwé\nlast"},
                                                               {3, "one\n\ntw+é\nlast"},
                                                               {4, "+one\n\ntwé\nlast"}};
    for (auto& [number, expected] : insertions) {
        std::string text = "one\n\ntwé\nlast";
        InsertTextOnLineEnd(number, text, "+");
        EXPECT_EQ(text, expected) << number;
    }
}

TEST_F(GameUtilityTest, TheMonthAfterDecemberIsInTheNextYear) {
    // Day and time are dropped before the month moves on. Keeping the 31st would ask for a 31
    // February.
    EXPECT_EQ(GetNextMonth(DateTime(2024, 1, 31, 23, 59)), DateTime(2024, 2, 1));
    EXPECT_EQ(GetNextMonth(DateTime(2024, 12, 1)), DateTime(2025, 1, 1));
}

TEST_F(GameUtilityTest, StepsAndDistances) {
    EXPECT_FALSE(ApproximatelyZero(0.00001f));
    // A text that is no colour gives magenta, which is easy to notice on screen.
    EXPECT_EQ(ColorFromHEX("no colour"), (Colour{1, 0, 1}));
    // A red that is off by 0.2 still counts as the same, one that is off by 0.3 doesn't.
    EXPECT_TRUE(Approximatly({1, 0, 0}, {0.8f, 0.1f, 0.1f, 0}));
    EXPECT_FALSE(Approximatly({1, 0, 0}, {0.7f, 0, 0}));
}

TEST_F(GameUtilityTest, StoredColoursAndVectors) {
    // A missing colour is opaque black, while a newly made one is white.
    EXPECT_EQ(ColorClass::ToColour(nullptr), (Colour{0, 0, 0, 1}));
    EXPECT_EQ(ColorClass::ToColour(std::make_shared<ColorClass>()), (Colour{1, 1, 1, 1}));
    EXPECT_EQ(Vector2Class(glm::vec3(1, 2, 3)).ToVector(), glm::vec2(1, 2));
}

TEST_F(GameUtilityTest, ClubsInThreeLetters) {
    // One word gives its first three letters, two words an initial and two letters, three words
    // their initials. "FC" and "IF" don't count as words here, so "Brackwell FC" is treated as
    // one. Letters are whole characters, which keeps the Ö in "Öst" intact, and a name too short
    // or blank comes back unchanged.
    const std::pair<const char*, const char*> names[] = {{"Brackwell FC", "Bra"},
                                                         {"North End United", "NEU"},
                                                         {"Real Marston", "RMa"},
                                                         {"Östers IF", "Öst"},
                                                         {"Ox", "Ox"},
                                                         {"  ", "  "}};
    for (auto& [name, expected] : names)
        EXPECT_EQ(CalculateShortName(name), expected);
}
