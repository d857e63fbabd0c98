#include "match/base/MatchRandom.h"
#include "match/base/PitchIntersection.h"
#include "match/base/PitchPlaces.h"
#include "match/engine/SimDesignData.h"

#include <gtest/gtest.h>

namespace {

constexpr Fix Raw(int32_t inRaw) { return Fix::FromRaw(inRaw); }
constexpr FixVec2 Raw(int32_t inX, int32_t inY) { return {Raw(inX), Raw(inY)}; }

static_assert(Pitch::goalHeight == Raw(159908) && Pitch::goalPostDiameter01 == Raw(79));
static_assert(Pitch::postDiamaterCheck == Raw(9765) && Pitch::postDiamaterCheck01 == Raw(93));
static_assert(Pitch::penaltySpot == Raw(6866, 32768) && Pitch::otherPenaltySpot == Raw(58670, 32768));
static_assert(Pitch::benches[0].x == Raw(30802) && Pitch::benches[1].x == Raw(34734));

static_assert(Pitch::goal.min == Raw(-624, 29241) && Pitch::goal.max == Raw(0, 36295));
static_assert(Pitch::otherGoal.max.x == Raw(66160) && Pitch::outerPitch.max == Raw(72090, 72090));
static_assert(Pitch::goal.center == Raw(-312, 32768) && Pitch::otherGoal.center == Raw(65848, 32768));
static_assert(Pitch::goalArea.center == Raw(1716, 32768) && Pitch::otherGoalArea.center == Raw(63820, 32768));
static_assert(Pitch::halfPitch.Contains({0, 0}) && !Pitch::halfPitch.Contains({0.5, 0}));

static_assert(SimDesignData::perUpdateMinutePlayed == Raw(486));
static_assert(SimDesignData::possessionTick == Raw(1965660));
static_assert(SimDesignData::staminaUpdateThreshold == Raw(154));
static_assert(SimDesignData::cachedDirections[4] == Raw(-16, 65536));
static_assert(SimDesignData::cachedDirections[15] == Raw(60570, -25023));

TEST(PitchTest, PassingZonesAreSeenFromTheAttackedGoal) {
    FixVec2 middle = {0.5, 0.5};
    EXPECT_TRUE(Pitch::IsInPassingZone(middle, Pitch::PassZone::Box, false));
    EXPECT_FALSE(Pitch::IsInPassingZone(middle, Pitch::PassZone::Middle, false));
    EXPECT_FALSE(Pitch::IsInPassingZone({0.1, 0.1}, Pitch::PassZone::Wings, false));
    EXPECT_TRUE(Pitch::IsInPassingZone({0.1, 0.1}, Pitch::PassZone::Wings, true));

    constexpr int outWide = 1, other = 2;
    EXPECT_TRUE(Pitch::IsInGKPassingZone({0.8, 0.1}, outWide, false));
    EXPECT_FALSE(Pitch::IsInGKPassingZone({0.8, 0.1}, outWide, true));
    EXPECT_TRUE(Pitch::IsInGKPassingZone({0.1, 0.1}, other, false));
}

TEST(PitchTest, PointsAreDrawnBesideWhatIsExcluded) {
    constexpr PitchArea excluded[] = {Pitch::penaltyArea, {0.4f, 0.2f, 0.2f, 0.2f}};
    MatchRandom random(7);
    for (int i = 0; i < 200; i++) {
        FixVec2 point = Pitch::GetRandomPointInsideRect(Pitch::outerPitch, random, true, excluded);
        EXPECT_FALSE(excluded[0].Contains(point) || excluded[1].Contains(point));
        EXPECT_EQ(point, Pitch::ClampPositionsToPitch(point));
    }
}

TEST(PitchTest, SquaredDistancesThatWrapAround) {
    EXPECT_THROW(Pitch::DistanceSqrMagnitude({0, 0}, {150, 0}), std::overflow_error);
}

TEST(PitchTest, LinesCross) {
    EXPECT_EQ(Pitch::LineSegmentsIntersection({0, 0}, {1, 1}, {0, 1}, {1, 0}), FixVec2(0.5, 0.5));
    EXPECT_FALSE(Pitch::LineSegmentsIntersection({0, 0}, {1, 0}, {0, 1}, {1, 1})) << "parallel";
    EXPECT_FALSE(Pitch::LineSegmentsIntersection({0, 0}, {1, 0}, {0.5, 0}, {0.5, 1})) << "at an end";
    EXPECT_EQ(Pitch::LineSegmentsIntersection({0.5, 0.5}, {1.5, 0.5}, Pitch::pitch), FixVec2(1, 0.5));
}

TEST(PitchTest, BallMeetsPostsAndBar) {
    EXPECT_TRUE(Pitch::IsInsideCircle({0, 0.5}, Raw(655), {Raw(300), 0.5}));
    EXPECT_FALSE(Pitch::IsInsideCircle({0, 0.5}, Raw(655), {Raw(655), 0.5}));

    FixVec2 post = Pitch::goal.min + FixVec2(Raw(624), 0);
    EXPECT_EQ(Pitch::FindLineCircleIntersections(post, Raw(93), Raw(1000, 29000), Raw(-500, 29300)),
              Raw(-7, 29201));
    EXPECT_FALSE(Pitch::FindLineCircleIntersections({0.5, 0.5}, 0.1, {0.5, 0.3}, {0.51, 0.5})) << "midfield";

    EXPECT_EQ(Pitch::FindCrossBarIntersection(Pitch::goal, {0.1, 0.5}, {-0.1, 0.5}), FixVec2(0, 0.5));
    EXPECT_FALSE(Pitch::FindCrossBarIntersection(Pitch::goal, {0.1, 0.25}, {-0.1, 0.25}))
        << "beside the goal";
    EXPECT_FALSE(Pitch::FindCrossBarIntersection(Pitch::goal, Raw(100, 0), Raw(100, 9))) << "along the line";
}

TEST(PitchTest, RandomPoints) {
    MatchRandom random(7);
    for (int i = 0; i < 200; i++) {
        EXPECT_TRUE(Pitch::penaltyArea.Contains(Pitch::GetRandomPointInsideRect(Pitch::penaltyArea, random)));
        EXPECT_GE(Pitch::GetRandomPointAroundCircle(0.2, {0.5, 0.05}, random).y, 0);
    }
    EXPECT_EQ(random.SampleCount(), 600);
}

}
