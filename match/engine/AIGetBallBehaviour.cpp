#include "match/engine/AIGetBallBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

int AIGetBallBehaviour::EvaluateWeight(const HighlightFrameData&, const FootballerController&) {
    NotBuilt("AIGetBallBehaviour::EvaluateWeight");
}
void AIGetBallBehaviour::OnEnter(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIGetBallBehaviour::OnEnter");
}
void AIGetBallBehaviour::OnUpdate(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIGetBallBehaviour::OnUpdate");
}
void AIGetBallBehaviour::OnExit(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIGetBallBehaviour::OnExit");
}
