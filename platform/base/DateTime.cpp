/*
 * Converts between ticks, calendar dates and text, with std::chrono doing the calendar arithmetic.
 * For output, WriteParts cuts a pattern into runs of one letter and hands each to a writer;
 * WriteDatePart takes the date letters and passes the rest to WriteClockPart, which TimeSpan uses
 * as well. For input, Parse eats the text from the front with TakeDigits and Take, and a mismatch
 * at any point ends in nullopt. The constructor from date parts throws instead, so Parse checks
 * the ranges before it calls it.
 */
#include "platform/base/DateTime.h"

#include <chrono>
#include <cstdlib>
#include <fmt/format.h>
#include <stdexcept>

namespace {

using namespace std::chrono;

// The day of tick 0. One day's worth of ticks, 864,000,000,000, leads to 2 January of year 1.
constexpr sys_days firstDay = year_month_day{year(1), month(1), day(1)};

constexpr std::string_view monthNames[] = {"January",   "February", "March",    "April",
                                           "May",       "June",     "July",     "August",
                                           "September", "October",  "November", "December"};

year_month_day DateOf(DateTime inTime) {
    return year_month_day(firstDay + days(inTime.ticks / TimeSpan::ticksPerDay));
}

// Writes a run of one letter in a pattern, such as "HH": a part of the time, or else the letters themselves.
void WriteClockPart(std::string& ioText, char inLetter, int inCount, TimeSpan inTime) {
    // The count is a minimum width: 7 hours are "7" by "H" and "07" by "HH", while 14 hours are
    // "14" by both. The parts of a negative span are negative, hence the abs.
    auto write = [&](int number) { ioText += fmt::format("{:0{}}", std::abs(number), inCount); };
    switch (inLetter) {
    case 'H':
    case 'h':
        return write(inTime.Hours());
    case 'm':
        return write(inTime.Minutes());
    case 's':
        return write(inTime.Seconds());
    case 'f':
    case 'F': {
        // A second has ten million ticks, so seven digits show them all, leading zeros included.
        std::string decimals = fmt::format("{:07}", std::abs(inTime.ticks % TimeSpan::ticksPerSecond));
        // Cuts without rounding, or fills up with zeros beyond seven. 1,200,000 ticks are
        // "1200000", which "fff" shows as "120" and "FFF" as "12".
        decimals.resize(static_cast<size_t>(inCount), '0');
        // If all digits are zeros, the search gives npos; adding 1 wraps it to 0, and everything
        // is erased.
        if (inLetter == 'F') decimals.erase(decimals.find_last_not_of('0') + 1);
        // Without decimals, the point before them goes as well.
        if (decimals.empty() && ioText.ends_with('.')) ioText.pop_back();
        ioText += decimals;
        return;
    }
    default:
        ioText.append(static_cast<size_t>(inCount), inLetter);
    }
}

void WriteDatePart(std::string& ioText, char inLetter, int inCount, DateTime inTime) {
    if (inLetter == 'y') {
        ioText += fmt::format("{:0{}}", inTime.Year(), inCount);
    } else if (inLetter == 'M' && inCount > 2) {
        // Months count from 1, the array from 0. Three letters give "Mar", four or more "March".
        ioText += monthNames[inTime.Month() - 1].substr(0, inCount == 3 ? 3 : std::string::npos);
    } else if (inLetter == 'M') {
        ioText += fmt::format("{:0{}}", inTime.Month(), inCount);
    } else if (inLetter == 'd' && inCount > 2) {
        ioText += NameOf(inTime.Weekday()).substr(0, inCount == 3 ? 3 : std::string::npos);
    } else if (inLetter == 'd') {
        ioText += fmt::format("{:0{}}", inTime.Day(), inCount);
    } else {
        WriteClockPart(ioText, inLetter, inCount, inTime.TimeOfDay());
    }
}

template <class WritePart> std::string WriteParts(std::string_view inPattern, WritePart inWrite) {
    std::string text;
    while (!inPattern.empty()) {
        char letter = inPattern.front();
        // The character after a backslash skips the writer: `hh\hmm` gives "02h05" for 2:05. A
        // lone backslash at the end goes on as an ordinary run and is written as it is.
        if (letter == '\\' && inPattern.size() > 1) {
            text += inPattern[1];
            inPattern.remove_prefix(2);
            continue;
        }
        // In the last run nothing different follows, so npos is limited to what is left.
        size_t count = std::min(inPattern.find_first_not_of(letter), inPattern.size());
        inWrite(text, letter, static_cast<int>(count));
        inPattern.remove_prefix(count);
    }
    return text;
}

// Removes a number of exactly `inCount` digits from the front and returns it.
std::optional<int> TakeDigits(std::string_view& ioText, size_t inCount) {
    int number = 0;
    // The text is shortened only on success, so a failed call leaves it as it was.
    if (ioText.size() < inCount) return std::nullopt;
    for (char letter : ioText.substr(0, inCount)) {
        if (letter < '0' || letter > '9') return std::nullopt;
        number = number * 10 + letter - '0';
    }
    ioText.remove_prefix(inCount);
    return number;
}

bool Take(std::string_view& ioText, char inLetter) {
    if (!ioText.starts_with(inLetter)) return false;
    ioText.remove_prefix(1);
    return true;
}

// ok() knows the length of each month and the leap years: 29 February passes for 2024 but not for
// 2023.
bool IsDate(int inYear, int inMonth, int inDay) {
    return inYear >= 1 && inYear <= 9999 &&
           year_month_day(year(inYear), month(static_cast<unsigned>(inMonth)),
                          day(static_cast<unsigned>(inDay)))
               .ok();
}

}

