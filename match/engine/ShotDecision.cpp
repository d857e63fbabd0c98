// Whether the footballer on the ball shoots, and where.
#include "match/engine/AIPossessionBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

bool AIPossessionBehaviour::EvaluateShotDecision(HighlightFrameData&, FootballerController&, bool) {
    NotBuilt("AIPossessionBehaviour::EvaluateShotDecision");
}
