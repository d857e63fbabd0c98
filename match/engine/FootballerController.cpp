/*
 * Takes one footballer through a frame and works out the numbers behind his play. StartFrame
 * copies him from the frame before, applied orders recalculate his stats, and OnUpdate goes from
 * state to AI to steering to movement. The state decides which steering behaviours are on, and
 * Move turns their targetMovement into position and facing. Form, position penalty and bonuses
 * meet in GetStat01, which sets how far he presses and how easily others see him.
 */
#include "match/engine/FootballerController.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

// The bonus of a half-time talk or a buff, in hundredths. It is shared among the slots of a line.
Fix GetLineBonus(const SimulationTeamData& inTeamData, FootballerPosition inPosition) {
    // Split by the number of slots in the line: a bonus of 12 for four defenders adds 12 / 4 *
    // 0.01 = 0.03 to each.
    auto share = [&](BonusKey inKey, FootballerPosition inLine) {
        Fix bonus = inTeamData.GetBonusManager().GetBonusValueFixedPoint(0, inKey);
        return bonus / inTeamData.GetFormation().GetPositionCount(inLine) * 0.01;
    };
    switch (GetGeneralPosition(inPosition)) {
    case GeneralPosition::GoalKeeper:
        return inTeamData.GetBonusManager().GetBonusValueFixedPoint(0, BonusKey::HFT_Goalkeeper) * 0.01;
    case GeneralPosition::Defender:
        return share(BonusKey::HFT_Defence, FootballerPosition::Defender);
    case GeneralPosition::Midfield:
        return share(BonusKey::HFT_Midfield, FootballerPosition::Midfielder);
    case GeneralPosition::Attack:
        return share(BonusKey::HFT_Attack, FootballerPosition::Striker);
    case GeneralPosition::Count:
        break;
    }
    return 0;
}

// A turn from one direction to the other, as a share of half a turn.
Fix GetNormalizedAngle(FixVec2 inDirection, FixVec2 inTarget) {
    return FixVec2::SignedAngle(inDirection, inTarget) / 180;
}

}

void FootballerController::Setup(HighlightFrameData& ioFrame) {
    facingForward = FixVec2::up;
    OnAnyTeamOrdersApplied(ioFrame);
}

void FootballerController::OnAnyTeamOrdersApplied(HighlightFrameData& ioFrame) {
    if (playerData.isOnPitch) {
        if (ioFrame.GetInputs().rules >= 2) mFootballerData = nullptr; // the formation may be another one now
        mFootballerData = &GetFootballerData(ioFrame);
        const MatchFootballer& footballer =
            ioFrame.GetClub(team).GetFootballer(playerData.footballerDatabaseID);
        bool isAtHome = ioFrame.GetInputs().normalizedFormAndNoOutOfPositionPenalties ||
                        footballer.CanPlay(mFootballerData->slotPosition);
        // With 0 his form no longer counts in GetStat01 and just the bonuses are left. Must be set
        // before CalculateStats, which already uses the stat.
        statsPenalty = isAtHome ? 1 : 0;
    }
    CalculateStats(ioFrame);
}

void FootballerController::CalculateStats(HighlightFrameData& ioFrame) {
    const SimulationTeamData& teamData = *ioFrame.teamData[team];
    const BonusManager& bonuses = teamData.GetBonusManager();
    const MatchClub& club = ioFrame.GetClub(team);

    int captain = teamData.GetFootballerFromTeamRole(TeamRole::Captain, ioFrame);
    if (captain >= 0) playerData.isCaptain = captain == playerData.footballerDatabaseID;
    playerData.UpdateFormOnChanges(club.GetFootballer(playerData.footballerDatabaseID), ioFrame, team);

    // Everybody runs equally fast.
    calculatedMoveSpeed = 0.0915238f;
    if (IsGoalKeeper())
        calculatedMoveSpeed *= bonuses.GetBonusValueFixedPoint(1, BonusKey::GoalkeeperSpeedModifier);
    // Uses the stat with the previous bonus; the new one is set below.
    modifiedPressuringDistance = FixMath::Lerp(SimDesignData::minimumPressuringDistance,
                                               SimDesignData::maximumPressuringDistance, GetStat01());

    bonus = club.isMatchBuffed ? SimDesignData::leagueStatBuff : Fix(0);
    // A form boost replaces the match buff; it isn't added to it.
    if (club.formBoost != 0) bonus = Fix::FromFloat(club.formBoost);
    if (playerData.formationPosition < 0) return;
    bonus += GetLineBonus(teamData, teamData.GetFormationData(playerData.formationPosition).slotPosition);
    formBonus = bonuses.GetBonusValueFixedPoint(0, BonusKey::HFT_PerformanceBoost) * 0.01;
    if (formBonus != 0)
        formBonusCondition = ioFrame.GetInputs().GetHalfTimeForm(teamData.GetHalfTimeTactic());
}

