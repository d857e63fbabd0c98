#pragma once
// What the managers ask for during a match, and what the match itself brings: each from its minute on. Sent
// to the rival's game as the fields below; the numbers of OrderType say which class it is.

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

    // At the start of the first frame after its time stamp. The others wait for a set piece or a foul.
    virtual bool IsExecutedImidiatly() const { return true; }
    // Changes the frame and the team's tactics in it, both of which it may. Overrides start with this one.
    virtual void Execute(SimulationTeamData& ioTeamData, HighlightFrameData& ioFrame);
    virtual void AddMatchEvent(HighlightFrameData&) {}

    void SetExecuted(const HighlightFrameData& inFrame);
    // What has become of it; a match that is watched again goes back to that.
    struct Execution {
        bool isExecuted = false;
        float timeStamp = 0;
        bool hasFailed = false;
    };
    Execution GetExecution() const { return {mIsExecutedInSim, mExecutedTimeStamp, mHasFailed}; }
    void SetExecution(const Execution& inExecution);
    // The match was rewound to this minute: what came after it is still to come.
    void OnRecalculate(float inTime);
    // False if it names what the match doesn't have. Such an order, which only another device can send, must
    // not get in: it would end the match.
    virtual bool IsValid(const MatchInputs& inInputs) const;

    // Read by screens while the match is simulated.
    bool IsExecutedInSim() const { return mIsExecutedInSim; }
    float GetExecutedTimeStamp() const { return mExecutedTimeStamp; } // 0 until then
    // How far it is from being asked for to being done, 0 to 1, for the minute shown.
    float GetExecutionTime01(float inCurrentTime) const;
    // By the minute shown it has turned out that it can't be done any more. It has changed nothing.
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

    // At once: who comes on appears where the other one is.
    void ExecuteSub(HighlightFrameData& ioFrame);
    // The slot of who goes off. -1 if it can't be any more: he has gone or was sent off, who was to come on
    // is or was on the pitch, or the team has made all its changes.
    int FindLeaving(const HighlightFrameData& inFrame) const;
    void Drop(HighlightFrameData& ioFrame); // done, without effect
    // The change itself: who comes on takes the slot in the frame's array, at this position.
    void Substitute(HighlightFrameData& ioFrame, int inSlot, FixVec2 inPosition);
};

// Mentality, if it is neither of the others.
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

// May come to nothing, by one draw.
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

// Waits until the footballer tackles: that is a foul then, and perhaps a card.
class AddCardOrder : public BaseStrategyOrder {
public:
    int32_t targetFootballerPosition = -1;
    float cardTime = 0;
    DERIVED_RECORD(AddCardOrder, BaseStrategyOrder, targetFootballerPosition, cardTime)

    OrderType GetOrderType() const override { return OrderType::AddCardOrder; }
    bool IsExecutedImidiatly() const override { return false; }
    bool IsValid(const MatchInputs& inInputs) const override;
};
