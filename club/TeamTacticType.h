#pragma once
// What a manager chooses for the team.

#include "platform/base/Enum.h"

ENUM(TeamTacticType, Formation, Mentality, Playstyle, Count)

struct TeamTactic {
    using Type = TeamTacticType;
};
