/*
 * Moves the ball frame by frame and records who played it. OnUpdate applies the forces first and
 * then corrects the result against ground, net roof, woodwork, goals and outer pitch. These
 * corrections compare the previous place and height with the new ones, so the order of the steps
 * matters. Kicks and deflections set a new velocity and settle who is offside, which is punished
 * once a flagged footballer touches the ball. simData ties the ball to the recorded event of its
 * kick.
 */
#include "match/engine/BallController.h"

#include "match/base/PitchIntersection.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

using FixMath::Clamp01;
using FixMath::Lerp;
using SimDesignData::perFrameDeltaTime;

constexpr Fix footballMassKG = 0.396;
constexpr Fix gravityConstant = 9.8;
// The dampers are the share of speed that is kept: a fall at 5 metres a second bounces up at 3.
constexpr Fix bounceDampen = 0.6;
constexpr Fix groundBounceDampen = 0.95;
constexpr Fix netDampen = 0.01;

constexpr Fix ballFrontalArea = FixMath::PI * Pitch::ballRadius * Pitch::ballRadius;
constexpr Fix airDensity = 1.2, airDragCoeficientForBall = 0.47, groundCoeficientOfFriction = 0.05;

constexpr Fix gravity = -gravityConstant * footballMassKG;
constexpr Fix drag = -0.5 * airDensity * airDragCoeficientForBall * ballFrontalArea;
constexpr Fix friction = footballMassKG * gravityConstant * groundCoeficientOfFriction;
// Pins the rounded raw values. A raw unit is 1/65536, so drag is a mere 7 units, and even
// reordering the factors can change how the ball flies.
static_assert(gravity.Raw() == -254330 && drag.Raw() == -7 && friction.Raw() == 12717);

// A ball on a line is out.
bool CheckForOutOfBounds(FixVec2 inPosition) {
    return inPosition.x <= 0 || inPosition.x >= 1 || inPosition.y <= 0 || inPosition.y >= 1;
}

// A throw-in is recorded as an ordinary pass, but the thrower stands off the pitch.
bool IsThrowIn(const HighlightFrameData& inFrame, const FootballerController& inKicker) {
    return inFrame.GetInputs().rules >= 1 && (inKicker.position.y < 0 || inKicker.position.y > 1);
}

// Judges everybody in the kicker's team anew. Earlier offsides of either team are over.
void UpdateOffsideData(HighlightFrameData& ioFrame, const FootballerController& inKicker,
                       MatchEvent inEvent) {
    int opponent = 1 - inKicker.team;
    for (FootballerController& controller : ioFrame.footballers[opponent])
        controller.isOffside = false;
    Fix line = ioFrame.GetOffsideLine(opponent);
    bool isInverted = ioFrame.IsInvertedPitchPosition(inKicker.team);
    bool isAllowed = inEvent == MatchEvent::GoalKick || inEvent == MatchEvent::ThrowIn ||
                     inEvent == MatchEvent::Corner || IsThrowIn(ioFrame, inKicker);
    for (FootballerController& controller : ioFrame.footballers[inKicker.team]) {
        controller.isOffside = false;
        if (&controller == &inKicker) continue;
        Fix x = controller.position.x;
        // Kept from the moment of the kick, as the foul is queued with this place and not with
        // where he has run to since.
        controller.offsidePosition = controller.position;
        // For a team that attacks towards x = 1 with the line at 0.8, 0.85 is offside and 0.8 is
        // level and onside. With the line at 0.4, 0.45 is still onside, as it lies in his own
        // half.
        if (!isAllowed) controller.isOffside = isInverted ? x <= 0.5 && x < line : x >= 0.5 && x > line;
    }
}

}

void BallController::OnUpdate(HighlightFrameData& ioFrame) {
    bool wasPlaced = std::exchange(hasSetPosition, false);
    // SetPosition has already stored where the ball came from. Its jump is no flight, so woodwork
    // and bounds are skipped below for this frame.
    if (!wasPlaced) previousPosition = position;
    if (possessionTimer > 0) possessionTimer -= perFrameDeltaTime;
    // Taken before the move: UpdateForces uses it to tell rolling from flying, UpdateGround to
    // tell a landing from a ball that already lay there.
    isAirborne = height > 0;
    Fix heightBefore = height;
    UpdateForces();
    UpdateGround();
    UpdateNetRoof(heightBefore);
    if (!wasPlaced) UpdateWoodworkAndBounds(ioFrame, heightBefore);
    UpdateTarget();
    if (possessionTeam >= 0 && ioFrame.playState->playType == MatchEvent::LiveMatch)
        ioFrame.possession[possessionTeam]++;
}

