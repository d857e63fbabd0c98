#pragma once
// A match rating as a symbol instead of a number.

#include "platform/base/Enum.h"

ENUM(SimplifiedMatchRating, None, ThumbDownAnimation, ThumbUp, Star, ThumbDown, Count)
