#pragma once

#include "platform/kits/backend/BackendTypes.h"

// A player counts as online for an hour after his last login.
bool IsOnline(const PlayerProfileModel& inProfile);
// "Online", "3 hours ago", "Yesterday"
std::string GetTimeAgoText(TimeSpan inSpan); // 3 days ago
std::string GetLastLoginText(const PlayerProfileModel& inProfile);
