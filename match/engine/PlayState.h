#pragma once
// The referee: which phase the match is in, when play stops and how it goes on. Each state is a class of its
// own; AnyPlayState (PlayStates.h) is the one in a frame, copied to the next frame with all its fields.

#include "match/base/FixVec.h"
#include "match/base/FootballerHandle.h"
#include "match/base/MatchEvent.h"

#include <vector>

class AnyPlayState;
class HighlightFrameData;
struct FootballerController;

class PlayState {
public:
    PlayState(MatchEvent inPlayType, int inTeam) : playType(inPlayType), team(static_cast<int8_t>(inTeam)) {}
    virtual ~PlayState() = default;

    MatchEvent playType;
    int8_t team; // the one that kicks off, takes the set piece or has scored; in live play it kicked last

    // In OnEnter the frame still holds the state before. The first OnUpdate comes in the next frame.
    virtual void OnEnter(HighlightFrameData&) {}
    virtual void OnUpdate(HighlightFrameData&) {}
    virtual void OnExit(HighlightFrameData&) {}
    // Asked after each update. Live play also records in GetNextState what has ended it, such as a goal.
    virtual bool GoToNextState(const HighlightFrameData&) const { return false; }
    virtual AnyPlayState GetNextState(HighlightFrameData& ioFrame);

    bool HasPossession(int inTeam) const { return team == inTeam; }
    bool IsSetPiece() const;

protected:
    // Removes those who have come to rest from the list, one entry each. True if nobody on it runs faster
    // than inSpeed.
    static bool HaveSettled(std::vector<FootballerHandle>& ioFootballers, const HighlightFrameData& inFrame,
                            Fix inSpeed);
};
