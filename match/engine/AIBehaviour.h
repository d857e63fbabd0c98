#pragma once
// The base of the behaviours that decide what a footballer does. Each is plain data, copied from frame to
// frame; the one with the highest weight is the current one, and only it is updated. The functions here are
// the defaults.

#include "match/base/FixVec.h"

class HighlightFrameData;
struct FootballerController;

struct AIBehaviour {
    // Above 0 if it wants to control the footballer. Must not draw a random number.
    int EvaluateWeight(const HighlightFrameData&, const FootballerController&) { return -1; }
    bool CanBeInterrupted() const { return true; }
    void OnEnter(HighlightFrameData&, FootballerController&) {}
    void OnUpdate(HighlightFrameData&, FootballerController&) {}
    void OnExit(HighlightFrameData&, FootballerController&) {}
};
