/*
 * Steers a footballer away from the goal under attack, more strongly the deeper he stands in the
 * area.
 */
#include "match/engine/PenaltySteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"

void PenaltySteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                        const FootballerController& inController) {
    const PlayState& state = *ioFrame.playState;
    if (state.playType != MatchEvent::Penalty) return;
    // From the edge of the area; at x = 1 everybody has to go two hundredths farther.
    constexpr Fix edge = Pitch::penaltyArea.max.x, otherEdge = Fix(Pitch::otherPenaltyArea.x - 0.01f);
    bool isAtZero = ioFrame.IsInvertedPitchPosition(state.team);
    // Counted outwards from just inside the edge. The push is 5 below 0.01, about 1.7 at 0.02 and
    // zero at 0.03.
    Fix distance = isAtZero ? inController.position.x - edge + 0.01 : otherEdge - inController.position.x;
    Fix amount = distance < 0.01 ? 5 : (1 - distance / 0.03) * 5;
    ioMap.WriteToInterestMap(isAtZero ? 0 : 180, amount);
}
