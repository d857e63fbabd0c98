#pragma once
// The team that scored celebrates; then the other one kicks off.

#include "match/engine/PlayState.h"

class GoalCelebrationState : public PlayState {
public:
    explicit GoalCelebrationState(int inTeam) : PlayState(MatchEvent::GoalCelebration, inTeam) {}

    Fix timer; // seconds

    void OnEnter(HighlightFrameData& ioFrame) override;
    void OnUpdate(HighlightFrameData& ioFrame) override;
    void OnExit(HighlightFrameData& ioFrame) override;
    bool GoToNextState(const HighlightFrameData&) const override { return timer <= 0; }
    AnyPlayState GetNextState(HighlightFrameData& ioFrame) override;
};
