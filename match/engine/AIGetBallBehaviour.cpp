/*
 * Sends a footballer after the ball and lets him take it, deflect it or tackle for it.
 * EvaluateWeight picks who goes; OnEnter steers him to the ball, and OnUpdate then tries one thing
 * at a time: TryTackle if somebody has the ball, ControlBall if it is loose, low and near. An
 * attempt starts reactionTime, which holds up the next one. A tackle is only prepared here and
 * handed to the tackle behaviour of the same AIController.
 */
#include "match/engine/AIGetBallBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

using FixMath::Clamp01;
using FixMath::Lerp;
using namespace SimDesignData;

constexpr Fix reactionCooldown = 0.4;
constexpr Fix closeToBallDistance = 0.05;

TackleQuality GetTackleQuality(HighlightFrameData& ioFrame, const FootballerController& inController) {
    using enum TackleQuality;
    Fix stat = inController.GetStat01();
    // A high value is a good tackle: the lowest values are Bad, the highest Perfect, the rest
    // Good.
    Fix value = ioFrame.GetBonusValue(inController, ioFrame.GetRandom01(), BonusKey::TackleQuality);
    if (inController.IsGoalKeeper())
        value = ioFrame.GetBonusValue(inController, value, BonusKey::GoalkeeperTackleQuality);
    // Decided only after the draw, so the same count of random numbers is used either way.
    if (ioFrame.PlayerRequiresWin()) return ioFrame.GetClub(inController.team).isPlayerTeam ? Perfect : Bad;
    if (value < Lerp(badTackleMaxChance, badTackleMinChance, stat)) return Bad;
    // 0 up to the gate and 1 at a stat of 1, so below the gate the stat doesn't change the chance
    // of a perfect tackle.
    Fix talent = Clamp01((stat - perfectTackleMinStatGate) / (1 - perfectTackleMinStatGate));
    return value > 1 - Lerp(perfectTackleMinChance01, perfectTackleMaxChance01, talent) ? Perfect : Good;
}

TackleRoughness GetTackleRoughness(HighlightFrameData& ioFrame, const FootballerController& inController) {
    // Reaches 1 from a stat of 0.3 on, where nearly any draw gives Low. A stat of 0.1 gives 0.2 /
    // 0.4 = 0.5, so that without a bonus about half the draws do.
    Fix gentleness = Clamp01((inController.GetStat01() + 0.1) / 0.4);
    Fix value = ioFrame.GetBonusValue(inController, ioFrame.GetRandom01(), BonusKey::TackleRoughness);
    if (value > 1 - gentleness) return TackleRoughness::Low;
    return value < roughTackleMinChance01 ? TackleRoughness::Rough : TackleRoughness::Normal;
}

void Deflect(HighlightFrameData& ioFrame, const FootballerController& inController) {
    ioFrame.ballController.DeflectBall(ioFrame, inController, DeflectionType::Undefined);
    ioFrame.RecordEvent(MatchEvent::Deflection, inController);
}

}

int AIGetBallBehaviour::EvaluateWeight(const HighlightFrameData& inFrame,
                                       const FootballerController& inController) {
    if (inFrame.playState->playType != MatchEvent::LiveMatch) return -1;
    if (isTargetForPass) return 4;
    const BallController& ball = inFrame.ballController;
    int team = inController.team;
    // A goalkeeper goes for the ball only through the flag above, which SweepBallAway sets for
    // him.
    if (inController.IsGoalKeeper() || ball.isInGoaliesHands || ball.IsInPossession(team)) return -1;
    // He runs to where a high ball will come down.
    bool isHigh = ball.height > canControlMaxHeight;
    int closest = isHigh ? inFrame.GetClosestFootballerToBallTargetPosition(team)
                         : inFrame.GetClosestFootballerToBall(team);
    if (closest == inController.cacheIndex) return 1;
    Fix distance = isHigh ? FixVec2::PitchDistance(inController.position, ball.targetPosition)
                          : inFrame.GetDataCache(inController).distanceToBall;
    return distance < closeToBallDistance ? 1 : -1;
}

void AIGetBallBehaviour::OnEnter(HighlightFrameData&, FootballerController& ioController) {
    reactionTime = 0;
    TargetSteeringBehaviour& target = ioController.steeringController.target;
    target.SetActive(true);
    target.SetTargetBall(TargetSteeringBehaviour::Owner::GetBallBehaviour);
}

