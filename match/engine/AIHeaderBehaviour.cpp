#include "match/engine/AIHeaderBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

int AIHeaderBehaviour::EvaluateWeight(const HighlightFrameData&, const FootballerController&) {
    NotBuilt("AIHeaderBehaviour::EvaluateWeight");
}
void AIHeaderBehaviour::OnEnter(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIHeaderBehaviour::OnEnter");
}
