#include "match/engine/GoalCelebrationState.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

void WanderAround(FootballerController& ioController, HighlightFrameData& ioFrame) {
    ioController.steeringController.target.SetTargetPosition(
        Pitch::GetRandomPointAroundCircle(0.1, ioController.position, ioFrame.GetRandom()));
}

// Stays around where he is. The home side's may also run to his goal line while he defends x = 0.
void CelebrateAsGoalkeeper(FootballerController& ioKeeper, HighlightFrameData& ioFrame) {
    bool isInverted = ioFrame.IsInvertedPitchPosition(ioKeeper.team);
    if (ioFrame.GetCoinFlip() && ioKeeper.team == 0 && !isInverted) {
        Fix y = FixMath::Lerp(0.4, 0.6, ioFrame.GetRandom01());
        ioKeeper.steeringController.target.SetTargetPosition({Pitch::GetGoal(isInverted).center.x, y});
    } else {
        WanderAround(ioKeeper, ioFrame);
    }
}

// Mostly runs to a place in front of the goal with the ball in it, as there is no room for a team inside.
// Else to the nearer corner flag beside it, now and then to the bench.
void CelebrateAsScorer(FootballerController& ioScorer, HighlightFrameData& ioFrame) {
    TargetSteeringBehaviour& target = ioScorer.steeringController.target;
    if (ioFrame.GetRandom01() > 0.2) {
        constexpr Fix distance = 0.07; // a good seven metres from the line
        Fix x = ioFrame.IsInvertedPitchPosition(ioScorer.team) ? distance : 1 - distance;
        target.SetTargetPosition({x, ioFrame.ballController.position.y});
    } else if (ioFrame.GetRandom01() > 0.1) {
        Fix x = ioFrame.GetRandom01() * 0.06;
        if (!ioFrame.IsInvertedPitchPosition(ioScorer.team)) x += 0.95;
        Fix y = ioFrame.GetRandom01() * 0.1;
        if (ioScorer.position.y > 0.5) y = 1 - y;
        target.SetTargetPosition({x, y});
    } else {
        target.SetTargetPosition(Pitch::benches[ioScorer.team]);
    }
}

void CelebrateWith(FootballerController& ioController, FootballerHandle inScorer,
                   HighlightFrameData& ioFrame) {
    if (ioFrame.GetRandom01() <= 0.1 && ioFrame.GetCoinFlip())
        WanderAround(ioController, ioFrame);
    else
        ioController.steeringController.target.SetTargetFootballer(inScorer);
}

}

void GoalCelebrationState::OnEnter(HighlightFrameData& ioFrame) {
    timer = 5 + ioFrame.GetRandom01() * 2;
    // After an own goal the team celebrates its own last footballer at the ball, or else the one nearest to
    // it. Under older rules it may celebrate an opponent: then everybody runs to the corner at (0, 0).
    const BallController& ball = ioFrame.ballController;
    FootballerHandle scorer = ball.lastTouchFootballer;
    if (scorer.team != team && ball.assistFootballer) scorer = ball.assistFootballer;
    if (scorer.team != team && ioFrame.GetInputs().rules >= 3)
        scorer = ioFrame.footballers[team][ioFrame.GetClosestFootballerToBall(team)].GetHandle();

    for (FootballerController& controller : ioFrame.footballers[team]) {
        if (controller.IsGoalKeeper())
            CelebrateAsGoalkeeper(controller, ioFrame);
        else if (controller.GetHandle() == scorer)
            CelebrateAsScorer(controller, ioFrame);
        else
            CelebrateWith(controller, scorer, ioFrame);
        controller.steeringController.target.SetActive(true);
    }
}

void GoalCelebrationState::OnUpdate(HighlightFrameData&) { timer -= SimDesignData::perFrameDeltaTime; }

void GoalCelebrationState::OnExit(HighlightFrameData& ioFrame) {
    for (FootballerController& controller : ioFrame.footballers[team])
        controller.steeringController.target.SetActive(false);
}

AnyPlayState GoalCelebrationState::GetNextState(HighlightFrameData&) { return MatchStartState(1 - team); }
