#pragma once
// Where the views of the pitch get their frames from: each one that is to be shown, as it comes.
//
// It also says whether a highlight is played again in place of the match. Nothing starts one so far, so that
// a match stays at State::None from kick-off to the end.

#include "match/simulation/FramePool.h"
#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/base/Ref.h"

class Team;

class MatchHighlightManager : public Referable {
public:
    CLASS_ENUM(State, None, PlayingHighlight, HighlightPenalty, PlayingPenalty, ReplayIntro, PlayingReplay,
               ReplayOutro)

    // The frame, and whether it is the last one to come before the next picture: what can't be seen in
    // between, such as a bar that fills, waits for that one.
    Event<const FramePtr&, bool> OnNewHighlightFrame;

    void OnNewFrame(const FramePtr& inFrame) { OnNewHighlightFrame(inFrame, true); }
    void OnMatchEnd() { OnNewHighlightFrame.Clear(); }

    State GetState() const { return mState; }
    bool IsActive() const { return mState != State::None; }
    bool IsPlayingReplay() const { return mState >= State::ReplayIntro; }
    float GetCompletion01() const { return 0; }           // of the highlight
    const Team* GetTeamTarget() const { return nullptr; } // whose goal it is
    void EndHighlight() { mState = State::None; }

private:
    State mState = State::None;
};
