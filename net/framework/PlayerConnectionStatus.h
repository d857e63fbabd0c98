#pragma once
// Whether a player of a shared match can be reached.

#include "platform/base/Enum.h"

ENUM(PlayerConnectionStatus, Connected, Disconnected)
