#pragma once
// The pitch, 105 by 68 metres: x runs from 0 at one goal line to 1 at the other, y from 0 to 1 across. A side
// that is not inverted defends the goal at x = 0; an inverted one defends the goal at x = 1.
//
// Areas are defined in single precision, and the exact bits decide what lies inside. So an area keeps the
// floats, with its edges as match numbers beside them.

#include "match/base/FixVec.h"

#include <span>

class MatchRandom;

struct PitchArea {
    float x, y, width, height;
    FixVec2 min, max, center;

    constexpr PitchArea(float inX, float inY, float inWidth, float inHeight)
        : x(inX), y(inY), width(inWidth), height(inHeight), min(FixVec2::FromFloat(inX, inY)),
          max(FixVec2::FromFloat(inX + inWidth, inY + inHeight)),
          center(FixVec2::FromFloat(inX + inWidth / 2, inY + inHeight / 2)) {}

    // The lower edges belong to the area, the upper ones do not.
    constexpr bool Contains(FixVec2 inPoint) const {
        return min.x <= inPoint.x && inPoint.x < max.x && min.y <= inPoint.y && inPoint.y < max.y;
    }
    // As seen from the other goal.
    constexpr PitchArea Mirrored() const { return {1.0f - x - width, y, width, height}; }
};

namespace Pitch {

enum class PassZone : uint8_t { Wings, Box, Middle };

// Metres.
inline constexpr Fix length = 105;
inline constexpr Fix goalHeight = 2.44;
inline constexpr Fix goalPostDiameter = 0.127f;
inline constexpr Fix ballRadius = 0.011f;
inline constexpr Fix ballDiameter = 0.022f;
inline constexpr Fix postDiamaterCheck = goalPostDiameter + ballDiameter;
// Shares of the pitch.
inline constexpr Fix goalPostDiameter01 = goalPostDiameter / length;
inline constexpr Fix ballDiameter01 = ballDiameter / length;
inline constexpr Fix postDiamaterCheck01 = goalPostDiameter01 + ballDiameter01;
inline constexpr Fix penaltyAreaDepth01 = 0.15714286;
inline constexpr Fix goalWidth01 = 0.10764706;
// How far everybody keeps from a set piece, and the radius of the centre circle: 9.15 metres.
inline constexpr Fix setPieceDistance = 0.087142855f;

inline constexpr FixVec2 centerPoint = {0.5, 0.5};
inline constexpr FixVec2 penaltySpot = {0.104761906f, 0.5};
inline constexpr FixVec2 otherPenaltySpot = {0.8952381f, 0.5};
// Where the two teams come from the tunnel and where their benches are.
inline constexpr FixVec2 benches[] = {{0.47f, 1}, {0.53f, 1}};

// "Other" areas lie at the goal at x = 1.
inline constexpr PitchArea outerPitch = {-0.1f, -0.1f, 1.2f, 1.2f};
inline constexpr PitchArea pitch = {0, 0, 1, 1};
inline constexpr PitchArea halfPitch = {0, 0, 0.5f, 1};
inline constexpr PitchArea otherHalfPitch = {0.5f, 0, 0.5f, 1};
inline constexpr PitchArea goal = {-0.00952381f, 0.44617647f, 0.00952381f, 0.10764706f};
inline constexpr PitchArea otherGoal = {1, 0.44617647f, 0.00952381f, 0.10764706f};
inline constexpr PitchArea goalArea = {0, 0.36529413f, 0.052380953f, 0.26941177f};
inline constexpr PitchArea otherGoalArea = {0.947619f, 0.36529413f, 0.052380953f, 0.26941177f};
inline constexpr PitchArea penaltyArea = {0, 0.20352942f, 0.15714286f, 0.59294116f};
inline constexpr PitchArea otherPenaltyArea = {0.8428571f, 0.20352942f, 0.15714286f, 0.59294116f};
inline constexpr PitchArea cornerPositioningArea = {0, 0.35f, 0.1f, 0.3f};
inline constexpr PitchArea otherCornerPositioningArea = {0.9f, 0.35f, 0.1f, 0.3f};
inline constexpr PitchArea cornerPositioningOutOfBoxArea = {0.15f, 0.35f, 0.1f, 0.3f};
inline constexpr PitchArea otherCornerPositioningOutOfBoxArea = {0.75f, 0.35f, 0.1f, 0.3f};

// What a side defends; what it attacks is the same with !inInverted.
constexpr const PitchArea& GetGoal(bool inInverted) { return inInverted ? otherGoal : goal; }
constexpr const PitchArea& GetGoalArea(bool inInverted) { return inInverted ? otherGoalArea : goalArea; }
constexpr const PitchArea& GetPenaltyArea(bool inInverted) {
    return inInverted ? otherPenaltyArea : penaltyArea;
}
constexpr FixVec2 GetPenaltySpot(bool inInverted) { return inInverted ? otherPenaltySpot : penaltySpot; }
// Where a side stands at a corner kick, in front of its goal and outside the penalty area.
constexpr const PitchArea& GetCornerPositioningArea(bool inInverted) {
    return inInverted ? otherCornerPositioningArea : cornerPositioningArea;
}
constexpr const PitchArea& GetCornerPositioningOutOfBoxArea(bool inInverted) {
    return inInverted ? otherCornerPositioningOutOfBoxArea : cornerPositioningOutOfBoxArea;
}
// Where a footballer of the side runs to cross the ball.
constexpr FixVec2 GetCrossingPosition(FixVec2 inPosition, bool inInverted) {
    return {inInverted ? Fix(0.9f) : Fix(0.1f), inPosition.y > 0.5f ? Fix(0.9f) : Fix(0.1f)};
}

constexpr FixVec2 ClampPositionsToPitch(FixVec2 inPoint) {
    return {FixMath::Clamp01(inPoint.x), FixMath::Clamp01(inPoint.y)};
}
// The square of the pitch distance, which is enough to compare distances. Throws if the square overflows.
constexpr Fix DistanceSqrMagnitude(FixVec2 inA, FixVec2 inB) {
    FixVec2 way = inB - inA;
    Fix square = FixVec2(way.x * FixVec2::pitchWidthScaler, way.y).SqrMagnitude();
    if (square < 0) throw std::overflow_error("Value overflowed.");
    return square;
}

// Draws two random numbers.
FixVec2 GetRandomPointInsideRect(const PitchArea& inArea, MatchRandom& inRandom);
// Draws one random number. The point is on the circle, or on the touchline where the circle leaves the pitch.
FixVec2 GetRandomPointAroundCircle(Fix inRadius, FixVec2 inCenter, MatchRandom& inRandom);

// Where a team wants its passes, by its tactics; zones are seen from the attacked goal.
bool IsInPassingZone(FixVec2 inPoint, PassZone inZone, bool inInverted);
// Where a goalkeeper plays the ball in this playing style.
bool IsInGKPassingZone(FixVec2 inPoint, int inPlaystyle, bool inInverted);

}
