/*
 * Writes into one footballer's steering map while a set piece is on, so he is drawn or pushed
 * rather than placed. The side without possession is driven out of a circle round the ball, while
 * the side in possession is left alone except at a throw-in.
 */
#include "match/engine/SetPieceSteeringBehaviour.h"

#include "match/engine/HighlightFrameData.h"

namespace {

// The three BallOut types count as well as the restarts themselves. For other play types OnUpdate
// writes nothing.
bool IsDistanceKept(MatchEvent inPlayType) {
    using enum MatchEvent;
    switch (inPlayType) {
    case Penalty:
    case FreeKick:
    case GoalKick:
    case ThrowIn:
    case Corner:
    case BallOut:
    case BallOutCorner:
    case BallOutGoalKick:
        return true;
    default:
        return false;
    }
}

// The thrower's nearest team-mate comes up to the ball.
void ComeForThrow(ContextMap& ioMap, const HighlightFrameData& inFrame,
                  const FootballerController& inController, const ThrowInState& inThrow) {
    const auto& caches = inFrame.GetDataCacheArray(inController.team);
    int nearest = 0;
    Fix best = Fix::MaxValue;
    // Index 0 is left out, and so is the thrower. Each footballer repeats this search over the
    // same cached distances, and only the one who finds himself goes on.
    for (int i = 1; i < HighlightFrameData::teamSize; i++) {
        if (i == inThrow.selectedFootballerIndex || caches[i].distanceToBall >= best) continue;
        best = caches[i].distanceToBall;
        nearest = i;
    }
    if (nearest != inController.cacheIndex) return;
    // The pull is 0 at 0.04 from the ball, 1 halfway from there to setPieceDistance and 2 at that
    // distance, so it fades as he arrives.
    Fix amount = (best - 0.04) / (Pitch::setPieceDistance - 0.04) * 2;
    ioMap.WriteToInterestMap(
        SteeringBehaviour::GetAngleToPosition(inFrame.ballController.position, inController.position),
        amount);
}

}

void SetPieceSteeringBehaviour::OnUpdate(ContextMap& ioMap, HighlightFrameData& ioFrame,
                                         const FootballerController& inController) {
    const PlayState& state = *ioFrame.playState;
    if (!IsDistanceKept(state.playType)) return;
    if (state.HasPossession(inController.team)) {
        if (auto* throwIn = ioFrame.playState.As<ThrowInState>())
            ComeForThrow(ioMap, ioFrame, inController, *throwIn);
        return;
    }
    if (ioFrame.GetDataCache(inController).distanceToBall >= 0.2) return;

    constexpr Fix radius = Pitch::setPieceDistance, near = 0.01;
    FixVec2 ball = ioFrame.ballController.position, position = inController.position;
    // For a ball off the pitch the distance counts from its clamped position, while the directions
    // below use the real one.
    Fix distance = FixVec2::Distance(Pitch::ClampPositionsToPitch(ball), position);
    if (distance >= radius) return;
    // 1 at a distance of 0.01 and 0 at the edge of the circle. Halfway, at 0.5, he gets a danger
    // of 10 towards the ball and an interest of 1 away from it.
    Fix closeness = 1 - (distance - near) / (radius - near);
    ioMap.WriteToDangerMap(GetAngleToPosition(ball, position), closeness * 20);
    ioMap.WriteToInterestMap(GetAngleToPosition(position, ball), closeness * 2);
}
