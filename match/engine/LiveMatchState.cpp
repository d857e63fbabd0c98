#include "match/engine/LiveMatchState.h"

#include "match/engine/HighlightFrameData.h"

namespace {

constexpr Fix halfEnds[] = {45, 90}; // on the match clock

bool IsHalfOver(const HighlightFrameData& inFrame, int inHalf) {
    return inFrame.GetActualTimeStamp() > halfEnds[inHalf] + inFrame.GetExtraTime(inHalf);
}

// The half whose time is up and whose end is not recorded yet; -1 for none.
int GetHalfToEnd(const HighlightFrameData& inFrame) {
    const auto& stamps = inFrame.halfTimeStamps;
    if (!IsHalfOver(inFrame, 0)) return -1;
    if (IsHalfOver(inFrame, 1) && stamps.secondHalfEnd == Fix::MaxValue) return 1;
    return stamps.firstHalfEnd == Fix::MaxValue ? 0 : -1;
}

bool HasLeftPitch(const BallController& inBall) {
    return Pitch::pitch.Contains(inBall.previousPosition) && !Pitch::pitch.Contains(inBall.position);
}

// The one that defends x = 0.
int GetTeamAtZero(const HighlightFrameData& inFrame) {
    return inFrame.halfTimeStamps.firstHalfEnd < inFrame.timeStamp ? 1 : 0;
}

void RecordGoal(HighlightFrameData& ioFrame, int inTeam) {
    const BallController& ball = ioFrame.ballController;
    FootballerHandle scorer = ball.lastTouchFootballer;
    int event = ball.simData;
    // A goal that went in off the goalkeeper belongs to whoever touched the ball before him.
    const FootballerController* keeper = ioFrame.GetGoalkeeper(1 - inTeam);
    if (keeper && keeper->GetHandle() == scorer && ball.assistFootballer) {
        scorer = ball.assistFootballer;
        event = ball.assistSimData;
    }
    if (scorer.team == inTeam) {
        // An opponent who lost the ball to the scorer gets no assist.
        if (ball.assistFootballer.team == inTeam && ball.assistFootballer != scorer)
            ioFrame.RecordEvent(MatchEvent::Assist, inTeam, ball.assistFootballer);
        MatchEvent kick = event < 0 ? MatchEvent::None : ioFrame.GetEvent(event).matchEvent;
        if (kick != MatchEvent::None && kick != MatchEvent::Shot && kick != MatchEvent::ShotOnTarget)
            ioFrame.RecordEvent(MatchEvent::ShotOnTarget, inTeam, scorer);
    }
    ioFrame.RecordEvent(MatchEvent::Goal, inTeam, scorer);
}

}

void LiveMatchState::OnEnter(HighlightFrameData& ioFrame) {
    ioFrame.ballController.isInGoal = false;
    matchRestartTime = ioFrame.GetActualTimeStamp();
}

bool LiveMatchState::GoToNextState(const HighlightFrameData& inFrame) const {
    const BallController& ball = inFrame.ballController;
    if (!inFrame.queuedFouls.empty() || ball.isInGoal) return true;
    if (GetHalfToEnd(inFrame) >= 0) {
        // Within a minute of the last restart, no attack is cut off.
        bool isInMidfield = ball.position.x > 0.4 && ball.position.x < 0.6;
        if (isInMidfield || inFrame.GetActualTimeStamp() > matchRestartTime + 1) return true;
    }
    return HasLeftPitch(ball);
}

AnyPlayState LiveMatchState::GetNextState(HighlightFrameData& ioFrame) {
    BallController& ball = ioFrame.ballController;
    if (!ioFrame.queuedFouls.empty()) {
        // Play stops once. Another foul of the same moment would take the set piece away again.
        HighlightFrameData::QueuedFoul foul = ioFrame.queuedFouls.front();
        ioFrame.queuedFouls.clear();
        if (foul.playType == MatchEvent::Offside) return OffsideFoulState(foul.offender, foul.position);
        return TackleFoulState(foul.offender, foul.position);
    }

    int teamAtZero = GetTeamAtZero(ioFrame);
    if (ball.isInGoal) {
        int scorers = ball.position.x < 0.5 ? 1 - teamAtZero : teamAtZero;
        RecordGoal(ioFrame, scorers);
        return GoalCelebrationState(scorers);
    }

    int half = GetHalfToEnd(ioFrame);
    if (half == 0) {
        ioFrame.RecordEvent(MatchEvent::FirstHalfEnd);
        return FirstHalfEndState();
    }
    if (half == 1) {
        ioFrame.RecordEvent(MatchEvent::SecondHalfEnd);
        return SecondHalfEndState();
    }

    int takers = 1 - ball.possessionTeam;
    // Past a corner of the pitch, the ball counts as out over the goal line.
    if (ball.position.x > 0 && ball.position.x < 1) return ThrowInState(takers);
    int defenders = ball.position.x <= 0 ? teamAtZero : 1 - teamAtZero;
    if (ball.possessionTeam == defenders) return BallOutCornerState(takers);
    return BallOutGoalKickState(takers);
}
