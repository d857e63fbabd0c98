#include "match/engine/FreeKickState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void FreeKickState::OnEnter(HighlightFrameData&) { NotBuilt("FreeKickState::OnEnter"); }
void FreeKickState::OnUpdate(HighlightFrameData&) { NotBuilt("FreeKickState::OnUpdate"); }
void FreeKickState::SetState(State, HighlightFrameData&) { NotBuilt("FreeKickState::SetState"); }
FixVec2 FreeKickState::GetOffset(const HighlightFrameData&) const { NotBuilt("FreeKickState::GetOffset"); }
