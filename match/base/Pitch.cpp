/*
 * Draws random points in a rectangle or on a circle, and tells whether a point lies in the zones
 * where a team or its goalkeeper plays the ball. A zone is a list of areas laid out from the goal
 * at x = 0, and one area that contains the point is enough. For the other goal the same lists are
 * mirrored during the test.
 */
#include "match/base/Pitch.h"

#include "match/base/MatchRandom.h"

namespace Pitch {

namespace {

using Zone = std::span<const PitchArea>;

constexpr PitchArea wingPassingZones[] = {{0, 0, 0.4f, 0.2f}, {0, 0.8f, 0.4f, 0.2f}, {0, 0.4f, 0.2f, 0.2f}};
constexpr PitchArea troughTheMiddlePassingZones[] = {{0, 0.4f, 0.6f, 0.2f}};
constexpr PitchArea intoTheBoxPassingZones[] = {{0, 0.4f, 0.15f, 0.2f}, {0.15f, 0.15f, 0.15f, 0.7f}};

constexpr PitchArea GK_ShortDistribution[] = {
    {0, 0, 0.5f, 0.3f}, {0, 0.7f, 0.5f, 0.3f}, {0, 0.3f, 0.3f, 0.4f}};
constexpr PitchArea GK_OutWideDistribution[] = {{0.3f, 0, 0.6f, 0.3f}, {0.3f, 0.7f, 0.6f, 0.3f}};
constexpr PitchArea GK_TroughTheMiddleDistribution[] = {{0.2f, 0.3f, 0.6f, 0.4f}};
constexpr PitchArea GK_LongDistribution[] = {
    {0.4f, 0, 0.5f, 0.3f}, {0.4f, 0.7f, 0.5f, 0.3f}, {0.4f, 0.3f, 0.5f, 0.4f}};

bool IsInZone(FixVec2 inPoint, Zone inZone, bool inMirrored) {
    return std::ranges::any_of(inZone, [&](const PitchArea& inArea) {
        // Mirroring turns only x, which is enough because the zones are symmetrical across the
        // pitch. Upper edges stay outside: x = 0 is inside an area from 0 to 0.4, but x = 1 is
        // outside its mirror image.
        return inMirrored ? inArea.Mirrored().Contains(inPoint) : inArea.Contains(inPoint);
    });
}

Zone GetPassingZone(PassZone inZone) {
    switch (inZone) {
    // Box and Middle have each other's zones: matches are tuned with that.
    case PassZone::Wings:
        return wingPassingZones;
    case PassZone::Box:
        return troughTheMiddlePassingZones;
    case PassZone::Middle:
        return intoTheBoxPassingZones;
    }
    throw std::invalid_argument("There is no such passing zone");
}

Zone GetGKPassingZone(int inPlaystyle) {
    switch (inPlaystyle) {
    case 1:
        return GK_OutWideDistribution;
    case 3:
        return GK_TroughTheMiddleDistribution;
    case 5:
        return GK_LongDistribution;
    default:
        // Playing styles without a case of their own, unknown numbers included, play it short.
        return GK_ShortDistribution;
    }
}

}

FixVec2 GetRandomPointInsideRect(const PitchArea& inArea, MatchRandom& inRandom) {
    // In single precision, as the areas are; draws are never above 1.
    auto draw = [&](float inLow, float inHigh) {
        return inLow + (inHigh - inLow) * static_cast<float>(inRandom.NextDouble());
    };
    // x takes the first draw and y the second; swapped, the same seed would give other points.
    float x = draw(inArea.x, inArea.x + inArea.width);
    float y = draw(inArea.y, inArea.y + inArea.height);
    return FixVec2::FromFloat(x, y);
}

FixVec2 GetRandomPointAroundCircle(Fix inRadius, FixVec2 inCenter, MatchRandom& inRandom) {
    // A draw of 0.25 is a quarter turn, which puts the point at the centre's x and one radius
    // above its y.
    Fix angle = FixMath::LerpFast(0, FixMath::PI * 2, inRandom.GetRandom01());
    return ClampPositionsToPitch(
        {FixMath::RadCos(angle) * inRadius + inCenter.x, FixMath::RadSin(angle) * inRadius + inCenter.y});
}

bool IsInPassingZone(FixVec2 inPoint, PassZone inZone, bool inInverted) {
    // A side that is not inverted attacks the goal at x = 1, so it is the one that needs the
    // mirrored zones.
    return IsInZone(inPoint, GetPassingZone(inZone), !inInverted);
}

bool IsInGKPassingZone(FixVec2 inPoint, int inPlaystyle, bool inInverted) {
    return IsInZone(inPoint, GetGKPassingZone(inPlaystyle), inInverted);
}

}
