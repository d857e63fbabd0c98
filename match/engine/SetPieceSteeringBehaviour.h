#pragma once
// Keeps the defending side away from the ball at a set piece, and brings the thrower a team-mate.

#include "match/engine/SteeringBehaviour.h"

struct SetPieceSteeringBehaviour : SteeringBehaviour {
    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);
};