void FootballerController::StartFrame(const FootballerController& inPrevious) {
    *this = inPrevious;
    // A performance boost lasts for the frame in which orders are applied; matches are tuned with that.
    formBonus = 0;
    formBonusCondition = 0;
    // The copied pointer leads into the team data of the previous frame. Cleared, it makes
    // GetFootballerData look the slot up in this one.
    mFootballerData = nullptr;
}

// The order matters: UpdateState switches the behaviours that steering then runs, and Move needs
// the targetMovement of this frame.
void FootballerController::OnUpdate(HighlightFrameData& ioFrame) {
    playerData.OnUpdate(ioFrame, *this);
    UpdateState(ioFrame);
    aiController.OnUpdate(ioFrame, *this);
    steeringController.OnUpdate(ioFrame, *this);
    Move(ioFrame);
}

void FootballerController::UpdateState(HighlightFrameData& ioFrame) {
    State target = GetTargetState(ioFrame);
    // A tackle isn't ended here; leaving it takes a call of SetState from elsewhere.
    if (target == state || state == State::Tackled || state == State::Tackle) return;
    // Runs down only while another state is wanted. It was drawn at the last change, so each
    // change delays the next one by 0.2 to 0.5 seconds, before the bonus.
    if (changeStateCooldown > 0) {
        changeStateCooldown -= SimDesignData::perFrameDeltaTime;
        return;
    }
    Fix cooldown = FixMath::Lerp(0.2, 0.5, ioFrame.GetRandom01());
    changeStateCooldown =
        ioFrame.teamData[team]->GetBonusManager().GetBonusValueFixedPoint(cooldown, BonusKey::ReactionTime);
    SetState(target);
}

void FootballerController::Move(const HighlightFrameData& inFrame) {
    FixVec2 movement = steeringController.targetMovement;
    Fix speed = GetMoveSpeed(inFrame); // depends on the direction in which he has moved so far
    forward = movement.Normalized();
    // A weak pull slows him, but a strong one doesn't speed him up: a movement of length 0.5 gives
    // half speed, one of 3 gives full speed.
    speed *= FixMath::Min(movement.Magnitude(), 1);
    if (speed > SimDesignData::minMovement)
        position =
            FixVec2::MoveTowards(position, position + forward, speed * SimDesignData::perFrameDeltaTime);

    Fix turn = GetNormalizedAngle(facingForward, CalculateIdealFacingDirection(inFrame));
    facingForward = FixVec2::Rotate(facingForward,
                                    turn * SimDesignData::angleRotation * SimDesignData::perFrameDeltaTime);
}

FootballerController::State FootballerController::GetTargetState(const HighlightFrameData& inFrame) const {
    int attackers;
    if (inFrame.playState->playType == MatchEvent::LiveMatch)
        attackers = inFrame.ballController.possessionTeam;
    else if (inFrame.playState->IsSetPiece())
        attackers = inFrame.playState->team;
    else
        return State::None;
    // If attackers is neither team's number, both teams defend.
    return attackers == team ? State::Offence : State::Defense;
}

void FootballerController::SetState(State inState) {
    state = inState;
    SteeringController& steering = steeringController;
    if (state == State::Tackled || state == State::Tackle) {
        steering.SetAllInactive();
        steering.tackle.SetActive(true);
        return;
    }
    bool isKeeper = IsGoalKeeper();
    steering.baseFormation.SetActive(true);
    steering.avoidance.SetActive(!isKeeper);
    steering.penalty.SetActive(!isKeeper);
    steering.setPiece.SetActive(true);
    steering.corner.SetActive(!isKeeper);
    // Stays on in attack too, since defenders then still drop back and mark; FindSpace checks the
    // state itself.
    steering.defensive.SetActive(!isKeeper);
    steering.attacking.SetActive(state == State::Offence && !isKeeper);
    steering.goalkeeper.SetActive(isKeeper);
    steering.tackle.SetActive(false);
}

