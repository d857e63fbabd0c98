/*
 * Decides what the footballer does while he has the ball. OnEnter sets how long he waits, OnUpdate
 * draws the ball to his feet and counts down, and Decide then tries a shot, a pass and a run, in
 * that order, unless he is clean through. A kick starts a cooldown that keeps other behaviours
 * out; a run is handed over by setting a mode on the movement behaviour. A forced action goes
 * round all of this and is retried until it is done.
 */
#include "match/engine/AIPossessionBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

using SimDesignData::perFrameDeltaTime;

constexpr Fix startPassDifficultyThreshold = 0.25;
constexpr Fix maxBallMovementPerFrame = 0.01;
constexpr Fix kickCooldown = 0.5;

// The footballer's x, counted from his own goal line.
Fix GetNonInvertedX(const HighlightFrameData& inFrame, const FootballerController& inController) {
    return inController.GetNonInvertedPosition(inFrame).x;
}

bool IsNearKeeper(const HighlightFrameData& inFrame, const FootballerController& inController) {
    Fix distance;
    for (const FootballerController& opponent : inFrame.footballers[1 - inController.team])
        if (opponent.IsGoalKeeper()) distance = inFrame.GetDistance(inController, opponent);
    return distance < 0.05;
}

// Nobody is left to play the ball forward to, or he needs nobody.
bool IsLastPlayer(const HighlightFrameData& inFrame, const FootballerController& inController) {
    if (AIPossessionBehaviour::ShouldCounterAttack(inFrame, inController)) return true;
    Fix x = GetNonInvertedX(inFrame, inController);
    // He is in this list himself but needs no exclusion, because his own x is not greater than x.
    return x > 0.6 && std::ranges::none_of(inFrame.footballers[inController.team], [&](const auto& inOther) {
               return !inOther.playerData.IsOutOfTheMatch() && GetNonInvertedX(inFrame, inOther) > x;
           });
}

// Runs on with the ball, if there is room or he dares to dribble.
void EvaluateMovementDecision(HighlightFrameData& ioFrame, FootballerController& ioController) {
    if (ioController.IsGoalKeeper()) return;
    Fix x = GetNonInvertedX(ioFrame, ioController);
    int close = 0, near = 0;
    for (const FootballerController& opponent : ioFrame.footballers[1 - ioController.team]) {
        if (GetNonInvertedX(ioFrame, opponent) <= x) continue;
        Fix distance = ioFrame.GetDistance(ioController, opponent);
        // The counts overlap: an opponent at 0.05 adds to both, one at 0.1 only to near.
        if (distance < 0.08) close++;
        if (distance < 0.15) near++;
    }
    using enum AIMovementBehaviour::Mode;
    AIMovementBehaviour& movement = ioController.aiController.movement;
    // With no close opponent he runs if near is 0 as well, and otherwise leaves the mode alone. A
    // close opponent, or being the last player, leads on to the dribble instead.
    if (close == 0 && !IsLastPlayer(ioFrame, ioController)) {
        if (near == 0) movement.SetMode(Movement, ioFrame, ioController);
        return;
    }
    Fix chance =
        ioFrame.GetBonusValue(ioController, SimDesignData::movementToDribbleChance, BonusKey::DribbleChance);
    // A failed draw also leaves the mode untouched, so he stays on the ball until the next
    // decision.
    if (ioFrame.GetRandom01() >= chance) return;
    Fix quality = ioFrame.GetBonusValue(ioController, ioFrame.GetRandom01(), BonusKey::DribbleQuality);
    // The better his stat, the lower the bar: at 0.8 the quality has to exceed 0.2, at 0.3 it has
    // to exceed 0.7. No dribble becomes unstopable while PlayerRequiresWin holds.
    bool isUnstopable = quality > 1 - ioController.GetStat01() && !ioFrame.PlayerRequiresWin();
    movement.SetMode(isUnstopable ? UnstopableDribble : Dribble, ioFrame, ioController);
}

}

