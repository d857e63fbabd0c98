#pragma once
// Times as JSON texts have them: "2026-01-31T18:30:00.5Z".

#include "platform/base/DateTime.h"

#include <optional>
#include <string>
#include <string_view>

// Up to seven digits of a second, or "Z", an offset such as "+02:00" or nothing behind it. None for other texts.
std::optional<DateTime> ParseIsoTime(std::string_view inText);
// To the millisecond.
std::string IsoTimeText(DateTime inTime);
