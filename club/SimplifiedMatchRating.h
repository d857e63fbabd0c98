#pragma once
// A match rating as a sign instead of a number.

#include "platform/base/Enum.h"

ENUM(SimplifiedMatchRating, None, ThumbDownAnimation, ThumbUp, Star, ThumbDown, Count)
