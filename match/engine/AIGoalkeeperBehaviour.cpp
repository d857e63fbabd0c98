/*
 * Runs a goalkeeper through a state machine, either to save a ball heading for his goal or to come
 * out and collect it. OnEnter chooses between sweeping, reacting and failing to react;
 * ReactionTime leads to Defend, which moves him onto the ball's path until TrySave settles the
 * outcome. Each path ends in Complete, the one state that can be interrupted. EvaluateWeight then
 * returns -1, AIController leaves the behaviour, and OnExit resets the state to None, without
 * which he could never start again. SetState does the setup for a state, so states should change
 * only through it.
 */
#include "match/engine/AIGoalkeeperBehaviour.h"

#include "match/base/PitchIntersection.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

using FixMath::Clamp01;
using FixMath::Lerp;
using namespace SimDesignData;

constexpr Fix noReactionChance = 0.01;
constexpr Fix sweepBallMaxSpeed = 0.35;
constexpr Fix sweepBallMinTargetPositionDistance = 0.2;
constexpr Fix sweeperRange = 0.3;
constexpr Fix perfectShotSpeed = 28; // metres a second; from here on he may fail to react

bool IsBallHeadingToKeeper(const HighlightFrameData& inFrame, const FootballerController& inKeeper) {
    Fix x = inFrame.ballController.GetDirection().x;
    // His goal is at x = 1 if his pitch is inverted, else at x = 0.
    return inFrame.IsInvertedPitchPosition(inKeeper.team) ? x > 0 : x < 0;
}

// Where the ball will cross the line a little in front of the goal line; (0, 0) if it won't.
FixVec2 GetBallIntersectionWithGoalline(const HighlightFrameData& inFrame,
                                        const FootballerController& inKeeper) {
    const BallController& ball = inFrame.ballController;
    FixVec2 direction = ball.GetDirection();
    Fix x = inFrame.IsInvertedPitchPosition(inKeeper.team) ? Fix(0.98) : 0.02;
    // The segment starts behind the ball, so a ball that has just passed the line still has a
    // crossing, and it reaches 1 ahead, the full length of the pitch.
    return Pitch::LineSegmentsIntersection(ball.position - direction, ball.position + direction.Normalized(),
                                           {x, 0}, {x, 1})
        .value_or(FixVec2());
}

// The middle of the goal is at y = 0.5. A ball without a crossing gives y = 0, which is 0.5 away
// and so not near.
bool IsNearGoal(FixVec2 inIntersection) { return FixMath::Abs(inIntersection.y - 0.5) < 0.1; }

// The speed up to which he can hold a ball.
Fix GetCatchSpeed(Fix inStat) {
    // Two straight pieces that meet at a stat of 0.6: 0.3 lies halfway between the least and
    // average speeds, 0.8 halfway between the average and greatest.
    if (inStat <= 0.6) return Lerp(goalieMinCatchSpeed, goalieAvgCatchSpeed, inStat / 0.6);
    return Lerp(goalieAvgCatchSpeed, goalieMaxCatchSpeed, (inStat - 0.6) / 0.4);
}

// Away from the goal's middle, as seen from the ball.
DeflectionType ChooseDeflection(HighlightFrameData& ioFrame, const FootballerController& inKeeper) {
    const BallController& ball = ioFrame.ballController;
    if (ball.height > 1 && ioFrame.GetRandom01() < 0.05 && ball.GetSpeed() > 10)
        return DeflectionType::OverHeadBackwards;
    Fix y = inKeeper.position.y;
    // Upper means towards larger y. It is chosen if he stands above the goal, or if the ball aims
    // for the upper half and he isn't below the goal. Otherwise one draw in a hundred still picks
    // it.
    bool isUpper = y > Pitch::goal.max.y || (ball.targetPosition.y > 0.5 && y >= Pitch::goal.min.y) ||
                   ioFrame.GetRandom01() < 0.01;
    bool isAtZero = inKeeper.position.x < 0.5;
    // Left and right swap between the ends: upper is to the right at x = 0.02 and to the left at x
    // = 0.98.
    return isUpper == isAtZero ? DeflectionType::ToTheRight : DeflectionType::ToTheLeft;
}

}

