#pragma once

#include "platform/kits/backend/BackendTypes.h"

// What a list of players asks of each one's profile.
inline constexpr PlayerProfileViewConstraints listedProfile = {.avatarUrl = true,
                                                               .created = true,
                                                               .displayName = true,
                                                               .lastLogin = true,
                                                               .locations = true,
                                                               .tags = true};

// A player counts as online for an hour after his last login.
bool IsOnline(const PlayerProfileModel& inProfile);
// "Online", "3 hours ago", "Yesterday"
std::string GetTimeAgoText(TimeSpan inSpan); // 3 days ago
std::string GetLastLoginText(const PlayerProfileModel& inProfile);
