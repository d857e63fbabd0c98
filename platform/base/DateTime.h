#pragma once
// Points in time and spans between them, in ticks of 100 ns. A DateTime counts from the start of year 1 and
// is UTC unless its name says "local".
//
// Patterns for texts: d M y H h m s f F are repeated once per digit; F drops trailing zeros. ddd, dddd, MMM
// and MMMM are English names. Any other character, and any after a "\", is written as it is.

#include "platform/base/Enum.h"

#include <compare>
#include <cstdint>
#include <limits>
#include <optional>
#include <string>
#include <string_view>

class TimeSpan {
public:
    static constexpr int64_t ticksPerMillisecond = 10'000;
    static constexpr int64_t ticksPerSecond = 1000 * ticksPerMillisecond;
    static constexpr int64_t ticksPerMinute = 60 * ticksPerSecond;
    static constexpr int64_t ticksPerHour = 60 * ticksPerMinute;
    static constexpr int64_t ticksPerDay = 24 * ticksPerHour;

    constexpr TimeSpan() = default;
    constexpr explicit TimeSpan(int64_t inTicks) : ticks(inTicks) {}

    // To the nearest tick.
    static constexpr TimeSpan Of(double inCount, int64_t inTicksPerUnit) {
        double ticks = inCount * static_cast<double>(inTicksPerUnit);
        return TimeSpan(static_cast<int64_t>(ticks + (ticks < 0 ? -0.5 : 0.5)));
    }
    static constexpr TimeSpan Milliseconds(double inCount) { return Of(inCount, ticksPerMillisecond); }
    static constexpr TimeSpan Seconds(double inCount) { return Of(inCount, ticksPerSecond); }
    static constexpr TimeSpan Minutes(double inCount) { return Of(inCount, ticksPerMinute); }
    static constexpr TimeSpan Hours(double inCount) { return Of(inCount, ticksPerHour); }
    static constexpr TimeSpan Days(double inCount) { return Of(inCount, ticksPerDay); }

    // The whole span in one unit.
    constexpr double TotalSeconds() const { return In(ticksPerSecond); }
    constexpr double TotalMinutes() const { return In(ticksPerMinute); }
    constexpr double TotalHours() const { return In(ticksPerHour); }
    constexpr double TotalDays() const { return In(ticksPerDay); }

    // One part of days, hours, minutes, seconds and milliseconds: of 90 minutes, Minutes() is 30. All are
    // negative in a negative span.
    constexpr int Days() const { return static_cast<int>(ticks / ticksPerDay); }
    constexpr int Hours() const { return static_cast<int>(ticks / ticksPerHour % 24); }
    constexpr int Minutes() const { return static_cast<int>(ticks / ticksPerMinute % 60); }
    constexpr int Seconds() const { return static_cast<int>(ticks / ticksPerSecond % 60); }
    constexpr int Milliseconds() const { return static_cast<int>(ticks / ticksPerMillisecond % 1000); }

    constexpr auto operator<=>(const TimeSpan&) const = default;
    constexpr TimeSpan operator-() const { return TimeSpan(-ticks); }
    constexpr TimeSpan operator+(TimeSpan inOther) const { return TimeSpan(ticks + inOther.ticks); }
    constexpr TimeSpan operator-(TimeSpan inOther) const { return TimeSpan(ticks - inOther.ticks); }

    // By a pattern such as "hh:mm:ss". The sign is left out, and days are only shown by d.
    std::string ToText(std::string_view inPattern) const;

    int64_t ticks = 0;

private:
    constexpr double In(int64_t inTicksPerUnit) const {
        return static_cast<double>(ticks) / static_cast<double>(inTicksPerUnit);
    }
};

ENUM(DayOfWeek, Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday)

class DateTime {
public:
    static constexpr int64_t lastTick = 3'155'378'975'999'999'999; // the end of year 9999
    static constexpr int64_t unixEpoch = 621'355'968'000'000'000;  // 1970
    static constexpr int64_t fileEpoch = 504'911'232'000'000'000;  // 1601

    constexpr DateTime() = default;
    constexpr explicit DateTime(int64_t inTicks) : ticks(inTicks) {}
    DateTime(int inYear, int inMonth, int inDay, int inHour = 0, int inMinute = 0, int inSecond = 0);

    static constexpr DateTime Earliest() { return DateTime(0); }
    static constexpr DateTime Latest() { return DateTime(lastTick); }

    // Times stored as numbers; nullopt if the number isn't a time in the years 1 to 9999.
    static std::optional<DateTime> FromTicks(int64_t inTicks);
    static std::optional<DateTime> FromFileTime(int64_t inTicksSince1601);
    // Ticks whose two top bits say UTC, local or neither; a local time is stored as UTC.
    static std::optional<DateTime> FromBinary(int64_t inBits);
    static constexpr DateTime FromUnixMilliseconds(int64_t inMilliseconds) {
        return DateTime(unixEpoch + inMilliseconds * TimeSpan::ticksPerMillisecond);
    }
    // "2024-03-05T14:07:09Z", with up to seven decimals before the Z. Without decimals, there may be an
    // offset such as "+02:00" or nothing in place of the Z. nullopt for any other text.
    static std::optional<DateTime> Parse(std::string_view inText);

    constexpr int64_t FileTime() const { return ticks - fileEpoch; }
    constexpr int64_t UnixMilliseconds() const { return (ticks - unixEpoch) / TimeSpan::ticksPerMillisecond; }
    // By a pattern such as "dd/MM/yyyy" or "yyyy-MM-ddTHH:mm:ss.FFFZ".
    std::string ToText(std::string_view inPattern) const;

    int Year() const;
    int Month() const;
    int Day() const;
    constexpr int Hour() const { return TimeOfDay().Hours(); }
    constexpr int Minute() const { return TimeOfDay().Minutes(); }
    constexpr int Second() const { return TimeOfDay().Seconds(); }
    constexpr DayOfWeek Weekday() const {
        return static_cast<DayOfWeek>((ticks / TimeSpan::ticksPerDay + 1) % 7);
    }
    // Midnight at the start of the day, and the time since then.
    constexpr DateTime Date() const { return DateTime(ticks - ticks % TimeSpan::ticksPerDay); }
    constexpr TimeSpan TimeOfDay() const { return TimeSpan(ticks % TimeSpan::ticksPerDay); }

    constexpr auto operator<=>(const DateTime&) const = default;
    constexpr DateTime operator+(TimeSpan inSpan) const { return DateTime(ticks + inSpan.ticks); }
    constexpr DateTime operator-(TimeSpan inSpan) const { return DateTime(ticks - inSpan.ticks); }
    constexpr TimeSpan operator-(DateTime inOther) const { return TimeSpan(ticks - inOther.ticks); }

    int64_t ticks = 0;
};
