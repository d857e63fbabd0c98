/*
 * Checks, carries out and reports the orders of a match. IsValid compares an order with the match
 * inputs. Execute marks it as executed through the base class and then changes the team's state or
 * the footballers of the frame. AddMatchEvent reports it afterwards, and for swaps and injuries it
 * relies on the result that Execute left behind. OnRecalculate takes the marks back when the match
 * is computed anew from an earlier time.
 */
#include "match/engine/StrategyOrders.h"

#include "match/engine/HighlightFrameData.h"
#include "match/engine/MatchHighlightSaveData.h"
#include "match/engine/SimDesignData.h"
#include "platform/base/Log.h"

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

namespace {

// If the random number is no higher than this, the planned injury doesn't happen.
Fix GetInjuryChance(int inLevel) {
    // Levels other than 1 to 3 get 0.5: a draw of 0.6 then brings the injury, and one of 0.5
    // doesn't.
    switch (inLevel) {
    case 1:
        return SimDesignData::playstyleLowInjuryChance;
    case 2:
        return SimDesignData::playstyleMediumInjuryChance;
    case 3:
        return SimDesignData::playstyleHighInjuryChance;
    default:
        return 0.5;
    }
}

// The one who has this footballer's place now. Substitutions wait for a stoppage while other orders are done
// at once, so the footballer himself may still be on the bench, or have gone off already. Null if he was
// never on the pitch and no substitution brings him on.
FootballerController* FindInPlaceOf(HighlightFrameData& ioFrame, int inTeam, int32_t inId) {
    auto changes = ioFrame.GetSaveData().strategyOrderController.GetAllOrders<SubstitutionOrder>();
    std::erase_if(changes, [&](const auto& inChange) {
        return inChange->teamID != inTeam || inChange->GetTimeStamp() >= ioFrame.timeStamp ||
               inChange->HasFailed(ioFrame.timeStamp.ToFloat());
    });
    HighlightFrameData::Team& team = ioFrame.footballers[inTeam];
    // Each round follows one change. If 7 went off for 12 and 12 for 15, the search goes from 7 to
    // 12 to 15, who is found in the third round. The limit ends the search where changes form a
    // circle.
    for (size_t steps = 0; steps <= changes.size(); steps++) {
        auto found = std::ranges::find_if(team, [&](const FootballerController& inController) {
            return inController.playerData.footballerDatabaseID == inId;
        });
        if (found != team.end()) return &*found;
        // A change already made leads from the one who left to his substitute. One still to come
        // leads from the substitute to the one he will replace.
        auto change = std::ranges::find_if(changes, [&](const auto& inChange) {
            return inId ==
                   (inChange->IsExecutedInSim() ? inChange->targetDatabaseID : inChange->newDatabaseID);
        });
        if (change == changes.end()) return nullptr;
        inId = (*change)->IsExecutedInSim() ? (*change)->newDatabaseID : (*change)->targetDatabaseID;
    }
    return nullptr;
}

// The goalkeeper's slot needs somebody who is still in the match, or nobody could take the goal kicks.
bool CanTakeSlot(const PlayerData& inData, int inSlot) { return inSlot != 0 || !inData.IsOutOfTheMatch(); }

// AddInjuryOrder uses the index with at(), which throws outside this range.
bool IsSlot(int32_t inIndex) { return inIndex >= 0 && inIndex < HighlightFrameData::teamSize; }

template <class Row> bool Contains(const std::vector<Row>& inRows, int32_t Row::*inField, int32_t inId) {
    return std::ranges::find(inRows, inId, inField) != inRows.end();
}

}

// A copy counts as not executed yet.
BaseStrategyOrder::BaseStrategyOrder(const BaseStrategyOrder& inOther)
    : std::enable_shared_from_this<BaseStrategyOrder>(), teamID(inOther.teamID), orderID(inOther.orderID),
      rawTimeStamp(inOther.rawTimeStamp) {}

// Takes over only what was ordered: the order assigned to keeps its own execution state.
BaseStrategyOrder& BaseStrategyOrder::operator=(const BaseStrategyOrder& inOther) {
    teamID = inOther.teamID;
    orderID = inOther.orderID;
    rawTimeStamp = inOther.rawTimeStamp;
    return *this;
}

void BaseStrategyOrder::Execute(SimulationTeamData&, HighlightFrameData& ioFrame) { SetExecuted(ioFrame); }