int AIPossessionBehaviour::EvaluateWeight(const HighlightFrameData& inFrame,
                                          const FootballerController& inController) {
    // A forced action counts even without possession, because OnUpdate is where it gets cleared
    // once the ball has been lost.
    bool isWanted =
        forcedActionType != ActionType::None || inFrame.ballController.IsInPossession(inController);
    return isWanted && inFrame.playState->playType == MatchEvent::LiveMatch ? 2 : -1;
}

void AIPossessionBehaviour::OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController) {
    bool isKeeper = ioController.IsGoalKeeper();
    ioController.steeringController.avoidance.opponentMaxDistance = isKeeper ? Fix(0.01) : 0.1;
    // A draw of 0.5 and a stat of 0.5 give 0.3 + 0.1 = 0.4 seconds. The stat can save him at most
    // 0.2 seconds.
    decisionTimer = 0.6 * ioFrame.GetRandom01() + (1 - ioController.GetStat01()) * 0.2;
    passDifficultyThreshold = startPassDifficultyThreshold;
    passAttempts = 0;
    // A goalkeeper takes his time in his box. The others get out of it at once.
    bool isInverted = ioFrame.IsInvertedPitchPosition(ioController.team);
    bool isInBox = Pitch::GetPenaltyArea(isInverted).Contains(ioController.position);
    if (isKeeper) {
        // In his box this adds between 1 and 3.5 seconds; outside it the wait is dropped
        // altogether.
        decisionTimer += 1 + 2.5 * ioFrame.GetRandom01();
        if (!isInBox) decisionTimer = 0;
    } else if (isInBox) {
        // The 0.4 seconds from above would shrink to 0.04.
        decisionTimer *= 0.1;
    }
}

void AIPossessionBehaviour::OnExit(HighlightFrameData&, FootballerController& ioController) {
    // Undoes the value that OnEnter set for the time on the ball; otherwise he would go on
    // avoiding opponents by it after losing the ball.
    ioController.steeringController.avoidance.opponentMaxDistance = AvoidanceSteeringBehaviour::maxDistance;
}

void AIPossessionBehaviour::OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController) {
    // This branch comes first, so neither the cooldown nor the decision timer delays a forced
    // action, and neither of them counts down meanwhile.
    if (forcedActionType != ActionType::None) {
        // Tried again in each frame until it works, or until somebody has taken the ball from him.
        bool isDone = !ioFrame.ballController.IsInPossession(ioController) ||
                      (IsShot(forcedActionType) ? EvaluateShotDecision(ioFrame, ioController, false)
                                                : EvaluatePassDecision(ioFrame, ioController, false));
        if (!isDone) return;
        forcedActionType = ActionType::None;
        // The target has kept him at the ball until now.
        ioController.steeringController.target.SetActive(false);
        return;
    }
    // After a kick nothing below may run, or the ball would be pulled back to his feet while it is
    // leaving.
    if (cooldown > 0) {
        cooldown -= perFrameDeltaTime;
        return;
    }
    BallController& ball = ioFrame.ballController;
    FixVec2 feet = ioController.position + ioController.facingForward * 0.01;
    // The ball glides to the feet by at most 0.01 a frame, so a ball taken at a distance does not
    // jump.
    ball.SetPosition(FixVec2::MoveTowards(ball.position, feet, maxBallMovementPerFrame), false);

    decisionTimer -= perFrameDeltaTime;
    bool wereOpponentsNear = nearbyOpponents;
    nearbyOpponents = ioFrame.GetDataCache(ioController).distanceToClosestOpponent < 0.05;
    // An opponent who has just come near cuts the wait to 0. That is not yet below zero, so the
    // decision falls in the next frame. While he stays near, the timer runs at double speed.
    if (nearbyOpponents) decisionTimer = wereOpponentsNear ? decisionTimer - perFrameDeltaTime : 0;
    // He may no longer have the ball: a tackle that carried him away from it may have ended in this very
    // frame.
    if (decisionTimer < 0 && ball.height < 0.5 && ball.IsInPossession(ioController))
        Decide(ioFrame, ioController);
}

