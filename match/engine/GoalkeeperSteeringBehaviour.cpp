#include "match/engine/GoalkeeperSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void GoalkeeperSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("GoalkeeperSteeringBehaviour::OnUpdate");
}
