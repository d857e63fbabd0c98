/*
 * Decides whether a footballer plays the ball, where it goes and how well he hits it, then kicks
 * it. EvaluatePassDecision builds one PassDecision per call: Choose settles the play, the target
 * and the receiver, and only when it returns true does KickBall turn them into a touch quality, a
 * recorded event and a kick. The two steps share mPlay, mTarget, mChosen and mReceiver. Random
 * numbers come from the frame, so the number and order of the draws are part of the result.
 */
#include "match/engine/AIPossessionBehaviour.h"

#include "match/base/InlineList.h"
#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

using FixMath::Lerp;

// Bounds both axes in ChooseCross, after the CrossAreaSize bonus.
constexpr Fix crossAreaY = 0.7;
constexpr Fix troughPassesYOffset[] = {-0.05, 0, 0.05};
constexpr Fix opponentAtFeetDistance = 0.035; // too close to the passer to get in the way
// Limits what the LongBallLikelyHood bonus can add to the score of a shorter pass, and so how far
// it can put him off one.
constexpr Fix maxLongBallLikelyHood = 0.1;
constexpr Fix scoreMultiplier = Lerp(SimDesignData::passingDifferentialMaxDifficultyMultiplier,
                                     SimDesignData::passingDifferentialMinDifficultyMultiplier, 0.5);
// Pins the exact fixed-point value: a change in the design data or in the rounding of Lerp stops
// the build instead of quietly shifting pass scores.
static_assert(scoreMultiplier.Raw() == 67175);

// Where the ball could be played: to a team-mate's feet or into the space in front of him.
struct PassTarget {
    FootballerController* receiver = nullptr;
    FixVec2 position;
    ActionType actionType = ActionType::None; // ShortPass, LongPass, TroughtPass or LongBall
    Fix distance;                             // from the passer to the receiver
    // At most 1, which also stands for a line that no opponent is near.
    Fix closestOpponentToPassLineDistance;
    Fix closestOpponentDistance; // from the position
    // Measured in the passer's direction of attack and including the lead; negative for a pass
    // backwards.
    Fix attackMovementDelta;     // how much farther forward it is
    bool isInPassingZone = false;
};

// By quality: how far beside the receiver the ball goes, and how hard and high it is played.
struct Touch {
    Fix spread, force, heightForce;
};
// KickBall indexes this with Number(quality), so the rows must keep the order of TouchQuality,
// from the widest spread to the narrowest.
constexpr Touch touches[] = {{0.1, 0.7, 3}, {0.04, 0.8, 2}, {0.03, 0.9, 1}, {0.02, 1, 0}};

struct PassLine {
    Fix opponentDistance = 1; // from the line
    Fix closestOpponent = Fix::MaxValue;
};

// Measures how free the end of the pass and the line to it are. Each opponent counts for the end,
// but for the line only one who is no farther from the end than the passer is, and who isn't at
// the passer's feet. On a pass of 0.3, an opponent 0.35 from the end is ignored for the line.
PassLine GetPassLine(const HighlightFrameData::Team& inOpponents, FixVec2 inFrom, FixVec2 inTo) {
    PassLine line;
    Fix length = FixVec2::PitchDistance(inFrom, inTo);
    for (const FootballerController& opponent : inOpponents) {
        Fix distance = FixVec2::PitchDistance(opponent.position, inTo);
        line.closestOpponent = FixMath::Min(line.closestOpponent, distance);
        if (distance > length) continue;
        if (FixVec2::PitchDistance(opponent.position, inFrom) < opponentAtFeetDistance) continue;
        FixVec2 nearest = FixVec2::FindNearestPointOnLine(inFrom, inTo, opponent.position);
        line.opponentDistance =
            FixMath::Min(line.opponentDistance, FixVec2::PitchDistance(opponent.position, nearest));
    }
    return line;
}

ActionType GetPassToFeet(Fix inDistance) {
    if (inDistance > 0.04 && inDistance < 0.2) return ActionType::ShortPass;
    if (inDistance > 0.2 && inDistance < 0.5) return ActionType::LongPass;
    if (inDistance > 0.2 && inDistance < 0.9) return ActionType::LongBall;
    return ActionType::None;
}

