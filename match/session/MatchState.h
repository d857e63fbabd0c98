#pragma once
// The stages of a match, from kick-off to the end.

#include "platform/base/Enum.h"

ENUM(MatchState, None, FirstHalf, HalfTime, HalfTimeOver, SecondHalfReveal, SecondHalf, Penalties,
     MatchFinished)
