/*
 * Turns the time since a profile's last login into an online flag or a localised text.
 */
#include "backend/LastLogin.h"

#include "backend/TimeManager.h"
#include "data/Localisation.h"

namespace {

TimeSpan GetAbsence(const PlayerProfileModel& inProfile) {
    DateTime now = TimeManager::UTCNow();
    // A profile without a last login gets an absence of zero, so it counts as online.
    return now - inProfile.lastLogin.value_or(now);
}

}

bool IsOnline(const PlayerProfileModel& inProfile) { return GetAbsence(inProfile) < TimeSpan::Hours(1); }

std::string GetLastLoginText(const PlayerProfileModel& inProfile) {
    constexpr int32_t online = 10001597;
    return IsOnline(inProfile) ? Localisation::Localise(online) : GetTimeAgoText(GetAbsence(inProfile));
}

std::string GetTimeAgoText(TimeSpan inSpan) {
    constexpr int32_t daysAgo = 10001598, yesterday = 10001599, anHourAgo = 10001600, hoursAgo = 10001601,
                      minutesAgo = 10001602;
    auto hours = static_cast<int32_t>(inSpan.TotalHours());
    // Whole hours divided by 24 round down, so 75 hours give 3 days. Exactly 48 hours still read
    // as yesterday.
    if (inSpan > TimeSpan::Days(2)) return Localisation::Localise(daysAgo, {.intValue1 = hours / 24});
    if (inSpan > TimeSpan::Days(1)) return Localisation::Localise(yesterday);
    if (hours == 1) return Localisation::Localise(anHourAgo);
    // Less than an hour: 20 seconds show as 1 minute, not 0.
    if (hours == 0)
        return Localisation::Localise(
            minutesAgo, {.intValue1 = std::max(1, static_cast<int32_t>(inSpan.TotalSeconds() / 60))});
    return Localisation::Localise(hoursAgo, {.intValue1 = hours});
}