// How much a mentality values a pass forward.
Fix GetForwardMultiplier(int inMentality) {
    // The factor is applied to the negated gain in ground, so a value above 1 makes a pass forward
    // score better and a pass back score worse.
    switch (inMentality) {
    case 0:
        return 1.25;
    case 1:
        return 1.1;
    case 3:
        return 0.95;
    case 4:
        return 0.9;
    default:
        return 1;
    }
}

// The lower, the better.
Fix GetPassScore(const PassTarget& inTarget, const SimulationTeamData& inTeamData) {
    // A flat score without the terms and the bonus below. The target stays in the list, so a
    // forced pass can still use it when nothing scores lower.
    if (SteeringBehaviour::CheckForOutOfBounds(inTarget.position)) return 1;
    int mentality = inTeamData.GetMentalityID();
    Fix score = -inTarget.attackMovementDelta;
    // The gain counts in full here, and an opponent costs nothing once he is a third of the unit
    // or more away. With a neutral mentality, a gain of 0.5 over a distance of 0.6 with an
    // opponent at 0.2 scores -0.5 + 0.06 + 0.4 = -0.04.
    if (inTarget.actionType == ActionType::LongBall) {
        score = score * GetForwardMultiplier(mentality) + inTarget.distance * 0.1 +
                FixMath::Clamp01(1 - inTarget.closestOpponentDistance * 3);
        if (inTarget.receiver->IsGoalKeeper()) score += 0.2;
    } else {
        // Ground gained counts for a tenth of what it does in a long ball, so freedom decides
        // more. A gain of 0.1 over 0.2 with the nearest opponent at 0.3 gives -0.01 + 0.02 + 0.14
        // = 0.15 before the terms below.
        score = score * 0.1 * GetForwardMultiplier(mentality) + inTarget.distance * 0.1 +
                (1 - inTarget.closestOpponentDistance) * 0.2;
        // The longer the pass, the wider the free lane it needs: at a distance of 0.5 an opponent
        // within 0.07 of the line is penalised.
        if (inTarget.closestOpponentToPassLineDistance <= Lerp(0.04, 0.1, inTarget.distance))
            score += (1 - inTarget.closestOpponentToPassLineDistance) * 0.2;
        if (inTarget.actionType == ActionType::TroughtPass && mentality == 4) score += 0.025;
        Fix longBalls = inTeamData.GetBonusManager().GetBonusValueFixedPoint(0, BonusKey::LongBallLikelyHood);
        score = (score + FixMath::Min(FixMath::Abs(longBalls), maxLongBallLikelyHood)) * scoreMultiplier;
    }
    // Added last, so neither the mentality nor scoreMultiplier scales it.
    return inTarget.isInPassingZone ? score + SimDesignData::passZoneScoreBonus : score;
}

MatchEvent GetPassEvent(ActionType inActionType) {
    if (inActionType == ActionType::TroughtPass) return MatchEvent::ThroughtPass;
    return inActionType == ActionType::LongBall ? MatchEvent::LongBall : MatchEvent::Pass;
}

// One decision of one footballer.
class PassDecision {
public:
    PassDecision(HighlightFrameData& ioFrame, FootballerController& ioPasser, bool inIsHeader)
        : mFrame(ioFrame), mPasser(ioPasser), mBehaviour(ioPasser.aiController.possession),
          mTeamData(*ioFrame.teamData[ioPasser.team]), mIsHeader(inIsHeader),
          mIsInverted(ioFrame.IsInvertedPitchPosition(ioPasser.team)) {}

    // False if there is nowhere to play the ball.
    bool Choose();
    // Call it only after Choose has returned true.
    void KickBall();

private:
    using enum ActionType;

    void FindTargets();
    void AddTarget(FootballerController& inReceiver, ActionType inActionType, FixVec2 inOffset, Fix inLead);
    bool IsInPassingZone(FixVec2 inPosition) const;

    void ChooseFreely();
    bool ChooseLast(ActionType inActionType);
    bool ShouldClearBall(Fix inBestScore) const;
    void ClearBall();
    void ChooseCross();
    FixVec2 GetLongKickTarget();

    TouchQuality GetPassQuality();
    TouchQuality GetCrossQuality();
    TouchQuality GetQuality(Fix inValue) const;

    HighlightFrameData& mFrame;
    FootballerController& mPasser;
    // Belongs to the passer and outlives this decision: the threshold, the number of attempts and
    // the quality bonus carry over from one call to the next.
    AIPossessionBehaviour& mBehaviour;
    const SimulationTeamData& mTeamData;
    const bool mIsHeader;
    // True if the passer's team attacks towards x = 0, which flips the sign of forward offsets.
    const bool mIsInverted;