int AIGoalkeeperBehaviour::EvaluateWeight(const HighlightFrameData& inFrame,
                                          const FootballerController& inController) {
    const BallController& ball = inFrame.ballController;
    if (!inController.IsGoalKeeper() || state == State::Complete || ball.IsInPossession(inController) ||
        inFrame.playState->playType != MatchEvent::LiveMatch)
        return -1;
    Fix distance = inFrame.GetDataCache(inController).distanceToBall;
    if (IsBallHeadingToKeeper(inFrame, inController)) {
        if (distance < 0.3) {
            ballIntersectionPoint = GetBallIntersectionWithGoalline(inFrame, inController);
            if (IsNearGoal(ballIntersectionPoint)) return 3;
        }
        // If it won't cross near the goal, he comes out only as the closest of his team, and for a
        // ball bound for a place near him.
        if (distance < inFrame.GetBonusValue(inController, sweeperRange, BonusKey::GoalkeeperSweeperRange) &&
            inFrame.GetClosestFootballerToBall(inController.team) == inController.cacheIndex &&
            FixVec2::PitchDistance(inController.position, ball.targetPosition) <
                sweepBallMinTargetPositionDistance)
            return 3;
    }

    // An opponent who has come through with the ball.
    int opponents = 1 - inController.team;
    if (!ball.IsInPossession(opponents) ||
        !Pitch::GetPenaltyArea(inFrame.IsInvertedPitchPosition(inController.team)).Contains(ball.position))
        return -1;
    const FootballerController* carrier = inFrame.GetFootballerOnPitch(ball.footballerInPossession);
    return carrier && AIPossessionBehaviour::IsBeyondDefence(inFrame, *carrier) ? 3 : -1;
}

void AIGoalkeeperBehaviour::OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController) {
    ballIntersectionPoint = GetBallIntersectionWithGoalline(ioFrame, ioController);
    const BallController& ball = ioFrame.ballController;
    bool isSweeping = !IsNearGoal(ballIntersectionPoint);
    if (!isSweeping && ball.height < 1 && ball.GetSpeed01() < sweepBallMaxSpeed) {
        // A slow ball, and he is there first.
        const FootballerController& opponent = *ioFrame.GetClosestOpponent(ioController);
        Fix distance = ioFrame.GetDataCache(ioController).distanceToBall;
        // Both are needed: the ball is nearer to him than the opponent is, and nearer to him than
        // to the opponent.
        isSweeping = distance < ioFrame.GetDistance(ioController, opponent) &&
                     distance < ioFrame.GetDataCache(opponent).distanceToBall;
    }
    if (isSweeping)
        SetState(State::SweepBallAway, ioFrame, ioController);
    else if (ioFrame.GetRandom01() < noReactionChance)
        SetState(State::NoReaction, ioFrame, ioController);
    else
        SetState(State::ReactionTime, ioFrame, ioController);
}

void AIGoalkeeperBehaviour::OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController) {
    switch (state) {
    case State::None:
    case State::Complete:
        break;
    case State::ReactionTime:
    case State::NoReaction:
    case State::MissedSave:
    case State::PostDeflectionTime:
        timer -= perFrameDeltaTime;
        if (timer < 0)
            SetState(state == State::ReactionTime ? State::Defend : State::Complete, ioFrame, ioController);
        break;
    case State::Defend:
        Defend(ioFrame, ioController);
        break;
    case State::SweepBallAway:
        SweepBallAway(ioFrame, ioController);
        break;
    }
}

void AIGoalkeeperBehaviour::OnExit(HighlightFrameData& ioFrame, FootballerController& ioController) {
    ioController.steeringController.target.SetActive(false);
    SetState(State::None, ioFrame, ioController);
}

