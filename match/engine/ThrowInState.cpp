#include "match/engine/ThrowInState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void ThrowInState::OnUpdate(HighlightFrameData&) { NotBuilt("ThrowInState::OnUpdate"); }
void ThrowInState::OnExit(HighlightFrameData&) { NotBuilt("ThrowInState::OnExit"); }
void ThrowInState::SetState(State, HighlightFrameData&) { NotBuilt("ThrowInState::SetState"); }
FixVec2 ThrowInState::GetBallPosition(const HighlightFrameData&) const {
    NotBuilt("ThrowInState::GetBallPosition");
}
FixVec2 ThrowInState::GetOffset(const HighlightFrameData&) const { NotBuilt("ThrowInState::GetOffset"); }
