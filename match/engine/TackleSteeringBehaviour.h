#pragma once
// Moves a footballer along a tackle: lunging into it, or pushed by it.

#include "match/engine/SteeringBehaviour.h"

struct TackleSteeringBehaviour : SteeringBehaviour {
    enum class Type : uint8_t { Tackle, BeingTackled };

    FixVec2 targetDirection;
    Fix intensity;
    Type type = Type::Tackle;

    void Setup(FixVec2 inDirection, Fix inIntensity, Type inType);
    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);
};