void AIGetBallBehaviour::OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController) {
    const BallController& ball = ioFrame.ballController;
    // A touch from another place ends the pass. This is checked before the cooldown returns, so
    // the weight of 4 doesn't outlive the pass.
    if (ball.IsInPossession() || passPosition != ball.lastTouchFootballerPosition) isTargetForPass = false;
    if (reactionTime > 0) {
        reactionTime -= perFrameDeltaTime;
        return;
    }
    if (ball.height >= footballerMaxHeight || !ball.IsKickComplete()) return;
    if (ball.IsInPossession())
        TryTackle(ioFrame, ioController);
    else if (ball.height < canControlMaxHeight &&
             ioFrame.GetDataCache(ioController).distanceToBall < minimumDistanceToBall)
        ControlBall(ioFrame, ioController);
}

void AIGetBallBehaviour::OnExit(HighlightFrameData&, FootballerController& ioController) {
    TargetSteeringBehaviour& target = ioController.steeringController.target;
    // Another behaviour may have taken over the target in the meantime; then it must stay active.
    if (target.owner == TargetSteeringBehaviour::Owner::GetBallBehaviour) target.SetActive(false);
}

void AIGetBallBehaviour::ControlBall(HighlightFrameData& ioFrame, const FootballerController& inController) {
    BallController& ball = ioFrame.ballController;
    Fix speed = ball.GetSpeed01();
    reactionTime = reactionCooldown;

    // A fast ball from his own team is left alone unless it was meant for him or an opponent is
    // close.
    if (ball.possessionTeam == inController.team) {
        if (speed <= teamMatePassSpeedThreshold || isTargetForPass)
            ball.SetPossession(ioFrame, inController);
        else if (ioFrame.GetDataCache(inController).distanceToClosestOpponent < 0.1)
            Deflect(ioFrame, inController);
        return;
    }

    Fix bonus;
    if (ball.height > 1) {
        bonus = ioFrame.GetBonusValue(inController, 0, BonusKey::AirBallReceivingQuality);
        bool isInverted = ioFrame.IsInvertedPitchPosition(inController.team);
        if (inController.IsGoalKeeper() && Pitch::GetPenaltyArea(isInverted).Contains(inController.position))
            bonus += 0.5;
    }
    // The faster the ball, the higher the draw has to be: at speed 0.3 without a bonus, above 0.3.
    if (ioFrame.GetRandom01() + bonus > speed && speed < lowSpeedBallTakeControlThreshold) {
        ball.SetPossession(ioFrame, inController);
        return;
    }
    Fix luck = ioFrame.GetRandom01();
    if (speed < mediumSpeedBallTakeControlThreshold) {
        if (luck < 0.3 + bonus)
            ball.SetPossession(ioFrame, inController);
        else
            Deflect(ioFrame, inController);
    } else if (luck + bonus > speed && speed < highSpeedBallTakeControlThreshold) {
        ball.SetPossession(ioFrame, inController);
    } else if (ioFrame.GetRandom01() < 0.5 - speed) {
        // At speed 0.4 the chance is 0.1; from 0.5 on there is none, and the ball goes on
        // untouched.
        Deflect(ioFrame, inController);
    }
}

void AIGetBallBehaviour::TryTackle(HighlightFrameData& ioFrame, FootballerController& ioController) {
    const BallController& ball = ioFrame.ballController;
    Fix reach =
        ioFrame.GetBonusValue(ioController, minimumDistanceToTackle, BonusKey::TackleDistanceModifier);
    // Being out of reach costs no cooldown, so he can try again in the next frame.
    if (ioFrame.GetDataCache(ioController).distanceToBall >= reach) return;
    if (ball.possessionTeam == ioController.team || ball.isInGoaliesHands) return;
    const FootballerController* opponent = ioFrame.GetFootballerOnPitch(ball.footballerInPossession);
    if (!opponent) return;
    reactionTime = reactionCooldown;
    // Half of the attempts come to nothing but still cost the cooldown.
    if (!ioFrame.GetCoinFlip()) return;
    TackleQuality quality = GetTackleQuality(ioFrame, ioController);
    TackleRoughness roughness = GetTackleRoughness(ioFrame, ioController);
    ioController.aiController.tackle.SetActive(opponent->position - ioController.position, roughness, quality,
                                               opponent->GetHandle());
}
