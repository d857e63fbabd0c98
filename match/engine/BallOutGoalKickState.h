/*
 * A goal kick as a set piece, whose kind of kick is drawn when the state is entered.
 */
#pragma once

#include "match/engine/SetPieceState.h"

class BallOutGoalKickState : public SetPieceState {
public:
    explicit BallOutGoalKickState(int inTeam) : SetPieceState(MatchEvent::BallOutGoalKick, inTeam) {}

    /* Stays None until OnEnter has drawn it; GetActionType returns it. */
    ActionType actionType = ActionType::None;

    void OnEnter(HighlightFrameData& ioFrame) override;

protected:
    ActionType GetActionType() const override { return actionType; }
    FixVec2 GetBallPosition(const HighlightFrameData& inFrame) const override;
    FixVec2 GetOffset(const HighlightFrameData& inFrame) const override;
};
