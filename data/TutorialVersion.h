#pragma once
// The variants of the tutorial; a career keeps the one it began with.

#include "platform/base/Enum.h"

ENUM(TutorialVersion, A, B, C)
