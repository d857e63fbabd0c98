/*
 * Decides whether a footballer shoots and carries the shot out. EvaluateShotDecision builds a
 * ShotDecision for a single call: IsWanted answers first, then Shoot settles whether the ball goes
 * on target, rates the shot, picks a point on the goal line and a force, records the event and
 * kicks. The quality links these steps, as it selects the row of the aiming tables. Many choices
 * draw from the frame's random numbers, so adding, dropping or reordering a draw changes later
 * results too.
 */
#include "match/engine/AIPossessionBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

using FixMath::Clamp01;
using FixMath::Lerp;
using namespace SimDesignData;

constexpr Fix maxShotToGoalDistance = Pitch::penaltyAreaDepth01 * 1.7;
constexpr Fix goalWidth = Fix::FromFloat(Pitch::goal.height);
constexpr Fix halfGoalWidth = Fix::FromFloat(Pitch::goal.height * 0.5f);
// Half of 7055 is 3527.5, kept as 3527. A changed goal or another rounding stops the build here
// instead of quietly moving the aim of shots.
static_assert(goalWidth.Raw() == 7055 && halfGoalWidth.Raw() == 3527);

// How much of his chance to shoot on target is left, by the other team's mentality: a packed defence is in
// the way, like a deep and compact shape. Without this, defending would not protect a lead.
constexpr Fix roomToShoot[] = {1, 1, 1, 0.8, 0.6};

struct Aim {
    Fix y; // on the goal line
    Fix force, heightForce;
};

// Shots past the goal, by quality.
struct OffTarget {
    Fix spread; // how far outside the post, at most
    bool canGoHigh;
    Fix minForce, maxForce;
};
constexpr OffTarget offTarget[] = {
    {0.1, true, 0.4, 0.8}, {0.075, true, 0.5, 0.8}, {0.05, false, 0.6, 0.85}, {0.01, false, 0.7, 0.9}};

// Shots on target, by quality: how far inside the post, from a bad shooter to a good one.
struct OnTarget {
    // Filled from the constants named minimum, which hold the larger number: for a bad shot 0.425
    // goes here and 0.35 into minDistance.
    Fix maxDistance, minDistance;
    Fix minForce;
};
constexpr OnTarget onTarget[] = {
    {minimumBadShotOnTargetDistance, maximumBadShotOnTargetDistance, 0.7},
    {minimumNormalShotOnTargetDistance, maximumNormalShotOnTargetDistance, 0.7},
    {minimumGoodShotOnTargetDistance, maximumGoodShotOnTargetDistance, 0.75},
    {minimumPerfectShotOnTargetDistance, maximumPerfectShotOnTargetDistance, 0.8}};

// By distance and angle.
Fix CalculateShotToGoalChance(FixVec2 inPosition, bool inInverted) {
    const PitchArea& goal = Pitch::GetGoal(!inInverted);
    constexpr Fix near = Pitch::goalWidth01 * 0.5;
    Fix distance = FixVec2::Distance(goal.center, inPosition);
    if (distance < near) return 1;
    // The points are swapped with the direction of play, so that 0 degrees is straight at the goal
    // for both teams.
    Fix angle = FixMath::Abs(inInverted ? FixVec2::AngleBetwenPoints(goal.center, inPosition)
                                        : FixVec2::AngleBetwenPoints(inPosition, goal.center));
    if (angle >= 90) return 0;
    Fix closeness = 1 - Clamp01((distance - near) / (maxShotToGoalDistance - near));
    // The mean of closeness and angle: halfway out at 45 degrees gives (0.5 + 0.5) / 2 = 0.5. A
    // distant shot from straight ahead also gets 0.5, as distance alone lowers it no further.
    return Clamp01((closeness + (1 - Clamp01(angle / 90))) / 2);
}

// One decision of one footballer.
class ShotDecision {
public:
    ShotDecision(HighlightFrameData& ioFrame, FootballerController& ioShooter)
        : mFrame(ioFrame), mShooter(ioShooter), mBehaviour(ioShooter.aiController.possession),
          mForced(mBehaviour.forcedActionType), mIsInverted(ioFrame.IsInvertedPitchPosition(ioShooter.team)),
          mStat(ioShooter.GetStat01()) {}

    bool IsWanted();
    void Shoot(bool inIsHeader);

private:
    TouchQuality GetShotQuality();
    TouchQuality GetShotOnTargetQuality(TouchQuality inQuality);
    Aim AimOffTarget(TouchQuality inQuality);
    Aim AimOnTarget(TouchQuality inQuality);
    // Whether he aims at the post with the greater y: away from the goalkeeper, or else at the near one.
    bool IsUpperPost(bool inAwayFromKeeper) const;
    Fix GetGoalLineDistance() const { return 1 - mShooter.GetNonInvertedPosition(mFrame).x; }

    HighlightFrameData& mFrame;
    FootballerController& mShooter;
    // Has to stay declared before mForced, which is initialized from it; members are initialized
    // in the order of their declaration.
    AIPossessionBehaviour& mBehaviour;
    const ActionType mForced;
    const bool mIsInverted;
    const Fix mStat;
};

