#pragma once
// What all set pieces have in common: wait for the ball, bring on substitutes, place the ball, let the taker
// come and run up. The kick itself is made by his AIPossessionBehaviour.

#include "match/engine/ActionTypes.h"
#include "match/engine/PlayState.h"

#include <vector>

class SubstitutionOrder;

class SetPieceState : public PlayState {
public:
    enum class State : uint8_t {
        WaitForBall,
        ExecuteAnySubstituitions,
        SetBallAtPosition,
        WaitABit,
        RunToKickBall,
        Complete
    };

    using PlayState::PlayState;

    State state = State::WaitForBall;
    Fix timer;                                // seconds
    Fix subWaitTimer;                         // seconds left to wait for substitutes
    Fix timeLeft = 45;                        // seconds until nobody is waited for any more
    FixVec2 ballOutPosition;                  // where the ball was when play stopped
    int selectedFootballerIndex = 0;          // the taker's place in his team's array
    std::vector<FootballerHandle> subPlayers; // substitutes on the way to their places

    void OnEnter(HighlightFrameData& ioFrame) override;
    void OnUpdate(HighlightFrameData& ioFrame) override;
    bool GoToNextState(const HighlightFrameData&) const override { return state == State::Complete; }
    AnyPlayState GetNextState(HighlightFrameData& ioFrame) override;

protected:
    virtual void SetState(State inState, HighlightFrameData& ioFrame);
    void WaitToKick(HighlightFrameData& ioFrame);
    virtual ActionType GetActionType() const { return ActionType::AnyPass; }
    virtual FixVec2 GetBallPosition(const HighlightFrameData& inFrame) const = 0;
    // Where the taker stands, from the ball.
    virtual FixVec2 GetOffset(const HighlightFrameData& inFrame) const = 0;

    FootballerController& GetFootballer(HighlightFrameData& ioFrame) const; // the taker
    // The index of the footballer with this id if he can take it, else of the one nearest to the target.
    int ChooseFootballer(int inRoleId, const HighlightFrameData& inFrame, FixVec2 inTarget,
                         bool inIgnoreKeepers) const;

private:
    bool WaitForSubstitutes(const HighlightFrameData& inFrame); // true while they are on the way
    void PlaceBall(HighlightFrameData& ioFrame);
    void UpdateSubstitutions(HighlightFrameData& ioFrame);
    void UpdateSubstitution(SubstitutionOrder& ioOrder, HighlightFrameData& ioFrame);
    // Whether he is where he was sent. Once timeLeft is used up he is simply put there.
    bool HasArrived(FootballerController& ioController) const;
};