Fix FootballerController::GetStat01() const {
    Fix extra = bonus;
    if (formBonus != 0 && playerData.form >= formBonusCondition) extra += formBonus;
    // Form 7 gives 0.7 in his own position. With a bonus of 0.03 that is 0.73, and out of position
    // 0.03 is left.
    return playerData.form / 10 * statsPenalty + extra;
}

Fix FootballerController::GetMoveSpeed(const HighlightFrameData& inFrame) const {
    // 0 if he runs where he looks, 1 if he runs backwards.
    Fix turn = FixVec2::Distance(facingForward, forward) * 0.5;
    // Running sideways gives a turn of about 0.71 and a factor of 0.43. From a standstill, with
    // forward at (0, 0), the turn is 0.5 and the factor 0.6.
    Fix speed = calculatedMoveSpeed * FixMath::Lerp(1, 0.2, turn);
    switch (aiController.movement.mode) {
    case AIMovementBehaviour::Mode::None:
        break;
    case AIMovementBehaviour::Mode::Movement:
    case AIMovementBehaviour::Mode::Dribble:
        speed *= 1.1;
        break;
    case AIMovementBehaviour::Mode::UnstopableDribble:
        speed *= 1.2;
        break;
    }
    MatchEvent playType = inFrame.playState->playType;
    if (playType == MatchEvent::GoalCelebration || playType == MatchEvent::MatchStart ||
        inFrame.playState->IsSetPiece())
        speed *= 1.5;
    return speed;
}

FixVec2 FootballerController::CalculateIdealFacingDirection(const HighlightFrameData& inFrame) const {
    // The nearer the ball, the more he looks at it: at a distance of 0.2 it weighs 0.8 against the
    // attacking direction with 1. A defending outfield footballer has no such base and turns to
    // the ball.
    Fix weight = 1 - inFrame.GetDataCache(*this).distanceToBall;
    FixVec2 base;
    if (state != State::Defense || IsGoalKeeper())
        base = SteeringBehaviour::GetAttackingDirection(inFrame.IsInvertedPitchPosition(team));
    FixVec2 direction = (inFrame.ballController.position - position).Normalized() * weight + base;
    FixVec2 movement = steeringController.targetMovement;
    if (movement.Magnitude() >= 0.5) direction += movement;
    return direction.Normalized();
}

FixVec2 FootballerController::GetNonInvertedPosition(const HighlightFrameData& inFrame) const {
    if (!inFrame.IsInvertedPitchPosition(team)) return position;
    return {1 - position.x, 1 - position.y};
}

bool FootballerController::IsInConeOfVision(const HighlightFrameData& inFrame,
                                            const FootballerController& inOther) const {
    if (inFrame.GetDistance(*this, inOther) < 0.2) return true;
    Fix extra =
        inFrame.teamData[team]->GetBonusManager().GetBonusValueFixedPoint(0, BonusKey::VisionConeSize);
    // Good footballers are easier to find, whoever looks for them.
    Fix reach = FixMath::Lerp(SimDesignData::minStatVisionImpact, SimDesignData::maxStatVisionImpact,
                              inOther.GetStat01());
    // The offset isn't normalized, so the limit is a distance behind his back, not an angle. With
    // extra + reach at 0.1, somebody 0.08 behind and 0.3 to the side is seen, but somebody 0.25
    // straight behind isn't.
    return FixVec2::Dot(facingForward, inOther.position - position) > -(extra + reach);
}

const Formation::FootballerData&
FootballerController::GetFootballerData(const HighlightFrameData& inFrame) const {
    // The remembered slot counts only while he still holds that position. After a swap the slot is
    // looked up on each call, as this const method doesn't store it.
    if (mFootballerData && mFootballerData->formationPositionID == playerData.formationPosition)
        return *mFootballerData;
    return inFrame.teamData[team]->GetFormationData(playerData.formationPosition);
}
