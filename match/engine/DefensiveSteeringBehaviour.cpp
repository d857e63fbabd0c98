/*
 * Pulls defenders back to their line, picks who marks an opponent and moves the others towards
 * open space. For a defender with an opponent within 0.3, OnUpdate first adds the pull back and
 * then decides about marking. Marking ends the update; otherwise FindSpace follows if his state is
 * Defense, as it does for footballers of other lines. The choice of a marker reads
 * isEngagedInMarking of the whole team, so each defender's flag affects his teammates.
 */
#include "match/engine/DefensiveSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

// Starts afresh on each call: the chosen point is dropped and, with the timer at 0, the next
// FindSpace near the ball chooses at once.
void DefensiveSteeringBehaviour::SetActive(bool inActive) {
    isActive = inActive;
    targetSpacePoint = targetCachePoint = {};
    timer = 0;
}

void DefensiveSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                          const FootballerController& inController) {
    if (ioFrame.playState->playType == MatchEvent::GoalCelebration) return;
    if (IsPartOfDefence(ioFrame, inController) &&
        ioFrame.GetDataCache(inController).distanceToClosestOpponent < 0.3) {
        const FootballerController& opponent = *ioFrame.GetClosestOpponent(inController);
        DropBack(ioMap, ioFrame, inController, opponent);
        // Cleared before IsToMark, because GetClosestDefenderIndex leaves out a defender who is
        // marking and more than 0.05 away. With his old flag still set he would rule himself out,
        // and marking would flicker on and off.
        isEngagedInMarking = false;
        isEngagedInMarking = IsToMark(ioFrame, inController, opponent);
        if (isEngagedInMarking) {
            Mark(ioMap, ioFrame, inController, opponent);
            return;
        }
    }
    if (inController.state == FootballerController::State::Defense) FindSpace(ioMap, ioFrame, inController);
}

void DefensiveSteeringBehaviour::DropBack(ContextMap& ioMap, const HighlightFrameData& inFrame,
                                          const FootballerController& inController,
                                          const FootballerController& inOpponent) {
    bool isInverted = inFrame.IsInvertedPitchPosition(inController.team);
    Fix line = GetDefenseLineCoordinate(inFrame, inController.team);
    auto isBehindLine = [&](FixVec2 inPoint) { return isInverted ? inPoint.x > 1 - line : inPoint.x < line; };

    bool isBallBehind = isBehindLine(inFrame.ballController.position);
    // This only happens while the line is in the other half.
    FixVec2 opponent = inOpponent.position;
    bool isOpponentBehind = isBehindLine(opponent) && (isInverted ? opponent.x < 0.5 : opponent.x > 0.5);
    Fix ahead = inController.GetNonInvertedPosition(inFrame).x - line;
    if (!isBallBehind && !isOpponentBehind && ahead <= 0) return;

    Fix amount = ahead * 2;
    // With nobody behind the line, 0.2 ahead of it gives 0.4. With the ball behind it that becomes
    // 0.8, but the rearmost footballer, whose ahead is 0, gets 0.5 * 2 = 1, so that he runs back
    // too.
    if (isBallBehind || isOpponentBehind) amount = (amount < 0.1 ? Fix(0.5) : amount) * 2;
    FixVec2 position = inController.position;
    ioMap.WriteToInterestMap(GetAngleToPosition(position - GetAttackingDirection(isInverted), position),
                             amount);
}

bool DefensiveSteeringBehaviour::IsToMark(const HighlightFrameData& inFrame,
                                          const FootballerController& inController,
                                          const FootballerController& inOpponent) {
    // Whoever is within tackling distance of the ball carrier marks him, even if another
    // defender's slot is nearer.
    if (inFrame.ballController.IsInPossession(inOpponent) &&
        inFrame.GetDistance(inController, inOpponent) < SimDesignData::minimumDistanceToTackle)
        return true;
    return GetClosestDefenderIndex(inFrame, inController.team, inOpponent) == inController.cacheIndex;
}

void DefensiveSteeringBehaviour::Mark(ContextMap& ioMap, const HighlightFrameData& inFrame,
                                      const FootballerController& inController,
                                      const FootballerController& inOpponent) {
    // Between the opponent and the goal: close to him if he has the ball or the goal is near, else at a
    // little distance.
    Fix depth = inController.GetNonInvertedPosition(inFrame).x;
    bool isClose = inFrame.ballController.IsInPossession(inOpponent) || depth <= 0.2;
    Fix gap = isClose ? SimDesignData::minimumDistanceToBall : Fix(0.075);
    FixVec2 goal = Pitch::GetGoal(inFrame.IsInvertedPitchPosition(inController.team)).center;
    FixVec2 spot = inOpponent.position + (goal - inOpponent.position).Normalized() * gap;

    // Fades out at 0.3, the distance from which OnUpdate considers marking. At 0.15 closeness is
    // 0.5, and with a depth of 0.25 the amount is 0.75 * 2 * 0.5 = 0.75 before the bonus.
    Fix closeness = 1 - FixMath::Clamp01(inFrame.GetDistance(inOpponent, inController) / 0.3);
    Fix amount = (1 - depth) * 2 * closeness;
    amount *= inFrame.GetBonusValue(inController, 0.5, BonusKey::DefendersManMarkingModifier);
    ioMap.WriteToInterestMap(GetAngleToPosition(spot, inController.position), amount);
}

