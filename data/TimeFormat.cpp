/*
 * Turns minutes, seconds, spans and dates into the texts that players see. Spans are measured in
 * whole ticks, and each of the three span styles tries its units from the largest to the smallest
 * and stops at the first that fits. Words and numbers are joined through numbered frontend texts,
 * so most results depend on the language, while the match clock and GetTimeString use fixed
 * patterns. The two functions at the end calculate dates instead of writing them.
 */
#include "data/TimeFormat.h"

#include "data/FrontendText.h"
#include "data/NumberFormat.h"
#include "platform/base/Clock.h"
#include "platform/base/Numbers.h"

#include <fmt/format.h>

namespace GameUtility {
namespace {

// Both parts are cut off, not rounded, so the seconds can't reach 60: 7.5 minutes give 07:30 and
// 7.999 give 07:59.
std::string ClockText(float inMinutes, int inMinuteDigits) {
    int32_t minutes = Numbers::Truncate(inMinutes);
    std::string text;
    Append(text, minutes, inMinuteDigits);
    text += ':';
    Append(text, Numbers::Truncate((inMinutes - static_cast<float>(minutes)) * 60), 2);
    return text;
}

struct SpanUnit {
    int64_t ticks;
    double from; // the smallest number of units for which this one is used
    int32_t text;
};

// The division drops the rest, so 47 hours written in days are 1.
std::string WholeUnits(TimeSpan inSpan, const SpanUnit& inUnit) {
    return frontendText(inUnit.text, {.intValue1 = static_cast<int32_t>(inSpan.ticks / inUnit.ticks)});
}

// Picks the largest unit without a remainder: 90 minutes are no whole number of days or hours, so
// they stay 90 minutes, while 120 become 2 hours. A span of zero divides by every unit and is
// written in days.
std::string SpanInOneUnit(TimeSpan inSpan) {
    constexpr SpanUnit units[] = {
        {TimeSpan::ticksPerDay, 0, 10001641},
        {TimeSpan::ticksPerHour, 0, 10001642},
        {TimeSpan::ticksPerMinute, 0, 10001643},
    };
    for (const SpanUnit& unit : units)
        if (inSpan.ticks % unit.ticks == 0) return WholeUnits(inSpan, unit);
    return WholeUnits(inSpan, {TimeSpan::ticksPerSecond, 0, 10001519});
}

// The threshold keeps small counts of a large unit from hiding too much: 89 minutes are 1.48 hours
// and stay minutes, 90 minutes become 1 hour. Negative spans reach no threshold and end up in
// seconds.
std::string SpanInWords(TimeSpan inSpan) {
    constexpr SpanUnit units[] = {
        {TimeSpan::ticksPerDay, 1.5, 10001644},
        {TimeSpan::ticksPerHour, 1.5, 10001645},
        // A float, which is slightly above 1.2, so that 72 seconds stay seconds.
        {TimeSpan::ticksPerMinute, 1.2f, 10001646},
    };
    for (const SpanUnit& unit : units)
        if (static_cast<double>(inSpan.ticks) / static_cast<double>(unit.ticks) >= unit.from)
            return WholeUnits(inSpan, unit);
    return WholeUnits(inSpan, {TimeSpan::ticksPerSecond, 0, 10001519});
}

std::string SpanInShortHand(TimeSpan inSpan) {
    // The texts continue after the number: "d 11h".
    auto write = [](int number, int32_t text, const TextValues& values) {
        // The number is put in front here, and the text receives only the values that come after
        // it.
        return std::to_string(number) + frontendText(text, values);
    };
    std::string hours = std::to_string(inSpan.Hours());
    std::string minutes = std::to_string(inSpan.Minutes());
    if (inSpan.ticks >= TimeSpan::ticksPerDay) {
        // On a full day with no hours left over, the other text also gets the minutes, so 1 day
        // and 20 minutes pass "0" and "20".
        if (inSpan.Hours() != 0) return write(inSpan.Days(), 10001648, {.stringValue1 = hours});
        return write(inSpan.Days(), 10001647, {.stringValue1 = hours, .stringValue2 = minutes});
    }
    if (inSpan.ticks >= TimeSpan::ticksPerHour)
        return write(inSpan.Hours(), 10001649, {.stringValue1 = minutes});
    if (inSpan.ticks >= TimeSpan::ticksPerMinute)
        return write(inSpan.Minutes(), 10001650, {.stringValue1 = std::to_string(inSpan.Seconds())});
    // Only this last unit is rounded, so 59.6 seconds are written as 60 seconds and not as a
    // minute. Spans below zero get a fixed text without a number.
    if (inSpan.ticks >= 0) return write(Numbers::Round(inSpan.TotalSeconds()), 10001651, {});
    return frontendText(10001652, {});
}

}

std::string FormatTimeToString(float inMinutes) { return fmt::format("{}'", Numbers::Truncate(inMinutes)); }
std::string FormatMatchTime(float inMinutes) { return ClockText(inMinutes, 2); }
std::string FormatExtraTime(float inMinutes) { return ClockText(inMinutes, 1); }
std::string FormatTimeInSeconds(float inSeconds) {
    return frontendText(10024801, {.intValue1 = Numbers::Truncate(inSeconds)});
}

std::string GetTimeString(float inSeconds) {
    // Rounded to milliseconds, so that a value slightly below a full second counts as that second.
    TimeSpan span(std::llround(static_cast<double>(inSeconds) * 1000) * TimeSpan::ticksPerMillisecond);
    // Hours() leaves out whole days, so this is meant for spans of less than a day.
    if (span.Hours() != 0) return fmt::format("{}h {:02}m", span.Hours(), span.Minutes());
    if (span.Minutes() != 0) return fmt::format("{:02}m {:02}s", span.Minutes(), span.Seconds());
    return fmt::format("{:02}s", span.Seconds());
}

std::string GetSimpleTimeSpanString(TimeSpan inSpan, SpanStyle inStyle) {
    switch (inStyle) {
    case SpanStyle::Words:
        return SpanInWords(inSpan);
    case SpanStyle::ShortHand:
        return SpanInShortHand(inSpan);
    case SpanStyle::OneUnit:
        return SpanInOneUnit(inSpan);
    }
    // Reached only by a value that is not in the enum.
    return {};
}

std::string GetShortTimeSpanString(TimeSpan inSpan) { return SpanInShortHand(inSpan); }

std::string FormatDate(DateTime inTime) { return inTime.ToText(figureStyle.date); }
std::string FormatDayAndMonth(DateTime inTime) { return inTime.ToText(figureStyle.dayAndMonth); }

// The Z is just part of the pattern and nothing is converted here, so the time passed in must
// already be UTC.
std::string FormatDateTime(DateTime inTime) { return inTime.ToText("yyyy-MM-ddTHH:mm:ssZ"); }

DateTime GetNextSunday() {
    DateTime today = (Clock::DeviceUtcNow() + Clock::DeviceOffsetFromUtc()).Date();
    // The outer remainder makes a Sunday count as 0 days away instead of 7. A Wednesday gives 4;
    // one day more leads to Monday's midnight, and one second less to Sunday at 23:59:59.
    int days = (7 - Number(today.Weekday())) % 7;
    return today + TimeSpan::Days(days + 1) - TimeSpan::Seconds(1);
}

// December is the only month for which the division gives 1: 12 / 12 moves on the year and 12 % 12
// + 1 gives January. March gives 0 and 4.
DateTime GetNextMonth(DateTime inTime) {
    return DateTime(inTime.Year() + inTime.Month() / 12, inTime.Month() % 12 + 1, 1);
}

}
