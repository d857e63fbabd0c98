#pragma once
// Draws every footballer, the goalkeeper included, to his place in the formation, which moves with the ball.

#include "match/engine/SteeringBehaviour.h"

struct BaseFormationSteeringBehaviour : SteeringBehaviour {
    Fix updatePositionTimer;      // seconds until the formation follows the ball again
    Fix offsetRecalculationTimer; // seconds until the personal offset is drawn again
    FixVec2 ballPosition;         // the one that the formation currently follows
    FixVec2 offset;               // from the exact place, so that nobody stands on a grid
    bool hasTeamPossession = false;

    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);

private:
    void UpdateOffset(HighlightFrameData& ioFrame, bool inIsKeeper);
    void UpdateBallPosition(const HighlightFrameData& inFrame, int inTeam);
};