void BaseStrategyOrder::SetExecuted(const HighlightFrameData& inFrame) {
    mExecutedTimeStamp = inFrame.timeStamp.ToFloat();
    mIsExecutedInSim = true;
}

// A failed order counts as executed too, so it is no longer pending.
void BaseStrategyOrder::SetFailed(const HighlightFrameData& inFrame) {
    SetExecuted(inFrame);
    mHasFailed = true;
}

void BaseStrategyOrder::SetExecution(const Execution& inExecution) {
    mIsExecutedInSim = inExecution.isExecuted;
    mExecutedTimeStamp = inExecution.timeStamp;
    mHasFailed = inExecution.hasFailed;
}

void BaseStrategyOrder::OnRecalculate(float inTime) {
    // With a time of 30, an order executed at 28 or at exactly 30 stays done, and one executed at
    // 31 becomes pending.
    if (inTime >= mExecutedTimeStamp) return;
    mHasFailed = false;
    mIsExecutedInSim = false;
    mExecutedTimeStamp = 0;
}

float BaseStrategyOrder::GetExecutionTime01(float inCurrentTime) const {
    float executed = mExecutedTimeStamp;
    if (executed == 0) return 0;
    float stamp = GetTimeStamp().ToFloat();
    float asked = stamp - SimDesignData::messageTimeOffset;
    // The share of the way from the request to the execution. With an offset of 1, a stamp of 20
    // and an execution at 23, the way starts at 19, and at 21 the result is 2 / 4 = 0.5. The max
    // keeps the divisor from falling below the offset when the execution is earlier than the
    // stamp.
    return std::clamp((inCurrentTime - asked) / (std::max(stamp, executed) - asked), 0.0f, 1.0f);
}

void BaseStrategyOrder::RecordTeamEvent(MatchEvent inEvent, HighlightFrameData& ioFrame) const {
    // The event shares ownership of the order, so a shared_ptr has to hold the order already.
    ioFrame.RecordEvent(inEvent, teamID).teamOrder = shared_from_this();
}

// The overrides ask this first, as teamID serves as an index into the clubs and teams afterwards.
bool BaseStrategyOrder::IsValid(const MatchInputs&) const { return teamID == 0 || teamID == 1; }

void SubstitutionOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    if (isHalfTimeOrder) ExecuteSub(ioFrame);
}

void SubstitutionOrder::ExecuteSub(HighlightFrameData& ioFrame) {
    // Looked up at the moment of the change, since the footballers may have changed after the
    // order was given.
    int leaving = FindLeaving(ioFrame);
    if (leaving < 0) return Drop(ioFrame);
    Substitute(ioFrame, leaving, ioFrame.footballers[teamID][leaving].position);
}

// Returns the slot of the one to be replaced, or -1 if the change can't be made: no substitutions
// left, the newcomer already in the match, or the other one gone from the team or out of the
// match.
int SubstitutionOrder::FindLeaving(const HighlightFrameData& inFrame) const {
    // The screens count as well, but orders can also come from other devices.
    auto made = std::ranges::count_if(inFrame.subbedFootballers,
                                      [&](const auto& inController) { return inController->team == teamID; });
    if (made >= inFrame.GetInputs().subsPerMatch) return -1;
    FootballerHandle coming = {static_cast<int8_t>(teamID), static_cast<int16_t>(newDatabaseID)};
    // Somebody who came on in this very frame is on the pitch, but not yet in allFootballers.
    if (inFrame.GetFootballerOnPitch(coming) || inFrame.GetFootballer(coming)) return -1;
    const HighlightFrameData::Team& team = inFrame.footballers[teamID];
    auto leaving = std::ranges::find_if(team, [&](const FootballerController& inController) {
        return inController.playerData.footballerDatabaseID == targetDatabaseID;
    });
    if (leaving == team.end() || leaving->playerData.IsOutOfTheMatch()) return -1;
    return static_cast<int>(leaving - team.begin());
}

void SubstitutionOrder::Drop(HighlightFrameData& ioFrame) {
    Log::Warning(fmt::format("Dropped a substitution: {} for {}", newDatabaseID, targetDatabaseID));
    SetFailed(ioFrame);
    // He may already be on his way to the bench.
    FootballerController* leaving =
        ioFrame.GetFootballerOnPitch({static_cast<int8_t>(teamID), static_cast<int16_t>(targetDatabaseID)});
    if (!leaving || leaving->playerData.IsOutOfTheMatch()) return;
    // Takes back the walk to the bench, so that he plays on.
    leaving->steeringController.target.SetActive(false);
    leaving->SetState(FootballerController::State::None);
}