void AIPossessionBehaviour::Decide(HighlightFrameData& ioFrame, FootballerController& ioController) {
    // Set before anything is tried, so that a decision without result is followed by a new wait,
    // of up to half a second before the tempo bonus.
    decisionTimer = ioFrame.GetBonusValue(ioController, 0.5 * ioFrame.GetRandom01(), BonusKey::TeamTempo);
    // The coin is flipped first, so each decision uses up that random number whether or not a
    // counter-attack is on.
    bool isAlone = ioFrame.GetCoinFlip() && ShouldCounterAttack(ioFrame, ioController);
    if (IsBeyondDefence(ioFrame, ioController)) {
        // Clean through: he runs on until he is in front of the goal, and keeps the ball to himself.
        bool isInverted = ioFrame.IsInvertedPitchPosition(ioController.team);
        if (!Pitch::GetGoalArea(!isInverted).Contains(ioController.position)) {
            bool isImpatient = ioFrame.GetRandom01() < 0.1;
            // He leaves the run and tries to shoot if the keeper is within 0.05, or in one case
            // out of ten without such a reason.
            if (!isImpatient && !IsNearKeeper(ioFrame, ioController)) {
                EvaluateMovementDecision(ioFrame, ioController);
                return;
            }
        }
        isAlone = true;
    }
    // The order matters: a pass is considered only when the shot has been refused, and never when
    // he is alone. The run is left for when no kick came about.
    if (EvaluateShotDecision(ioFrame, ioController, false) ||
        (!isAlone && EvaluatePassDecision(ioFrame, ioController, false)))
        cooldown = kickCooldown;
    else
        EvaluateMovementDecision(ioFrame, ioController);
}

bool AIPossessionBehaviour::IsBeyondDefence(const HighlightFrameData& inFrame,
                                            const FootballerController& inController) {
    // For a team that is not inverted the line is mirrored: a value of 0.3 means he has to be
    // beyond x = 0.7. For an inverted team he has to be below 0.3.
    Fix line = DefensiveSteeringBehaviour::GetDefenseLineCoordinate(inFrame, 1 - inController.team);
    Fix x = inController.position.x;
    if (inFrame.IsInvertedPitchPosition(inController.team)) return x < 0.5 && x < line;
    return x > 0.5 && x > 1 - line;
}

bool AIPossessionBehaviour::ShouldCounterAttack(const HighlightFrameData& inFrame,
                                                const FootballerController& inController) {
    if (inController.IsGoalKeeper()) return false;
    Fix x = GetNonInvertedX(inFrame, inController);
    // The 0.05 is slack: with him at 0.6, an opponent at 0.64 does not spoil the counter-attack,
    // but one at 0.66 does.
    return std::ranges::none_of(inFrame.footballers[1 - inController.team], [&](const auto& inOpponent) {
        return !inOpponent.IsGoalKeeper() && !inOpponent.playerData.IsOutOfTheMatch() &&
               GetNonInvertedX(inFrame, inOpponent) - 0.05 > x;
    });
}

bool AIPossessionBehaviour::IsBallAtHeaderHeight(Fix inBallHeight) {
    return inBallHeight > SimDesignData::canControlMaxHeight &&
           inBallHeight < SimDesignData::footballerMaxHeight * 1.2;
}

void AIPossessionBehaviour::AdjustSpeed(Fix& ioForce, Fix& ioHeightForce, const HighlightFrameData& inFrame) {
    // A slow or resting ball still allows a total of 10.
    Fix cap = FixMath::Max(inFrame.ballController.GetSpeed() * 1.5, 10);
    for (Fix total = ioForce + ioHeightForce; total > cap; total = ioForce + ioHeightForce) {
        // Both forces lose the same share, so their ratio is kept. With a cap of 10, forces of 12
        // and 8 become 9 and 6, then 7.5 and 5, nearing the cap step by step. The lower bound
        // keeps the excess above zero when cap / total rounds to 1.
        Fix excess = FixMath::Max(1 - cap / total, Fix::Epsilon);
        ioForce -= ioForce * (excess * 0.5);
        ioHeightForce -= ioHeightForce * (excess * 0.5);
    }
}
