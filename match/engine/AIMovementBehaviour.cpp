#include "match/engine/AIMovementBehaviour.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"

void AIMovementBehaviour::SetMode(Mode, const HighlightFrameData&, const FootballerController&) {
    NotBuilt("AIMovementBehaviour::SetMode");
}
void AIMovementBehaviour::OnEnter(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIMovementBehaviour::OnEnter");
}
void AIMovementBehaviour::OnUpdate(HighlightFrameData&, FootballerController&) {
    NotBuilt("AIMovementBehaviour::OnUpdate");
}
