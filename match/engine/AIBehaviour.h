#pragma once
// What the behaviours have in common that decide what a footballer does. Each is plain data, copied from
// frame to frame; the one with the highest weight is the current one, and only it is updated. What a
// behaviour does not say for itself, it does as here.

#include "match/base/FixVec.h"

class HighlightFrameData;
struct FootballerController;

struct AIBehaviour {
    // Above 0 when it wants the footballer. Draws no random number.
    int EvaluateWeight(const HighlightFrameData&, const FootballerController&) { return -1; }
    bool CanBeInterrupted() const { return true; }
    void OnEnter(HighlightFrameData&, FootballerController&) {}
    void OnUpdate(HighlightFrameData&, FootballerController&) {}
    void OnExit(HighlightFrameData&, FootballerController&) {}
};