void BallController::UpdateForces() {
    // The air slows a ball that flies towards x = 1 and speeds up one that flies towards x = 0. Matches are
    // tuned with that.
    auto getDrag = [](Fix inVelocity) { return drag * inVelocity * inVelocity; };
    FixVec3 force = {getDrag(velocity.x), gravity + getDrag(velocity.y), getDrag(velocity.z)};
    // Uses the speed from before the forces, so a kick travels its first frame at full speed. It
    // has to stay above the change of velocity.
    FixVec3 way = velocity * perFrameDeltaTime;
    velocity = velocity + force / footballMassKG * perFrameDeltaTime;
    if (!isAirborne) {
        // Friction grows with the speed: a ball rolling at 10 metres a second slows by about 1.94
        // a second, which is 10 * 0.194.
        FixVec3 slowing = velocity * -1 * friction;
        velocity = velocity + FixVec3(slowing.x, 0, slowing.z) * perFrameDeltaTime;
    }
    height += way.y;
    position += FixVec2(way.x, way.z) / 105;
}

void BallController::UpdateGround() {
    if (height <= 0) {
        height = 0;
        velocity.y *= -bounceDampen;
        // Without this test a rolling ball, whose height is 0 in each frame, would lose 5 % of its
        // speed every time.
        if (isAirborne) {
            velocity.x *= groundBounceDampen;
            velocity.z *= groundBounceDampen;
        }
    }
    // Ends the hopping: a landing at 0.4 metres a second would bounce up at 0.24, which is below
    // 0.3 and becomes 0.
    if (height <= 0.1 && velocity.y > 0 && velocity.y < 0.3) velocity.y = 0;
}

void BallController::UpdateNetRoof(Fix inHeightBefore) {
    auto bounce = [&] {
        height = Pitch::goalHeight;
        velocity.y *= -bounceDampen;
        // One step with the turned speed leaves the ball on the side it came from: above the roof
        // after a fall, below it after a rise.
        height += velocity.y * perFrameDeltaTime;
    };
    bool isInGoalRect = Pitch::goal.Contains(position) || Pitch::otherGoal.Contains(position);
    if (isInGoalRect && inHeightBefore >= Pitch::goalHeight && height < Pitch::goalHeight) bounce();
    if (isInGoal && height > Pitch::goalHeight) bounce();
}

void BallController::UpdateWoodworkAndBounds(HighlightFrameData& ioFrame, Fix inHeightBefore) {
    bool hasHitPost = false, hasHitBar = false;
    if (height <= Pitch::goalHeight) {
        for (const PitchArea* goal : {&Pitch::goal, &Pitch::otherGoal}) {
            hasHitPost |= CheckAgainstGoalPost(*goal, goal->min.y);
            hasHitPost |= CheckAgainstGoalPost(*goal, goal->max.y);
        }
        for (const PitchArea* goal : {&Pitch::goal, &Pitch::otherGoal})
            hasHitBar |= CheckAgainstCrossbar(*goal, inHeightBefore);
    }
    // Has to be asked before the collisions, because ReflectBall puts the ball back to
    // previousPosition and the crossing could no longer be seen.
    if (!CheckForOutOfBounds(previousPosition) && CheckForOutOfBounds(position))
        UpdateSimEventTargetPosition(ioFrame);
    if (CheckForOutOfBounds(position)) {
        // The goals come first: they set isInGoal, which decides what sides of the outer pitch are
        // tested.
        UpdateCollisions(ioFrame, Pitch::goal, true);
        UpdateCollisions(ioFrame, Pitch::otherGoal, true);
        UpdateCollisions(ioFrame, Pitch::outerPitch, false);
    }
    if (!lastTouchFootballer || isInGoal || previousPosition.x <= 0 || previousPosition.x >= 1) return;
    for (auto [hasHit, event] :
         {std::pair(hasHitPost, MatchEvent::Woodwork), std::pair(hasHitBar, MatchEvent::HitCrossbar)}) {
        if (!hasHit) continue;
        UpdateSimEventTargetPosition(ioFrame);
        ioFrame.RecordEvent(event, lastTouchFootballer.team, lastTouchFootballer);
    }
}

