/*
 * Writes a single interest into the map, weaker the closer the ball is, and none from a distance
 * of 0.5 on.
 */
#include "match/engine/GoalkeeperSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"

void GoalkeeperSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                           const FootballerController& inController) {
    Fix distance = ioFrame.GetDataCache(inController).distanceToBall;
    if (distance >= 0.5) return;
    FixVec2 target = {ioFrame.IsInvertedPitchPosition(inController.team) ? 1 : 0,
                      ioFrame.ballController.position.y};
    // At a distance of 0.4 the weight is 0.2; it stays below 0.25.
    ioMap.WriteToInterestMap(GetAngleToPosition(target, inController.position), distance * 0.5);
}
