/*
 * A set piece for the ball going over a side line. It supplies the ball's place, an offset and a
 * short pass as the action, and extends the base class's updates and state changes.
 */
#pragma once

#include "match/engine/SetPieceState.h"

class ThrowInState : public SetPieceState {
public:
    explicit ThrowInState(int inTeam) : SetPieceState(MatchEvent::ThrowIn, inTeam) {}

    void OnUpdate(HighlightFrameData& ioFrame) override;
    void OnExit(HighlightFrameData& ioFrame) override;

protected:
    void SetState(State inState, HighlightFrameData& ioFrame) override;
    ActionType GetActionType() const override { return ActionType::AnyShortPass; }
    FixVec2 GetBallPosition(const HighlightFrameData& inFrame) const override;
    FixVec2 GetOffset(const HighlightFrameData& inFrame) const override;
};
