#pragma once
// What can be asked of a frame as a whole. Worked out anew each time, so nothing for each footballer's step.

#include "match/engine/HighlightFrameData.h"

namespace FrameSummary {

// On average, of who is still in the match.
Fix GetTeamQuality01(const HighlightFrameData& inFrame, int inTeam);
// Where the rearmost line of its formation stands, from the own goal.
Fix GetLastDefenderPosition(const HighlightFrameData& inFrame, int inTeam);
int GetTotalShots(const HighlightFrameData& inFrame); // of both teams, on target or not

}
