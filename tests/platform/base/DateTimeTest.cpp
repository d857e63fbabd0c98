/*
 * Checks that dates are written, parsed, converted and taken apart correctly, and that the
 * device's uptime is steady. Times count in ticks of 100 nanoseconds, which the conversions to
 * file times and Unix milliseconds must keep. Text or numbers that give no valid time lead to an
 * empty result, whereas building a time from impossible parts throws.
 */
#include "platform/base/DateTime.h"
#include "platform/base/Clock.h"

#include <gtest/gtest.h>

TEST(DateTimeTest, TimesAreWrittenByPattern) {
    DateTime birth(1985, 3, 5, 14, 7, 9);
    // 1,230,000 ticks are 0.123 seconds.
    DateTime precise = birth + TimeSpan(1'230'000);
    struct Case {
        DateTime time;
        std::string_view pattern;
        std::string_view text;
    };
    // Capital F drops zeros at the end, and the point with them if no digit is left; small f keeps
    // its width. So .FFF writes nothing for a full second, and .fffffff writes .1230000.
    const Case cases[] = {
        {birth, "dddd, dd MMMM yyyy", "Tuesday, 05 March 1985"},
        {birth, "MM/dd/yyyy", "03/05/1985"},
        {birth, "dd/MM", "05/03"},
        {birth, "MMM yyyy", "Mar 1985"},
        {birth, "yyyy-MM-ddTHH:mm:ss.FFFZ", "1985-03-05T14:07:09Z"},
        {precise, "yyyy-MM-ddTHH:mm:ss.FFFZ", "1985-03-05T14:07:09.123Z"},
        {precise, "yyyy-MM-ddTHH:mm:ss.fffffffZ", "1985-03-05T14:07:09.1230000Z"},
        {precise, "[dd/MM/yyyy HH:mm:ss,fff] ", "[05/03/1985 14:07:09,123] "},
        {DateTime::Earliest(), "d/M/yyyy H:m", "1/1/0001 0:0"},
        {DateTime::Latest(), "dddd yyyy-MM-dd HH:mm:ss.fffffff", "Friday 9999-12-31 23:59:59.9999999"},
    };
    for (const Case& row : cases)
        EXPECT_EQ(row.time.ToText(row.pattern), row.text);

    // Patterns show parts, not totals: hh gives 03 and leaves out the two days. The sign isn't
    // written either, so a negative span looks like its positive twin.
    TimeSpan span = TimeSpan::Days(2) + TimeSpan::Seconds(3 * 3600 + 7 * 60 + 9.5);
    EXPECT_EQ(span.ToText("hh\\:mm\\:ss"), "03:07:09");
    EXPECT_EQ((-span).ToText("d hh:mm:ss.f"), "2 03:07:09.5");
}

TEST(DateTimeTest, StoredTimesAreRead) {
    DateTime ten(2021, 5, 1, 10);
    // An offset is taken off to get to UTC: 12:00 at +02:00 and 04:30 at -05:30 are both 10:00. A
    // text without a zone counts as UTC. Refused are more than seven decimals, a fraction together
    // with an offset, and a time that its offset would move before year 1.
    const std::pair<std::string_view, std::optional<DateTime>> cases[] = {
        {"2021-05-01T10:00:00Z", ten},
        {"2021-05-01T10:00:00", ten},
        {"2021-05-01T10:00:00.5Z", ten + TimeSpan::Milliseconds(500)},
        {"2021-05-01T10:00:00.0000001Z", ten + TimeSpan(1)},
        {"2021-05-01T12:00:00+02:00", ten},
        {"2021-05-01T04:30:00-05:30", ten},
        {"2021-05-01 10:00:00Z", std::nullopt},
        {"2021-05-01T10:00:00.00000001Z", std::nullopt},
        {"2021-05-01T10:00:00.5+02:00", std::nullopt},
        {"2021-02-30T10:00:00Z", std::nullopt},
        {"2021-05-01T24:00:00Z", std::nullopt},
        {"2021-05-01T10:00:00Zx", std::nullopt},
        {"0001-01-01T00:00:00+02:00", std::nullopt},
        {"", std::nullopt},
    };
    for (auto& [text, time] : cases)
        EXPECT_EQ(DateTime::Parse(text), time) << text;

    // File times count ticks from 1601, so this is the distance to 1970.
    EXPECT_EQ(DateTime::FromFileTime(116'444'736'000'000'000), DateTime(1970, 1, 1));
    EXPECT_EQ(DateTime::FromFileTime(ten.FileTime()), ten);
    EXPECT_FALSE(DateTime::FromFileTime(INT64_MAX));
    EXPECT_FALSE(DateTime::FromTicks(-1));
    // The top two bits don't belong to the ticks and must be masked off. The latest date still
    // fits below them.
    for (int64_t kind : {int64_t(0), int64_t(1) << 62, INT64_MIN})
        EXPECT_EQ(DateTime::FromBinary(ten.ticks | kind), ten);
    EXPECT_EQ(DateTime::FromUnixMilliseconds(1'619'863'200'000), ten);
    EXPECT_EQ(ten.UnixMilliseconds(), 1'619'863'200'000);
}

TEST(DateTimeTest, ATimeKnowsItsParts) {
    DateTime time(2024, 2, 29, 23, 59, 58);
    EXPECT_EQ(time.Year() * 10000 + time.Month() * 100 + time.Day(), 20240229);
    EXPECT_EQ(time.Hour() * 10000 + time.Minute() * 100 + time.Second(), 235958);
    EXPECT_EQ(time.Weekday(), DayOfWeek::Thursday);
    EXPECT_EQ(DateTime::Earliest().Weekday(), DayOfWeek::Monday);
    EXPECT_EQ(time.Date(), DateTime(2024, 2, 29));
    // Thrown rather than carried over to 1 March.
    EXPECT_THROW(DateTime(2023, 2, 29), std::out_of_range);
}

TEST(ClockTest, TellsForHowLongTheDeviceIsOn) {
    // Asked twice, since the start must come out exactly equal while the length may only grow.
    auto first = Clock::DeviceUptime(), second = Clock::DeviceUptime();
    ASSERT_TRUE(first && second);
    EXPECT_NE(first->start, 0);
    EXPECT_EQ(first->start, second->start);
    EXPECT_GT(first->length, TimeSpan());
    EXPECT_LE(first->length, second->length);
}
