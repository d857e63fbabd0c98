#pragma once
// The ends of the halves: everybody walks off.

#include "match/engine/PlayState.h"

// Substitutions still waiting are made in the break.
class FirstHalfEndState : public PlayState {
public:
    FirstHalfEndState() : PlayState(MatchEvent::FirstHalfEnd, -1) {}

    bool isReady = false;

    void OnEnter(HighlightFrameData& ioFrame) override;
    void OnUpdate(HighlightFrameData& ioFrame) override;
    void OnExit(HighlightFrameData& ioFrame) override;
    bool GoToNextState(const HighlightFrameData&) const override { return isReady; }
    AnyPlayState GetNextState(HighlightFrameData& ioFrame) override;
};

// The last state of a match; it never ends.
class SecondHalfEndState : public PlayState {
public:
    SecondHalfEndState() : PlayState(MatchEvent::SecondHalfEnd, -1) {}

    void OnEnter(HighlightFrameData& ioFrame) override;
    void OnUpdate(HighlightFrameData& ioFrame) override;
};
