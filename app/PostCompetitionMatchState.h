#pragma once

#include "app/GameState.h"

// The screens after a match of a competition. Nothing leads here yet.
class PostCompetitionMatchState : public GameState {
public:
    State GetState() const override { return State::PostMatchCompetitionState; }
    bool RequireScreenSetChange() const override { return false; }
};
