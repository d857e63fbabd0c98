#pragma once
// How footballers play the ball and each other.

#include "platform/base/Enum.h"

enum class TouchQuality : uint8_t { Bad, Normal, Good, Perfect };

// What a set piece makes its taker do.
ENUM_WITH(inline, ActionType, uint8_t, None, AnyPass, AnyShortPass, ShortPass, LongPass, TroughtPass,
          LongBall, GoalKick, BallClear, CornerCross, CornerAnyPass, Shot, ShotOnTarget, FreeKick)
constexpr bool IsShot(ActionType inType) {
    return inType == ActionType::Shot || inType == ActionType::ShotOnTarget || inType == ActionType::FreeKick;
}

enum class TackleQuality : uint8_t { Bad, Good, Perfect };
enum class TackleRoughness : uint8_t { Low, Normal, Rough };
