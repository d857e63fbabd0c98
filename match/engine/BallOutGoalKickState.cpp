#include "match/engine/BallOutGoalKickState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void BallOutGoalKickState::OnEnter(HighlightFrameData&) { NotBuilt("BallOutGoalKickState::OnEnter"); }
FixVec2 BallOutGoalKickState::GetBallPosition(const HighlightFrameData&) const {
    NotBuilt("BallOutGoalKickState::GetBallPosition");
}
FixVec2 BallOutGoalKickState::GetOffset(const HighlightFrameData&) const {
    NotBuilt("BallOutGoalKickState::GetOffset");
}
