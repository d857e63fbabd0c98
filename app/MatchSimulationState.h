#pragma once

#include "app/GameState.h"

// The user plays a match. Nothing leads here yet.
class MatchSimulationState : public GameState {
public:
    // Stored by number with an interrupted match.
    CLASS_ENUM(InternalState, None = -1, PrepareTeams = 0, RevealOpponentTeam, LoadingIntoMatch, PreMatch,
               MatchInProgress, PostMatchRewards, PostMatchRewardsMultiplayer, PostMatchLeague,
               PostMatchFriendly, PostMatchNewsPaper, PostMatchCoachReport, EndSeason, LoadingOutOfMatch)

    State GetState() const override { return State::MatchSimulationState; }
    UIManager::ScreenSet GetScreenSet() const override { return UIManager::matchScreenSet; }
    InternalState GetInternalState() const { return mState; }

private:
    InternalState mState = InternalState::None;
};
