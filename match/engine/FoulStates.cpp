/*
 * Takes play from a foul or an offside to the penalty or free kick that follows. Entering the
 * state starts a timer for the whistle, and each OnUpdate then does the work of one step and may
 * move on to the next. An offside goes straight from the recorded event to the set piece. A foul
 * may carry a card, and a second yellow adds a step in which the offender walks off before the red
 * card is recorded. Both end in GoToSetPiece, the only step at which GoToNextState answers true.
 */
#include "match/engine/FoulStates.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/engine/SimDesignData.h"

namespace {

// The end of the halfway line on the touchline y = 1.
constexpr FixVec2 sentOffPosition = {0.5, 1};

// If the random number is no higher than this, he gets no card.
Fix GetCardChance(int inLevel) {
    switch (inLevel) {
    case 1:
        return SimDesignData::playstyleLowCardChance;
    case 2:
        return SimDesignData::playstyleMediumCardChance;
    case 3:
        return SimDesignData::playstyleHighCardChance;
    default:
        return 0.5;
    }
}

// When the team's last planned card led to a foul, whether the card was shown or not; match minutes.
Fix GetLastCardTime(const StrategyOrderController& inOrders, int inTeam) {
    // A team without such an order gets 0, so its first card too has to wait until
    // minDelayUntilNextCard minutes have passed.
    Fix last = 0;
    for (const auto& order : inOrders.GetAllOrders<AddCardOrder>())
        if (order->IsExecutedInSim() && order->teamID == inTeam)
            last = FixMath::Max(last, Fix::FromFloat(order->GetExecutedTimeStamp()));
    return last;
}

}

void FoulState::OnEnter(HighlightFrameData&) { SetState(State::Whistle); }

void FoulState::SetState(State inState) {
    state = inState;
    // Only these two steps are timed; the others leave the timer as it is.
    if (state == State::Whistle) timer = 1;
    if (state == State::SendOffPlayer) timer = 45;
}

FootballerController* FoulState::FindOffender(HighlightFrameData& ioFrame) const {
    auto& footballers = ioFrame.footballers[targetFootballer.team];
    auto offender = std::ranges::find(footballers, targetFootballer, &FootballerController::GetHandle);
    return offender == footballers.end() ? nullptr : &*offender;
}

void FoulState::WaitForWhistle() {
    timer -= SimDesignData::perFrameDeltaTime;
    if (timer < 0) SetState(State::RefMoveToFoulArea);
}

AnyPlayState FoulState::GetNextState(HighlightFrameData& ioFrame) {
    int offenders = targetFootballer.team;
    // The area is the one the offenders defend. With forcePenalties a foul or an offside ends in a
    // penalty wherever it was.
    bool isPenalty = ioFrame.GetInputs().forcePenalties ||
                     Pitch::GetPenaltyArea(ioFrame.IsInvertedPitchPosition(offenders)).Contains(foulPosition);
    if (isPenalty) return PenaltyState(1 - offenders);
    return FreeKickState(1 - offenders, foulPosition);
}

void OffsideFoulState::OnUpdate(HighlightFrameData& ioFrame) {
    if (state == State::Whistle) {
        WaitForWhistle();
    } else if (state == State::RefMoveToFoulArea) {
        // Flagged from the touchline.
        ioFrame.RecordEvent(MatchEvent::Offside, targetFootballer.team, targetFootballer)
            .footballerPosition = {foulPosition.x, 0};
        SetState(State::GoToSetPiece);
    }
}

void TackleFoulState::OnUpdate(HighlightFrameData& ioFrame) {
    switch (state) {
    case State::Whistle:
        WaitForWhistle();
        break;
    case State::RefMoveToFoulArea:
        // If he has been taken off since, neither foul nor card is recorded, but the set piece
        // still follows.
        if (const FootballerController* offender = FindOffender(ioFrame)) {
            ioFrame.RecordEvent(MatchEvent::Foul, *offender).footballerPosition = foulPosition;
            ExecuteCardOrder(*offender, ioFrame);
        }
        // A second yellow has already switched to SendOffPlayer, which must not be overwritten
        // here.
        if (state == State::RefMoveToFoulArea) SetState(State::GoToSetPiece);
        break;
    case State::SendOffPlayer:
        SendOff(ioFrame);
        break;
    case State::GoToSetPiece:
        break;
    }
}

void TackleFoulState::ExecuteCardOrder(const FootballerController& inOffender, HighlightFrameData& ioFrame) {
    const StrategyOrderController& orders = ioFrame.GetSaveData().strategyOrderController;
    const SimulationTeamData& teamData = *ioFrame.teamData[inOffender.team];
    bool canBeBooked =
        ioFrame.timeStamp - GetLastCardTime(orders, inOffender.team) > SimDesignData::minDelayUntilNextCard &&
        inOffender.playerData.isOnPitch &&
        teamData.GetAmountOfRedCards(ioFrame) < SimDesignData::maxRedCardsPerGame &&
        !teamData.HasTalkEffect(BonusKey::HFT_NoCards);
    if (!canBeBooked) return;

    auto pending = orders.GetPendingOrders<AddCardOrder>(ioFrame.timeStamp);
    // His slot follows from his address, so inOffender has to be the element of the frame's own
    // array, as FindOffender returns it, and not a copy.
    auto slot = &inOffender - ioFrame.footballers[inOffender.team].data();
    auto order = std::ranges::find_if(pending, [&](const auto& inOrder) {
        return inOrder->teamID == inOffender.team && inOrder->targetFootballerPosition == slot;
    });
    if (order == pending.end()) return;

    // The order is used up whatever is drawn, so one order gives one try. At a card chance of 0.5,
    // a draw of 0.7 books him and one of 0.5 doesn't.
    bool isBooked = ioFrame.GetRandom01() > GetCardChance(teamData.GetPlayStyle().cardChanceLevel);
    // Has to be read before the yellow card is recorded, as RecordEvent counts the card for him.
    bool isSecondYellow = isBooked && inOffender.playerData.yellowCards;
    if (isBooked && !isSecondYellow) {
        SimulationData& event = ioFrame.RecordEvent(MatchEvent::YellowCard, inOffender);
        event.teamOrder = *order;
        event.footballerPosition = foulPosition;
    }
    (*order)->SetExecuted(ioFrame);
    ioFrame.OnAnyTeamOrdersApplied();
    // The red card is recorded once he has left.
    if (isSecondYellow) SetState(State::SendOffPlayer);
}

void TackleFoulState::SendOff(HighlightFrameData& ioFrame) {
    FootballerController* offender = FindOffender(ioFrame);
    if (!offender) return SetState(State::GoToSetPiece);
    offender->steeringController.FollowOnly(sentOffPosition);
    // Whatever keeps him on the pitch, play goes on after a while.
    timer -= SimDesignData::perFrameDeltaTime;
    if (!offender->steeringController.target.hasReachedTargetPosition && timer > 0) return;
    ioFrame.RecordEvent(MatchEvent::RedCard, *offender).footballerPosition = foulPosition;
    SetState(State::GoToSetPiece);
}
