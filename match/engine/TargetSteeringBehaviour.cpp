/*
 * Turns the chosen target into one entry in the interest map per update and notes whether the
 * footballer has arrived. The setters clear what the previous target left behind and select the
 * mode, which OnUpdate then resolves to a position. For the ball, GetBallTarget picks a point on
 * its path, the ball itself or a place near its landing point.
 */
#include "match/engine/TargetSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

void TargetSteeringBehaviour::SetTargetPosition(FixVec2 inPosition, Owner inOwner) {
    // Must come first: Reset also clears targetPosition and would wipe the new one.
    Reset();
    targetPosition = inPosition;
    mode = Mode::FollowTarget;
    owner = inOwner;
}

void TargetSteeringBehaviour::SetTargetFootballer(FootballerHandle inFootballer) {
    Reset();
    targetFootballer = inFootballer;
    mode = Mode::FollowFootballer;
    owner = Owner::None;
}

void TargetSteeringBehaviour::SetTargetBall(Owner inOwner) {
    Reset();
    mode = Mode::FollowBall;
    owner = inOwner;
}

void TargetSteeringBehaviour::Reset() {
    receivingQuality = notDrawn;
    hasReachedTargetPosition = false;
    targetPosition = {};
}

void TargetSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                       const FootballerController& inController) {
    constexpr Fix nearDistance = 0.05;
    FixVec2 position = inController.position, target = targetPosition;
    Fix distance;
    if (mode == Mode::FollowBall) {
        target = GetBallTarget(ioFrame, inController);
        distance = ioFrame.GetDataCache(inController).distanceToBall;
        // Arrival is measured to the ball itself, not to the point he runs to, and a ball at
        // height 2 or more doesn't count.
        hasReachedTargetPosition =
            distance <= SimDesignData::minimumDistanceToBall && ioFrame.ballController.height < 2;
    } else {
        if (mode == Mode::FollowFootballer)
            for (const FootballerController& controller : ioFrame.footballers[inController.team])
                if (controller.GetHandle() == targetFootballer) target = controller.position;
        distance = FixVec2::PitchDistance(position, target);
        hasReachedTargetPosition = distance <= SimDesignData::minimumDistanceToBall;
    }
    // Beyond 0.05 the pull is a steady 5. Inside, it starts near 10 and fades to 0 at the target:
    // 0.04 gives 8, 0.01 gives 2.
    Fix amount = distance < nearDistance ? distance / nearDistance * 10 : 5;
    ioMap.WriteToInterestMap(GetAngleToPosition(target, position), amount);
}

FixVec2 TargetSteeringBehaviour::GetBallTarget(HighlightFrameData& ioFrame,
                                               const FootballerController& inController) {
    const BallController& ball = ioFrame.ballController;
    FixVec2 position = inController.position;
    FixVec2 path = FixVec2::FindNearestPointOnLine(ball.position, ball.targetPosition, position);
    // The two speeds have different units: matches are tuned with that.
    if (FixVec2::PitchDistance(position, path) >= SimDesignData::minimumDistanceToBall &&
        inController.GetMoveSpeed(ioFrame) <= ball.GetSpeed01())
        return path;
    if (ball.height <= 1) return ball.position;

    // He waits where the ball comes down; the worse he reads it, the farther behind that point.
    if (receivingQuality == notDrawn) DrawReceivingQuality(ioFrame, inController);
    // Quality 1 gives no error, 0.5 gives 0.1 and -1 gives 0.4.
    Fix error = 0.2 * (1 - receivingQuality);
    // The error can carry the point over the edge, so it is brought back onto the pitch.
    return Pitch::ClampPositionsToPitch(ball.targetPosition + ball.GetDirection().Normalized() * error);
}

void TargetSteeringBehaviour::DrawReceivingQuality(HighlightFrameData& ioFrame,
                                                   const FootballerController& inController) {
    Fix quality = inController.GetStat01() + FixMath::Lerp(-0.2, 0.2, ioFrame.GetRandom01());
    quality =
        FixMath::Clamp01(ioFrame.GetBonusValue(inController, quality, BonusKey::AirBallReceivingQuality));
    // The sign comes after the clamp, which keeps the result within -1 to 1. A drawn 0.8 leads to
    // an error of 0.04 or 0.36.
    receivingQuality = ioFrame.GetCoinFlip() ? -quality : quality;
}
