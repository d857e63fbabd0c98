#pragma once
// Draws the footballers of the attacking team forward, into free space and not beyond the offside line.

#include "match/engine/SteeringBehaviour.h"

struct AttackingSteeringBehaviour : SteeringBehaviour {
    Fix moveForwardTimer;     // seconds left of a run after a set piece
    FixVec2 targetSpacePoint; // where he steers to while looking for space
    FixVec2 targetCachePoint; // where that point moves to; (0, 0) for none
    Fix timer;                // seconds until the next choice
    // From 0: seconds for which he has minded the offside line. Below: until he minds it again.
    Fix ignoreOffsideLineTimer;

    // Forgets the space and the run, whether switched on or off.
    void SetActive(bool inActive);
    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);

private:
    // Moves the target back onside; now and then he ignores the line for some seconds, as long as it is near.
    void MindOffsideLine(FixVec2& ioTarget, HighlightFrameData& ioFrame,
                         const FootballerController& inController);
    void FindSpace(ContextMap& ioMap, const HighlightFrameData& inFrame,
                   const FootballerController& inController, FixVec2 inSlot);
    // The open space point that is farthest from everybody; (0, 0) if there is none he may run to.
    FixVec2 GetTargetPoint(const HighlightFrameData& inFrame, const FootballerController& inController) const;
};
