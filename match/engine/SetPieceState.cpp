/*
 * Runs a set piece from the moment play stops until the taker has made his run-up, as a chain of
 * states. SetState does the work of entering a state, and OnUpdate waits each frame for the
 * condition that ends it. The path is to wait, place the ball, pause, run up and complete; due
 * substitutions add a detour, after which the ball is placed once more. Several states reuse
 * timer, while timeLeft runs through all of them and limits the waiting for anybody who is slow.
 * Subclasses supply the ball's position and the taker's offset.
 */
#include "match/engine/SetPieceState.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/engine/SimDesignData.h"

namespace {

// No team is passed, so orders of either side count. The list is asked for anew on each call, so
// an order that falls due during ExecuteAnySubstituitions is still carried out at this set piece.
auto GetDueSubstitutions(const HighlightFrameData& inFrame) {
    return inFrame.GetSaveData().strategyOrderController.GetPendingOrders<SubstitutionOrder>(
        inFrame.timeStamp);
}

}

void SetPieceState::OnEnter(HighlightFrameData& ioFrame) {
    SetState(State::WaitForBall, ioFrame);
    timer = 2;
    // Spent in WaitForSubstitutes: 7 seconds are about 210 frames.
    subWaitTimer = 7;
    ballOutPosition = ioFrame.ballController.position;
}

void SetPieceState::SetState(State inState, HighlightFrameData& ioFrame) {
    State previous = std::exchange(state, inState);
    switch (state) {
    case State::WaitForBall:
        break;
    case State::ExecuteAnySubstituitions:
        // Coming from WaitForBall this test fails, so the code below enters SetBallAtPosition and
        // then this state again, now with the right previous state. That second entry ends the
        // recursion.
        if (previous == State::SetBallAtPosition) {
            UpdateSubstitutions(ioFrame);
            timer = 2.5;
            break;
        }
        // First the ball is placed and its taker called.
        SetState(State::SetBallAtPosition, ioFrame);
        SetState(State::ExecuteAnySubstituitions, ioFrame);
        break;
    case State::SetBallAtPosition:
        PlaceBall(ioFrame);
        break;
    case State::WaitABit:
        // Between 0.2 and 1.2 seconds. It starts to run only when WaitForSubstitutes no longer
        // holds it back.
        timer = 0.2 + ioFrame.GetRandom01();
        break;
    case State::RunToKickBall:
        GetFootballer(ioFrame).steeringController.target.SetTargetPosition(ioFrame.ballController.position);
        // One draw for each place in the array, so team-mates do not all start together: a draw of
        // 0.5 gives 2.25 seconds. Skipping somebody here would shift all later random numbers.
        for (FootballerController& controller : ioFrame.footballers[team])
            controller.steeringController.attacking.moveForwardTimer =
                FixMath::Lerp(1.5, 3, ioFrame.GetRandom01());
        break;
    case State::Complete:
        // Otherwise his target would go on steering him to the spot where the ball lay.
        GetFootballer(ioFrame).steeringController.target.SetActive(false);
        break;
    }
}

void SetPieceState::PlaceBall(HighlightFrameData& ioFrame) {
    FixVec2 position = GetBallPosition(ioFrame);
    ioFrame.ballController.SetPosition(position, true);
    ioFrame.ballController.height = 0;
    // Before a substitution somebody else may have been the taker.
    for (FootballerController& controller : ioFrame.footballers[team]) {
        // This has to come before the new taker gets his action below, or the loop would wipe that
        // out again.
        if (controller.aiController.possession.forcedActionType == ActionType::None) continue;
        controller.aiController.possession.forcedActionType = ActionType::None;
        controller.steeringController.target.SetActive(false);
    }
    FootballerController& taker = GetFootballer(ioFrame);
    taker.steeringController.target.SetActive(true);
    // He may have stood offside at the pass before the foul, and would be whistled back after his kick.
    taker.isOffside = false;
    ioFrame.ballController.SetPossession(ioFrame, taker);
    taker.steeringController.target.SetTargetPosition(position + GetOffset(ioFrame));
    taker.aiController.possession.forcedActionType = GetActionType();
}