bool BallController::CheckAgainstGoalPost(const PitchArea& inGoal, Fix inPostY) {
    FixVec2 current = position;
    FixVec2 post = {inGoal.x < 0 ? 0 : 1, inPostY};
    auto point =
        Pitch::FindLineCircleIntersections(post, Pitch::postDiamaterCheck01, previousPosition, current);
    if (!point) return false;
    position = previousPosition;
    Fix speed = GetSpeed();
    // The normal runs from the middle of the post to the point of contact. A ball flying along (1,
    // 0) that hits where the normal is (-0.6, 0.8) leaves along (0.28, 0.96).
    FixVec2 direction = FixVec2::Reflect(GetDirection().Normalized(), (*point - post).Normalized());
    // A ball that has crossed the goal line doesn't come back off a post.
    if (current.x > 1 || current.x < 0)
        if ((velocity.x < 0 && direction.x > 0) || (velocity.x > 0 && direction.x < 0))
            direction.x = -direction.x;
    velocity = FixVec3(direction.x * speed, velocity.y, direction.y * speed) * 0.9f;
    position += GetDirection() * perFrameDeltaTime;
    return true;
}

bool BallController::CheckAgainstCrossbar(const PitchArea& inGoal, Fix inHeightBefore) {
    constexpr Fix top = Pitch::goalHeight + Pitch::postDiamaterCheck;
    constexpr Fix bottom = Pitch::goalHeight - Pitch::postDiamaterCheck;
    bool isInBand = height < top && height > bottom;
    // A fast ball can jump the whole band within one frame, so a change of side counts as well.
    bool hasPassed = (inHeightBefore > top && height < bottom) || (height > top && inHeightBefore < bottom);
    if (!isInBand && !hasPassed) return false;
    auto point = Pitch::FindCrossBarIntersection(inGoal, previousPosition, position);
    if (!point) return false;
    // A ball that has come off the bar is still near it, but flies away from it.
    Fix before = previousPosition.x - point->x, now = position.x - point->x;
    bool isCrossing = FixMath::Sign(before) == -FixMath::Sign(now);
    if (!isCrossing && FixMath::Abs(now) > FixMath::Abs(before)) return false;
    bool isNear = false;
    for (int i = 0; i < 10 && !isNear; i++) {
        FixVec2 sample = FixVec2::Lerp(previousPosition, position, Fix(i) / 10);
        isNear = FixVec2::Distance(sample, *point) < Pitch::postDiamaterCheck01;
    }
    if (!isNear) return false;

    // The farther from the middle of the bar it hits, the more the ball goes up or down.
    Fix speed = GetSpeed(), share = 0;
    if (velocity.y < 0) share = Clamp01((height - Pitch::goalHeight) / Pitch::postDiamaterCheck);
    if (velocity.y > 0) share = Clamp01(FixMath::Abs(height - Pitch::goalHeight) / Pitch::postDiamaterCheck);
    FixVec2 direction = FixVec2::Reflect(GetDirection().Normalized(), FixVec2::right);
    // Undoes this frame's move with the old velocity, so it has to come before the new one is set.
    position -= GetDirection() * perFrameDeltaTime;
    height -= velocity.y * perFrameDeltaTime;
    // With speed 20, velocity.y 4 and share 0.25 the ball keeps 15 along the ground and goes down
    // at 0.25 * 4 + 20 * 0.25 = 6. The 0.9 below makes that 13.5 and 5.4.
    velocity = {direction.x * speed * (1 - share), -(share * velocity.y + speed * share),
                direction.y * speed * (1 - share)};
    velocity = velocity * 0.9f;
    return true;
}

void BallController::UpdateCollisions(const HighlightFrameData& inFrame, const PitchArea& inArea,
                                      bool inIsGoal) {
    FixVec2 previous = previousPosition, current = position;
    bool wasInside = inArea.Contains(previous), isInside = inArea.Contains(current);
    bool isEntering = !wasInside && isInside;
    bool isCrossing = wasInside && !isInside;
    // A fast ball may fly right through the area in a single frame, with both ends of its way
    // outside.
    if (!isEntering && !isCrossing)
        isCrossing = Pitch::LineSegmentsIntersection(previous, current, inArea).has_value();
    if (inIsGoal && height >= Pitch::goalHeight) return;
    if (!isEntering && !isCrossing) return;

    if (inIsGoal) isInGoal = true;
    // The oldest rules put a ball back that enters the goal close to a post, and let one exactly on an upper
    // edge fly on.
    bool isOldest = inFrame.GetInputs().rules < 1;
    if (!isOldest && isEntering && Pitch::pitch.Contains(previous)) return;
    auto isBeyond = [&](Fix inPlace, Fix inEdge) { return isOldest ? inPlace > inEdge : inPlace >= inEdge; };
    // The end of the way that lies outside tells which side was hit: the new place when leaving,
    // the old one when entering.
    FixVec2 point = isCrossing ? current : previous;
    // The net leaves 1 % of the speed, so 20 metres a second become 0.2. At the edge of the outer
    // pitch the ball stops dead.
    Fix dampen = inIsGoal ? netDampen : Fix(0);
    // Of a goal's two ends, the one behind the goal line holds the ball; the open mouth doesn't
    // reflect it.
    if ((!isInGoal || point.x < 0) && point.x < inArea.min.x) ReflectBall(FixVec2::right, previous, dampen);
    if ((!isInGoal || point.x > 1) && isBeyond(point.x, inArea.max.x))
        ReflectBall(FixVec2::right, previous, dampen);
    if (point.y < inArea.min.y || isBeyond(point.y, inArea.max.y)) ReflectBall(FixVec2::up, previous, dampen);
}

