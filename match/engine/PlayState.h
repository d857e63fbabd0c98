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
    int8_t team; // that kicks off, takes the set piece or has scored; in live play the one that kicked last

    // The frame still has the state before in OnEnter, and the first update comes in the next frame.
    virtual void OnEnter(HighlightFrameData&) {}
    virtual void OnUpdate(HighlightFrameData&) {}
    virtual void OnExit(HighlightFrameData&) {}
    // After each update. Asked for the next state, a state records why it ends.
    virtual bool GoToNextState(const HighlightFrameData&) const { return false; }
    virtual AnyPlayState GetNextState(HighlightFrameData& ioFrame);

    bool HasPossession(int inTeam) const { return team == inTeam; }
    bool IsSetPiece() const;

protected:
    // Takes one entry of each who has come to rest off the list. True if nobody on it runs faster than this.
    static bool HaveSettled(std::vector<FootballerHandle>& ioFootballers, const HighlightFrameData& inFrame,
                            Fix inSpeed);
};
