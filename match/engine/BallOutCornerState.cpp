#include "match/engine/BallOutCornerState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void BallOutCornerState::OnEnter(HighlightFrameData&) { NotBuilt("BallOutCornerState::OnEnter"); }
FixVec2 BallOutCornerState::GetBallPosition(const HighlightFrameData&) const {
    NotBuilt("BallOutCornerState::GetBallPosition");
}
FixVec2 BallOutCornerState::GetOffset(const HighlightFrameData&) const {
    NotBuilt("BallOutCornerState::GetOffset");
}
