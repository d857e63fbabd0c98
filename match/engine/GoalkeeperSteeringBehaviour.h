#pragma once
// Draws the goalkeeper onto his line, level with the ball, while it is near.

#include "match/engine/SteeringBehaviour.h"

struct GoalkeeperSteeringBehaviour : SteeringBehaviour {
    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);
};
