/*
 * Writes an interest that points away from each footballer who is too near. At distance 0.01 with
 * a limit of 0.02 its weight is 0.5.
 */
#include "match/engine/AvoidanceSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"

void AvoidanceSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                          const FootballerController& inController) {
    for (const FootballerController* other : ioFrame.allFootballers) {
        Fix distance = ioFrame.GetDistance(inController, *other);
        // The list holds the footballer himself too, at distance 0.
        if (distance > 0.1 || other->GetHandle() == inController.GetHandle()) continue;
        Fix limit = other->team == inController.team ? maxDistance : opponentMaxDistance;
        if (distance < limit)
            ioMap.WriteToInterestMap(GetAngleToPosition(inController.position, other->position),
                                     1 - distance / limit);
    }
}
