#include "match/base/FixFunctions.h"
#include "match/base/FixMath.h"

#include <gtest/gtest.h>

#include <cmath>

// Nearly all of this is checked while the tests are built: the raw values decide every frame of every match.
namespace {

constexpr Fix Raw(int32_t inRaw) { return Fix::FromRaw(inRaw); }

constexpr Fix step = Fix::Epsilon;

static_assert(step * 0.5 == step && -step * 0.5 == 0, "half a step goes up");
static_assert(Fix(1) / 3 == Raw(21845) && Fix(-1) / 3 == Raw(-21845));
static_assert(step / 2 == step && -step / 2 == 0);
static_assert(Fix(1) / 0 == 0 && Fix(0) / 0 == 0);
static_assert(Fix::MaxValue + step == Fix::MinValue && -Fix::MinValue == Fix::MinValue);
static_assert(Fix(40000) == Fix::FromFloat(40000.0f), "too large wraps around");
static_assert(Raw(-98304).ToInt() == -1 && (-step).ToInt() == 0);

static_assert(Fix(0.01) == Raw(655) && Fix(0.05) == Raw(3277) && Fix(0.35) == Raw(22938));
static_assert(Fix(0.7) == Raw(45875) && Fix(1.2) == Raw(78643) && Fix(-0.2) == Raw(-13107));

using namespace FixMath;

static_assert(radToDeg == Raw(3754936) && degToRad == Raw(1144));
static_assert(Round(-0.5) == 0 && Round(0.5) == 1 && Round(-1.5) == -1);
static_assert(Clamp(4, 5, 3) == 5 && Clamp(6, 5, 3) == 3);
static_assert(Lerp(0, 10, 2) == 10 && LerpFast(0, 10, 2) == 20 && Lerp(7, 10, Raw(-5)) == 7);

static_assert(Sqrt(2) == Raw(92682) && Sqrt(step) == Raw(256) && Sqrt(0) == 0);
static_assert(Sqrt(Fix::MaxValue) == Raw(11863283));

static_assert(Sin(30) == 0.5 && Cos(60) == 0.5 && Sin(-30) == -0.5 && Cos(180) == -1);
static_assert(Sin(45) == Raw(46341) && Cos(0.1) == 1 && Sin(0.25) == Raw(286));

static_assert(Atan2(0, 0) == 0 && Atan2(0, -1) == 180 && Atan2(-1, 0) == -90 && Atan2(1, 1) == Raw(2967733));
static_assert(Atan2(1, -1) == Raw(8828747) && Atan2(-1, -1) == Raw(-8828747));
static_assert(Atan2(-step, -1) == Raw(-11796423));
static_assert(Asin(0.5) == Raw(1969370) && Asin(1) == 90 && Acos(1) == 0 && Acos(-1) == 180);

static_assert(Pow(2, 3) == 8 && Pow(2, -1) == 0.5 && Pow(-0.5, 2) == 0.25 && Pow(0, 2) == 0);
static_assert(Pow(2, 0.5) == Raw(92682));
static_assert(Log(E) == Raw(65535) && Log10(100) == Raw(131070) && Log(81, 3) == Raw(262144));
static_assert(Mix(-1, 1, 2) == -1.5 && Mix(3, 1, 0) == 3 && Ratio(1, 3) == Raw(21845));
static_assert(Cross(FixVec2(1, 0), FixVec2(0, 1)) == 1 && Dot({1, 2, 3}, {4, 5, 6}) == 32);
static_assert(Cross(FixVec3(1, 0, 0), FixVec3(0, 1, 0)) == FixVec3(0, 0, 1));
static_assert(Normalize({0, 0, 5}) == FixVec3() && Normalize({3, 4, 0}).x == Raw(39322));
static_assert(Log2(8) == 3 && Log2(0.5) == -1 && Log2(3) == Raw(103872));

static_assert(FixVec2(3, 4).Magnitude() == 5 && FixVec2(1, 1).Magnitude() == Raw(92682));
static_assert(FixVec2(step, 0).Magnitude() == step);
static_assert(FixVec2(300, 0).Magnitude() == 256 && FixVec2(255.9, 0).Magnitude() == Raw(16770662));
static_assert(FixVec2(3, 4).Normalized() == FixVec2(Raw(39322), Raw(52429)));
static_assert(FixVec2().Normalized() == FixVec2());
static_assert(FixVec2::PitchDistance({0, 0}, {1, 0}) == Raw(101195));
static_assert(FixVec2::PitchDistance({0, 0}, {0, 1}) == 1);
static_assert(FixVec2::MoveTowards({0, 0}, {3, 4}, 5) == FixVec2(3, 4));
static_assert(FixVec2::Angle({0, 0}, {1, 0}) == 0 && FixVec2::SignedAngle({1, 0}, {-1, 0}) == 0);
static_assert(FixVec2::SignedAngle({1, 0}, {0, -1}) == -90);
static_assert(FixVec2::Lerp({1, 2}, {3, 4}, 2) == FixVec2(3, 4) &&
              FixVec2::Lerp({1, 2}, {3, 4}, -1) == FixVec2(1, 2));
static_assert(FixVec2::Reflect({1, -1}, {0, 1}) == FixVec2(1, 1));
static_assert(FixVec2::Perpendicular({1, 0}) == FixVec2(0, 1));
static_assert(FixVec3(0, 0, 5).Magnitude() == 0 && FixVec3(0, 3, 4).Magnitude() == 5);

TEST(FixTest, FloatsThatDoNotFit) {
    EXPECT_THROW(Fix::FromFloat(3e9f), std::overflow_error);
    EXPECT_THROW(Fix::FromFloat(std::nan("")), std::overflow_error);
}

TEST(FixTest, RootOfTheProcessor) {
    // Around whole roots, where a rounded root would be one too large.
    for (uint64_t root :
         {1ull, 2ull, 3ull, 46341ull, 11863283ull, (1ull << 25) - 1, 1ull << 25, 1ull << 31}) {
        uint64_t cap = 1ull << 25;
        EXPECT_EQ(SqrtULong(root * root), std::min(root, cap)) << root;
        EXPECT_EQ(SqrtULong(root * root - 1), std::min(root - 1, cap)) << root;
        EXPECT_EQ(SqrtULong(root * root + 1), std::min(root, cap)) << root;
    }
}

TEST(FixTest, Text) {
    EXPECT_EQ(Fix(-1.5).ToText(), "-1.5");
    EXPECT_EQ((-step).ToText(), "-0.000015");
    EXPECT_EQ(Fix(45).ToText(), "45");
}

}
