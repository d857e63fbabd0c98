#pragma once
// Open play, until a foul, a goal, a ball out or the end of a half.

#include "match/engine/PlayState.h"

class LiveMatchState : public PlayState {
public:
    LiveMatchState() : PlayState(MatchEvent::LiveMatch, -1) {}

    Fix matchRestartTime; // on the match clock

    void OnEnter(HighlightFrameData& ioFrame) override;
    bool GoToNextState(const HighlightFrameData& inFrame) const override;
    AnyPlayState GetNextState(HighlightFrameData& ioFrame) override;
};