    // One target to feet and three into space for each of ten team-mates. mChosen points into this
    // list, so nothing may be added after the choice.
    InlineList<PassTarget, 40> mTargets; // up to four for each team-mate
    const PassTarget* mChosen = nullptr;
    FootballerController* mReceiver = nullptr;
    // The default value means that there is nowhere to play the ball.
    FixVec2 mTarget;
    MatchEvent mPlay = MatchEvent::Pass;
};

// A scored target in mChosen has the last word and overwrites mTarget; without one, the point that
// a branch has put into mTarget stands. ChooseLast fills in the target and the receiver itself and
// returns directly.
bool PassDecision::Choose() {
    switch (mBehaviour.forcedActionType) {
    case None:
    case AnyPass:
    case AnyShortPass:
    case CornerAnyPass:
        ChooseFreely();
        break;
    case ShortPass:
    case LongPass:
    case LongBall:
        return ChooseLast(mBehaviour.forcedActionType);
    case GoalKick:
        mPlay = MatchEvent::GoalKick;
        mTarget = GetLongKickTarget();
        break;
    case BallClear:
        ClearBall();
        break;
    case CornerCross:
        mPlay = MatchEvent::Corner;
        mTarget =
            Pitch::GetRandomPointAroundCircle(0.07, Pitch::GetPenaltySpot(!mIsInverted), mFrame.GetRandom());
        break;
    // Nothing is chosen for these, so mTarget keeps its default and the result is false.
    case TroughtPass:
    case Shot:
    case ShotOnTarget:
    case FreeKick:
        break;
    }
    if (!mChosen) return mTarget != FixVec2();
    // Even a cleared ball goes to the team-mate who was chosen before.
    mTarget = mChosen->position;
    mReceiver = mChosen->receiver;
    return true;
}

// Offers team-mates within the passer's cone of vision, or all of them with mentality 4. A
// goalkeeper is offered the ball to his feet only.
void PassDecision::FindTargets() {
    bool seesAll = mTeamData.GetMentalityID() == 4;
    for (FootballerController& mate : mFrame.footballers[mPasser.team]) {
        if (&mate == &mPasser || !(seesAll || mPasser.IsInConeOfVision(mFrame, mate))) continue;
        Fix distance = mFrame.GetDistance(mate, mPasser);
        ActionType toFeet = GetPassToFeet(distance);
        if (toFeet != None) AddTarget(mate, toFeet, {}, 0);
        if (mate.IsGoalKeeper() || distance >= 0.9) continue;
        ActionType intoSpace = distance < 0.5 ? TroughtPass : LongBall;
        // The lead grows with the distance. A team-mate at 0.3 gets balls 0.1 * 0.3 = 0.03 ahead
        // of him; at 0.6 they are long balls, with 0.05 * 0.6 = 0.03.
        Fix lead = Lerp(0, distance < 0.5 ? Fix(0.1) : 0.05, distance);
        for (Fix side : troughPassesYOffset)
            AddTarget(mate, intoSpace, {mIsInverted ? -lead : lead, side}, lead);
    }
}

// inOffset is in pitch coordinates, while inLead is the same step counted along the attack, hence
// positive for both directions of play. The distance is taken to the receiver himself, not to the
// point ahead of him.
void PassDecision::AddTarget(FootballerController& inReceiver, ActionType inActionType, FixVec2 inOffset,
                             Fix inLead) {
    FixVec2 position = inReceiver.position + inOffset;
    PassLine line = GetPassLine(mFrame.footballers[1 - mPasser.team], mPasser.position, position);
    mTargets.Add({
        .receiver = &inReceiver,
        .position = position,
        .actionType = inActionType,
        .distance = mFrame.GetDistance(inReceiver, mPasser),
        .closestOpponentToPassLineDistance = line.opponentDistance,
        .closestOpponentDistance = line.closestOpponent,
        .attackMovementDelta =
            inReceiver.GetNonInvertedPosition(mFrame).x - mPasser.GetNonInvertedPosition(mFrame).x + inLead,
        .isInPassingZone = IsInPassingZone(position),
    });
}