void SubstitutionOrder::Substitute(HighlightFrameData& ioFrame, int inSlot, FixVec2 inPosition) {
    // Recorded before the change, while the slot still holds the one who leaves.
    ioFrame.RecordEvent(MatchEvent::Substitution, ioFrame.footballers[teamID][inSlot]).teamOrder =
        shared_from_this();
    // Older frames may share the team's state, so the captain has to be changed in the copy that
    // belongs to this frame.
    SimulationTeamData& teamData = ioFrame.ChangeTeamData(teamID);
    FootballerController& substitute = ioFrame.Substitute(teamID, inSlot, newDatabaseID, inPosition);
    if (teamData.GetFootballerIDFromTeamRole(TeamRole::Captain) == targetDatabaseID) {
        teamData.SetTeamRole(ioFrame, TeamRole::Captain, newDatabaseID);
        substitute.playerData.isCaptain = true; // not in allFootballers yet, so the call below misses him
    }
    SetExecuted(ioFrame);
    ioFrame.OnAnyTeamOrdersApplied();
}

// Only the newcomer is checked here. FindLeaving looks for the other one when the change is made.
bool SubstitutionOrder::IsValid(const MatchInputs& inInputs) const {
    return BaseStrategyOrder::IsValid(inInputs) &&
           Contains(inInputs.clubs[teamID].footballers, &MatchFootballer::id, newDatabaseID);
}

void TacticsChangeOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    // The flags tell whether id is that of a play style, a formation or a mentality, and
    // isPlayStyle wins if both are set. IsValid has to ask in the same order, or it would check
    // the id against the wrong list.
    if (isPlayStyle)
        ioTeamData.SetPlayStyle(ioFrame, id);
    else if (isFormation)
        ioTeamData.SetFormation(ioFrame, id);
    else
        ioTeamData.SetMentality(ioFrame, id);
}

void TacticsChangeOrder::AddMatchEvent(HighlightFrameData& ioFrame) {
    RecordTeamEvent(MatchEvent::TacticalChange, ioFrame);
}

bool TacticsChangeOrder::IsValid(const MatchInputs& inInputs) const {
    if (!BaseStrategyOrder::IsValid(inInputs)) return false;
    if (isPlayStyle) return Contains(inInputs.playstyles, &Playstyle::id, id);
    if (isFormation) return Contains(inInputs.formations, &Formation::id, id);
    // Mentality ids run from 0: with a count of 5, the last one is 4.
    return id >= 0 && id < inInputs.mentalityCount;
}

void SwapPlayersOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    FootballerController *first = FindInPlaceOf(ioFrame, teamID, targetDatabaseID),
                         *second = FindInPlaceOf(ioFrame, teamID, newDatabaseID);
    int firstSlot = first ? first->playerData.formationPosition : -1;
    int secondSlot = second ? second->playerData.formationPosition : -1;
    // Equal slots mean that both ids lead to the same footballer, for example to one who is still
    // playing and the substitute who will replace him. Each of the two must also be able to take
    // the slot of the other.
    if (firstSlot == secondSlot || !first || !second || !CanTakeSlot(first->playerData, secondSlot) ||
        !CanTakeSlot(second->playerData, firstSlot)) {
        Log::Warning(fmt::format("Failed to swap {} and {} on the pitch", targetDatabaseID, newDatabaseID));
        SetFailed(ioFrame);
        return;
    }
    // Works from the slots read above: once the first is overwritten, the footballer no longer
    // tells where he was.
    first->playerData.SetFormationPosition(secondSlot);
    second->playerData.SetFormationPosition(firstSlot);
    for (FootballerController* each : {first, second})
        if (!each->playerData.IsOutOfTheMatch()) each->SetState(FootballerController::State::None);
}

void SwapPlayersOrder::AddMatchEvent(HighlightFrameData& ioFrame) {
    // A swap that failed isn't reported.
    if (!HasFailed(ioFrame.timeStamp.ToFloat())) RecordTeamEvent(MatchEvent::SwapPlayer, ioFrame);
}

void AddMatchEventOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    ioFrame.RecordEvent(matchEvent, teamID);
}

// Nothing else that happens in a match can be ordered, least of all goals.
bool AddMatchEventOrder::IsValid(const MatchInputs& inInputs) const {
    return BaseStrategyOrder::IsValid(inInputs) && matchEvent == MatchEvent::TacticalPauseEnd;
}

void StrategyChangeOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    ioTeamData.SetStrategy(ioFrame, teamStrategy, strategyOption);
}

void StrategyChangeOrder::AddMatchEvent(HighlightFrameData& ioFrame) {
    RecordTeamEvent(MatchEvent::TacticalChange, ioFrame);
}

// The strategy becomes an index in SetStrategy, so values from Count on must not get through.
bool StrategyChangeOrder::IsValid(const MatchInputs& inInputs) const {
    return BaseStrategyOrder::IsValid(inInputs) && teamStrategy >= TeamStrategy::Marking &&
           teamStrategy < TeamStrategy::Count && strategyOption >= 0 && strategyOption < 4;
}

void HalfTimeTacticOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    ioTeamData.SetHalfTimeTactic(ioFrame, id);
}

void HalfTimeTacticOrder::AddMatchEvent(HighlightFrameData& ioFrame) {
    RecordTeamEvent(MatchEvent::HalfTimeAction, ioFrame);
}

void SetTeamRoleOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    // If he hasn't come on yet, the one whom he will replace gets the role.
    const FootballerController* holder = FindInPlaceOf(ioFrame, teamID, footballerID);
    // If 18 is still to come on for 9, the role goes to 9. If it is the captaincy, Substitute
    // hands it on to 18. Without a holder the id is stored as ordered.
    ioTeamData.SetTeamRole(ioFrame, role, holder ? holder->playerData.footballerDatabaseID : footballerID);
}

void SetTeamRoleOrder::AddMatchEvent(HighlightFrameData& ioFrame) {
    RecordTeamEvent(MatchEvent::SetTeamRole, ioFrame);
}

// The role is an index into the team's roles, which the upper bound keeps in range.
bool SetTeamRoleOrder::IsValid(const MatchInputs& inInputs) const {
    return BaseStrategyOrder::IsValid(inInputs) && role >= TeamRole::Captain && role < TeamRole::Count;
}

void AddInjuryOrder::Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) {
    BaseStrategyOrder::Execute(ioTeamData, ioFrame);
    FootballerController& target = ioFrame.footballers[teamID].at(targetFootballerPosition);
    // Drawn before his condition is looked at, so the order uses one random number whether he gets
    // hurt or not. The result is kept for AddMatchEvent, which has to come after this.
    mAddedInjury = ioFrame.GetRandom01() > GetInjuryChance(ioTeamData.GetPlayStyle().injuryChanceLevel);
    // Somebody who is about to go off anyway stays fit, though the injury is reported.
    if (mAddedInjury && !target.playerData.IsOutOfTheMatch() &&
        !ioFrame.IsMarkedForSubstitution(target.GetHandle()))
        target.playerData.SetInjury(injuryType);
}

void AddInjuryOrder::AddMatchEvent(HighlightFrameData& ioFrame) {
    const FootballerController& target = ioFrame.footballers[teamID].at(targetFootballerPosition);
    // A draw that spared him, a footballer out of the match or an order of type None leaves
    // nothing to report.
    if (!mAddedInjury || target.playerData.IsOutOfTheMatch() || injuryType == PlayerData::Injury::None)
        return;
    bool isMajor = injuryType == PlayerData::Injury::Major;
    ioFrame.RecordEvent(isMajor ? MatchEvent::MajorInjury : MatchEvent::MinorInjury, target).teamOrder =
        shared_from_this();
}

// The types are compared as a range, so None has to stay the lowest and Major the highest.
bool AddInjuryOrder::IsValid(const MatchInputs& inInputs) const {
    return BaseStrategyOrder::IsValid(inInputs) && IsSlot(targetFootballerPosition) &&
           injuryType >= PlayerData::Injury::None && injuryType <= PlayerData::Injury::Major;
}

// The slot must be one of the team, from 0 to teamSize - 1.
bool AddCardOrder::IsValid(const MatchInputs& inInputs) const {
    return BaseStrategyOrder::IsValid(inInputs) && IsSlot(targetFootballerPosition);
}
