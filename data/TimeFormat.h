#pragma once
// How the game writes the match clock, durations and dates.

#include "platform/base/DateTime.h"

#include <string>

namespace GameUtility {

// The match clock, in minutes and their fractions.
std::string FormatTimeToString(float inMinutes);  // 45'
std::string FormatMatchTime(float inMinutes);     // 07:30
std::string FormatExtraTime(float inMinutes);     // 2:05
std::string FormatTimeInSeconds(float inSeconds); // 12 sec

// The two largest units below a day: 3h 07m, 04m 09s, 05s.
std::string GetTimeString(float inSeconds);

enum class SpanStyle {
    Words,     // the largest unit that fits about one and a half times: 35 h, 1 d
    ShortHand, // two units: 1d 11h
    OneUnit,   // the largest unit that divides the span: 90 min
};
std::string GetSimpleTimeSpanString(TimeSpan inSpan, SpanStyle inStyle = SpanStyle::Words);
std::string GetShortTimeSpanString(TimeSpan inSpan); // ShortHand, as used by countdowns

std::string FormatDate(DateTime inTime);        // 05/03/2024, or 2024/03/05 in Japanese
std::string FormatDayAndMonth(DateTime inTime); // 05/03
std::string FormatDateTime(DateTime inTime);    // 2024-03-05T14:07:09Z, for programs
// The last second of this week's Sunday, in the device's local time.
DateTime GetNextSunday();
DateTime GetNextMonth(DateTime inTime); // midnight at its start
}
