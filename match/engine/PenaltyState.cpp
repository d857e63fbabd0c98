/*
 * Adds to the common course of a set piece what a penalty needs: the choice of the taker, a
 * slightly random run-up, longer waiting and its own events. OnEnter must draw yOffset before
 * SetState uses it to choose the taker, and the later steps work on the footballer chosen there.
 */
#include "match/engine/PenaltyState.h"

#include "match/engine/HighlightFrameData.h"

void PenaltyState::OnEnter(HighlightFrameData& ioFrame) {
    SetPieceState::OnEnter(ioFrame);
    timer = 2.5;
    yOffset = FixMath::Lerp(-0.02, 0.02, ioFrame.GetRandom01());
    ioFrame.RecordEvent(MatchEvent::Penalty, team);
}

void PenaltyState::SetState(State inState, HighlightFrameData& ioFrame) {
    if (inState == State::SetBallAtPosition) {
        int role = ioFrame.teamData[team]->GetFootballerFromTeamRole(TeamRole::Penalty, ioFrame);
        selectedFootballerIndex =
            ChooseFootballer(role, ioFrame, GetBallPosition(ioFrame) + GetOffset(ioFrame), false);
    }
    SetPieceState::SetState(inState, ioFrame);
    // Set after the base class has handled the state, so that this wait of 4 to 5 seconds stands.
    if (inState == State::WaitABit) timer = 4 + ioFrame.GetRandom01();
    if (inState == State::WaitABit || inState == State::Complete)
        ioFrame.RecordEvent(MatchEvent::OnPenaltyHighlight, team);
}

void PenaltyState::OnUpdate(HighlightFrameData& ioFrame) {
    SetPieceState::OnUpdate(ioFrame);
    if (state != State::SetBallAtPosition && state != State::WaitABit && state != State::RunToKickBall)
        return;
    // Nothing else may move the taker.
    SteeringController& steering = GetFootballer(ioFrame).steeringController;
    // Everything goes off first, then the target alone comes back on; the other order would leave
    // him standing.
    steering.SetAllInactive();
    steering.target.SetActive(true);
}

void PenaltyState::OnExit(HighlightFrameData& ioFrame) {
    GetFootballer(ioFrame).SetState(FootballerController::State::None);
}

FixVec2 PenaltyState::GetBallPosition(const HighlightFrameData& inFrame) const {
    return Pitch::GetPenaltySpot(inFrame.IsInvertedPitchPosition(1 - team));
}

FixVec2 PenaltyState::GetOffset(const HighlightFrameData& inFrame) const {
    // Both signs flip with the direction of attack, which keeps him 0.03 behind the ball on either
    // side.
    return inFrame.IsInvertedPitchPosition(team) ? FixVec2(0.03, -yOffset) : FixVec2(-0.03, yOffset);
}
