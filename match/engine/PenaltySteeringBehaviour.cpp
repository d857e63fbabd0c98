#include "match/engine/PenaltySteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void PenaltySteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("PenaltySteeringBehaviour::OnUpdate");
}
