#pragma once
// Steers one footballer: everything that draws him somewhere is summed up into one movement. Its direction is
// where he runs; its length, up to 1, is how fast.

#include "match/engine/AttackingSteeringBehaviour.h"
#include "match/engine/AvoidanceSteeringBehaviour.h"
#include "match/engine/BaseFormationSteeringBehaviour.h"
#include "match/engine/CornerSteeringBehaviour.h"
#include "match/engine/DefensiveSteeringBehaviour.h"
#include "match/engine/GoalkeeperSteeringBehaviour.h"
#include "match/engine/PenaltySteeringBehaviour.h"
#include "match/engine/SetPieceSteeringBehaviour.h"
#include "match/engine/TackleSteeringBehaviour.h"
#include "match/engine/TargetSteeringBehaviour.h"

struct SteeringController {
    // In the order in which they write and draw random numbers.
    BaseFormationSteeringBehaviour baseFormation;
    DefensiveSteeringBehaviour defensive;
    AvoidanceSteeringBehaviour avoidance;
    AttackingSteeringBehaviour attacking;
    CornerSteeringBehaviour corner;
    SetPieceSteeringBehaviour setPiece;
    PenaltySteeringBehaviour penalty;
    TargetSteeringBehaviour target;
    GoalkeeperSteeringBehaviour goalkeeper;
    TackleSteeringBehaviour tackle;

    FixVec2 targetMovement; // as planned last
    Fix updateTime;         // seconds until the next plan; footballers far from the ball plan less often

    void OnUpdate(HighlightFrameData& ioFrame, const FootballerController& inController);
    void SetAllInactive();
    // Lets only the target draw him. Has to be called in each frame: getting up from a tackle switches the
    // other behaviours on again.
    void FollowOnly(FixVec2 inTarget);
};
