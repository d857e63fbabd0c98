#pragma once
// Heads a dropping ball at the goal or to a team-mate.

#include "match/engine/AIBehaviour.h"

struct AIHeaderBehaviour : AIBehaviour {
    int EvaluateWeight(const HighlightFrameData& inFrame, const FootballerController& inController);
    void OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController);
};
