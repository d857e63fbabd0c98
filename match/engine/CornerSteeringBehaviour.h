#pragma once
// Spreads both teams in front of the goal at a corner kick, and for a moment after it.

#include "match/engine/SteeringBehaviour.h"

class BallOutCornerState;

struct CornerSteeringBehaviour : SteeringBehaviour {
    FixVec2 targetPosition; // (0, 0) for none
    Fix timer;              // seconds since that spot was chosen
    Fix timeActive;         // seconds for which this goes on once the corner is taken

    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);

private:
    // To the corner flag.
    void ComeShort(HighlightFrameData& ioFrame, const BallOutCornerState& inCorner, bool inInverted);
};