bool PassDecision::IsInPassingZone(FixVec2 inPosition) const {
    return Pitch::IsInPassingZone(inPosition, mTeamData.GetPassingZone(), !mIsInverted) ||
           (mPasser.IsGoalKeeper() &&
            Pitch::IsInGKPassingZone(inPosition, mTeamData.GetPlayStyle().id, mIsInverted));
}

// Takes the lowest score, then asks whether it is good enough. In open play a clearance or a cross
// may still replace the pass; a forced pass skips the threshold and both replacements, but raises
// the threshold and the attempts all the same.
void PassDecision::ChooseFreely() {
    FindTargets();
    ActionType forced = mBehaviour.forcedActionType;
    Fix best = Fix::MaxValue;
    for (const PassTarget& target : mTargets) {
        if (target.actionType == LongBall && (forced == AnyShortPass || mIsHeader)) continue;
        Fix score = GetPassScore(target, mTeamData);
        // On equal scores the later target wins.
        if (score > best) continue;
        best = score;
        mChosen = &target;
    }
    // Gets here when the loop has skipped every target as a long ball. A forced passer has to play
    // something, so one of them is drawn.
    if (!mChosen && forced != None && !mTargets.IsEmpty())
        mChosen = mTargets.begin() + mFrame.GetRandom().GetRandomIndex(mTargets.Size());

    // The longer he has the ball, the worse a pass he accepts, and in the end a goalkeeper plays any.
    Fix highest = mFrame.GetBonusValue(mPasser, SimDesignData::maximumPassScore, BonusKey::PassScoreModifier);
    Fix& threshold = mBehaviour.passDifficultyThreshold;
    threshold = FixMath::Min(threshold + 0.1, highest);
    mBehaviour.passAttempts += 1;
    // From the sixth attempt on, a score of 0 stands in for the real one in the threshold test,
    // while mChosen remains the best target found.
    if (mPasser.IsGoalKeeper() && mBehaviour.passAttempts > 5) best = 0;
    // Dropping the pass doesn't end the decision: the clearance or the cross below can still
    // supply a target.
    if (forced == None && best >= threshold) mChosen = nullptr;
    if (mChosen) mPlay = GetPassEvent(mChosen->actionType);

    // Must follow the line above, which would otherwise record the corner as an ordinary pass.
    // KickBall also gives it the flight of a long ball because of this.
    if (forced == CornerAnyPass) mPlay = MatchEvent::Corner;
    if (forced != None) return;
    if (ShouldClearBall(best))
        ClearBall();
    else if (!mIsHeader)
        ChooseCross();
}

// Takes the last target of this kind. Even a ball into space is played to its receiver's feet.
bool PassDecision::ChooseLast(ActionType inActionType) {
    // mChosen stays null on this path, so KickBall doesn't credit the pass to the playing style.
    FindTargets();
    for (const PassTarget& target : mTargets)
        if (target.actionType == inActionType) mReceiver = target.receiver;
    if (!mReceiver) return false;
    mTarget = mReceiver->position;
    mPlay = GetPassEvent(inActionType);
    return true;
}

// Needs an opponent closer than 0.08. Outside his own penalty area only a goalkeeper clears;
// inside it, mentality 4 does so at once and others when the best pass is poor: with a threshold
// of 0.3, above a score of 0.18. Without any target the score is still MaxValue, which counts as
// poor.
bool PassDecision::ShouldClearBall(Fix inBestScore) const {
    if (mFrame.GetDataCache(mPasser).distanceToClosestOpponent >= 0.08) return false;
    if (!Pitch::GetPenaltyArea(mIsInverted).Contains(mPasser.position)) return mPasser.IsGoalKeeper();
    return mTeamData.GetMentalityID() == 4 || inBestScore > mBehaviour.passDifficultyThreshold * 0.6;
}

void PassDecision::ClearBall() {
    mPlay = MatchEvent::BallCleared;
    bool isPressed =
        mTeamData.GetMentalityID() == 4 || mFrame.GetDataCache(mPasser).opponentPressure01 >= 0.5;
    // The draw happens only under pressure; swapping the two conditions would use up an extra
    // random number and shift the later ones.
    if (isPressed && mFrame.GetRandom01() < 0.7) {
        mTarget = GetLongKickTarget();
        return;
    }
    // Over the nearer touchline.
    mTarget = {mPasser.position.x + Lerp(-0.1, 0.1, mFrame.GetRandom01()), mPasser.position.y > 0.5 ? 1 : 0};
}

