#pragma once
// The tasks that single footballers have in their team. A negative id in a table of roles leaves the choice
// to the match.

#include "platform/base/Enum.h"

ENUM(TeamRole, Captain, Penalty, DirectFreeKick, IndirectFreeKick, CornerR, CornerL, Count)
