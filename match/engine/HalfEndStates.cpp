/*
 * Clears the pitch after each half. Both states take the ball from everybody on entering and send
 * those still in the match to their team's bench. The first half's state hides each footballer who
 * has arrived, and ends once nobody is on his way any more; leaving it resets the footballers and
 * makes the substitutions that are due. The second half's state just goes on sending them.
 */
#include "match/engine/HalfEndStates.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"

namespace {

void EndPossession(BallController& ioBall) {
    // -1 stands for neither team.
    ioBall.possessionTeam = -1;
    ioBall.ClearPossession();
}

// Calls the function with everybody who is still in the match, the home side first.
template <class Function> void ForEachInMatch(HighlightFrameData& ioFrame, Function inFunction) {
    for (HighlightFrameData::Team& footballers : ioFrame.footballers)
        for (FootballerController& controller : footballers)
            if (!controller.playerData.IsOutOfTheMatch()) inFunction(controller);
}

void SendToTunnel(FootballerController& ioController) {
    ioController.steeringController.target.SetActive(true);
    ioController.steeringController.target.SetTargetPosition(Pitch::benches[ioController.team]);
}

}

void FirstHalfEndState::OnEnter(HighlightFrameData& ioFrame) {
    isReady = false;
    EndPossession(ioFrame.ballController);
}

void FirstHalfEndState::OnUpdate(HighlightFrameData& ioFrame) {
    // Assumed anew on each update; a single footballer still more than 0.05 from his bench takes
    // it back.
    isReady = true;
    for (int i = 0; i < 2; i++) {
        for (FootballerController& controller : ioFrame.footballers[i]) {
            if (controller.playerData.IsOutOfTheMatch()) continue;
            controller.steeringController.FollowOnly(Pitch::benches[i]);
            bool isOutside = FixVec2::PitchDistance(controller.position, Pitch::benches[i]) > 0.05;
            controller.playerData.isVisible = isOutside;
            if (isOutside) isReady = false;
        }
        if (isReady) ioFrame.RecordEvent(MatchEvent::HalfTimePlayersReady);
    }
    if (isReady)
        ForEachInMatch(ioFrame,
                       [](FootballerController& ioController) { ioController.playerData.isVisible = false; });
}

void FirstHalfEndState::OnExit(HighlightFrameData& ioFrame) {
    for (HighlightFrameData::Team& footballers : ioFrame.footballers) {
        for (FootballerController& controller : footballers) {
            controller.SetState(FootballerController::State::None);
            controller.steeringController.target.SetActive(false);
        }
    }
    // Made after the loop above, so that it doesn't reset footballers who have just come on.
    auto orders =
        ioFrame.GetSaveData().strategyOrderController.GetPendingOrders<SubstitutionOrder>(ioFrame.timeStamp);
    for (const auto& order : orders)
        order->ExecuteSub(ioFrame);
}

AnyPlayState FirstHalfEndState::GetNextState(HighlightFrameData&) {
    return SecondHalfStartState(1); // the home side had the first kick-off
}

void SecondHalfEndState::OnEnter(HighlightFrameData& ioFrame) {
    EndPossession(ioFrame.ballController);
    ForEachInMatch(ioFrame, SendToTunnel);
}

// Repeated on each update, so a target that something else sets doesn't last.
void SecondHalfEndState::OnUpdate(HighlightFrameData& ioFrame) { ForEachInMatch(ioFrame, SendToTunnel); }
