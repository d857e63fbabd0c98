/*
 * Carries a run with the ball from choice to end. SetMode picks the kind of run and a rough
 * target, OnEnter starts the timers, and OnUpdate holds the ball at the feet and looks for a shot
 * roughly 0.1 seconds apart. Once the timer has run out, the run is either extended in short steps
 * or ended by setting the mode to None, which also drops the weight to -1.
 */
#include "match/engine/AIMovementBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

using SimDesignData::perFrameDeltaTime;

constexpr Fix evaluationCooldown = 0.1;
constexpr int maxExtendCount = 20; // in a match

bool IsCloseToTarget(AIMovementBehaviour::GeneralTarget inTarget, const HighlightFrameData& inFrame,
                     const FootballerController& inController) {
    bool isInverted = inFrame.IsInvertedPitchPosition(inController.team);
    FixVec2 position = inTarget == AIMovementBehaviour::GeneralTarget::ShootingPosition
                           ? Pitch::GetGoal(!isInverted).center
                           : Pitch::GetCrossingPosition(inController.position, isInverted);
    return FixVec2::PitchDistance(inController.position, position) < 0.04;
}

}

void AIMovementBehaviour::SetMode(Mode inMode, const HighlightFrameData& inFrame,
                                  const FootballerController& inController) {
    mode = inMode;
    targetArea = GeneralTarget::None;
    if (mode == Mode::None) return;
    Fix x = inController.position.x, y = inController.position.y;
    bool isInverted = inFrame.IsInvertedPitchPosition(inController.team);
    // An inverted team attacks towards x = 0, so being ahead means a smaller x there. The
    // comparison is strict: a team-mate level with him is enough to deny him the shooting target.
    bool isAhead = std::ranges::all_of(inFrame.footballers[inController.team], [&](const auto& inMate) {
        return &inMate == &inController || inMate.playerData.IsOutOfTheMatch() ||
               (isInverted ? x < inMate.position.x : x > inMate.position.x);
    });
    if (isAhead)
        targetArea = GeneralTarget::ShootingPosition;
    else if (y > 0.7 || y < 0.3)
        targetArea = GeneralTarget::CrossingPosition;
}

void AIMovementBehaviour::OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController) {
    timer = 0.5;
    evaluationTimer = evaluationCooldown;
    if (mode == Mode::Dribble || mode == Mode::UnstopableDribble)
        ioFrame.RecordEvent(MatchEvent::Dribble, ioController);
}

void AIMovementBehaviour::OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController) {
    BallController& ball = ioFrame.ballController;
    bool hasBall = ball.IsInPossession(ioController);
    if (hasBall && timer >= 0) {
        timer -= perFrameDeltaTime;
        ball.SetPosition(ioController.position + ioController.facingForward * 0.01, false);
        // While this timer runs he just carries the ball; the shot is looked at in the first frame
        // after it has dropped below zero.
        if (evaluationTimer >= 0) {
            evaluationTimer -= perFrameDeltaTime;
            return;
        }
        evaluationTimer = evaluationCooldown;
        if (ioController.aiController.possession.EvaluateShotDecision(ioFrame, ioController, false))
            SetMode(Mode::None, ioFrame, ioController);
        return;
    }

    // He runs on a little longer if he has somewhere to go.
    bool isFresh = ioFrame.GetRandom01() * maxExtendCount > extendCount;
    bool hasTarget =
        AIPossessionBehaviour::ShouldCounterAttack(ioFrame, ioController) ||
        (targetArea != GeneralTarget::None && !IsCloseToTarget(targetArea, ioFrame, ioController));
    if (hasBall && isFresh && hasTarget && ioController.GetNonInvertedPosition(ioFrame).x < 0.7) {
        extendCount++;
        // An extension is shorter than the first 0.5 seconds, so all these conditions are soon
        // checked again.
        timer = 0.1;
        return;
    }
    SetMode(Mode::None, ioFrame, ioController);
}
