#pragma once
// Further places of the pitch: its bands, the centre circle, a grid, and points that keep clear of some
// areas.

#include "match/base/Pitch.h"

#include <array>

namespace Pitch {

// From one goal line to the other.
inline constexpr PitchArea formationAreas[] = {
    {0, 0, 0.2f, 1}, {0.2f, 0, 0.2f, 1}, {0.4f, 0, 0.2f, 1}, {0.6f, 0, 0.2f, 1}, {0.8f, 0, 0.2f, 1}};

struct Circle {
    float minAngle, maxAngle; // radians
    FixVec2 center;
    float radius01;
};
inline constexpr Circle centerCircle = {0, 6.2831855f, centerPoint, 0.087142855f};

// The half that a side attacks.
constexpr const PitchArea& GetOpponentArea(bool inInverted) {
    return inInverted ? halfPitch : otherHalfPitch;
}

// 22 by 15 points over the whole pitch, row after row.
using SnapPoints = std::array<std::array<float, 2>, 22 * 15>;
SnapPoints GetAllSnapPoints();

// Draws two random numbers at a time, until the point lies in none of the excluded areas and level with none
// of their edges. The areas have to leave room, or this never ends.
FixVec2 GetRandomPointInsideRect(const PitchArea& inArea, MatchRandom& inRandom, bool inClamp,
                                 std::span<const PitchArea> inExcluded);

}
