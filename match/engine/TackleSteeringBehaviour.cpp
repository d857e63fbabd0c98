/*
 * Steers a footballer along the tackle's fixed direction, with a pull that grows with the tackle's
 * own completion.
 */
#include "match/engine/TackleSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"

void TackleSteeringBehaviour::Setup(FixVec2 inDirection, Fix inIntensity, Type inType) {
    targetDirection = inDirection.Normalized();
    intensity = inIntensity;
    type = inType;
}

void TackleSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData&,
                                       const FootballerController& inController) {
    const AIController& ai = inController.aiController;
    Fix completion =
        type == Type::Tackle ? ai.tackle.GetTackleCompletion01() : ai.tackled.GetTackleCompletion01();
    FixVec2 position = inController.position;
    // Intensity moves only the point aimed at, not the weight. At completion 0 that point is his
    // own position and the weight is 0; at 0.5 the weight is 1.5.
    ioMap.WriteToInterestMap(
        GetAngleToPosition(position + targetDirection * intensity * completion, position), 3 * completion);
}
