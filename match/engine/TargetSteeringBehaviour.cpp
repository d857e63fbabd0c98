#include "match/engine/TargetSteeringBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void TargetSteeringBehaviour::SetTargetPosition(FixVec2, Owner) {
    NotBuilt("TargetSteeringBehaviour::SetTargetPosition");
}
void TargetSteeringBehaviour::SetTargetFootballer(FootballerHandle) {
    NotBuilt("TargetSteeringBehaviour::SetTargetFootballer");
}
void TargetSteeringBehaviour::SetTargetBall(Owner) { NotBuilt("TargetSteeringBehaviour::SetTargetBall"); }
void TargetSteeringBehaviour::OnUpdate(ContextMap&, HighlightFrameData&, const FootballerController&) {
    NotBuilt("TargetSteeringBehaviour::OnUpdate");
}