// Crosses to the freest team-mate in front of the goal, however good the pass chosen before.
void PassDecision::ChooseCross() {
    Fix wing = mFrame.GetBonusValue(mPasser, crossAreaY, BonusKey::CrossAreaSize);
    FixVec2 place = mPasser.GetNonInvertedPosition(mFrame);
    // He must be far forward and out wide. With 0.7, a footballer at (0.8, 0.75) or (0.8, 0.2) may
    // cross, but not one at (0.8, 0.5) or (0.6, 0.9).
    if (place.x <= wing || (place.y <= wing && place.y >= 1 - wing)) return;
    Fix best = 0;
    for (const FootballerController& mate : mFrame.footballers[mPasser.team]) {
        if (&mate == &mPasser) continue;
        // Being within 0.05 of the penalty spot is enough as well. If nobody qualifies, the pass
        // chosen before stays as it is.
        if (!Pitch::GetPenaltyArea(!mIsInverted).Contains(mate.position) &&
            FixVec2::PitchDistance(mate.position, Pitch::GetPenaltySpot(!mIsInverted)) >= 0.05)
            continue;
        Fix distance = mFrame.GetDataCache(mate).distanceToClosestOpponent;
        if (distance < best) continue;
        best = distance;
        mTarget = mate.position;
        // Otherwise Choose would replace the target of the cross with that of the pass. It also
        // leaves the cross without a receiver, so nobody is told to expect it.
        mChosen = nullptr;
        mPlay = MatchEvent::Cross;
    }
}

// Upfield, not far from the middle.
FixVec2 PassDecision::GetLongKickTarget() {
    // The two ranges mirror each other: a share of 0.4 gives x = 0.55 in one direction and 0.45 in
    // the other. Of the random point below only y is used.
    Fix share = mFrame.GetRandom01();
    Fix x = mIsInverted ? Lerp(0.55, 0.3, share) : Lerp(0.45, 0.7, share);
    return {x, Pitch::GetRandomPointAroundCircle(0.2, Pitch::centerPoint, mFrame.GetRandom()).y};
}

// A ball that rolls exactly along the goal line would roll into the goal.
FixVec2 ClampInsideLines(FixVec2 inTarget) {
    constexpr Fix margin = 0.01;
    return {FixMath::Clamp(inTarget.x, margin, 1 - margin), FixMath::Clamp(inTarget.y, margin, 1 - margin)};
}

// The steps depend on each other: the quality fixes the spread, the spread moves the target, and
// the event must exist before the kick, which carries its index.
void PassDecision::KickBall() {
    // Keeps the target as chosen, because the one used for the distance may be pulled inside the
    // lines below.
    FixVec2 aim = mTarget;
    bool isOnPitch = Pitch::pitch.Contains(mPasser.position);
    if (!isOnPitch) mTarget = ClampInsideLines(mTarget);
    Fix distance = FixVec2::PitchDistance(mPasser.position, mTarget);

    TouchQuality quality = mPlay == MatchEvent::Cross ? GetCrossQuality() : GetPassQuality();
    // A pass back to the goalkeeper never gets the widest spread.
    if (quality == TouchQuality::Bad && mReceiver && mReceiver->IsGoalKeeper())
        quality = TouchQuality::Normal;
    const Touch& touch = touches[Number(quality)];
    // The miss is always forward in the direction of attack and to a random side. The side is
    // drawn even without a receiver, although the offset is then not applied.
    FixVec2 offset = {mIsInverted ? -touch.spread : touch.spread,
                      touch.spread * mFrame.GetRandom().GetRandomNegativeOrPositive()};
    if (mReceiver) {
        AIGetBallBehaviour& getBall = mReceiver->aiController.getBall;
        getBall.isTargetForPass = true;
        getBall.passPosition = mPasser.position;
        // Only a bad pass goes out.
        if (quality != TouchQuality::Bad) {
            // Mirrors the miss back into play: a perfect pass aimed at x = 0.99 would land at 1.01
            // and goes to 0.97 instead.
            if (aim.x + offset.x > 1 || aim.x + offset.x < 0) offset.x = -offset.x;
            if (aim.y + offset.y > 1 || aim.y + offset.y < 0) offset.y = -offset.y;
        }
        mTarget = Pitch::ClampPositionsToPitch(aim) + offset;
        if (!isOnPitch) mTarget = ClampInsideLines(mTarget);
    }

    SimulationData& event = mFrame.RecordEvent(mPlay, mPasser);
    event.influencedByPlaystyle = mChosen && mChosen->isInPassingZone;
    Kick kick = {.target = mTarget, .quality = quality, .isHeader = mIsHeader, .event = event.index};
    Fix share;
    switch (mPlay) {
    case MatchEvent::Pass:
    case MatchEvent::ThroughtPass:
        // The quality matters more the farther the ball goes: over 0.5, a perfect touch gives a
        // share of 0.7 and a bad one 0.55.
        share = Lerp(0.4, touch.force, distance);
        kick.heightForce = touch.heightForce;
        break;
    case MatchEvent::BallCleared:
        share = Lerp(0.4, touch.force, distance);
        kick.heightForce = Lerp(10, 17, mFrame.GetRandom01());
        break;
    default:
        // Crosses, corners, goal kicks and long balls take their power and height from the
        // distance alone; a distance of 0.5 gives 0.65 and 13.5. The quality still goes along in
        // the kick.
        share = Lerp(0.5, 0.8, distance);
        kick.heightForce = Lerp(10, 17, distance);
        kick.isLongBall = true;
    }
    kick.force = share * BallController::maximumBallSpeedMetersPerSecond;
    if (mPlay == MatchEvent::BallCleared) kick.force += kick.force * 0.1;
    if (mIsHeader) AIPossessionBehaviour::AdjustSpeed(kick.force, kick.heightForce, mFrame);
    mFrame.ballController.KickToTarget(mFrame, kick, mPasser);
    mFrame.playState->team = mPasser.team;
}

