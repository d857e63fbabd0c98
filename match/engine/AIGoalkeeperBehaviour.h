#pragma once
// Saves shots and comes out for loose balls. Nothing else takes over until that is done.

#include "match/engine/AIBehaviour.h"

struct BallController;

struct AIGoalkeeperBehaviour : AIBehaviour {
    enum class State : uint8_t {
        None,
        NoReaction,
        ReactionTime,
        Defend,
        MissedSave,
        SweepBallAway,
        PostDeflectionTime,
        Complete
    };

    State state = State::None;
    Fix totalDistanceToBallTarget; // when he began to defend
    Fix timer;                     // seconds left; in state Defend, seconds he has been in the right place
    FixVec2 ballTargetPosition;    // when he last checked it
    FixVec2 ballIntersectionPoint; // where the ball will cross his line; (0, 0) if it won't

    int EvaluateWeight(const HighlightFrameData& inFrame, const FootballerController& inController);
    bool CanBeInterrupted() const { return state == State::Complete; }
    void OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnExit(HighlightFrameData& ioFrame, FootballerController& ioController);

private:
    void SetState(State inState, HighlightFrameData& ioFrame, FootballerController& ioController);
    void UpdateTargetSteering(HighlightFrameData& ioFrame, FootballerController& ioController);
    void SweepBallAway(HighlightFrameData& ioFrame, FootballerController& ioController);
    void Defend(HighlightFrameData& ioFrame, FootballerController& ioController);
    void TrySave(HighlightFrameData& ioFrame, FootballerController& ioController);
    bool HasLostBall(const BallController& inBall) const;
};
