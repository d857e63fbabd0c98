#include "match/engine/HalfEndStates.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void FirstHalfEndState::OnEnter(HighlightFrameData&) { NotBuilt("FirstHalfEndState::OnEnter"); }
void FirstHalfEndState::OnUpdate(HighlightFrameData&) { NotBuilt("FirstHalfEndState::OnUpdate"); }
void FirstHalfEndState::OnExit(HighlightFrameData&) { NotBuilt("FirstHalfEndState::OnExit"); }
AnyPlayState FirstHalfEndState::GetNextState(HighlightFrameData&) {
    NotBuilt("FirstHalfEndState::GetNextState");
}
void SecondHalfEndState::OnEnter(HighlightFrameData&) { NotBuilt("SecondHalfEndState::OnEnter"); }
void SecondHalfEndState::OnUpdate(HighlightFrameData&) { NotBuilt("SecondHalfEndState::OnUpdate"); }