bool ShotDecision::IsWanted() {
    bool isWanted =
        IsShot(mForced) || Pitch::GetPenaltyArea(!mIsInverted).Contains(mFrame.ballController.position);
    Fix distance = FixVec2::PitchDistance(mShooter.position, Pitch::GetGoal(!mIsInverted).center);
    if (distance < maximumLongShotDistance) {
        Fix chance = mFrame.GetBonusValue(mShooter, longShotChance, BonusKey::LongShotsChance);
        // Drawn even if the shot is already wanted, so the number of draws here depends on the
        // distance alone. At 0.3, outside the penalty area and without a bonus, he shoots half the
        // time; below 0.2 he shoots whatever the draw.
        isWanted |= mFrame.GetRandom01() < chance;
    }
    return isWanted || distance < guaranteedShotAttemptDistance;
}

void ShotDecision::Shoot(bool inIsHeader) {
    // Until somebody scores, shots are good ones, unless a team defends with everybody.
    int goals = mFrame.GetGoals();
    bool isOpen = mFrame.teamData[0]->GetMentalityID() != 4 && mFrame.teamData[1]->GetMentalityID() != 4;
    const MatchClub& club = mFrame.GetClub(mShooter.team);
    // Only a first answer: the steps below can turn it round, and the last one that applies wins.
    bool isOnTarget = isOpen && (goals < 1 || (goals <= 3 && club.isMatchBuffed));
    TouchQuality quality = GetShotQuality();
    if (isOpen && goals < 1 && quality != TouchQuality::Bad) quality = TouchQuality::Perfect;
    if (mFrame.PlayerRequiresWin()) isOnTarget = club.isPlayerTeam;
    const SimulationTeamData& defence = *mFrame.teamData[1 - mShooter.team];
    Fix chance = defence.GetBonusManager().GetBonusValueFixedPoint(mStat * maximumShotOnTargetChance,
                                                                   BonusKey::OpponentShotCountModifier);
    // A stat of 0.8 gives 0.8 * 0.75 = 0.6 before bonuses, and against mentality 4 only 0.6 * 0.6
    // = 0.36.
    if (defence.GetMentalityID() < std::ssize(roomToShoot)) chance *= roomToShoot[defence.GetMentalityID()];
    if (mFrame.GetRandom01() < chance || mForced == ActionType::ShotOnTarget) isOnTarget = true;
    // A free kick discards all that was settled above: a coin flip alone decides whether it is on
    // target.
    if (mForced == ActionType::FreeKick) {
        isOnTarget = !mFrame.GetCoinFlip();
        mFrame.RecordEvent(MatchEvent::FreeKick, mShooter);
    }
    if (isOnTarget) quality = GetShotOnTargetQuality(quality);

    // Any point of the goal area, rounded, gives the goal line. It is a random one as its two draws count:
    // without them all later ones would shift.
    Fix goalLine = FixMath::Round(
        Pitch::GetRandomPointInsideRect(Pitch::GetGoalArea(!mIsInverted), mFrame.GetRandom()).x);
    Aim aim = isOnTarget ? AimOnTarget(quality) : AimOffTarget(quality);
    if (inIsHeader) AIPossessionBehaviour::AdjustSpeed(aim.force, aim.heightForce, mFrame);

    MatchEvent event = isOnTarget ? MatchEvent::ShotOnTarget : MatchEvent::Shot;
    Kick kick = {.force = aim.force,
                 .heightForce = aim.heightForce,
                 .target = {goalLine, aim.y},
                 .quality = quality,
                 .isHeader = inIsHeader};
    // The event has to be recorded before the kick, which carries its index.
    kick.event = mFrame.RecordEvent(event, mShooter).index;
    mFrame.ballController.KickToTarget(mFrame, kick, mShooter);
    mFrame.playState->team = mShooter.team;
    if (AIPossessionBehaviour::IsBallAtHeaderHeight(mFrame.ballController.height))
        mFrame.RecordEvent(MatchEvent::Header, mShooter);
}

// Call it once per shot, as it uses up bonusQualityValue. With a chance of 0.5, no bonus, a
// pressure of 0.2 and a stat of 0.6 the value is 0.5 + 0.5 - 0.2 + 0.6 = 1.4, just enough for
// Good.
TouchQuality ShotDecision::GetShotQuality() {
    Fix value = 0.5 + CalculateShotToGoalChance(mShooter.position, mIsInverted) +
                mBehaviour.bonusQualityValue - mFrame.GetDataCache(mShooter).opponentPressure01 + mStat;
    mBehaviour.bonusQualityValue = 0;
    if (value >= perfectShotQualityThreshold) return TouchQuality::Perfect;
    if (value >= goodShotQualityThreshold) return TouchQuality::Good;
    return value >= normalShotQualityThreshold ? TouchQuality::Normal : TouchQuality::Bad;
}

