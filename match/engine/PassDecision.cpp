// Whom the footballer on the ball passes to, and how.
#include "match/engine/AIPossessionBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

bool AIPossessionBehaviour::EvaluatePassDecision(HighlightFrameData&, FootballerController&, bool) {
    NotBuilt("AIPossessionBehaviour::EvaluatePassDecision");
}
