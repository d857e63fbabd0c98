#include "match/engine/TackleSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void TackleSteeringBehaviour::Setup(FixVec2, Fix, Type) { NotBuilt("TackleSteeringBehaviour::Setup"); }
void TackleSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("TackleSteeringBehaviour::OnUpdate");
}