std::string TimeSpan::ToText(std::string_view inPattern) const {
    return WriteParts(inPattern, [&](std::string& text, char letter, int count) {
        // In a span, d is the number of days, not a day of the month. Letters such as y and M mean
        // nothing here and are written as they are.
        if (letter == 'd')
            text += fmt::format("{:0{}}", std::abs(Days()), count);
        else
            WriteClockPart(text, letter, count, *this);
    });
}

DateTime::DateTime(int inYear, int inMonth, int inDay, int inHour, int inMinute, int inSecond) {
    if (!IsDate(inYear, inMonth, inDay) || inHour < 0 || inHour > 23 || inMinute < 0 || inMinute > 59 ||
        inSecond < 0 || inSecond > 59)
        throw std::out_of_range("There is no such date or time");
    year_month_day date(year(inYear), month(static_cast<unsigned>(inMonth)),
                        day(static_cast<unsigned>(inDay)));
    int64_t dayCount = (sys_days(date) - firstDay).count();
    // 1:00 on 2 January of year 1 is 1 day and 1 hour: 864,000,000,000 + 36,000,000,000 =
    // 900,000,000,000 ticks.
    ticks = dayCount * TimeSpan::ticksPerDay + inHour * TimeSpan::ticksPerHour +
            inMinute * TimeSpan::ticksPerMinute + inSecond * TimeSpan::ticksPerSecond;
}

std::optional<DateTime> DateTime::FromTicks(int64_t inTicks) {
    return inTicks >= 0 && inTicks <= lastTick ? std::optional(DateTime(inTicks)) : std::nullopt;
}

std::optional<DateTime> DateTime::FromFileTime(int64_t inTicksSince1601) {
    // The epoch is subtracted from the limit rather than added to the input, because that sum
    // could overflow.
    return inTicksSince1601 >= 0 && inTicksSince1601 <= lastTick - fileEpoch
               ? std::optional(DateTime(fileEpoch + inTicksSince1601))
               : std::nullopt;
}

std::optional<DateTime> DateTime::FromBinary(int64_t inBits) {
    // The 62 bits that remain can still hold a number beyond the year 9999, so FromTicks has to
    // check it.
    return FromTicks(inBits & 0x3FFF'FFFF'FFFF'FFFF);
}

std::optional<DateTime> DateTime::Parse(std::string_view inText) {
    std::string_view rest = inText;
    auto yearPart = TakeDigits(rest, 4);
    if (!yearPart) return std::nullopt;
    int parts[5];
    // Each mark stands before a part of two digits: month, day, hour, minute, second.
    const std::string_view marks = "--T::";
    for (size_t i = 0; i < marks.size(); i++) {
        auto part = Take(rest, marks[i]) ? TakeDigits(rest, 2) : std::nullopt;
        if (!part) return std::nullopt;
        parts[i] = *part;
    }
    auto [monthPart, dayPart, hour, minute, second] = parts;
    if (!IsDate(*yearPart, monthPart, dayPart) || hour > 23 || minute > 59 || second > 59)
        return std::nullopt;
    DateTime time(*yearPart, monthPart, dayPart, hour, minute, second);

    if (Take(rest, '.')) {
        // The position of the Z is the number of decimals. Without a Z it is npos, which fails the
        // check for at most seven.
        size_t count = rest.find('Z');
        auto decimals = count >= 1 && count <= 7 ? TakeDigits(rest, count) : std::nullopt;
        if (!decimals || rest != "Z") return std::nullopt;
        int64_t unit = TimeSpan::ticksPerSecond;
        for (size_t i = 0; i < count; i++)
            unit /= 10;
        // For ".25Z" the unit is 10,000,000 / 100 = 100,000, and 25 of them are 2,500,000 ticks, a
        // quarter of a second.
        return time + TimeSpan(*decimals * unit);
    }
    if (rest.empty() || rest == "Z") return time;

    bool isAhead = rest.front() == '+';
    if (!isAhead && rest.front() != '-') return std::nullopt;
    rest.remove_prefix(1);
    auto hours = TakeDigits(rest, 2);
    auto minutes = Take(rest, ':') ? TakeDigits(rest, 2) : std::nullopt;
    if (!hours || !minutes || !rest.empty() || *hours > 14 || *minutes > 59) return std::nullopt;
    TimeSpan offset(*hours * TimeSpan::ticksPerHour + *minutes * TimeSpan::ticksPerMinute);
    // A clock ahead of UTC shows a later time, so its offset is taken off: 14:07 at +02:00 is
    // 12:07 UTC. Near the first or last year the result can leave the valid range, which gives
    // nullopt.
    return FromTicks((isAhead ? time - offset : time + offset).ticks);
}

std::string DateTime::ToText(std::string_view inPattern) const {
    return WriteParts(inPattern, [&](std::string& text, char letter, int count) {
        WriteDatePart(text, letter, count, *this);
    });
}

int DateTime::Year() const { return static_cast<int>(DateOf(*this).year()); }
// A chrono month converts to unsigned but not directly to int, hence two casts.
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(DateOf(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(DateOf(*this).day())); }
