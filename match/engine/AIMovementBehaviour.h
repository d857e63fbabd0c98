#pragma once
// Runs with the ball, past opponents if need be, and shoots when he can.

#include "match/engine/AIBehaviour.h"

struct AIMovementBehaviour : AIBehaviour {
    enum class Mode : uint8_t { None, Movement, Dribble, UnstopableDribble };
    enum class GeneralTarget : uint8_t { None, CrossingPosition, ShootingPosition };

    Mode mode = Mode::None;
    GeneralTarget targetArea = GeneralTarget::None;
    Fix timer;           // seconds left
    Fix evaluationTimer; // seconds until he thinks of a shot again
    int extendCount = 0; // runs that he has extended in this match; each makes the next less likely

    void SetMode(Mode inMode, const HighlightFrameData& inFrame, const FootballerController& inController);

    int EvaluateWeight(const HighlightFrameData&, const FootballerController&) {
        return mode != Mode::None ? 3 : -1;
    }
    void OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController);
};