void BallController::ReflectBall(FixVec2 inReflection, FixVec2 inPreviousPosition, Fix inDampen) {
    position = inPreviousPosition;
    Fix speed = GetSpeed();
    FixVec2 direction = FixVec2::Reflect(GetDirection().Normalized(), inReflection.Normalized());
    velocity = FixVec3(direction.x * speed, velocity.y, direction.y * speed) * inDampen;
}

void BallController::UpdateTarget() {
    // The ball has flown past if this frame took it farther from the target. Once that has set
    // autoUpdateTarget, the target is renewed in later frames too, even when the ball comes down.
    bool isPast = height > 2 && FixVec2::PitchDistance(previousPosition, targetPosition) <
                                    FixVec2::PitchDistance(position, targetPosition);
    if (!isPast && !autoUpdateTarget) return;
    FixVec2 direction = GetDirection();
    Fix groundSpeed = direction.Magnitude() / maximumBallSpeedMetersPerSecond;
    targetPosition =
        position + direction.Normalized() * 0.1f * (FixMath::Clamp(height, 0, 10) / 10) * groundSpeed;
    autoUpdateTarget = true;
}

void BallController::UpdateSimEventTargetPosition(HighlightFrameData& ioFrame) {
    if (simData < 0) return;
    MatchEvent event = ioFrame.GetEvent(simData).matchEvent;
    // After other events simData stays, since SetPossession still needs it to mark whether the
    // kick succeeded.
    if (event != MatchEvent::Shot && event != MatchEvent::ShotOnTarget) return;
    ioFrame.ChangeEvent(simData).ballTargetPosition = {targetPosition.x, height, targetPosition.y};
    simData = -1;
}

void BallController::KickToTarget(HighlightFrameData& ioFrame, const Kick& inKick,
                                  const FootballerController& inKicker) {
    simData = inKick.event;
    touchQuality = inKick.quality;
    isInGoaliesHands = false;
    MatchEvent event = simData < 0 ? MatchEvent::None : ioFrame.GetEvent(simData).matchEvent;
    UpdateOffsideData(ioFrame, inKicker, event);
    isPenalty = position == Pitch::penaltySpot || position == Pitch::otherPenaltySpot;
    KickBallToTarget(inKick, event == MatchEvent::GoalKick);
    targetPosition = inKick.target;
    autoUpdateTarget = false;
    possessionTimer = inKick.isHeader ? Fix(0.75) : 0.3;
    footballerInPossession = {};
    possessionTeam = inKicker.team;
    lastTouchFootballer = inKicker.GetHandle();
    lastTouchFootballerPosition = inKicker.position;
    ioFrame.RecordEvent(MatchEvent::BallKick);
}

void BallController::KickBallToTarget(const Kick& inKick, bool inHigh) {
    FixVec2 way = inKick.target - position;
    Fix force = inKick.force, angle = 0;
    if (inKick.isLongBall) {
        Fix distance = way.Magnitude() * 105;
        // Range of a throw without drag: the sine of twice the angle is distance * gravity / speed
        // squared. 40 metres at 25 give 392 / 625 = 0.627, so about 38.8 degrees, halved to 19.4.
        // A goal kick takes the steep solution, 70.6.
        auto getRatio = [&] { return distance * gravityConstant / (force * force); };
        auto canReach = [](Fix inRatio) { return inRatio >= -1 && inRatio <= 1; };
        Fix ratio = getRatio();
        if (!canReach(ratio)) {
            // Too weak a kick gets the speed that just reaches the target at 45 degrees, about
            // 24.2 for 60 metres, as far as the maximum allows.
            force = FixMath::Clamp(FixMath::Sqrt(distance) * FixMath::Sqrt(gravityConstant), force,
                                   maximumBallSpeedMetersPerSecond);
            ratio = getRatio();
        }
        if (canReach(ratio)) {
            angle = 0.5f * FixMath::Asin(ratio);
            if (inHigh) angle = 90 - angle;
        }
    } else {
        // The share of heightForce in the force is taken of 50 degrees: 5 of 20 give 12.5.
        angle = Clamp01(inKick.heightForce / force) * 50;
    }
    Fix horizontal = force * FixMath::Cos(angle), vertical = force * FixMath::Sin(angle);
    FixVec2 direction = way.Normalized();
    velocity = {direction.x * horizontal, vertical, direction.y * horizontal};
}

