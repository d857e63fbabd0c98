/*
 * Checks how numbers are written by pattern, written plainly, parsed and made whole. Formatting
 * rounds the decimal digits of a value, halves away from zero, whereas Round takes halves to the
 * even neighbour. Parsing gives an empty result for text that isn't wholly a number; making a
 * number whole throws when it doesn't fit.
 */
#include "platform/base/Numbers.h"

#include <gtest/gtest.h>
#include <limits>

TEST(NumbersTest, PatternsWriteNumbers) {
    struct Case {
        double value;
        std::string_view pattern;
        std::string_view text;
    };
    // 1.005 gives 1.01 although the double lies slightly below, since its shortest digits are
    // rounded. Commas after the last digit place divide by a thousand each: 2,500,000 with two
    // becomes 2.5. In "+#;-#;0" the parts stand for positive, negative and zero, chosen after
    // rounding: 0.4 becomes 0 and takes the third. A minus is dropped when nothing but zero is
    // left.
    const Case cases[] = {
        {0, "0", "0"},
        {2.5, "0", "3"},
        {-2.5, "0", "-3"},
        {-0.4, "0", "0"},
        {0.35, "0.0", "0.4"},
        {1.005, "0.00", "1.01"},
        {9.996, "0.00", "10.00"},
        {0.001, "0.00", "0.00"},
        {7, "00", "07"},
        {0, "#,#", ""},
        {12345, "#,#", "12,345"},
        {1234567.891, "#,##0.##", "1,234,567.89"},
        {999.5, "#,##0.##", "999.5"},
        {1000, "#,##0.##", "1,000"},
        {12345, "#,##0,k", "12k"},
        {499, "#,##0,", "0"},
        {2'500'000, "#,##0,,.#m", "2.5m"},
        {1'000'000, "#,##0,,.#m", "1m"},
        {-1'250'000'000'000, "#,##0,,,.#b", "-1,250b"},
        {0.6, "+#;-#;0", "+1"},
        {0.4, "+#;-#;0", "0"},
        {-0.4, "+#;-#;0", "0"},
        {-3, "+#;-#;0", "-3"},
        {0.456, "P0", "46 %"},
        {-0.33, "P0", "-33 %"},
        {12.5, "P0", "1,250 %"},
        {0.625, "0%", "63%"},
        {-1234.5, "£#,##0.00", "-£1,234.50"},
        {std::numeric_limits<double>::quiet_NaN(), "P0", "NaN"},
    };
    for (const Case& row : cases)
        EXPECT_EQ(Numbers::Format(row.value, row.pattern), row.text) << row.pattern;

    // Formats the digits of the float; as a double it would be 0.3499999940395355.
    EXPECT_EQ(Numbers::Format(0.35f, "0.0"), "0.4");
    // The amount has no positive int64_t, so simply negating it would overflow.
    EXPECT_EQ(Numbers::Format(INT64_MIN, "#,#"), "-9,223,372,036,854,775,808");
    EXPECT_EQ(Numbers::Format(20, "#,##0"), "20");
}

TEST(NumbersTest, PlainTextIsShortAndReadsBack) {
    // Exponents start at 1e16 and, for small values, somewhere between 0.00012 and 1e-7; they have
    // at least two digits.
    const std::pair<double, std::string_view> cases[] = {
        {0.1, "0.1"},
        {3, "3"},
        {-1200.25, "-1200.25"},
        {1e15, "1000000000000000"},
        {1e16, "1E+16"},
        {1e-7, "1E-07"},
        {0.00012, "0.00012"},
        {1.2000000476837158, "1.2000000476837158"},
        {-1.5e300, "-1.5E+300"},
    };
    for (auto& [value, text] : cases) {
        EXPECT_EQ(Numbers::ToText(value), text);
        EXPECT_EQ(Numbers::ParseDouble(text), value);
    }
    // A float is written with its own shortest digits, not those of the double it converts to.
    EXPECT_EQ(Numbers::ToText(0.1f), "0.1");
    EXPECT_EQ(Numbers::ToText(78.0f), "78");
}

TEST(NumbersTest, OnlyWholeTextsAreNumbers) {
    EXPECT_EQ(Numbers::ParseInt(" +12 "), 12);
    EXPECT_EQ(Numbers::ParseInt("-7"), -7);
    // 2147483648 is one too many for int32_t.
    for (std::string_view text : {"", " ", "-", "+-1", "1x", "1.5", "1,000", "2147483648", "0x10"})
        EXPECT_FALSE(Numbers::ParseInt(text)) << text;
    // Too long for a double, which would lose the final 1.
    EXPECT_EQ(Numbers::ParseLong("637500000000000001"), 637500000000000001);
    EXPECT_EQ(Numbers::ParseFloat("-.5"), -0.5f);
    for (std::string_view text : {"inf", "nan", "1,5", "--1", "1e"})
        EXPECT_FALSE(Numbers::ParseFloat(text)) << text;
}

TEST(NumbersTest, WholeNumbersAreNeverMadeUp) {
    EXPECT_EQ(Numbers::Round(2.5), 2);
    EXPECT_EQ(Numbers::Round(3.5), 4);
    EXPECT_EQ(Numbers::Truncate(-7.9), -7);
    // The fraction goes before the range is checked, so this still fits.
    EXPECT_EQ(Numbers::Truncate(-2147483648.9), INT32_MIN);
    // The last value is a NaN.
    for (double value : {2147483648.0, -2147483649.0, 0.0 / std::abs(0.0)})
        EXPECT_THROW(Numbers::Truncate(value), std::range_error);
    // The half goes to the even 2147483648, one beyond the range.
    EXPECT_THROW(Numbers::Round(2147483647.5), std::range_error);
}
