#pragma once
// How fast the match clock runs for the user.

#include "platform/base/Enum.h"

ENUM(GameTimerSpeed, Normal, Double, Skip, SkipHighlight)
