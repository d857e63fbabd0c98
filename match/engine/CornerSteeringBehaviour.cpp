/*
 * Pulls a footballer to a random spot in an area that depends on his slot and the mentality. While
 * the corner lasts, timeActive is renewed in each update; afterwards it runs down, and then the
 * spot is dropped, so that the next corner starts with a new one. One attacker may come short
 * instead: his spot must be set before the general choice, which leaves a spot alone for 1.5
 * seconds.
 */
#include "match/engine/CornerSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

// Where a footballer waits for the corner; null if he stays where he is.
const PitchArea* GetAttackingArea(FootballerPosition inPosition, int inMentality, bool inInverted) {
    using enum FootballerPosition;
    // Negated because the attackers gather at the other end; GetDefendingArea passes the flag as
    // it is.
    const PitchArea& box = Pitch::GetCornerPositioningArea(!inInverted);
    switch (inPosition) {
    case GoalKeeper:
    case DefenderCentre:
    case Defender:
        return nullptr;
    case DefenderRight:
    case DefenderLeft:
    case DefensiveMidfielder:
        if (inMentality == 0) return &box;
        return inMentality == 2 ? &Pitch::GetCornerPositioningOutOfBoxArea(!inInverted) : nullptr;
    default:
        return &box;
    }
}

const PitchArea* GetDefendingArea(FootballerPosition inPosition, int inMentality, bool inInverted) {
    if (inPosition == FootballerPosition::Striker && inMentality != 4)
        return inMentality == 2 ? &Pitch::GetCornerPositioningOutOfBoxArea(inInverted) : nullptr;
    return &Pitch::GetCornerPositioningArea(inInverted);
}

}

void CornerSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                       const FootballerController& inController) {
    auto* corner = ioFrame.playState.As<BallOutCornerState>();
    if (!corner && timeActive <= 0) {
        targetPosition = {};
        return;
    }
    bool isInverted = ioFrame.IsInvertedPitchPosition(inController.team);
    Fix ballX = ioFrame.ballController.position.x;
    bool isAttacking = isInverted ? ballX < 0.5 : ballX > 0.5;
    if (corner) {
        if (isAttacking && corner->shortCornerFootballerIndex == inController.playerData.formationPosition)
            ComeShort(ioFrame, *corner, isInverted);
        timeActive = corner->cornerType == BallOutCornerState::CornerType::Short ? 1 : 3;
    }
    timeActive -= SimDesignData::perFrameDeltaTime;
    // Once the ball is well away from both ends, the remaining time is dropped, but this update
    // still runs on.
    if (ballX > 0.3 && ballX < 0.7) timeActive = 0;

    int mentality = ioFrame.teamData[inController.team]->GetMentalityID();
    FootballerPosition slot = inController.GetFootballerData(ioFrame).slotPosition;
    const PitchArea* area = isAttacking ? GetAttackingArea(slot, mentality, isInverted)
                                        : GetDefendingArea(slot, mentality, isInverted);
    if (!area || inController.steeringController.target.isActive) return;
    if (targetPosition == FixVec2() || timer > 1.5) {
        timer = 0;
        targetPosition = Pitch::GetRandomPointInsideRect(*area, ioFrame.GetRandom());
    }
    FixVec2 position = inController.position;
    // The pull fades on the way: 2 at a distance of 0.1, 1 at 0.05, and on arrival nothing is
    // written.
    ioMap.WriteToInterestMap(GetAngleToPosition(targetPosition, position),
                             FixVec2::Distance(targetPosition, position) / 0.05);
    timer += SimDesignData::perFrameDeltaTime;
}

// Runs in each update of the corner but draws the spot once. Resetting the timer holds off the new
// choice in OnUpdate, and as a short corner leaves 1 second of timeActive, the 1.5 seconds aren't
// reached before it ends.
void CornerSteeringBehaviour::ComeShort(HighlightFrameData& ioFrame, const BallOutCornerState& inCorner,
                                        bool inInverted) {
    timer = 0;
    if (targetPosition != FixVec2()) return;
    // y is drawn first.
    auto draw = [&](bool inIsAtZero) {
        return inIsAtZero ? FixMath::Lerp(0.05, 0.15, ioFrame.GetRandom01())
                          : FixMath::Lerp(0.95, 0.85, ioFrame.GetRandom01());
    };
    targetPosition.y = draw(inCorner.ballOutPosition.y <= 0.5);
    targetPosition.x = draw(inInverted);
}
