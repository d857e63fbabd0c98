#pragma once
// Pushes a footballer away from whoever comes too close.

#include "match/engine/SteeringBehaviour.h"

struct AvoidanceSteeringBehaviour : SteeringBehaviour {
    // For opponents. Team-mates are always allowed to come this close.
    static constexpr Fix maxDistance = 0.02;
    Fix opponentMaxDistance = maxDistance;

    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);
};
