#include "match/engine/GoalCelebrationState.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void GoalCelebrationState::OnEnter(HighlightFrameData&) { NotBuilt("GoalCelebrationState::OnEnter"); }
void GoalCelebrationState::OnUpdate(HighlightFrameData&) { NotBuilt("GoalCelebrationState::OnUpdate"); }
void GoalCelebrationState::OnExit(HighlightFrameData&) { NotBuilt("GoalCelebrationState::OnExit"); }
AnyPlayState GoalCelebrationState::GetNextState(HighlightFrameData&) {
    NotBuilt("GoalCelebrationState::GetNextState");
}