// The draw gives 0.25 to 1 before bonuses, and pressure is subtracted: a draw of 0.6 becomes 0.7,
// and pressure of 0.3 leaves 0.4.
TouchQuality PassDecision::GetPassQuality() {
    Fix value = 0.25 + 0.75 * mFrame.GetRandom01() + mBehaviour.bonusQualityValue -
                mFrame.GetDataCache(mPasser).opponentPressure01;
    // The bonus is good for one pass only.
    mBehaviour.bonusQualityValue = 0;
    value = mFrame.GetBonusValue(mPasser, value, BonusKey::PassQuality);
    if (mPlay == MatchEvent::LongBall)
        value = mFrame.GetBonusValue(mPasser, value, BonusKey::LongBallQuality);
    return GetQuality(value);
}

// Lacks the floor of 0.25 that passes have, so the same draw and pressure give a lower value. The
// one-off quality bonus is neither used nor spent.
TouchQuality PassDecision::GetCrossQuality() {
    Fix value = mFrame.GetRandom01() - mFrame.GetDataCache(mPasser).opponentPressure01;
    return GetQuality(mFrame.GetBonusValue(mPasser, value, BonusKey::CrossQuality));
}

// A better footballer lowers all three limits. With a stat of 0.8, a value above 0.36 is Perfect,
// above 0.2 Good, above 0.04 Normal, and the rest Bad.
TouchQuality PassDecision::GetQuality(Fix inValue) const {
    using enum TouchQuality;
    // The value no longer matters here, but its random number has already been drawn.
    if (mFrame.PlayerRequiresWin()) return mFrame.GetClub(mPasser.team).isPlayerTeam ? Perfect : Bad;
    Fix stat = mPasser.GetStat01(), rest = 1 - stat;
    if (inValue > rest) return inValue > 1 - stat * stat ? Perfect : Good;
    return inValue > rest * rest ? Normal : Bad;
}

}

// Returns true only if the ball has been kicked. A refusal after Choose has searched freely still
// leaves the threshold raised, so he is less choosy next time; the early return below changes
// nothing.
bool AIPossessionBehaviour::EvaluatePassDecision(HighlightFrameData& ioFrame,
                                                 FootballerController& ioController, bool inIsHeader) {
    // In open play an outfield footballer keeps the ball until somebody comes close.
    if (forcedActionType == ActionType::None && !ioController.IsGoalKeeper() &&
        ioFrame.GetDataCache(ioController).distanceToClosestOpponent > 0.1)
        return false;
    PassDecision decision(ioFrame, ioController, inIsHeader);
    if (!decision.Choose()) return false;
    decision.KickBall();
    return true;
}
