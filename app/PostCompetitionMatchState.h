#pragma once

#include "app/GameState.h"

// The screens after a match of a competition. There are none yet: the career goes on with the club.
class PostCompetitionMatchState : public GameState {
public:
    State GetState() const override { return State::PostMatchCompetitionState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::matchScreenSet; }
    bool RequireScreenSetChange() const override { return false; }
    void OnUpdate() override;
};
