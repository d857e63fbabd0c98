/*
 * Lays out a regular grid of points and draws random points that keep clear of given areas, where
 * each rejected try uses up two more random numbers.
 */
#include "match/base/PitchPlaces.h"

#include "match/base/MatchRandom.h"

#include <algorithm>

Pitch::SnapPoints Pitch::GetAllSnapPoints() {
    constexpr size_t columns = 22, rows = 15;
    SnapPoints points;
    // Dividing by one less than the count puts the last column and row at 1: index 329 is column
    // 21, row 14, the point (1, 1).
    for (size_t i = 0; i < points.size(); i++)
        points[i] = {static_cast<float>(i % columns) / (columns - 1),
                     static_cast<float>(i / columns) / (rows - 1)};
    return points;
}

FixVec2 Pitch::GetRandomPointInsideRect(const PitchArea& inArea, MatchRandom& inRandom, bool inClamp,
                                        std::span<const PitchArea> inExcluded) {
    auto draw = [&](Fix inLow, Fix inHigh) {
        return FixMath::LerpFast(inLow, inHigh, Fix::FromFloat(static_cast<float>(inRandom.NextDouble())));
    };
    auto isExcluded = [&](FixVec2 point) {
        return std::ranges::any_of(inExcluded, [&](const PitchArea& area) {
            return area.Contains(point) || point.x == area.min.x || point.x == area.max.x ||
                   point.y == area.min.y || point.y == area.max.y;
        });
    };
    FixVec2 point;
    do {
        Fix x = draw(inArea.min.x, inArea.max.x);
        point = {x, draw(inArea.min.y, inArea.max.y)};
        // Clamping comes before the test because it can move a point onto an excluded edge, as
        // from x = -0.05 to 0.
        if (inClamp) point = ClampPositionsToPitch(point);
    } while (isExcluded(point));
    return point;
}
