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

private:
    static void DropBack(ContextMap& ioMap, const HighlightFrameData& inFrame,
                         const FootballerController& inController, const FootballerController& inOpponent);
    static bool IsToMark(const HighlightFrameData& inFrame, const FootballerController& inController,
                         const FootballerController& inOpponent);
    static void Mark(ContextMap& ioMap, const HighlightFrameData& inFrame,
                     const FootballerController& inController, const FootballerController& inOpponent);
    void FindSpace(ContextMap& ioMap, const HighlightFrameData& inFrame,
                   const FootballerController& inController);

    // The open space point that is closest to any opponent; (0, 0) if all are off the pitch.
    static FixVec2 GetTargetPoint(const HighlightFrameData& inFrame,
                                  const FootballerController& inController);
    // The defender whose slot is nearest to the opponent, leaving out those who mark somebody else.
    static int GetClosestDefenderIndex(const HighlightFrameData& inFrame, int inTeam,
                                       const FootballerController& inOpponent);
};