void DefensiveSteeringBehaviour::FindSpace(ContextMap& ioMap, const HighlightFrameData& inFrame,
                                           const FootballerController& inController) {
    const auto& cache = inFrame.GetDataCache(inController);
    // Chooses about twice a second, and only with the ball within 0.5. While it is farther off,
    // the timer keeps falling and the old point stays, so a new choice comes as soon as the ball
    // is near.
    if (timer <= 0 && cache.distanceToBall < 0.5) {
        Fix limit = inFrame.GetBonusValue(inController, 0.2, BonusKey::DefensiveBehaviourDistanceModifier);
        // With no opponent within the limit there is no space to close, and (0, 0) ends the pull
        // below.
        targetCachePoint =
            cache.distanceToClosestOpponent > limit ? FixVec2() : GetTargetPoint(inFrame, inController);
        timer = 0.5;
    } else {
        timer -= SimDesignData::perFrameDeltaTime;
    }
    if (targetCachePoint == FixVec2()) return;
    // At most 0.01 an update, so that a new choice bends his run instead of turning it at once.
    targetSpacePoint = FixVec2::MoveTowards(targetSpacePoint, targetCachePoint, 0.01);

    bool isInverted = inFrame.IsInvertedPitchPosition(inController.team);
    FixVec2 position = inController.position;
    Fix distanceToSlot =
        FixVec2::Distance(position, inController.GetFootballerData(inFrame).GetInvertedPosition(isInverted));
    // Strongest at his slot and 0 at a distance of 0.1 from it. Farther out it is negative, which
    // the interest map ignores, so closing space doesn't lure him away. At 0.05 from the slot and
    // a depth of 0.3 it is 0.5 * 0.7 = 0.35.
    Fix amount = (1 - distanceToSlot * 10) * (1 - inController.GetNonInvertedPosition(inFrame).x);
    amount *= inFrame.GetBonusValue(inController, 1, BonusKey::ManMarkingModifier);
    ioMap.WriteToInterestMap(GetAngleToPosition(targetSpacePoint, position), amount);
}

FixVec2 DefensiveSteeringBehaviour::GetTargetPoint(const HighlightFrameData& inFrame,
                                                   const FootballerController& inController) {
    FixVec2 result;
    Fix best = Fix::MaxValue;
    for (FixVec2 offset : openSpacePoints) {
        FixVec2 point = inController.position + offset;
        if (CheckForOutOfBounds(point)) continue;
        for (const FootballerController& opponent : inFrame.footballers[1 - inController.team]) {
            Fix distance = Pitch::DistanceSqrMagnitude(opponent.position, point);
            if (distance >= best) continue;
            best = distance;
            result = point;
        }
    }
    return result;
}

bool DefensiveSteeringBehaviour::IsPartOfDefence(const HighlightFrameData& inFrame,
                                                 const FootballerController& inController) {
    return GetGeneralPosition(inController.GetFootballerData(inFrame).slotPosition) ==
           GeneralPosition::Defender;
}

Fix DefensiveSteeringBehaviour::GetDefenseLineCoordinate(const HighlightFrameData& inFrame, int inTeam) {
    Fix line = 1;
    // The keeper would otherwise set the line himself. With nobody to count it stays at 1.
    for (const FootballerController& controller : inFrame.footballers[inTeam])
        if (!controller.IsGoalKeeper() && !controller.playerData.IsOutOfTheMatch())
            line = FixMath::Min(line, controller.GetNonInvertedPosition(inFrame).x);
    return line;
}

int DefensiveSteeringBehaviour::GetClosestDefenderIndex(const HighlightFrameData& inFrame, int inTeam,
                                                        const FootballerController& inOpponent) {
    int result = -1;
    Fix best = Fix::MaxValue;
    bool isInverted = inFrame.IsInvertedPitchPosition(inTeam);
    const auto& team = inFrame.footballers[inTeam];
    for (int i = 0; i < HighlightFrameData::teamSize; i++) {
        const FootballerController& controller = team[i];
        if (controller.IsGoalKeeper() || controller.playerData.IsOutOfTheMatch() ||
            !IsPartOfDefence(inFrame, controller))
            continue;
        // Somebody marking within 0.05 of this opponent stays a candidate, since this is probably
        // his man.
        if (controller.steeringController.defensive.isEngagedInMarking &&
            inFrame.GetDistance(controller, inOpponent) > 0.05)
            continue;
        // Measured from his slot, not from where he is. Among equals the last one counts.
        Fix distance = Pitch::DistanceSqrMagnitude(
            controller.GetFootballerData(inFrame).GetInvertedPosition(isInverted), inOpponent.position);
        if (distance > best) continue;
        best = distance;
        result = i;
    }
    return result;
}
