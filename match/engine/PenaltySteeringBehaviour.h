#pragma once
// Pushes everybody out of the penalty area while a penalty is taken.

#include "match/engine/SteeringBehaviour.h"

struct PenaltySteeringBehaviour : SteeringBehaviour {
    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);
};
