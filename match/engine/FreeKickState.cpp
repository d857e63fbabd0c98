/*
 * Plays a free kick on top of the steps of SetPieceState. OnEnter decides by the distance to the
 * opponents' goal line whether it is a direct one, and SetState, GetOffset and GetActionType go by
 * that. For a direct one, a wall is formed when the ball is placed, and OnUpdate holds back the
 * kick until the wall stands or its waiting time is over. On Complete the wall is released.
 */
#include "match/engine/FreeKickState.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/SimDesignData.h"

namespace {

// The result must not exceed 6, the capacity of the lists for the wall. A distance of 0.15 gives
// 5, one of exactly 0.2 gives 3.
int GetBarrierSize(Fix inDistanceToGoal) {
    if (inDistanceToGoal < 0.1) return 6;
    return inDistanceToGoal < 0.2 ? 5 : 3;
}

bool IsForward(const HighlightFrameData& inFrame, const FootballerController& inController) {
    GeneralPosition position = GetGeneralPosition(inController.GetFootballerData(inFrame).slotPosition);
    return position == GeneralPosition::Attack || position == GeneralPosition::Midfield;
}

}

void FreeKickState::OnEnter(HighlightFrameData& ioFrame) {
    bool isInverted = ioFrame.IsInvertedPitchPosition(team);
    // An inverted team attacks x = 0, so a foul at x = 0.25 is direct for it and one at 0.75 for
    // the other side.
    isDirectFreeKick = isInverted ? foulPosition.x < 0.3 : foulPosition.x > 0.7;
    bool isInOwnHalf = isInverted ? foulPosition.x > 0.5 : foulPosition.x < 0.5;
    bool isFast = !isDirectFreeKick && ioFrame.GetCoinFlip();
    SetPieceState::OnEnter(ioFrame);
    // Set after the base class's OnEnter so that it can't overwrite them. A fast kick in the own
    // half comes to 0.25 + 1 = 1.25.
    if (isFast) timer = 0.25;
    if (isDirectFreeKick) timer = 3.5;
    if (isInOwnHalf) timer += 1;
    barrierWaitTime = 4;
}

void FreeKickState::SetState(State inState, HighlightFrameData& ioFrame) {
    if (inState == State::SetBallAtPosition) {
        int role = isDirectFreeKick
                       ? ioFrame.teamData[team]->GetFootballerFromTeamRole(TeamRole::DirectFreeKick, ioFrame)
                       : -1;
        selectedFootballerIndex =
            ChooseFootballer(role, ioFrame, GetBallPosition(ioFrame) + GetOffset(ioFrame), false);
        if (isDirectFreeKick) FormBarrier(ioFrame);
    }
    SetPieceState::SetState(inState, ioFrame);
    if (inState == State::WaitABit && isDirectFreeKick) timer = 3.5;
    if (inState == State::Complete) {
        for (FootballerController* controller : GetBarrier(ioFrame)) {
            controller->steeringController.target.SetActive(false);
            controller->SetState(FootballerController::State::Defense);
        }
    }
}

void FreeKickState::FormBarrier(HighlightFrameData& ioFrame) {
    int defenders = 1 - team;
    FixVec2 goal = Pitch::GetGoal(ioFrame.IsInvertedPitchPosition(defenders)).center;
    int size = GetBarrierSize(FixVec2::Distance(foulPosition, goal));

    HighlightFrameData::Team& footballers = ioFrame.footballers[defenders];
    InlineList<FootballerController*, 6> barrier;
    auto canStand = [](const FootballerController& inController) {
        return !inController.IsGoalKeeper() && !inController.playerData.IsOutOfTheMatch();
    };
    // Midfielders and attackers first, from the last slot down; then others close to the ball fill
    // up. The wall may still stay shorter than size.
    for (int i = HighlightFrameData::teamSize - 1; i >= 0 && barrier.Size() < size; i--)
        if (canStand(footballers[i]) && IsForward(ioFrame, footballers[i])) barrier.Add(&footballers[i]);
    for (int i = 0; i < HighlightFrameData::teamSize && barrier.Size() < size; i++) {
        FootballerController& controller = footballers[i];
        if (canStand(controller) && FixVec2::Distance(controller.position, foulPosition) < 0.1 &&
            !barrier.Contains(&controller))
            barrier.Add(&controller);
    }

    FixVec2 direction = (goal - foulPosition).Normalized();
    FixVec2 side = FixVec2::Perpendicular(direction) * 0.02;
    FixVec2 middle = foulPosition + direction * Pitch::setPieceDistance;
    footballersForBarrier.Clear();
    for (FootballerController* controller : barrier) {
        auto index = static_cast<float>(footballersForBarrier.Size());
        // Kept as ids, since pointers would lead into this frame while the state goes on to the
        // next ones.
        footballersForBarrier.Add(controller->playerData.footballerDatabaseID);
        // With a size of 5 the steps run from -2.5 to 1.5, each 0.02 wide.
        controller->steeringController.FollowOnly(
            middle - side * Fix::FromFloat(index - static_cast<float>(size) * 0.5f));
    }
}

InlineList<FootballerController*, 11> FreeKickState::GetBarrier(HighlightFrameData& ioFrame) const {
    InlineList<FootballerController*, 11> barrier;
    for (FootballerController& controller : ioFrame.footballers[1 - team])
        if (footballersForBarrier.Contains(controller.playerData.footballerDatabaseID))
            barrier.Add(&controller);
    return barrier;
}

void FreeKickState::OnUpdate(HighlightFrameData& ioFrame) {
    if (state != State::WaitABit) {
        SetPieceState::OnUpdate(ioFrame);
        return;
    }
    // True for an empty wall, so an indirect kick doesn't wait here.
    bool isStanding = std::ranges::all_of(GetBarrier(ioFrame), [](const FootballerController* inController) {
        return inController->steeringController.target.hasReachedTargetPosition;
    });
    if (!isStanding && barrierWaitTime > 0)
        barrierWaitTime -= SimDesignData::perFrameDeltaTime;
    else
        WaitToKick(ioFrame);
}

FixVec2 FreeKickState::GetOffset(const HighlightFrameData& inFrame) const {
    if (isDirectFreeKick) {
        // Puts the kicker behind the ball as seen from the goal he aims at.
        FixVec2 goalArea = Pitch::GetGoalArea(inFrame.IsInvertedPitchPosition(1 - team)).center;
        return (foulPosition - goalArea).Normalized() * 0.05;
    }
    return {inFrame.IsInvertedPitchPosition(team) ? Fix(0.05) : Fix(-0.05), 0};
}
