/*
 * Converts between DateTime and ISO 8601 texts. Reading takes the 19 letters of date and time
 * first and then looks at what follows them. An offset is subtracted, so that the result is in
 * UTC, while a text without one is taken as it stands. Writing treats the time as UTC and ends the
 * text with "Z".
 */
#include "platform/base/IsoTime.h"

#include <charconv>
#include <chrono>
#include <fmt/format.h>

std::optional<DateTime> ParseIsoTime(std::string_view inText) {
    if (inText.size() < 19) return std::nullopt;
    int parts[6];
    size_t at = 0;
    for (int i = 0; i < 6; i++) {
        size_t digits = i == 0 ? 4 : 2;
        auto [end, error] = std::from_chars(&inText[at], &inText[at] + digits, parts[i]);
        if (error != std::errc() || end != &inText[at] + digits) return std::nullopt;
        at += digits;
        // Five separators stand between the six numbers. After the seconds `at` is 19, where the
        // optional rest begins.
        if (i < 5 && inText[at++] != "--T::"[i]) return std::nullopt;
    }
    try {
        DateTime time(parts[0], parts[1], parts[2], parts[3], parts[4], parts[5]);
        std::string_view rest = inText.substr(at);
        if (rest.size() > 2 && rest[0] == '.' && rest.back() == 'Z') {
            int64_t unit = TimeSpan::ticksPerSecond;
            for (char digit : rest.substr(1, rest.size() - 2)) {
                // Once the unit is down to one tick, a further digit couldn't be held, so the text
                // is refused. ".25Z" adds two tenths and five hundredths of a second.
                if (digit < '0' || digit > '9' || unit == 1) return std::nullopt;
                unit /= 10;
                time.ticks += (digit - '0') * unit;
            }
            return time;
        }
        if (rest.empty() || rest == "Z") return time;
        int hours, minutes;
        if (rest.size() != 6 || (rest[0] != '+' && rest[0] != '-') || rest[3] != ':') return std::nullopt;
        if (std::from_chars(&rest[1], &rest[3], hours).ptr != &rest[3]) return std::nullopt;
        if (std::from_chars(&rest[4], &rest[4] + 2, minutes).ptr != &rest[4] + 2) return std::nullopt;
        // "18:30:00+02:00" is 120 minutes ahead of UTC and becomes 16:30.
        return time - TimeSpan::Minutes((rest[0] == '-' ? -1 : 1) * (hours * 60 + minutes));
    } catch (const std::out_of_range&) {
        return std::nullopt;
    }
}
std::string IsoTimeText(DateTime inTime) {
    using namespace std::chrono;
    // Ticks count from the first day of year 1, but sys_days from 1970.
    sys_days day = sys_days(year(1) / 1 / 1) + days(inTime.ticks / TimeSpan::ticksPerDay);
    year_month_day date(day);
    TimeSpan time(inTime.ticks % TimeSpan::ticksPerDay);
    std::string text =
        fmt::format("{:04}-{:02}-{:02}T{:02}:{:02}:{:02}", int(date.year()), unsigned(date.month()),
                    unsigned(date.day()), time.Hours(), time.Minutes(), time.Seconds());
    if (time.Milliseconds()) {
        text += fmt::format(".{:03}", time.Milliseconds());
        // ".500" becomes ".5". The milliseconds aren't zero here, so the loop meets another digit
        // before the point.
        while (text.back() == '0')
            text.pop_back();
    }
    return text + "Z";
}