void AIGoalkeeperBehaviour::SetState(State inState, HighlightFrameData& ioFrame,
                                     FootballerController& ioController) {
    // Set before the switch, since a case may call SetState again and the inner call's state has
    // to last.
    state = inState;
    // The better he is, the less time he loses.
    auto wait = [&](Fix inLeast, Fix inMore) {
        // With a stat of 0.5 and a draw of 0.5, a reaction takes 0.1 + 0.1 * 0.5 * 0.5 = 0.125
        // seconds; with a stat of 1 it is the bare 0.1.
        timer = inLeast + inMore * ioFrame.GetRandom01() * (1 - ioController.GetStat01());
    };
    const BallController& ball = ioFrame.ballController;
    switch (state) {
    case State::None:
    case State::Complete:
        break;
    case State::ReactionTime:
        wait(0.1, 0.1);
        break;
    case State::NoReaction:
    case State::MissedSave:
        wait(0.1, 0.3);
        break;
    case State::PostDeflectionTime:
        wait(0.25, 0.1);
        break;
    case State::Defend:
        if (ball.touchQuality == TouchQuality::Perfect && ball.GetSpeed() > perfectShotSpeed &&
            ioFrame.GetCoinFlip()) {
            SetState(State::NoReaction, ioFrame, ioController);
            // Added after the call, which has overwritten the timer. He stands for at least 0.6
            // seconds and then gives up without trying to save.
            timer += 0.5;
            break;
        }
        totalDistanceToBallTarget = FixVec2::PitchDistance(ioController.position, ball.targetPosition);
        UpdateTargetSteering(ioFrame, ioController);
        break;
    case State::SweepBallAway:
        ballTargetPosition = ball.targetPosition;
        ioController.steeringController.target.SetActive(true);
        ioController.steeringController.target.SetTargetBall();
        break;
    }
}

void AIGoalkeeperBehaviour::UpdateTargetSteering(HighlightFrameData& ioFrame,
                                                 FootballerController& ioController) {
    ballTargetPosition = ioFrame.ballController.targetPosition;
    ballIntersectionPoint = GetBallIntersectionWithGoalline(ioFrame, ioController);
    TargetSteeringBehaviour& target = ioController.steeringController.target;
    target.SetActive(true);
    Fix distance = ioFrame.GetDataCache(ioController).distanceToBall;
    bool isCrossing = ballIntersectionPoint != FixVec2();
    // He runs to the crossing point until the ball is within 0.05, then at the ball itself.
    // Without a crossing he goes for the ball within 0.1 and gives up beyond that.
    if (isCrossing && distance > 0.05)
        target.SetTargetPosition(ballIntersectionPoint);
    else if (isCrossing || distance < 0.1)
        target.SetTargetBall();
    else
        SetState(State::Complete, ioFrame, ioController);
}

// Somebody else has played it, or it is out.
bool AIGoalkeeperBehaviour::HasLostBall(const BallController& inBall) const {
    return (inBall.targetPosition != ballTargetPosition && !inBall.autoUpdateTarget) ||
           inBall.IsOutOfBounds();
}

void AIGoalkeeperBehaviour::SweepBallAway(HighlightFrameData& ioFrame, FootballerController& ioController) {
    BallController& ball = ioFrame.ballController;
    if (HasLostBall(ball)) {
        SetState(State::Complete, ioFrame, ioController);
        return;
    }
    if (ioFrame.GetDataCache(ioController).distanceToBall > minimumDistanceToBall) return;
    ball.UpdateSimEventTargetPosition(ioFrame);
    // He picks it up as if it had been played to him.
    AIGetBallBehaviour& getBall = ioController.aiController.getBall;
    // The flag gives AIGetBallBehaviour a weight of 4, its only way to take on a goalkeeper.
    // passPosition must equal the last touch, or its OnUpdate clears the flag at once.
    getBall.isTargetForPass = true;
    getBall.passPosition = ball.lastTouchFootballerPosition;
    SetState(State::Complete, ioFrame, ioController);
    ioFrame.RecordEvent(MatchEvent::GoalkeeperSweep, ioController);
}

