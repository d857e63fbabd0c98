/*
 * Runs a throw-in on top of the steps in SetPieceState: it chooses the thrower, keeps the ball
 * with him until the throw, and records the event on leaving. A free team-mate close by cuts the
 * wait short.
 */
#include "match/engine/ThrowInState.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

// Whether there is somebody to throw to at once.
bool HasFreeTeammate(const HighlightFrameData& inFrame, const FootballerController& inThrower) {
    const FootballerController* nearest = nullptr;
    Fix best = Fix::MaxValue;
    for (const FootballerController& controller : inFrame.footballers[inThrower.team]) {
        // The thrower is at distance 0 from himself and would win the search.
        if (controller.IsGoalKeeper() || controller.playerData.IsOutOfTheMatch() || &controller == &inThrower)
            continue;
        Fix distance = FixVec2::PitchDistance(controller.position, inThrower.position);
        if (distance >= best) continue;
        best = distance;
        nearest = &controller;
    }
    // Only the nearest team-mate is judged. If there is none, best is still the maximum and the
    // first test fails, so the null pointer isn't followed.
    return best < 0.2 && inFrame.GetDataCache(*nearest).opponentPressure01 < 0.5;
}

}

void ThrowInState::SetState(State inState, HighlightFrameData& ioFrame) {
    if (inState == State::SetBallAtPosition)
        selectedFootballerIndex = ChooseFootballer(-1, ioFrame, GetBallPosition(ioFrame), true);
    SetPieceState::SetState(inState, ioFrame);
    timer += 1;
}

void ThrowInState::OnUpdate(HighlightFrameData& ioFrame) {
    if (state == State::WaitABit || state == State::RunToKickBall) {
        const FootballerController& thrower = GetFootballer(ioFrame);
        BallController& ball = ioFrame.ballController;
        // Repeated each frame, so the ball follows him as he moves and turns.
        ball.SetPosition(thrower.position + thrower.facingForward * 0.01, false);
        ball.SetHeight(SimDesignData::footballerMaxHeight);
        // Cleared before the base update, which thus sees it in this frame.
        if (state == State::WaitABit && HasFreeTeammate(ioFrame, thrower)) timer = 0;
    }
    SetPieceState::OnUpdate(ioFrame);
}

void ThrowInState::OnExit(HighlightFrameData& ioFrame) {
    ioFrame.RecordEvent(MatchEvent::ThrowIn, GetFootballer(ioFrame));
}

FixVec2 ThrowInState::GetBallPosition(const HighlightFrameData&) const {
    // Snaps the ball to the nearer side line: y 0.7 becomes 1, 0.3 becomes 0.
    return {ballOutPosition.x, ballOutPosition.y > 0.5 ? 1 : 0};
}

FixVec2 ThrowInState::GetOffset(const HighlightFrameData&) const {
    return {0, ballOutPosition.y > 0.5 ? Fix(0.05) : Fix(-0.05)};
}
