/*
 * Steers a footballer to his place in the formation, which follows the ball. OnUpdate refreshes a
 * small random offset and the remembered ball position, turns them into a target, corrects that
 * for restarts and the offside line, and writes it into the interest map along with pushes away
 * from the centre circle and the pitch edges. After a change of possession the remembered position
 * lags behind the real ball.
 */
#include "match/engine/BaseFormationSteeringBehaviour.h"

#include "match/base/FormationPosition.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

// The halves start and end with everybody in his own half.
bool IsMatchRestart(MatchEvent inPlayType) {
    // Relies on the order of MatchEvent: whatever is declared before ExtraTime counts as a
    // restart, so a new value there changes the positions.
    return inPlayType < MatchEvent::ExtraTime || inPlayType == MatchEvent::MatchStart;
}

bool IsAnySetPiece(MatchEvent inPlayType) {
    using enum MatchEvent;
    switch (inPlayType) {
    case Foul:
    case FreeKick:
    case ThrowIn:
    case Corner:
    case BallOut:
    case BallOutCorner:
    case BallOutGoalKick:
        return true;
    default:
        return false;
    }
}

void KeepOutOfCenterCircle(ContextMap& ioMap, FixVec2 inPosition) {
    constexpr Fix radius = Pitch::setPieceDistance, margin = 0.04;
    Fix distance = FixVec2::PitchDistance(inPosition, Pitch::centerPoint);
    if (distance >= radius + margin) return;
    // Full weight inside the circle, fading out over the margin: 0.01 outside it the weight is 1 -
    // 0.01 / 0.04 = 0.75.
    ioMap.WriteToInterestMap(SteeringBehaviour::GetAngleToPosition(inPosition, Pitch::centerPoint),
                             1 - FixMath::Max(0, (distance - radius) / margin));
}

// Pushes him away from the touchlines and goal lines. At the lines at 0 the push grows towards the line, at
// those at 1 towards the pitch; matches are tuned with that.
void UpdatePitchBoundsMap(ContextMap& ioMap, FixVec2 inPosition, Fix inMargin) {
    auto push = [&](Fix inAngle, Fix inDepth) {
        ioMap.WriteToInterestMap(inAngle, (1 - inDepth / inMargin) * 0.5);
    };
    Fix far = 1 - inMargin;
    if (inPosition.x < inMargin) push(0, inPosition.x);
    if (inPosition.x > far) push(180, inPosition.x - far);
    if (inPosition.y < inMargin) push(90, inPosition.y);
    if (inPosition.y > far) push(270, inPosition.y - far);
}

}

void BaseFormationSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                              const FootballerController& inController) {
    const PlayState& state = *ioFrame.playState;
    bool isTeamsPlay = state.HasPossession(inController.team);
    if (state.playType == MatchEvent::GoalCelebration && !isTeamsPlay) return;
    UpdateOffset(ioFrame, inController.IsGoalKeeper());

    FixVec2 position = inController.position;
    bool isInverted = ioFrame.IsInvertedPitchPosition(inController.team);
    bool isRestart = IsMatchRestart(state.playType);
    if (isTeamsPlay != hasTeamPossession && state.playType == MatchEvent::LiveMatch) {
        hasTeamPossession = isTeamsPlay;
        // His reaction time, half a second to a second before the bonus. Until it has run out,
        // UpdateBallPosition leaves ballPosition alone and he keeps lining up by the old one.
        Fix reaction = FixMath::Lerp(0.5, 1, ioFrame.GetRandom01());
        updatePositionTimer = ioFrame.GetBonusValue(inController, reaction, BonusKey::ReactionTime);
    }
    if (isRestart && !isTeamsPlay && inController.GetNonInvertedPosition(ioFrame).x < 0.5)
        KeepOutOfCenterCircle(ioMap, position);
    UpdateBallPosition(ioFrame, inController.team);

    const Formation::FootballerData& slot = inController.GetFootballerData(ioFrame);
    const SimulationTeamData& teamData = *ioFrame.teamData[inController.team];
    FixVec2 target = Pitch::GetFormationPositionOnField(ballPosition, isTeamsPlay, slot, isInverted,
                                                        teamData.GetMentalityID(), teamData.GetStrategies());
    target += offset;
    if (isRestart) {
        // Squeezes the whole pitch into his own half: 0.8 becomes 0.4, or 0.9 for an inverted
        // team.
        target.x *= 0.5;
        if (isInverted) target.x += 0.5;
        if (isTeamsPlay) {
            target += GetAttackingDirection(isInverted) * slot.GetPitchPosition().x * 0.2;
            if (isInverted && target.x < 0.5) target.x = 0.55;
            if (!isInverted && target.x > 0.5) target.x = 0.45;
        }
    }

    // Full interest from 0.2 away, less when nearer, so that he settles gently: 0.05 away gives
    // 0.25.
    Fix interest = FixMath::Clamp01(FixVec2::Distance(target, position) / 0.2);
    if (inController.IsGoalKeeper()) interest *= 2;
    if (KeepOnside(target, ioFrame, inController)) interest = 1;
    target = Pitch::ClampPositionsToPitch(target);
    ioMap.WriteToInterestMap(GetAngleToPosition(target, position), interest);

    if (state.playType == MatchEvent::LiveMatch)
        UpdatePitchBoundsMap(ioMap, position,
                             ioFrame.ballController.IsInPossession(inController) ? Fix(0.08) : 0.03);
}

void BaseFormationSteeringBehaviour::UpdateOffset(HighlightFrameData& ioFrame, bool inIsKeeper) {
    // The offset holds until the timer falls below 0. The goalkeeper gets a tiny one, sideways
    // only, every few seconds; the others get a larger one that lasts 10 to 20 seconds.
    if (offsetRecalculationTimer >= 0) {
        offsetRecalculationTimer -= SimDesignData::perFrameDeltaTime;
        return;
    }
    auto draw = [&](Fix inLow, Fix inHigh) { return FixMath::Lerp(inLow, inHigh, ioFrame.GetRandom01()); };
    if (inIsKeeper) {
        offset = {0, draw(-0.005, 0.005)};
        offsetRecalculationTimer = draw(1, 3);
    } else {
        offset.x = draw(-0.05, 0.05);
        offset.y = draw(-0.05, 0.05);
        offsetRecalculationTimer = draw(10, 20);
    }
}

void BaseFormationSteeringBehaviour::UpdateBallPosition(const HighlightFrameData& inFrame, int inTeam) {
    if (updatePositionTimer > 0) {
        updatePositionTimer -= SimDesignData::perFrameDeltaTime;
        return;
    }
    const BallController& ball = inFrame.ballController;
    const PlayState& state = *inFrame.playState;
    // For a high or fast rising ball he goes by where it is heading.
    ballPosition = ball.velocity.y > 4 || ball.height > 2 ? ball.targetPosition : ball.position;
    if (state.playType == MatchEvent::BallOutGoalKick || ball.isInGoaliesHands) {
        ballPosition.x = 0.5;
    } else if (IsAnySetPiece(state.playType)) {
        // Both teams shift the ball the same way, towards the goal under attack. At 0.6, with the
        // attack going towards x = 1, both reckon with 0.8. For a corner at x = 1 the attackers
        // use 1.2, the defenders 0.85 because of the clamp.
        FixVec2 step = GetAttackingDirection(inFrame.IsInvertedPitchPosition(inTeam)) * 0.2;
        if (state.HasPossession(inTeam)) {
            ballPosition += step;
        } else {
            ballPosition -= step;
            ballPosition.x = FixMath::Clamp(ballPosition.x, 0.15, 0.85);
        }
    }
}
