#include "match/engine/AITackledBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

constexpr Fix tackledDurations[] = {0.25, 0.5, 1.5}; // by roughness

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

void AITackledBehaviour::OnUpdate(HighlightFrameData&, FootballerController&) {
    if (tackledTime < 0)
        isTackled = false;
    else
        tackledTime -= SimDesignData::perFrameDeltaTime;
}

void AITackledBehaviour::OnExit(HighlightFrameData& ioFrame, FootballerController& ioController) {
    constexpr Fix step = 0.03;
    ioController.SetState(FootballerController::State::None);
    // His free kick waits for him.
    if (ioFrame.GetInputs().rules >= 1 && ioFrame.playState->playType != MatchEvent::LiveMatch) return;
    // The tackle may have missed the ball, but not him: from over there he can't play it.
    BallController& ball = ioFrame.ballController;
    if (ball.IsInPossession(ioController) &&
        FixVec2::PitchDistance(ball.position, ioController.position) > step)
        ball.ClearPossession();
}
