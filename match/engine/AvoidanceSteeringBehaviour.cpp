#include "match/engine/AvoidanceSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void AvoidanceSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("AvoidanceSteeringBehaviour::OnUpdate");
}
