#pragma once
// What a running career is at.

#include "platform/base/Enum.h"

class GameState {
public:
    // Stored by number.
    CLASS_ENUM(State, GameReadyState, FrontendState, MatchSimulationState, NewGameState, EndSeasonState,
               PostMatchCompetitionState, None)
};
