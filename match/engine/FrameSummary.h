#pragma once
// Questions about a frame as a whole. Each call works out its answer anew, so don't ask for every footballer.

#include "match/engine/HighlightFrameData.h"

namespace FrameSummary {

// The average of those who are still in the match.
Fix GetTeamQuality01(const HighlightFrameData& inFrame, int inTeam);
// How far the rearmost line of the team's formation is from its own goal line.
Fix GetLastDefenderPosition(const HighlightFrameData& inFrame, int inTeam);
int GetTotalShots(const HighlightFrameData& inFrame); // of both teams, on target or not

}
