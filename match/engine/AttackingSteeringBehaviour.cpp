/*
 * Steers a footballer while his team attacks by writing directions and their strength into an
 * interest map. The main pull is forward, weakened by the distance from his slot and bent by the
 * offside line. Without a run of his own he also looks for open space; with one, the forward pull
 * is tripled instead. A separate timer can add a much stronger push forward for a while. The
 * timers and the chosen point carry over between frames and are mostly reset by SetActive.
 */
#include "match/engine/AttackingSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

void AttackingSteeringBehaviour::SetActive(bool inActive) {
    isActive = inActive;
    targetSpacePoint = targetCachePoint = {};
    timer = 0;
    moveForwardTimer = 0;
    // Not a reset: the step brings the end of either phase closer, and a value of -0.5 becomes
    // 0.5, so that he minds the line again.
    ignoreOffsideLineTimer += 1;
}

void AttackingSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                          const FootballerController& inController) {
    bool isInverted = ioFrame.IsInvertedPitchPosition(inController.team);
    FixVec2 position = inController.position;
    FixVec2 goal = Pitch::GetGoal(!isInverted).center;
    // In the last 30 percent of the pitch he turns towards the middle of the goal; before that he
    // goes straight up the pitch.
    FixVec2 direction = inController.GetNonInvertedPosition(ioFrame).x > 0.7
                            ? (goal - position).Normalized()
                            : GetAttackingDirection(isInverted);
    FixVec2 target = position + direction;

    // The farther he has strayed from his slot, the less he is drawn forward. Without the ball, those run
    // most whose slot has a high x: in an inverted team these are the defenders.
    FixVec2 slot = inController.GetFootballerData(ioFrame).GetInvertedPosition(isInverted);
    // At 0.3 from his slot the pull is 0.7. Without the ball and with a slot at x = 0.4 it falls
    // to 0.28.
    Fix interest = 1 - FixVec2::Distance(position, slot);
    if (!ioFrame.ballController.IsInPossession(inController)) interest *= slot.x;
    MindOffsideLine(target, ioFrame, inController);

    const AIMovementBehaviour& movement = inController.aiController.movement;
    if (movement.mode == AIMovementBehaviour::Mode::None) {
        FindSpace(ioMap, ioFrame, inController, slot);
    } else {
        interest *= 3;
        // Away from that point, not towards it: matches are tuned with that.
        auto lead = [&](FixVec2 inPoint) { target += (position - inPoint).Normalized() * 0.2; };
        if (movement.targetArea == AIMovementBehaviour::GeneralTarget::ShootingPosition) lead(goal);
        if (movement.targetArea == AIMovementBehaviour::GeneralTarget::CrossingPosition)
            lead(Pitch::GetCrossingPosition(position, isInverted));
    }
    ioMap.WriteToInterestMap(GetAngleToPosition(target, position), interest);

    // Defenders leave before the countdown, so their timer does not run down here.
    if (moveForwardTimer <= 0 || DefensiveSteeringBehaviour::IsPartOfDefence(ioFrame, inController)) return;
    ioMap.WriteToInterestMap(GetAngleToPosition(position + direction, position), 5);
    moveForwardTimer -= SimDesignData::perFrameDeltaTime;
    // Far enough up the pitch, or too far from the ball, the push is cancelled rather than paused.
    if (inController.GetNonInvertedPosition(ioFrame).x > 0.9 ||
        ioFrame.GetDataCache(inController).distanceToBall > 0.5)
        moveForwardTimer = 0;
}