void SetPieceState::OnUpdate(HighlightFrameData& ioFrame) {
    timeLeft -= SimDesignData::perFrameDeltaTime;
    switch (state) {
    case State::WaitForBall:
        if (timer > 0)
            timer -= SimDesignData::perFrameDeltaTime;
        else
            SetState(GetDueSubstitutions(ioFrame).empty() ? State::SetBallAtPosition
                                                          : State::ExecuteAnySubstituitions,
                     ioFrame);
        break;
    case State::ExecuteAnySubstituitions:
        UpdateSubstitutions(ioFrame);
        // While an order is still due the timer stands still, so the 2.5 seconds begin only after
        // the last change.
        if (!GetDueSubstitutions(ioFrame).empty()) break;
        if (timer > 0)
            timer -= SimDesignData::perFrameDeltaTime;
        else
            SetState(State::SetBallAtPosition, ioFrame); // once more: the taker may have gone off
        break;
    case State::SetBallAtPosition: {
        TargetSteeringBehaviour& target = GetFootballer(ioFrame).steeringController.target;
        FixVec2 position = GetBallPosition(ioFrame) + GetOffset(ioFrame);
        // Sets the target again only if it was switched off or differs. GetBallPosition and
        // GetOffset therefore have to give the same answer from frame to frame, or he would be
        // sent somewhere new each time.
        if (!target.isActive || target.targetPosition != position) {
            target.SetActive(true);
            target.SetTargetPosition(position);
        }
        if (HasArrived(GetFootballer(ioFrame))) SetState(State::WaitABit, ioFrame);
        break;
    }
    case State::WaitABit:
        if (!WaitForSubstitutes(ioFrame)) WaitToKick(ioFrame);
        break;
    case State::RunToKickBall: {
        TargetSteeringBehaviour& target = GetFootballer(ioFrame).steeringController.target;
        if (HasArrived(GetFootballer(ioFrame))) {
            SetState(State::Complete, ioFrame);
        } else if (!target.isActive) {
            target.SetActive(true);
            target.SetTargetPosition(ioFrame.ballController.position);
        }
        break;
    }
    case State::Complete:
        break;
    }
}

// More than a question, despite the const: with timeLeft used up it moves him and marks the target
// as reached. Set his target before calling it, or he may land on an old one. From 45 seconds this
// takes about 1350 frames.
bool SetPieceState::HasArrived(FootballerController& ioController) const {
    TargetSteeringBehaviour& target = ioController.steeringController.target;
    if (timeLeft <= 0 && !target.hasReachedTargetPosition) {
        ioController.position = target.targetPosition;
        target.hasReachedTargetPosition = true;
    }
    return target.hasReachedTargetPosition;
}

void SetPieceState::UpdateSubstitutions(HighlightFrameData& ioFrame) {
    for (const auto& order : GetDueSubstitutions(ioFrame))
        UpdateSubstitution(*order, ioFrame);
}

// Repeated each frame for the same order until the man is at the bench; only then is the exchange
// made. An order without a man to take off is dropped, as a pending one would keep
// ExecuteAnySubstituitions from ending.
void SetPieceState::UpdateSubstitution(SubstitutionOrder& ioOrder, HighlightFrameData& ioFrame) {
    int index = ioOrder.FindLeaving(ioFrame);
    if (index < 0) return ioOrder.Drop(ioFrame);
    FixVec2 bench = Pitch::benches[ioOrder.teamID];
    FootballerController& leaving = ioFrame.footballers[ioOrder.teamID][index];
    leaving.steeringController.FollowOnly(bench);
    if (!HasArrived(leaving)) return;
    ioOrder.Substitute(ioFrame, index, bench);
    // The handle is taken after Substitute, from the same place in the array, because the list is
    // meant for those who come on.
    subPlayers.push_back(leaving.GetHandle());
}

// Ends when all of them have settled or subWaitTimer has run out, whichever is first. Without
// substitutes it costs no time.
bool SetPieceState::WaitForSubstitutes(const HighlightFrameData& inFrame) {
    if (subPlayers.empty()) return false;
    bool haveSettled = HaveSettled(subPlayers, inFrame, 0.9);
    if (subWaitTimer <= 0) return false;
    subWaitTimer -= SimDesignData::perFrameDeltaTime;
    return !haveSettled;
}

void SetPieceState::WaitToKick(HighlightFrameData& ioFrame) {
    if (timer > 0)
        timer -= SimDesignData::perFrameDeltaTime;
    else
        SetState(State::RunToKickBall, ioFrame);
}

AnyPlayState SetPieceState::GetNextState(HighlightFrameData&) { return LiveMatchState(); }

FootballerController& SetPieceState::GetFootballer(HighlightFrameData& ioFrame) const {
    return ioFrame.footballers[team][selectedFootballerIndex];
}

int SetPieceState::ChooseFootballer(int inRoleId, const HighlightFrameData& inFrame, FixVec2 inTarget,
                                    bool inIgnoreKeepers) const {
    const HighlightFrameData::Team& footballers = inFrame.footballers[team];
    // A negative id names nobody. It is also the default id in PlayerData, so searching for it
    // could match an unfilled place. A named man in slot 0 is passed over even if inIgnoreKeepers
    // is false.
    if (inRoleId >= 0) {
        for (int i = 0; i < HighlightFrameData::teamSize; i++) {
            const PlayerData& data = footballers[i].playerData;
            if (!data.IsOutOfTheMatch() && data.formationPosition != 0 &&
                data.footballerDatabaseID == inRoleId)
                return i;
        }
    }
    Fix best = Fix::MaxValue;
    int nearest = 0;
    for (int i = 0; i < HighlightFrameData::teamSize; i++) {
        const FootballerController& controller = footballers[i];
        if (controller.playerData.IsOutOfTheMatch() || (inIgnoreKeepers && controller.IsGoalKeeper()))
            continue;
        Fix distance = FixVec2::PitchDistance(controller.position, inTarget);
        // On equal distances the earlier one stays: of 0.3, 0.2 and 0.2 the second is taken. If
        // nobody qualifies the result is 0.
        if (distance >= best) continue;
        best = distance;
        nearest = i;
    }
    return nearest;
}
