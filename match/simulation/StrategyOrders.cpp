/*
 * Keeps track of whether an order has taken effect in the simulated match. SetExecuted marks it
 * with the minute of the frame it ran in, and OnRecalculate removes the mark when the match goes
 * back to before that minute, so that the order counts as pending again. Copies take over the
 * team, the number and the time of an order, but not its mark.
 */
#include "match/simulation/StrategyOrders.h"

#include "match/engine/NotBuilt.h"
#include "match/simulation/HighlightFrameData.h"
#include "match/simulation/SimulationData.h"

RECORD_TYPE(BaseStrategyOrder)
RECORD_TYPE(SubstitutionOrder)
RECORD_TYPE(TacticsChangeOrder)
RECORD_TYPE(SwapPlayersOrder)
RECORD_TYPE(AddMatchEventOrder)
RECORD_TYPE(StrategyChangeOrder)
RECORD_TYPE(HalfTimeTacticOrder)
RECORD_TYPE(SetTeamRoleOrder)
RECORD_TYPE(AddInjuryOrder)
RECORD_TYPE(AddCardOrder)

// A copy is still to be executed.
BaseStrategyOrder::BaseStrategyOrder(const BaseStrategyOrder& inOther)
    : std::enable_shared_from_this<BaseStrategyOrder>(), teamID(inOther.teamID), orderID(inOther.orderID),
      rawTimeStamp(inOther.rawTimeStamp) {}

// Copies the same three fields as the copy constructor, so a new field of the base class has to be
// added in both. The target's own execution mark stays as it is.
BaseStrategyOrder& BaseStrategyOrder::operator=(const BaseStrategyOrder& inOther) {
    teamID = inOther.teamID;
    orderID = inOther.orderID;
    rawTimeStamp = inOther.rawTimeStamp;
    return *this;
}

// Here an order gets its mark and changes nothing else. An override has to call SetExecuted as
// well, or the order would still count as pending.
void BaseStrategyOrder::Execute(SimulationTeamData&, HighlightFrameData& ioFrame) { SetExecuted(ioFrame); }

void BaseStrategyOrder::SetExecuted(const HighlightFrameData& inFrame) {
    mExecutedTimeStamp = inFrame.timeStamp.ToFloat();
    mIsExecutedInSim = true;
}

void BaseStrategyOrder::OnRecalculate(float inTime) {
    // An order executed at minute 30 keeps its mark if the match goes back to 30, and loses it at
    // 29.9. After that the stamp is 0, so further calls with a time of 0 or more return here.
    if (inTime >= mExecutedTimeStamp) return;
    mIsExecutedInSim = false;
    mExecutedTimeStamp = 0;
}

float BaseStrategyOrder::GetExecutionTime01(float) const {
    NotBuilt("BaseStrategyOrder::GetExecutionTime01");
}

void SubstitutionOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("SubstitutionOrder::Execute");
}
void SubstitutionOrder::Substitute(HighlightFrameData&, int, FixVec2) {
    NotBuilt("SubstitutionOrder::Substitute");
}

void TacticsChangeOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("TacticsChangeOrder::Execute");
}
void TacticsChangeOrder::AddMatchEvent(HighlightFrameData&) { NotBuilt("TacticsChangeOrder::AddMatchEvent"); }

void SwapPlayersOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("SwapPlayersOrder::Execute");
}
void SwapPlayersOrder::AddMatchEvent(HighlightFrameData&) { NotBuilt("SwapPlayersOrder::AddMatchEvent"); }

void AddMatchEventOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("AddMatchEventOrder::Execute");
}

void StrategyChangeOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("StrategyChangeOrder::Execute");
}
void StrategyChangeOrder::AddMatchEvent(HighlightFrameData&) {
    NotBuilt("StrategyChangeOrder::AddMatchEvent");
}

void HalfTimeTacticOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("HalfTimeTacticOrder::Execute");
}
void HalfTimeTacticOrder::AddMatchEvent(HighlightFrameData&) {
    NotBuilt("HalfTimeTacticOrder::AddMatchEvent");
}

void SetTeamRoleOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("SetTeamRoleOrder::Execute");
}
void SetTeamRoleOrder::AddMatchEvent(HighlightFrameData&) { NotBuilt("SetTeamRoleOrder::AddMatchEvent"); }

void AddInjuryOrder::Execute(SimulationTeamData&, HighlightFrameData&) {
    NotBuilt("AddInjuryOrder::Execute");
}
void AddInjuryOrder::AddMatchEvent(HighlightFrameData&) { NotBuilt("AddInjuryOrder::AddMatchEvent"); }
