#include "match/engine/AIGoalkeeperBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

int AIGoalkeeperBehaviour::EvaluateWeight(const HighlightFrameData&, const FootballerController&) {
    NotBuilt("AIGoalkeeperBehaviour::EvaluateWeight");
}
void AIGoalkeeperBehaviour::OnEnter(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIGoalkeeperBehaviour::OnEnter");
}
void AIGoalkeeperBehaviour::OnUpdate(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIGoalkeeperBehaviour::OnUpdate");
}
void AIGoalkeeperBehaviour::OnExit(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIGoalkeeperBehaviour::OnExit");
}
