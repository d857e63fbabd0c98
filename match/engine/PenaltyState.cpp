#include "match/engine/PenaltyState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void PenaltyState::OnEnter(HighlightFrameData&) { NotBuilt("PenaltyState::OnEnter"); }
void PenaltyState::OnUpdate(HighlightFrameData&) { NotBuilt("PenaltyState::OnUpdate"); }
void PenaltyState::OnExit(HighlightFrameData&) { NotBuilt("PenaltyState::OnExit"); }
void PenaltyState::SetState(State, HighlightFrameData&) { NotBuilt("PenaltyState::SetState"); }
FixVec2 PenaltyState::GetBallPosition(const HighlightFrameData&) const {
    NotBuilt("PenaltyState::GetBallPosition");
}
FixVec2 PenaltyState::GetOffset(const HighlightFrameData&) const { NotBuilt("PenaltyState::GetOffset"); }
