#pragma once
// Has the ball: keeps it at the feet, then shoots, passes, crosses, clears or runs on with it. Its decisions
// on passes and shots have files of their own.

#include "match/engine/AIBehaviour.h"
#include "match/engine/ActionTypes.h"

struct AIPossessionBehaviour : AIBehaviour {
    Fix decisionTimer;           // seconds until the next decision
    Fix cooldown;                // seconds after a kick in which nothing else may take over
    Fix passDifficultyThreshold; // a pass has to score below this; it grows while he holds the ball
    Fix passAttempts;
    Fix bonusQualityValue; // for the next pass or shot only
    bool nearbyOpponents = false;
    ActionType forcedActionType = ActionType::None; // what a set piece demands

    int EvaluateWeight(const HighlightFrameData& inFrame, const FootballerController& inController);
    bool CanBeInterrupted() const { return cooldown <= 0; }
    void OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnExit(HighlightFrameData& ioFrame, FootballerController& ioController);

    // True if he kicked the ball.
    bool EvaluateShotDecision(HighlightFrameData& ioFrame, FootballerController& ioController,
                              bool inIsHeader);
    bool EvaluatePassDecision(HighlightFrameData& ioFrame, FootballerController& ioController,
                              bool inIsHeader);

    // In the opponents' half and past their last defender.
    static bool IsBeyondDefence(const HighlightFrameData& inFrame, const FootballerController& inController);
    // No opponent except the goalkeeper has come farther up the pitch than he has.
    static bool ShouldCounterAttack(const HighlightFrameData& inFrame,
                                    const FootballerController& inController);
    static bool IsBallAtHeaderHeight(Fix inBallHeight);
    // A header is no stronger than the ball's speed allows.
    static void AdjustSpeed(Fix& ioForce, Fix& ioHeightForce, const HighlightFrameData& inFrame);

private:
    void Decide(HighlightFrameData& ioFrame, FootballerController& ioController);
};
