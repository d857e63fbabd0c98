#include "match/engine/AttackingSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void AttackingSteeringBehaviour::SetActive(bool) { NotBuilt("AttackingSteeringBehaviour::SetActive"); }
void AttackingSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("AttackingSteeringBehaviour::OnUpdate");
}
