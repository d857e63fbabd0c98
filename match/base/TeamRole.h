#pragma once
// Who does what for his team. Negative ids in a table of roles leave the choice to the match.

#include "platform/base/Enum.h"

ENUM(TeamRole, Captain, Penalty, DirectFreeKick, IndirectFreeKick, CornerR, CornerL, Count)
