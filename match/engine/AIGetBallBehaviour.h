#pragma once
// Runs towards the ball, brings it under control or lets it bounce off, and goes into tackles.

#include "match/engine/AIBehaviour.h"

struct AIGetBallBehaviour : AIBehaviour {
    bool isTargetForPass = false; // the ball was played to him
    FixVec2 passPosition;         // where the ball was last touched when that was set
    Fix reactionTime;             // seconds until he tries again to control the ball or to tackle

    int EvaluateWeight(const HighlightFrameData& inFrame, const FootballerController& inController);
    void OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnExit(HighlightFrameData& ioFrame, FootballerController& ioController);

private:
    void ControlBall(HighlightFrameData& ioFrame, const FootballerController& inController);
    void TryTackle(HighlightFrameData& ioFrame, FootballerController& ioController);
};
