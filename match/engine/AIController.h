#pragma once
// Decides what a footballer does in each frame: the behaviour with the highest weight controls him.

#include "match/engine/AIGetBallBehaviour.h"
#include "match/engine/AIGoalkeeperBehaviour.h"
#include "match/engine/AIHeaderBehaviour.h"
#include "match/engine/AIMovementBehaviour.h"
#include "match/engine/AIPossessionBehaviour.h"
#include "match/engine/AITackleBehaviour.h"
#include "match/engine/AITackledBehaviour.h"

struct AIController {
    AIGetBallBehaviour getBall;
    AIPossessionBehaviour possession;
    AIGoalkeeperBehaviour goalkeeper;
    AITackledBehaviour tackled;
    AITackleBehaviour tackle;
    AIMovementBehaviour movement;
    AIHeaderBehaviour header;

    // Among equal weights the first one wins.
    enum Behaviour : int8_t {
        None = -1,
        GetBall,
        Possession,
        Goalkeeper,
        Tackled,
        Tackle,
        Movement,
        Header,
        Count
    };
    Behaviour currentBehaviour = None;

    void OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController);

private:
    void UpdateBehaviours(HighlightFrameData& ioFrame, FootballerController& ioController);
    void SetBehaviour(Behaviour inBehaviour, HighlightFrameData& ioFrame, FootballerController& ioController);

    // Calls the function with the behaviour itself.
    template <class Function> auto With(Behaviour inBehaviour, Function inFunction);
};
