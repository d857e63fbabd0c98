#pragma once
// What the managers order during a match, and the injuries and cards that are planned for it; each applies
// from its time stamp on. The opponent's game gets the fields below, with the number in OrderType for the
// class.

#include "match/base/Fix.h"
#include "match/base/FixVec.h"
#include "match/base/MatchEvent.h"
#include "match/base/Tactics.h"
#include "match/base/TeamRole.h"
#include "match/engine/PlayerData.h"

#include <atomic>
#include <memory>

class HighlightFrameData;
class SimulationTeamData;
struct MatchInputs;

ENUM(OrderType, SubstitutionOrder, TacticsChangeOrder, SwapPlayersOrder, AddMatchEventOrder,
     StrategyChangeOrder, HalfTimeTacticOrder, SetTeamRoleOrder, AddInjuryOrder, AddCardOrder)

class BaseStrategyOrder : public std::enable_shared_from_this<BaseStrategyOrder> {
public:
    int32_t teamID = 0;
    int32_t orderID = 0;
    int32_t rawTimeStamp = 0; // match minutes
    RECORD(BaseStrategyOrder, teamID, orderID, rawTimeStamp)

    BaseStrategyOrder() = default;
    BaseStrategyOrder(const BaseStrategyOrder& inOther);
    BaseStrategyOrder& operator=(const BaseStrategyOrder& inOther);
    virtual ~BaseStrategyOrder() = default;

    virtual OrderType GetOrderType() const = 0;
    Fix GetTimeStamp() const { return Fix::FromRaw(rawTimeStamp); }
    void SetTimeStamp(Fix inTimeStamp) { rawTimeStamp = inTimeStamp.Raw(); }

    // Whether it is executed at the start of the first frame after its time stamp. Other orders wait for a
    // set piece or a foul.
    virtual bool IsExecutedImidiatly() const { return true; }
    // Applies the order to the frame and to the team's tactics in it. Overrides call this one first.
    virtual void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame);
    virtual void AddMatchEvent(HighlightFrameData&) {}

    void SetExecuted(const HighlightFrameData& inFrame);
    // Whether and when it was executed. A replay that jumps back in time restores this.
    struct Execution {
        bool isExecuted = false;
        float timeStamp = 0;
        bool hasFailed = false;
    };
    Execution GetExecution() const { return {mIsExecutedInSim, mExecutedTimeStamp, mHasFailed}; }
    void SetExecution(const Execution& inExecution);
    // The match was rewound to this minute: an order that was executed later is pending again.
    void OnRecalculate(float inTime);
    // False if it refers to something that the match doesn't have. Only another device can send such an
    // order, and it must be rejected: it would end the match.
    virtual bool IsValid(const MatchInputs& inInputs) const;

    // Read by screens while the match is simulated.
    bool IsExecutedInSim() const { return mIsExecutedInSim; }
    float GetExecutedTimeStamp() const { return mExecutedTimeStamp; } // 0 until then
    // The progress from request to execution at the minute shown, 0 to 1.
    float GetExecutionTime01(float inCurrentTime) const;
    // Whether it has turned out, by the minute shown, that it can't be done any more. Such an order has
    // changed nothing.
    bool HasFailed(float inCurrentTime) const { return mHasFailed && mExecutedTimeStamp <= inCurrentTime; }

protected:
    void RecordTeamEvent(MatchEvent inEvent, HighlightFrameData& ioFrame) const;
    void SetFailed(const HighlightFrameData& inFrame);

private:
    std::atomic<bool> mIsExecutedInSim = false;
    std::atomic<float> mExecutedTimeStamp = 0;
    std::atomic<bool> mHasFailed = false;
};

// Waits for a set piece, or for the end of the first half.
class SubstitutionOrder : public BaseStrategyOrder {
public:
    int32_t targetDatabaseID = -1; // goes off
    int32_t newDatabaseID = -1;    // comes on
    bool isHalfTimeOrder = false;  // done in the break, at once
    DERIVED_RECORD(SubstitutionOrder, BaseStrategyOrder, targetDatabaseID, newDatabaseID, isHalfTimeOrder)

