#pragma once

#include "platform/kits/backend/BackendTypes.h"

// The parts of each profile that a list of users needs.
inline constexpr PlayerProfileViewConstraints listedProfile = {.avatarUrl = true,
                                                               .created = true,
                                                               .displayName = true,
                                                               .lastLogin = true,
                                                               .locations = true,
                                                               .tags = true};

// Users count as online for an hour after their last login.
bool IsOnline(const PlayerProfileModel& inProfile);
// "Online", "3 hours ago", "Yesterday"
std::string GetTimeAgoText(TimeSpan inSpan); // 3 days ago
std::string GetLastLoginText(const PlayerProfileModel& inProfile);
