#include "match/engine/SetPieceSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void SetPieceSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("SetPieceSteeringBehaviour::OnUpdate");
}
