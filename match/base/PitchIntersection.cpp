/*
 * Finds where a straight path meets another segment, the edges of an area, a circle or a goal
 * line, and returns nothing where it finds no meeting. Segments are compared by their cross
 * products, and an area is tried edge by edge. A circle is first sampled along the path, and its
 * equation is solved only after a sample lies inside.
 */
#include "match/base/PitchIntersection.h"

namespace Pitch {

namespace {

bool IsIntersecting(FixVec2 inCircle, Fix inRadius, FixVec2 inPrevious, FixVec2 inCurrent) {
    // Cheapest first: nearly every movement ends here.
    if (inPrevious.x >= 0.02f && inPrevious.x <= 0.98f) return false;
    // A ball that starts inside the circle gives no hit, so one on its way out is not caught
    // again.
    if (inCurrent == inPrevious || IsInsideCircle(inCircle, inRadius, inPrevious)) return false;
    // The samples lie at shares 0 to 0.9 of the path; the end point itself is not tested.
    for (int i = 0; i < 10; i++)
        if (IsInsideCircle(inCircle, inRadius, FixVec2::Lerp(inPrevious, inCurrent, Fix(i) / 10)))
            return true;
    return false;
}

}

std::optional<FixVec2> LineSegmentsIntersection(FixVec2 inFrom1, FixVec2 inTo1, FixVec2 inFrom2,
                                                FixVec2 inTo2) {
    FixVec2 way1 = inTo1 - inFrom1, way2 = inTo2 - inFrom2, gap = inFrom2 - inFrom1;
    Fix divisor = way1.x * way2.y - way1.y * way2.x;
    // Zero means that the segments are parallel or that one has no length.
    if (divisor == 0) return std::nullopt;
    // From (0, 0) to (1, 1) against (0, 1) to (1, 0), the divisor is -2 and both shares are 0.5,
    // so they meet at (0.5, 0.5).
    Fix share1 = (gap.x * way2.y - gap.y * way2.x) / divisor;
    Fix share2 = (gap.x * way1.y - gap.y * way1.x) / divisor;
    auto isNearEnd = [](Fix inShare) { return inShare <= 0.01 || inShare >= 0.99; };
    if (isNearEnd(share1) || isNearEnd(share2)) return std::nullopt;
    return inFrom1 + way1 * share1;
}

std::optional<FixVec2> LineSegmentsIntersection(FixVec2 inFrom, FixVec2 inTo, const PitchArea& inArea) {
    FixVec2 lowerLeft = inArea.min, upperRight = inArea.max;
    FixVec2 lowerRight = {upperRight.x, lowerLeft.y}, upperLeft = {lowerLeft.x, upperRight.y};
    // The order decides, not the distance: a path from left to right through the whole area gives
    // its point on the right edge.
    auto point = LineSegmentsIntersection(inFrom, inTo, lowerLeft, lowerRight);
    if (!point) point = LineSegmentsIntersection(inFrom, inTo, lowerRight, upperRight);
    if (!point) point = LineSegmentsIntersection(inFrom, inTo, upperLeft, lowerLeft);
    if (!point) point = LineSegmentsIntersection(inFrom, inTo, upperRight, upperLeft);
    return point;
}

bool IsInsideCircle(FixVec2 inCircle, Fix inRadius, FixVec2 inPoint) {
    return FixMath::Sqrt((inCircle - inPoint).SqrMagnitude()) < inRadius;
}

std::optional<FixVec2> FindLineCircleIntersections(FixVec2 inCircle, Fix inRadius, FixVec2 inPrevious,
                                                   FixVec2 inCurrent) {
    if (!IsIntersecting(inCircle, inRadius, inPrevious, inCurrent) || inCurrent.x == inPrevious.x)
        return std::nullopt;
    // The line y = slope * x + start in the equation of the circle.
    Fix slope = (inCurrent.y - inPrevious.y) / (inCurrent.x - inPrevious.x);
    Fix start = inPrevious.y - slope * inPrevious.x;
    Fix a = 1 + slope * slope;
    Fix b = 2 * (slope * start - slope * inCircle.y - inCircle.x);
    Fix c = inCircle.x * inCircle.x + start * start + inCircle.y * inCircle.y - inRadius * inRadius -
            2 * start * inCircle.y;
    // Abs keeps the root real if rounding pushes a nearly touching line just below zero.
    Fix root = FixMath::Sqrt(FixMath::Abs(b * b - 4 * a * c));
    Fix x = (-b + root) / (2 * a);
    // The larger x is kept if the path spans it; otherwise the smaller one is taken.
    if (x < FixMath::Min(inPrevious.x, inCurrent.x) || x > FixMath::Max(inPrevious.x, inCurrent.x))
        x = (-b - root) / (2 * a);
    return FixVec2(x, slope * x + start);
}

std::optional<FixVec2> FindCrossBarIntersection(const PitchArea& inGoal, FixVec2 inPoint1, FixVec2 inPoint2) {
    // The goal at x = 0 lies behind its line, so its x is negative.
    Fix goalLine = inGoal.x < 0 ? 0 : 1;
    Fix way = inPoint1.x - inPoint2.x;
    if (way == 0) return std::nullopt;
    Fix slope = (inPoint1.y - inPoint2.y) / way;
    // The line is extended beyond both points: (0.8, 0.4) and (0.9, 0.45) have slope 0.5 and reach
    // x = 1 at y = 0.5, between the posts.
    Fix y = slope * goalLine - slope * inPoint1.x + inPoint1.y;
    if (y < inGoal.min.y || y > inGoal.max.y) return std::nullopt;
    return FixVec2(goalLine, y);
}

}