void AIGoalkeeperBehaviour::Defend(HighlightFrameData& ioFrame, FootballerController& ioController) {
    const BallController& ball = ioFrame.ballController;
    // Has to come before UpdateTargetSteering, which overwrites the ballTargetPosition that
    // HasLostBall compares with.
    if (HasLostBall(ball) || ball.GetSpeed01() < 0.1) {
        SetState(State::Complete, ioFrame, ioController);
        return;
    }
    bool isSet = FixVec2::PitchDistance(ioController.position, ballIntersectionPoint) < 0.025;
    // Leaving the place, or a crossing point that moves away, puts the preparation back to 0.
    timer = isSet ? timer + perFrameDeltaTime : 0;
    UpdateTargetSteering(ioFrame, ioController);
    if (ioFrame.GetDataCache(ioController).distanceToBall < minimumDistanceToBall)
        TrySave(ioFrame, ioController);
}

void AIGoalkeeperBehaviour::TrySave(HighlightFrameData& ioFrame, FootballerController& ioController) {
    BallController& ball = ioFrame.ballController;
    Fix stat = ioController.GetStat01(), speed = ball.GetSpeed01();
    bool isDecided = ioFrame.PlayerRequiresWin();
    bool isPlayerTeam = ioFrame.GetClub(ioController.team).isPlayerTeam;

    // The share of the goal's height that the ball has reached, less what his skill makes up for:
    // halfway up counts 0.5 before the reduction.
    Fix heightDifficulty =
        Clamp01(ball.height / Pitch::goalHeight -
                Lerp(goalieMinHeightDifficultyReduction, goalieMaxHeightDifficultyReduction, stat));
    Fix speedDifficulty = speed - Lerp(goaliesMinSpeedDifficulty, goaliesMaxSpeedDifficulty, stat);
    // The ball has to be slow enough for him, and then a stat of 0.7 holds it in about 70 of 100
    // draws.
    bool isCaught = speed < GetCatchSpeed(stat) && ioFrame.GetRandom01() < stat;
    if (isDecided) isCaught = isPlayerTeam;
    bool isFar = FixVec2::Distance(ball.lastTouchFootballerPosition, ball.position) > 0.5;
    Fix preparation = Lerp(0, Lerp(goaliesMinPreparation, goaliesMaxPreparation, stat), timer);
    bool isSaved = 0.5 + preparation + ioFrame.GetRandom01() >
                   heightDifficulty + speedDifficulty - totalDistanceToBallTarget;
    if (isDecided) isSaved = isPlayerTeam;

    // A ball at goal height or above is out of reach, even when the outcome is decided.
    if (!isSaved || ball.height >= Pitch::goalHeight) {
        SetState(State::MissedSave, ioFrame, ioController);
        return;
    }
    // A pass that he catches, or a shot that would have missed, is no save.
    bool isShotOnTarget =
        ball.simData >= 0 && ioFrame.GetEvent(ball.simData).matchEvent == MatchEvent::ShotOnTarget;
    // isFar holds the ball even if the catch failed: a save from more than 0.5 away never
    // rebounds.
    if (isCaught || isFar) {
        ball.UpdateSimEventTargetPosition(ioFrame);
        ball.SetPossession(ioFrame, ioController);
        if (isShotOnTarget) ioFrame.RecordEvent(MatchEvent::GoalKeeperSave, ioController);
        SetState(State::Complete, ioFrame, ioController);
        return;
    }
    // It goes past the goal anyway.
    if (ballIntersectionPoint.y < Pitch::goal.min.y || ballIntersectionPoint.y > Pitch::goal.max.y) {
        // A ball without a crossing ends here too, as its y of 0 is outside the goal.
        SetState(State::NoReaction, ioFrame, ioController);
        return;
    }
    DeflectionType type = ChooseDeflection(ioFrame, ioController);
    ball.UpdateSimEventTargetPosition(ioFrame);
    ball.DeflectBall(ioFrame, ioController, type);
    if (isShotOnTarget) ioFrame.RecordEvent(MatchEvent::GoalKeeperSave, ioController);
    // Holds him for at least 0.25 seconds, in which no other behaviour can take over.
    SetState(State::PostDeflectionTime, ioFrame, ioController);
}
