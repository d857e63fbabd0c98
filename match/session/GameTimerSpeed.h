#pragma once
// How fast the clock of a match runs for who watches it.

#include "platform/base/Enum.h"

ENUM(GameTimerSpeed, Normal, Double, Skip, SkipHighlight)
