#pragma once
// Counts named events for the developers. This build has no service for it.

#include "platform/base/Enum.h"
#include "platform/base/Json.h"

#include <functional>
#include <string_view>

namespace EngineAnalytics {

ENUM(Result, Ok, NotInitialized, AnalyticsDisabled, TooManyItems, SizeLimitReached, TooManyRequests,
     InvalidData, UnsupportedPlatform)

inline bool isEnabled = false;
inline std::function<Result(std::string_view event, const Json::Object& values)> send =
    [](std::string_view, const Json::Object&) { return Result::Ok; };

}