void BallController::WhistleOffside(HighlightFrameData& ioFrame, const FootballerController& inController) {
    if (!inController.isOffside) return;
    // This draw once decided when the whistle comes. Play now stops at once, but without the draw all later
    // ones would shift.
    ioFrame.GetRandom01();
    ioFrame.QueueFoul({MatchEvent::Offside, inController.GetHandle(), inController.offsidePosition});
}

void BallController::SetPossession(HighlightFrameData& ioFrame, const FootballerController& inController) {
    WhistleOffside(ioFrame, inController);
    // Has to precede the change of lastTouchFootballer below: the kick succeeded if the team that
    // touched the ball last still has it.
    if (simData >= 0 && lastTouchFootballer)
        ioFrame.ChangeEvent(simData).intentSuccess = inController.team == lastTouchFootballer.team;
    isInGoaliesHands = inController.IsGoalKeeper();
    possessionTeam = inController.team;
    lastTouchFootballerPosition = inController.position;
    assistSimData = simData;
    assistFootballer = lastTouchFootballer;
    lastTouchFootballer = footballerInPossession = inController.GetHandle();
    velocity = {};
}

void BallController::ClearPossession() {
    footballerInPossession = {};
    isInGoaliesHands = false;
}

void BallController::DeflectBall(HighlightFrameData& ioFrame, const FootballerController& inController,
                                 DeflectionType inType) {
    deflectionType = inType;
    // The whistle goes first, because UpdateOffsideData clears the flag it looks at.
    WhistleOffside(ioFrame, inController);
    UpdateOffsideData(ioFrame, inController, MatchEvent::None);

    Fix speed = GetSpeed(), side = 1, lift;
    FixVec2 direction = GetDirection().Normalized();
    if (inType == DeflectionType::OverHeadBackwards) {
        lift = Lerp(0.9f, 0.95f, ioFrame.GetRandom01());
        side = 0.1f;
    } else {
        FixVec2 left = FixVec2::Perpendicular(direction);
        bool isUndefined = inType == DeflectionType::Undefined;
        bool isToTheLeft = isUndefined ? ioFrame.GetCoinFlip() : inType == DeflectionType::ToTheLeft;
        direction = isToTheLeft ? left : -left;
        lift = Lerp(0, isUndefined ? Fix(0.97f) : 0.8f, ioFrame.GetRandom01());
        if (ioFrame.GetCoinFlip()) lift *= 0.5f;
    }
    direction.y += Lerp(0, side, ioFrame.GetRandom01()) * FixMath::Sign(direction.y);
    direction = direction.Normalized();
    // A lift of 0.4 at speed 10 gives 6 along the ground and 4 upwards, which the 0.8 turns into
    // 4.8 and 3.2.
    velocity =
        FixVec3(direction.x * (1 - lift) * speed, speed * lift, direction.y * (1 - lift) * speed) * 0.8f;

    targetPosition = position + GetDirection();
    autoUpdateTarget = false;
    footballerInPossession = {};
    lastTouchFootballerPosition = inController.position;
    assistFootballer = lastTouchFootballer;
    lastTouchFootballer = inController.GetHandle();
    possessionTeam = inController.team;
}

void BallController::SetPosition(FixVec2 inPosition, bool inResetHeight) {
    hasSetPosition = true;
    previousPosition = position;
    position = targetPosition = inPosition;
    // inResetHeight clears the vertical speed. The height itself stays as it is; SetHeight changes
    // that.
    velocity = {0, inResetHeight ? 0 : velocity.y, 0};
    autoUpdateTarget = false;
}

void BallController::SetHeight(Fix inHeight) {
    velocity.y = 0;
    height = inHeight;
}

bool BallController::IsInPossession(const FootballerController& inController) const {
    return footballerInPossession == inController.GetHandle();
}

bool BallController::IsOutOfBounds() const { return SteeringBehaviour::CheckForOutOfBounds(position); }
