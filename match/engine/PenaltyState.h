/*
 * A set piece in which one chosen footballer shoots at goal from the penalty spot, with hooks that
 * adjust the shared sequence of steps.
 */
#pragma once

#include "match/engine/SetPieceState.h"

class PenaltyState : public SetPieceState {
public:
    explicit PenaltyState(int inTeam) : SetPieceState(MatchEvent::Penalty, inTeam) {}

    // Drawn once, between -0.02 and 0.02, so his starting place stays put.
    Fix yOffset; // of the taker's run-up

    void OnEnter(HighlightFrameData& ioFrame) override;
    void OnUpdate(HighlightFrameData& ioFrame) override;
    void OnExit(HighlightFrameData& ioFrame) override;

protected:
    void SetState(State inState, HighlightFrameData& ioFrame) override;
    ActionType GetActionType() const override { return ActionType::ShotOnTarget; }
    FixVec2 GetBallPosition(const HighlightFrameData& inFrame) const override;
    FixVec2 GetOffset(const HighlightFrameData& inFrame) const override;
};
