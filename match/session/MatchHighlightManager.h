#pragma once
// Where the views of the pitch get their frames from: each one that is to be shown, as it comes.
//
// It also shows replays of goals in place of the match, while the clock stands still.

#include "match/simulation/FramePool.h"
#include "platform/base/Enum.h"
#include "platform/base/Event.h"
#include "platform/base/Ref.h"

class Team;

class MatchHighlightManager : public Referable {
public:
    CLASS_ENUM(State, None, PlayingHighlight, HighlightPenalty, PlayingPenalty, ReplayIntro, PlayingReplay,
               ReplayOutro)

    static constexpr float plainPace = 0.16f; // match minutes a second, in replays

    // The frame, and whether it is the last one before the next picture is drawn: whatever can't be seen in
    // between, such as a progress bar, can wait for that one.
    Event<const FramePtr&, bool> OnNewHighlightFrame;

    void OnNewFrame(const FramePtr& inFrame) { OnNewHighlightFrame(inFrame, true); }
    void OnMatchEnd() { OnNewHighlightFrame.Clear(); }

    State GetState() const { return mState; }
    bool IsActive() const { return mState != State::None; }
    bool IsPlayingReplay() const { return mState >= State::ReplayIntro; }
    float GetCompletion01() const { return IsActive() ? mCompletion01 : 0; } // of the replay
    void EndHighlight() { mState = State::None; }

    // Shows one moment of a replay: its time in match minutes, its frame, and how much of the replay is over.
    void ShowReplay(float inTime, const FramePtr& inFrame, float inCompletion01) {
        mState = State::PlayingReplay;
        mReplayTime = inTime;
        mCompletion01 = inCompletion01;
        OnNewFrame(inFrame);
    }
    float GetShownTime(float inClock) const { return IsPlayingReplay() ? mReplayTime : inClock; }

private:
    State mState = State::None;
    float mReplayTime = 0, mCompletion01 = 0;
};
