/*
 * Holds the state of a footballer who has been hit: SetTackled raises the flag and starts the
 * time, and the weight of 3 lasts until the flag is dropped.
 */
#pragma once
// Is tackled: pushed along the tackle for a while.

#include "match/engine/AIBehaviour.h"
#include "match/engine/ActionTypes.h"

struct AITackledBehaviour : AIBehaviour {
    bool isTackled = false;
    Fix tackleDuration; // seconds
    Fix tackledTime;    // seconds left
    FixVec2 tackleDirection;

    void SetTackled(FixVec2 inDirection, TackleRoughness inRoughness);
    // Ends slightly below 0, since the flag is dropped only after the time has passed zero.
    Fix GetTackleCompletion01() const { return tackledTime / tackleDuration; } // from 1 down

    int EvaluateWeight(const HighlightFrameData&, const FootballerController&) { return isTackled ? 3 : -1; }
    void OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnExit(HighlightFrameData& ioFrame, FootballerController& ioController);
};
