/*
 * Plays out a tackle that SetActive has set up. OnEnter starts the slide and records the event,
 * and OnUpdate measures the distance to the opponent and deals with him and with the ball, each at
 * most once per tackle. Hitting him may queue a foul; reaching the ball wins it or knocks it
 * loose. The tackle ends when the ball is won, the time has run out or the opponent is no longer
 * on the pitch. SetActive has to come before OnEnter, which passes its direction and duration on
 * to the steering.
 */
#include "match/engine/AITackleBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/engine/SimDesignData.h"

namespace {

using namespace SimDesignData;

// By roughness: how long a tackle takes, and the share of the fastest ball at which it knocks the ball loose.
constexpr Fix tackleDurations[] = {0.5, 0.75, 1};
constexpr Fix looseBallSpeeds[] = {0.05, 0.1, 0.2};

// By quality, then roughness.
constexpr Fix foulChances[3][3] = {
    {badQualityLowRoughnessTackleToFoulChance, badQualityNormalRoughnessTackleToFoulChance,
     badQualityRoughtRoughnessTackleToFoulChance},
    {0, 0, goodQualityRoughRoughnessTackleToFoulChance},
    {0, 0, perfectQualityRoughRoughnessTackleToFoulChance},
};

bool IsUnstopable(const FootballerController& inController) {
    return inController.aiController.movement.mode == AIMovementBehaviour::Mode::UnstopableDribble;
}

// A card that is planned for a footballer needs a foul, so his next tackle is one. Not before the card's
// time: the opponent's phone may not know of it yet.
bool HasPendingCard(const HighlightFrameData& inFrame, FootballerHandle inFootballer) {
    int team = inFootballer.team;
    const SimulationTeamData& teamData = *inFrame.teamData[team];
    const StrategyOrderController& orders = inFrame.GetSaveData().strategyOrderController;
    for (const auto& order : orders.GetPendingOrders<AddCardOrder>(inFrame.timeStamp)) {
        if (order->teamID != team) continue;
        // The order names a position in the team, not a footballer, so it is resolved against the
        // current line-up before the handles are compared.
        const FootballerController& target = inFrame.footballers[team].at(order->targetFootballerPosition);
        if (target.GetHandle() == inFootballer && target.playerData.isOnPitch &&
            teamData.GetAmountOfRedCards(inFrame) < maxRedCardsPerGame &&
            !teamData.HasTalkEffect(BonusKey::HFT_NoCards))
            return true;
    }
    return false;
}

}

void AITackleBehaviour::SetActive(FixVec2 inDirection, TackleRoughness inRoughness, TackleQuality inQuality,
                                  FootballerHandle inOpponent) {
    isActive = true;
    // Both start equal: time counts down while the duration stays, as the divisor for the
    // completion.
    tackleDuration = time = tackleDurations[Number(inRoughness)];
    tackleDirection = inDirection;
    roughness = inRoughness;
    quality = inQuality;
    opponentPlayer = inOpponent;
}

void AITackleBehaviour::OnEnter(HighlightFrameData& ioFrame, FootballerController& ioController) {
    ioController.SetState(FootballerController::State::Tackle);
    ioController.steeringController.tackle.Setup(tackleDirection, tackleDuration,
                                                 TackleSteeringBehaviour::Type::Tackle);
    // The index is kept so that HitBall can still mark this event as a success later.
    simData = ioFrame.RecordEvent(MatchEvent::Tackle, ioController).index;
    affectedBall = affectedOpponent = false;
}

void AITackleBehaviour::OnUpdate(HighlightFrameData& ioFrame, FootballerController& ioController) {
    auto* opponent = ioFrame.GetFootballerOnPitch(opponentPlayer);
    // The opponent is looked up anew each frame because he may leave the pitch during the tackle,
    // and everything below needs him.
    if (time < 0 || !opponent) {
        End();
        return;
    }
    time -= perFrameDeltaTime;
    Fix distance = ioFrame.GetDistance(*opponent, ioController);
    if (!affectedOpponent && distance < minimumDistanceToTackle) {
        affectedOpponent = true;
        // He keeps the ball and his feet.
        if (IsUnstopable(*opponent)) {
            // Counts the ball as dealt with, so that later frames of this tackle can't win it even
            // if his mode has changed by then.
            affectedBall = true;
            return;
        }
        HitOpponent(ioFrame, ioController, *opponent);
    }

    const BallController& ball = ioFrame.ballController;
    // Being near the opponent is not enough: he must have the ball, or the tackler must be close
    // to it himself.
    bool reachesBall = distance < minimumDistanceToBall &&
                       (ball.IsInPossession(*opponent) ||
                        ioFrame.GetDataCache(ioController).distanceToBall < minimumDistanceToBall);
    if (!reachesBall || affectedBall) return;
    // Set before the check, so the tackle has one try at the ball even when nothing comes of it.
    affectedBall = true;
    if (!IsUnstopable(*opponent)) HitBall(ioFrame, ioController, *opponent);
}

void AITackleBehaviour::OnExit(HighlightFrameData&, FootballerController& ioController) {
    ioController.SetState(FootballerController::State::None);
}

void AITackleBehaviour::HitOpponent(HighlightFrameData& ioFrame, const FootballerController& inController,
                                    FootballerController& ioOpponent) {
    ioOpponent.aiController.tackled.SetTackled(inController.position - ioOpponent.position, roughness);
    Fix foulChance = foulChances[Number(quality)][Number(roughness)];
    // A pending card makes it a foul whatever the table says, and then no chance is drawn. Nor is
    // one drawn where the table holds 0, as for a good tackle of low roughness.
    bool isFoul = HasPendingCard(ioFrame, inController.GetHandle()) ||
                  (foulChance > 0 && ioFrame.GetRandom01() < foulChance);
    if (!isFoul || ioFrame.playState->playType != MatchEvent::LiveMatch) return;
    // This draw once decided when the whistle comes. Play now stops at once, but without the draw all later
    // ones would shift.
    ioFrame.GetRandom01();
    ioFrame.QueueFoul({MatchEvent::Foul, inController.GetHandle(), ioOpponent.position});
}

void AITackleBehaviour::HitBall(HighlightFrameData& ioFrame, const FootballerController& inController,
                                const FootballerController& inOpponent) {
    BallController& ball = ioFrame.ballController;
    bool isWon = quality != TackleQuality::Bad;
    // A rough tackle counts as a success even if it only knocks the ball loose; a bad one of lower
    // roughness leaves the event as it was.
    if (isWon || roughness == TackleRoughness::Rough) ioFrame.ChangeEvent(simData).intentSuccess = true;
    if (isWon) {
        ball.SetPossession(ioFrame, inController);
        time = -1;
        End();
        return;
    }
    // A rough tackle gives a fifth of the maximum speed, one of low roughness a twentieth. The
    // same number also serves as the distance to the target, along the tackler's forward
    // direction.
    Fix force = looseBallSpeeds[Number(roughness)] * BallController::maximumBallSpeedMetersPerSecond;
    FixVec2 target = inOpponent.position + inController.forward * force;
    ball.KickToTarget(ioFrame, {.force = force, .target = target}, inController);
}

void AITackleBehaviour::End() {
    // Drops the weight to -1. The two affected flags stay as they are until the next OnEnter.
    isActive = false;
    opponentPlayer = {};
}
