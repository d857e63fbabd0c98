#pragma once
// Makes the frames of a match, one after another, and keeps them: all of the last minutes, and of earlier
// ones every 300th, from which a match goes on when an order comes late.

#include "match/engine/MatchHighlightSaveData.h"
#include "match/simulation/SimulatedMatch.h"

class MatchHighlightData {
public:
    using FrameList = SharedList<SimulatedMatch::Frame>;

    explicit MatchHighlightData(std::shared_ptr<MatchHighlightSaveData> inSaveData);

    // Makes frames up to the target time. The time that is shown now decides which older ones are released.
    void Generate(Fix inCurrentTime, Fix inTargetTime);
    // For an order that comes late. Returns the time from which the match goes on: orders executed after it
    // have to be pending again.
    Fix RemoveFramesNewerThan(Fix inTime);
    // The same, but going back to frames that this match has had before.
    Fix RestoreFrames(const FrameList& inFrames, Fix inTime);

    // For a match that is over: releases all frames before this time, except for those that are always kept.
    void ReleaseBefore(Fix inTime);
    void FreeReleased() { mPool->Clear(); }

    const FrameList& GetFrames() const { return mFrames; }
    Fix GetMaxTimeStep() const; // of the newest frame
    // As it is now, for other threads and for what is shown.
    SimulatedMatch GetMatch() const { return {mFrames, mSaveData->highlightData.GetList()}; }

    MatchHighlightSaveData& GetSaveData() const { return *mSaveData; }

private:
    void MakeFirstFrame();
    void SimulateFrame();
    void MarkHighlights(Fix inCurrentTime);

    std::shared_ptr<MatchHighlightSaveData> mSaveData;
    std::shared_ptr<FramePool> mPool = std::make_shared<FramePool>();
    FrameList mFrames;

    int mReleased = 0; // frames before this one were released, except for those always kept

    // Frames with an event that may be worth showing.
    struct HighlightEvent {
        int frame;
        bool isAlways; // even if the last highlight was a moment ago
    };
    std::vector<HighlightEvent> mHighlightEvents;
    int mWindowStart = 0;   // events before this frame are dropped
    Fix mLastHighlightTime; // of the newest frame that belongs to a highlight
};
