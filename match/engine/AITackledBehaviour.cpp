#include "match/engine/AITackledBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

constexpr Fix tackledDurations[] = {0.25, 0.5, 1.5}; // by roughness

bool HasBeenWhistled(const HighlightFrameData& inFrame) {
    return inFrame.GetInputs().rules >= 1 && inFrame.playState->playType != MatchEvent::LiveMatch;
}

}

void AITackledBehaviour::SetTackled(FixVec2 inDirection, TackleRoughness inRoughness) {
    isTackled = true;
    tackleDuration = tackledTime = tackledDurations[Number(inRoughness)];
    tackleDirection = inDirection;
}

void AITackledBehaviour::OnEnter(HighlightFrameData&, FootballerController& ioController) {
    ioController.SetState(FootballerController::State::Tackled);
    ioController.steeringController.tackle.Setup(tackleDirection, tackleDuration,
                                                 TackleSteeringBehaviour::Type::BeingTackled);
}

void AITackledBehaviour::OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController) {
    if (tackledTime < 0)
        isTackled = false;
    else
        tackledTime -= SimDesignData::perFrameDeltaTime;
    // Otherwise he would run on once he is up, and the ball would jump to him.
    if (HasBeenWhistled(ioFrame)) ioController.aiController.movement.mode = AIMovementBehaviour::Mode::None;
}

void AITackledBehaviour::OnExit(HighlightFrameData& ioFrame, FootballerController& ioController) {
    constexpr Fix step = 0.03;
    ioController.SetState(FootballerController::State::None);
    // He may be the one who takes the free kick, and then he needs the ball.
    if (HasBeenWhistled(ioFrame)) return;
    // The tackle may have missed the ball and pushed him away from it: from there he can't play it.
    BallController& ball = ioFrame.ballController;
    if (ball.IsInPossession(ioController) &&
        FixVec2::PitchDistance(ball.position, ioController.position) > step)
        ball.ClearPossession();
}
