#include "match/engine/FoulStates.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void FoulState::OnEnter(HighlightFrameData&) { NotBuilt("FoulState::OnEnter"); }
AnyPlayState FoulState::GetNextState(HighlightFrameData&) { NotBuilt("FoulState::GetNextState"); }
void TackleFoulState::OnUpdate(HighlightFrameData&) { NotBuilt("TackleFoulState::OnUpdate"); }
void OffsideFoulState::OnUpdate(HighlightFrameData&) { NotBuilt("OffsideFoulState::OnUpdate"); }
