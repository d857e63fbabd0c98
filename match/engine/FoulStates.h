#pragma once
// The whistle after a foul or an offside, cards and sendings-off; then a penalty or a free kick.

#include "match/engine/PlayState.h"

class FoulState : public PlayState {
public:
    enum class State : uint8_t { Whistle, RefMoveToFoulArea, GoToSetPiece, SendOffPlayer };

    FoulState(MatchEvent inPlayType, FootballerHandle inOffender, FixVec2 inPosition)
        : PlayState(inPlayType, -1), targetFootballer(inOffender), foulPosition(inPosition) {}

    FootballerHandle targetFootballer; // the offender
    FixVec2 foulPosition;
    State state = State::Whistle;
    Fix timer; // seconds

    void OnEnter(HighlightFrameData& ioFrame) override;
    bool GoToNextState(const HighlightFrameData&) const override { return state == State::GoToSetPiece; }
    AnyPlayState GetNextState(HighlightFrameData& ioFrame) override;

protected:
    void SetState(State inState);
    void WaitForWhistle();
    FootballerController* FindOffender(HighlightFrameData& ioFrame) const; // null if he went off meanwhile
};

class TackleFoulState : public FoulState {
public:
    TackleFoulState(FootballerHandle inOffender, FixVec2 inPosition)
        : FoulState(MatchEvent::Foul, inOffender, inPosition) {}

    void OnUpdate(HighlightFrameData& ioFrame) override;

private:
    // A foul may bring a card if one is planned for the offender and the last one is long enough ago.
    void ExecuteCardOrder(const FootballerController& inOffender, HighlightFrameData& ioFrame);
    void SendOff(HighlightFrameData& ioFrame);
};

class OffsideFoulState : public FoulState {
public:
    OffsideFoulState(FootballerHandle inOffender, FixVec2 inPosition)
        : FoulState(MatchEvent::Offside, inOffender, inPosition) {}

    void OnUpdate(HighlightFrameData& ioFrame) override;
};
