#include "match/engine/AITackleBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void AITackleBehaviour::SetActive(FixVec2, TackleRoughness, TackleQuality, FootballerHandle) {
    NotBuilt("AITackleBehaviour::SetActive");
}
void AITackleBehaviour::OnEnter(HighlightFrameData&, FootballerController&) {
    NotBuilt("AITackleBehaviour::OnEnter");
}
void AITackleBehaviour::OnUpdate(HighlightFrameData&, FootballerController&) {
    NotBuilt("AITackleBehaviour::OnUpdate");
}
void AITackleBehaviour::OnExit(HighlightFrameData&, FootballerController&) {
    NotBuilt("AITackleBehaviour::OnExit");
}
