/*
 * Stores whichever state is current inside the frame itself and gives access to it through
 * PlayState. Copying a frame therefore copies the state with its own type and fields, without
 * sharing or allocation for the state object.
 */
#pragma once
// The state of play in a frame: one of the classes below, held by value.

#include "match/engine/BallOutCornerState.h"
#include "match/engine/BallOutGoalKickState.h"
#include "match/engine/FoulStates.h"
#include "match/engine/FreeKickState.h"
#include "match/engine/GoalCelebrationState.h"
#include "match/engine/HalfEndStates.h"
#include "match/engine/LiveMatchState.h"
#include "match/engine/MatchStartState.h"
#include "match/engine/PenaltyState.h"
#include "match/engine/ThrowInState.h"

#include <variant>

class AnyPlayState {
public:
    // Starts as LiveMatchState, the first type in the variant.
    AnyPlayState() = default;
    // Implicit, so a state can be returned directly where an AnyPlayState is expected.
    template <std::derived_from<PlayState> State> AnyPlayState(State inState) : mState(std::move(inState)) {}

    // Points into this object: assigning another state makes the pointer unusable.
    PlayState* operator->() {
        return std::visit([](auto& ioState) -> PlayState* { return &ioState; }, mState);
    }
    const PlayState* operator->() const {
        return std::visit([](const auto& inState) -> const PlayState* { return &inState; }, mState);
    }
    const PlayState& operator*() const { return *operator->(); }
    // Null if the state is of another class.
    template <class State> const State* As() const { return std::get_if<State>(&mState); }

private:
    // A new state class must be listed here before it can be stored.
    std::variant<LiveMatchState, FirstHalfStartState, FirstHalfEndState, SecondHalfStartState,
                 SecondHalfEndState, MatchStartState, GoalCelebrationState, TackleFoulState, OffsideFoulState,
                 ThrowInState, BallOutCornerState, BallOutGoalKickState, PenaltyState, FreeKickState>
        mState;
};
