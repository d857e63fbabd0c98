#include "match/engine/SetPieceState.h"

#include "match/engine/SimDesignData.h"
#include "match/simulation/HighlightFrameData.h"
#include "match/simulation/MatchHighlightSaveData.h"
#include "platform/base/Log.h"

void SetPieceState::OnEnter(HighlightFrameData& ioFrame) {
    SetState(State::WaitForBall, ioFrame);
    timer = 2;
    subWaitTimer = 7;
    ballOutPosition = ioFrame.ballController.position;
}

void SetPieceState::SetState(State inState, HighlightFrameData& ioFrame) {
    State previous = std::exchange(state, inState);
    switch (state) {
    case State::WaitForBall:
        break;
    case State::ExecuteAnySubstituitions:
        if (previous == State::SetBallAtPosition) {
            CallOff(ioFrame);
            timer = 2.5;
            break;
        }
        // The ball is placed and its taker called first.
        SetState(State::SetBallAtPosition, ioFrame);
        SetState(State::ExecuteAnySubstituitions, ioFrame);
        break;
    case State::SetBallAtPosition:
        PlaceBall(ioFrame);
        break;
    case State::WaitABit:
        timer = 0.2 + ioFrame.GetRandom01();
        break;
    case State::RunToKickBall:
        GetFootballer(ioFrame).steeringController.target.SetTargetPosition(ioFrame.ballController.position);
        for (FootballerController& controller : ioFrame.footballers[team])
            controller.steeringController.attacking.moveForwardTimer =
                FixMath::Lerp(1.5, 3, ioFrame.GetRandom01());
        break;
    case State::Complete:
        GetFootballer(ioFrame).steeringController.target.SetActive(false);
        break;
    }
}

void SetPieceState::PlaceBall(HighlightFrameData& ioFrame) {
    FixVec2 position = GetBallPosition(ioFrame);
    ioFrame.ballController.SetPosition(position, true);
    ioFrame.ballController.height = 0;
    FootballerController& taker = GetFootballer(ioFrame);
    taker.steeringController.target.SetActive(true);
    // He may have stood offside at the pass before the foul, and would be whistled back after his kick.
    taker.isOffside = false;
    ioFrame.ballController.SetPossession(ioFrame, taker);
    taker.steeringController.target.SetTargetPosition(position + GetOffset(ioFrame));
    taker.aiController.possession.forcedActionType = GetActionType();
}

void SetPieceState::CallOff(HighlightFrameData& ioFrame) {
    for (const auto& order : substitutionOrders)
        for (FootballerController& controller : ioFrame.footballers[order->teamID])
            if (controller.playerData.footballerDatabaseID == order->targetDatabaseID)
                controller.steeringController.FollowOnly(Pitch::benches[order->teamID]);
}

void SetPieceState::OnUpdate(HighlightFrameData& ioFrame) {
    switch (state) {
    case State::WaitForBall:
        if (timer > 0) {
            timer -= SimDesignData::perFrameDeltaTime;
            break;
        }
        substitutionOrders = GetDueSubstitutions(ioFrame);
        SetState(substitutionOrders.empty() ? State::SetBallAtPosition : State::ExecuteAnySubstituitions,
                 ioFrame);
        break;
    case State::ExecuteAnySubstituitions:
        UpdateSubstitutions(ioFrame);
        break;
    case State::SetBallAtPosition: {
        TargetSteeringBehaviour& target = GetFootballer(ioFrame).steeringController.target;
        FixVec2 position = GetBallPosition(ioFrame) + GetOffset(ioFrame);
        if (!target.isActive || target.targetPosition != position) {
            target.SetActive(true);
            target.SetTargetPosition(position);
        }
        if (target.hasReachedTargetPosition) SetState(State::WaitABit, ioFrame);
        break;
    }
    case State::WaitABit:
        if (!WaitForSubstitutes(ioFrame)) WaitToKick(ioFrame);
        break;
    case State::RunToKickBall: {
        TargetSteeringBehaviour& target = GetFootballer(ioFrame).steeringController.target;
        if (target.hasReachedTargetPosition) {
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

SetPieceState::SubstitutionOrders SetPieceState::GetDueSubstitutions(const HighlightFrameData& inFrame) {
    return inFrame.GetSaveData().strategyOrderController.GetPendingOrders<SubstitutionOrder>(
        inFrame.timeStamp);
}

void SetPieceState::UpdateSubstitutions(HighlightFrameData& ioFrame) {
    bool isFound = false;
    for (const auto& order : substitutionOrders)
        if (UpdateSubstitution(*order, ioFrame)) isFound = true;

    substitutionOrders = GetDueSubstitutions(ioFrame);
    if (!substitutionOrders.empty()) {
        if (isFound) return;
        Log::Warning("Could not find sub target to execute. Skipping SubState");
        SetState(State::SetBallAtPosition, ioFrame);
    } else if (timer > 0) {
        timer -= SimDesignData::perFrameDeltaTime;
    } else {
        // Once more: the taker may have gone off.
        SetState(State::SetBallAtPosition, ioFrame);
    }
}

bool SetPieceState::UpdateSubstitution(SubstitutionOrder& ioOrder, HighlightFrameData& ioFrame) {
    FixVec2 bench = Pitch::benches[ioOrder.teamID];
    bool isFound = false;
    for (int i = 0; i < HighlightFrameData::teamSize; i++) {
        FootballerController& controller = ioFrame.footballers[ioOrder.teamID][i];
        if (controller.playerData.footballerDatabaseID != ioOrder.targetDatabaseID) continue;
        isFound = true;
        if (controller.playerData.IsOutOfTheMatch()) {
            ioOrder.SetExecuted(ioFrame);
            break;
        }
        const TargetSteeringBehaviour& target = controller.steeringController.target;
        if (!target.isActive || target.targetPosition != bench)
            controller.steeringController.FollowOnly(bench);
        if (!target.hasReachedTargetPosition) continue;
        ioOrder.Substitute(ioFrame, i, bench);
        subPlayers.push_back(controller.GetHandle());
    }
    return isFound;
}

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
        if (distance >= best) continue;
        best = distance;
        nearest = i;
    }
    return nearest;
}
