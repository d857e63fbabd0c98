#pragma once
// Keeps the defenders on their line, makes them drop back and mark, and closes the space towards opponents.

#include "match/engine/SteeringBehaviour.h"

struct DefensiveSteeringBehaviour : SteeringBehaviour {
    FixVec2 targetSpacePoint; // where he steers to while closing space
    FixVec2 targetCachePoint; // where that point moves to; (0, 0) for none
    Fix timer;                // seconds until the next choice
    bool isEngagedInMarking = false;

    void SetActive(bool inActive);
    void OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame, const FootballerController& inController);

    static bool IsPartOfDefence(const HighlightFrameData& inFrame, const FootballerController& inController);
    // How far the rearmost outfield footballer of the team is from his own goal line.
    static Fix GetDefenseLineCoordinate(const HighlightFrameData& inFrame, int inTeam);
};
