#pragma once
// Draws the footballers of the attacking team forward, into free space and not beyond the offside line.

#include "match/engine/SteeringBehaviour.h"

struct AttackingSteeringBehaviour : SteeringBehaviour {
    Fix moveForwardTimer;     // seconds left of a run after a set piece
    FixVec2 targetSpacePoint; // where he steers to while looking for space
    FixVec2 targetCachePoint; // where that point moves to; (0, 0) for none
    Fix timer;                // seconds until the next choice
    // From 0 up: seconds for which he has kept to the offside line. Below 0: seconds until he does so again.
    Fix ignoreOffsideLineTimer;

    // Either way, also resets the space he looks for and the run.
    void SetActive(bool inActive);
    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);

private:
    // Moves the target back onside. Now and then he ignores the line for some seconds, as long as the target
    // is near it.
    void MindOffsideLine(FixVec2& ioTarget, HighlightFrameData& ioFrame,
                         const FootballerController& inController);
    void FindSpace(ContextMap& ioMap, const HighlightFrameData& inFrame,
                   const FootballerController& inController, FixVec2 inSlot);
    // The open space point that is farthest from everybody; (0, 0) if there is none he may run to.
    FixVec2 GetTargetPoint(const HighlightFrameData& inFrame, const FootballerController& inController) const;
};
