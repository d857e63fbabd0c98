#pragma once
// Where the ball's path between two frames meets the lines, the posts and the bars. Sampling and rounding
// must stay exactly as they are: the course of a match depends on the misses as much as on the hits.

#include "match/base/Pitch.h"

#include <optional>

namespace Pitch {

// Crossings within a hundredth of the ends of either line do not count.
std::optional<FixVec2> LineSegmentsIntersection(FixVec2 inFrom1, FixVec2 inTo1, FixVec2 inFrom2,
                                                FixVec2 inTo2);
// With the first edge that is crossed, in the order bottom, right, left, top.
std::optional<FixVec2> LineSegmentsIntersection(FixVec2 inFrom, FixVec2 inTo, const PitchArea& inArea);

bool IsInsideCircle(FixVec2 inCircle, Fix inRadius, FixVec2 inPoint);
// Where the movement enters the circle. Only movements that start near a goal line are considered.
std::optional<FixVec2> FindLineCircleIntersections(FixVec2 inCircle, Fix inRadius, FixVec2 inPrevious,
                                                   FixVec2 inCurrent);
// Where the line through both points meets the line of this goal, if that is between the posts.
std::optional<FixVec2> FindCrossBarIntersection(const PitchArea& inGoal, FixVec2 inPoint1, FixVec2 inPoint2);

}
