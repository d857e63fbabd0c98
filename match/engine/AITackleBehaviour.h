/*
 * Keeps the state of one tackle between frames: SetActive fills it in, the weight of 3 holds while
 * isActive is set, and the private steps clear it when the tackle is over.
 */
#pragma once
// Tackles: wins the ball, knocks it loose or misses it, and perhaps fouls.

#include "match/base/FootballerHandle.h"
#include "match/engine/AIBehaviour.h"
#include "match/engine/ActionTypes.h"

struct AITackleBehaviour : AIBehaviour {
    bool isActive = false;
    Fix tackleDuration; // seconds
    Fix time;           // seconds left
    FixVec2 tackleDirection;
    TackleRoughness roughness = TackleRoughness::Low;
    TackleQuality quality = TackleQuality::Bad;
    FootballerHandle opponentPlayer;
    // This flag and the next limit the tackle to one effect each on ball and opponent; OnEnter
    // resets them, not SetActive.
    bool affectedBall = false;
    bool affectedOpponent = false;
    int32_t simData = -1; // the event of this tackle

    void SetActive(FixVec2 inDirection, TackleRoughness inRoughness, TackleQuality inQuality,
                   FootballerHandle inOpponent);
    // Falls below 0 at the end: winning the ball sets time to -1, which for a duration of 0.5
    // gives -2.
    Fix GetTackleCompletion01() const { return time / tackleDuration; } // from 1 down

    int EvaluateWeight(const HighlightFrameData&, const FootballerController&) { return isActive ? 3 : -1; }
    void OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController);
    void OnExit(HighlightFrameData& ioFrame, FootballerController& ioController);

private:
    void HitOpponent(HighlightFrameData& ioFrame, const FootballerController& inController,
                     FootballerController& ioOpponent);
    void HitBall(HighlightFrameData& ioFrame, const FootballerController& inController,
                 const FootballerController& inOpponent);
    void End();
};
