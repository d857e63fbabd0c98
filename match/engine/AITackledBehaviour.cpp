#include "match/engine/AITackledBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void AITackledBehaviour::SetTackled(FixVec2, TackleRoughness) { NotBuilt("AITackledBehaviour::SetTackled"); }
void AITackledBehaviour::OnEnter(HighlightFrameData&, FootballerController&) {
    NotBuilt("AITackledBehaviour::OnEnter");
}
void AITackledBehaviour::OnUpdate(HighlightFrameData&, FootballerController&) {
    NotBuilt("AITackledBehaviour::OnUpdate");
}
void AITackledBehaviour::OnExit(HighlightFrameData&, FootballerController&) {
    NotBuilt("AITackledBehaviour::OnExit");
}