void AttackingSteeringBehaviour::MindOffsideLine(FixVec2& ioTarget, HighlightFrameData& ioFrame,
                                                 const FootballerController& inController) {
    // The sign selects the phase: from 0 up he keeps onside, below 0 he ignores the line. Both
    // phases count upwards.
    Fix& time = ignoreOffsideLineTimer;
    if (time >= 0) {
        FixVec2 wanted = ioTarget;
        KeepOnside(ioTarget, ioFrame, inController);
        if (time <= 5)
            time += SimDesignData::perFrameDeltaTime;
        else if (ioTarget != wanted)
            time = FixMath::Lerp(-6, -3, ioFrame.GetRandom01());
        return;
    }
    time += SimDesignData::perFrameDeltaTime;
    FixVec2 onside = ioTarget;
    KeepOnside(onside, ioFrame, inController);
    // Up to 0.1 beyond the line is let pass. Farther than that, the leave ends at once and he is
    // brought back.
    if (FixMath::Abs(ioTarget.x - onside.x) <= 0.1) return;
    time = 0;
    ioTarget = onside;
}

void AttackingSteeringBehaviour::FindSpace(ContextMap& ioMap, const HighlightFrameData& inFrame,
                                           const FootballerController& inController, FixVec2 inSlot) {
    const auto& cache = inFrame.GetDataCache(inController);
    // A new point is chosen about twice a second, and only near the ball. With the ball farther
    // off he keeps the old one.
    if (timer <= 0 && cache.distanceToBall < 0.5) {
        targetCachePoint =
            cache.distanceToClosestOpponent > 0.2 ? FixVec2() : GetTargetPoint(inFrame, inController);
        timer = 0.5;
    } else {
        timer -= SimDesignData::perFrameDeltaTime;
    }
    if (targetCachePoint == FixVec2()) return;
    // The point moves by at most 0.1 a frame, so a new choice does not turn him abruptly.
    targetSpacePoint = FixVec2::MoveTowards(targetSpacePoint, targetCachePoint, 0.1);

    FixVec2 position = inController.position;
    // The pull grows as he gets up the pitch and fades as he leaves his slot: at x = 0.6 and 0.5
    // from the slot it is 0.3 before the bonus.
    Fix amount = (1 - FixVec2::Distance(position, inSlot)) * inController.GetNonInvertedPosition(inFrame).x;
    amount = inFrame.GetBonusValue(inController, amount, BonusKey::OffenseSpaceFindingModifier);
    ioMap.WriteToInterestMap(GetAngleToPosition(targetSpacePoint, position), amount);
}

FixVec2 AttackingSteeringBehaviour::GetTargetPoint(const HighlightFrameData& inFrame,
                                                   const FootballerController& inController) const {
    int opponents = 1 - inController.team;
    Fix line = inFrame.GetOffsideLine(opponents);
    bool areOpponentsInverted = inFrame.IsInvertedPitchPosition(opponents);
    // Whoever has the ball himself can't be offside, so the line does not limit him.
    bool isLineChecked = ignoreOffsideLineTimer >= 0 && !inFrame.ballController.IsInPossession(inController);
    bool isInOwnHalf = inController.GetNonInvertedPosition(inFrame).x < 0.5;

    FixVec2 result;
    Fix best = 0;
    for (FixVec2 offset : openSpacePoints) {
        // In his own half he looks only towards x = 1, whichever way he plays.
        if (isInOwnHalf && offset.x < 0.015) continue;
        FixVec2 point = inController.position + offset;
        if (isLineChecked && IsOffside(point, line, areOpponentsInverted)) continue;
        if (CheckForOutOfBounds(point)) continue;
        // Finds the point whose nearest other footballer, team-mate or opponent, is farthest away.
        // Squared distances are enough for comparing: 0.04 beats 0.01. On a tie the earlier point
        // stays.
        Fix nearest = Fix::MaxValue;
        for (const FootballerController* other : inFrame.allFootballers)
            if (other->distanceCacheIndex != inController.distanceCacheIndex)
                nearest = FixMath::Min(nearest, Pitch::DistanceSqrMagnitude(other->position, point));
        if (best >= nearest) continue;
        best = nearest;
        result = point;
    }
    // Still the default vector if all points were ruled out, which FindSpace takes as no point.
    return result;
}
