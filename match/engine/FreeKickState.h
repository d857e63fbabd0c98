#pragma once
// A free kick: a pass, or near the goal a shot over a wall.

#include "match/base/InlineList.h"
#include "match/engine/SetPieceState.h"

class FreeKickState : public SetPieceState {
public:
    FreeKickState(int inTeam, FixVec2 inFoulPosition)
        : SetPieceState(MatchEvent::FreeKick, inTeam), foulPosition(inFoulPosition) {}

    FixVec2 foulPosition;
    bool isDirectFreeKick = false;
    InlineList<int16_t, 6> footballersForBarrier; // the ids of the opponents in the wall
    Fix barrierWaitTime;                          // seconds left to wait for the wall

    void OnEnter(HighlightFrameData& ioFrame) override;
    void OnUpdate(HighlightFrameData& ioFrame) override;

protected:
    void SetState(State inState, HighlightFrameData& ioFrame) override;
    ActionType GetActionType() const override {
        return isDirectFreeKick ? ActionType::FreeKick : ActionType::AnyPass;
    }
    FixVec2 GetBallPosition(const HighlightFrameData&) const override { return foulPosition; }
    FixVec2 GetOffset(const HighlightFrameData& inFrame) const override;

private:
    void FormBarrier(HighlightFrameData& ioFrame);
    // The footballers in the wall, without any who have been substituted since.
    InlineList<FootballerController*, 11> GetBarrier(HighlightFrameData& ioFrame) const;
};
