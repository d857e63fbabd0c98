#include "match/engine/BaseFormationSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void BaseFormationSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("BaseFormationSteeringBehaviour::OnUpdate");
}