// The better team has more perfect shots, and one that is behind by two goals has none.
TouchQuality ShotDecision::GetShotOnTargetQuality(TouchQuality inQuality) {
    using enum TouchQuality;
    auto getOverall = [&](int inTeam) {
        return Fix::FromFloat(mFrame.teamData[inTeam]->GetSquadOverall(mFrame));
    };
    Fix difference = getOverall(mShooter.team) - getOverall(1 - mShooter.team);
    // A team better by 25 points gets 0.5 + 25 * 0.004 = 0.6, and for a free kick 0.15.
    Fix chance = 0.5 + difference * conversionRatePerOVRPoint;
    if (mForced == ActionType::FreeKick) chance *= 0.25;
    bool isGood = mFrame.GetRandom01() < chance && mFrame.GetGoalDelta(mShooter.team) <= 2;
    // Overrules the draw above, which is made all the same and so keeps the random sequence in
    // step.
    if (mFrame.PlayerRequiresWin()) return mFrame.GetClub(mShooter.team).isPlayerTeam ? Perfect : Bad;
    if (isGood) return Perfect;
    // Of the earlier rating only Bad or not Bad matters here: without the lucky draw even a
    // Perfect one comes down to Normal.
    return inQuality == Bad ? Bad : Normal;
}

Aim ShotDecision::AimOffTarget(TouchQuality inQuality) {
    const OffTarget& row = offTarget[Number(inQuality)];
    // Starts a ball's diameter outside the post, so even a draw of 0 misses the goal.
    Fix fromCenter = Pitch::ballDiameter01 + row.spread * mFrame.GetRandom01() + halfGoalWidth;
    bool isHigh = row.canGoHigh && mFrame.GetCoinFlip();
    Fix share = mFrame.GetRandom01();
    // A bad shot uses the whole range of force; otherwise a low stat keeps it near the row's
    // minimum.
    if (inQuality != TouchQuality::Bad) share *= mStat;
    bool isUpper = IsUpperPost(mFrame.GetRandom01() < mStat);
    // The goal's middle is at y 0.5. A high shot gets more lift the nearer he is: 10 at 0.2 from
    // the goal line, 15 at 0.1 and 20 on it.
    return {
        .y = isUpper ? 0.5 + fromCenter : 0.5 - fromCenter,
        .force = Lerp(row.minForce, row.maxForce, share) * BallController::maximumBallSpeedMetersPerSecond,
        .heightForce = isHigh ? 10 + 10 * (1 - GetGoalLineDistance() / 0.2) : mFrame.GetRandom01() * 10,
    };
}

Aim ShotDecision::AimOnTarget(TouchQuality inQuality) {
    const OnTarget& row = onTarget[Number(inQuality)];
    // The weaker he is, the more depends on luck.
    auto drawMiss = [&] { return mFrame.GetRandom01() * (1 - mStat); };
    Fix share = drawMiss();
    if (inQuality == TouchQuality::Bad) share = 1 - share;
    // Turns a distance from the post into one from the middle: 0.2 goal widths inside the post are
    // 0.3 from the middle. The table stays below 0.5, so the ball keeps to the side that
    // IsUpperPost chooses.
    Fix fromCenter = halfGoalWidth - Lerp(row.maxDistance, row.minDistance, share) * goalWidth;
    bool isPerfect = inQuality == TouchQuality::Perfect;
    bool isAwayFromKeeper = isPerfect || (inQuality != TouchQuality::Bad && mFrame.GetRandom01() < mStat);
    // For a normal shot, a draw of 0.5 and a stat of 0.8 give a share of 0.4 and so 0.7 + 0.3 *
    // 0.4 = 0.82 of the top speed.
    Fix force = Lerp(row.minForce, 1, mFrame.GetRandom01() * mStat);
    bool isFreeKick = mForced == ActionType::FreeKick;
    // Except at free kicks, a ball already in the air lowers the upper limit by its height. The
    // result is scaled down below within 0.2 of the goal line: at 0.1 half of it is left.
    Fix height = Lerp(isFreeKick ? 4 : 3, isFreeKick ? 7 : 7 - mFrame.ballController.height, 1 - drawMiss());
    return {
        .y = IsUpperPost(isAwayFromKeeper) ? 0.5 + fromCenter : 0.5 - fromCenter,
        .force = force * BallController::maximumBallSpeedMetersPerSecond,
        .heightForce = height * Clamp01(GetGoalLineDistance() / 0.2),
    };
}

// With the goalkeeper at y 0.45 the answer is the upper post. Otherwise the shooter's own half of
// the pitch's width decides.
bool ShotDecision::IsUpperPost(bool inAwayFromKeeper) const {
    if (!inAwayFromKeeper) return mShooter.position.y > 0.5;
    return mFrame.GetGoalkeeper(1 - mShooter.team)->position.y < 0.5;
}

}

// On false nothing was kicked, though IsWanted may have used up a random number. On true the ball
// is already on its way.
bool AIPossessionBehaviour::EvaluateShotDecision(HighlightFrameData& ioFrame,
                                                 FootballerController& ioController, bool inIsHeader) {
    ShotDecision decision(ioFrame, ioController);
    if (!decision.IsWanted()) return false;
    decision.Shoot(inIsHeader);
    return true;
}