    OrderType GetOrderType() const override { return OrderType::SubstitutionOrder; }
    bool IsExecutedImidiatly() const override { return isHalfTimeOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    bool IsValid(const MatchInputs& inInputs) const override;

    // Makes the change at once: the new footballer appears where the other one is.
    void ExecuteSub(HighlightFrameData& ioFrame);
    // The index of the footballer who goes off. -1 if the change isn't possible any more: he has gone already
    // or was sent off, the new one is or was on the pitch, or the team has made all its changes.
    int FindLeaving(const HighlightFrameData& inFrame) const;
    void Drop(HighlightFrameData& ioFrame); // done, without effect
    // The change itself: the new footballer takes over the place in the frame's array and starts at this
    // position.
    void Substitute(HighlightFrameData& ioFrame, int inSlot, FixVec2 inPosition);
};

// Changes the mentality, unless it is marked as a formation or a playing style.
class TacticsChangeOrder : public BaseStrategyOrder {
public:
    int32_t id = 0;
    bool isFormation = false;
    bool isPlayStyle = false;
    DERIVED_RECORD(TacticsChangeOrder, BaseStrategyOrder, id, isFormation, isPlayStyle)

    OrderType GetOrderType() const override { return OrderType::TacticsChangeOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    void AddMatchEvent(HighlightFrameData& ioFrame) override;
    bool IsValid(const MatchInputs& inInputs) const override;
};

class SwapPlayersOrder : public BaseStrategyOrder {
public:
    int32_t targetDatabaseID = -1;
    int32_t newDatabaseID = -1;
    DERIVED_RECORD(SwapPlayersOrder, BaseStrategyOrder, targetDatabaseID, newDatabaseID)

    OrderType GetOrderType() const override { return OrderType::SwapPlayersOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    void AddMatchEvent(HighlightFrameData& ioFrame) override;
};

class AddMatchEventOrder : public BaseStrategyOrder {
public:
    MatchEvent matchEvent = MatchEvent::FirstHalfStart;
    DERIVED_RECORD(AddMatchEventOrder, BaseStrategyOrder, matchEvent)

    OrderType GetOrderType() const override { return OrderType::AddMatchEventOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    bool IsValid(const MatchInputs& inInputs) const override;
};

class StrategyChangeOrder : public BaseStrategyOrder {
public:
    TeamStrategy teamStrategy = TeamStrategy::Count;
    int32_t strategyOption = 0;
    DERIVED_RECORD(StrategyChangeOrder, BaseStrategyOrder, teamStrategy, strategyOption)

    OrderType GetOrderType() const override { return OrderType::StrategyChangeOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    void AddMatchEvent(HighlightFrameData& ioFrame) override;
    bool IsValid(const MatchInputs& inInputs) const override;
};

class HalfTimeTacticOrder : public BaseStrategyOrder {
public:
    int32_t id = 0;
    bool isFirstHalfPick = false;
    DERIVED_RECORD(HalfTimeTacticOrder, BaseStrategyOrder, id, isFirstHalfPick)

    OrderType GetOrderType() const override { return OrderType::HalfTimeTacticOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    void AddMatchEvent(HighlightFrameData& ioFrame) override;
};

class SetTeamRoleOrder : public BaseStrategyOrder {
public:
    int32_t footballerID = -1;
    TeamRole role = TeamRole::Captain;
    DERIVED_RECORD(SetTeamRoleOrder, BaseStrategyOrder, footballerID, role)

    OrderType GetOrderType() const override { return OrderType::SetTeamRoleOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    void AddMatchEvent(HighlightFrameData& ioFrame) override;
    bool IsValid(const MatchInputs& inInputs) const override;
};

// The injury may not happen: one random number decides.
class AddInjuryOrder : public BaseStrategyOrder {
public:
    int32_t targetFootballerPosition = -1; // the slot in the frame's array
    float injuryTime = 0;                  // match minutes
    PlayerData::Injury injuryType = PlayerData::Injury::None;
    DERIVED_RECORD(AddInjuryOrder, BaseStrategyOrder, targetFootballerPosition, injuryTime, injuryType)

    OrderType GetOrderType() const override { return OrderType::AddInjuryOrder; }
    void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame) override;
    void AddMatchEvent(HighlightFrameData& ioFrame) override;
    bool IsValid(const MatchInputs& inInputs) const override;

private:
    bool mAddedInjury = false;
};

// Waits until the footballer tackles: that is then a foul, and perhaps brings a card.
class AddCardOrder : public BaseStrategyOrder {
public:
    int32_t targetFootballerPosition = -1;
    float cardTime = 0;
    DERIVED_RECORD(AddCardOrder, BaseStrategyOrder, targetFootballerPosition, cardTime)

    OrderType GetOrderType() const override { return OrderType::AddCardOrder; }
    bool IsExecutedImidiatly() const override { return false; }
    bool IsValid(const MatchInputs& inInputs) const override;
};
