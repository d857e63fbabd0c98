#pragma once
// A corner kick: into the box, or to a team-mate who comes short.

#include "match/engine/SetPieceState.h"

class BallOutCornerState : public SetPieceState {
public:
    enum class CornerType : uint8_t { Normal, Short };

    explicit BallOutCornerState(int inTeam) : SetPieceState(MatchEvent::BallOutCorner, inTeam) {}

    CornerType cornerType = CornerType::Normal;
    int shortCornerFootballerIndex = 0; // who comes short; -1 for nobody

    void OnEnter(HighlightFrameData& ioFrame) override;

protected:
    ActionType GetActionType() const override {
        return cornerType == CornerType::Short ? ActionType::CornerAnyPass : ActionType::CornerCross;
    }
    FixVec2 GetBallPosition(const HighlightFrameData& inFrame) const override;
    FixVec2 GetOffset(const HighlightFrameData& inFrame) const override;
};
