#include "match/engine/MatchStartState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void MatchStartState::OnEnter(HighlightFrameData&) { NotBuilt("MatchStartState::OnEnter"); }
void MatchStartState::OnUpdate(HighlightFrameData&) { NotBuilt("MatchStartState::OnUpdate"); }
AnyPlayState MatchStartState::GetNextState(HighlightFrameData&) { NotBuilt("MatchStartState::GetNextState"); }
void FirstHalfStartState::OnExit(HighlightFrameData&) { NotBuilt("FirstHalfStartState::OnExit"); }
void SecondHalfStartState::OnUpdate(HighlightFrameData&) { NotBuilt("SecondHalfStartState::OnUpdate"); }
void SecondHalfStartState::OnExit(HighlightFrameData&) { NotBuilt("SecondHalfStartState::OnExit"); }
