#pragma once
// Where the views of the pitch get their frames from: each one that is to be shown, as it comes.

#include "match/simulation/FramePool.h"
#include "platform/base/Event.h"

class MatchHighlightManager {
public:
    Event<const FramePtr&> OnNewHighlightFrame;

    void OnNewFrame(const FramePtr& inFrame) { OnNewHighlightFrame(inFrame); }
    void OnMatchEnd() { OnNewHighlightFrame.Clear(); }
};
