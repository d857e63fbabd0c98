#pragma once
// Kick-offs: everybody goes to his place, then the taker passes.

#include "match/engine/PlayState.h"

// After a goal.
class MatchStartState : public PlayState {
public:
    explicit MatchStartState(int inTeam, MatchEvent inPlayType = MatchEvent::MatchStart)
        : PlayState(inPlayType, inTeam) {}

    bool isReady = false;
    Fix maxWaitTime;        // seconds until the kick-off comes anyway
    int selectedIndex = -1; // the taker's place in his team's array
    // Those who still have to reach their places. Everybody is added again if the taker has to start over.
    std::vector<FootballerHandle> players;

    void OnEnter(HighlightFrameData& ioFrame) override;
    void OnUpdate(HighlightFrameData& ioFrame) override;
    bool GoToNextState(const HighlightFrameData&) const override { return isReady; }
    AnyPlayState GetNextState(HighlightFrameData& ioFrame) override;

private:
    void SetFootballerTargets(HighlightFrameData& ioFrame);
};

class FirstHalfStartState : public MatchStartState {
public:
    explicit FirstHalfStartState(int inTeam) : MatchStartState(inTeam, MatchEvent::FirstHalfStart) {}

    void OnExit(HighlightFrameData& ioFrame) override;
};

// The teams come out of the tunnel.
class SecondHalfStartState : public MatchStartState {
public:
    explicit SecondHalfStartState(int inTeam) : MatchStartState(inTeam, MatchEvent::SecondHalfStart) {}

    void OnUpdate(HighlightFrameData& ioFrame) override;
    void OnExit(HighlightFrameData& ioFrame) override;
};
