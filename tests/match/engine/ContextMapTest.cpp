/*
 * Checks how a ContextMap spreads the wish to move in one direction over its 16 slots and adds
 * them up to a movement. GetMovement writes a single interest and reads the result. The
 * static_asserts pin raw values of openSpacePoints when compiling.
 */
#include "match/engine/ContextMap.h"
#include "match/engine/SimDesignData.h"
#include "match/engine/SteeringBehaviour.h"

#include <gtest/gtest.h>

namespace {

constexpr FixVec2 Raw(int32_t inX, int32_t inY) { return {Fix::FromRaw(inX), Fix::FromRaw(inY)}; }

static_assert(SteeringBehaviour::openSpacePoints[1] == Raw(2317, 3578));
static_assert(SteeringBehaviour::openSpacePoints[6] == Raw(0, -5060));
static_assert(SteeringBehaviour::openSpacePoints[8] == Raw(3277, 0));

FixVec2 GetMovement(Fix inAngle, Fix inAmount) {
    ContextMap map;
    map.WriteToInterestMap(inAngle, inAmount);
    return map.GetDesiredMovement();
}

TEST(ContextMapTest, SpreadsOverFiveSlots) {
    struct Case {
        Fix angle;
        std::map<int, int32_t> interest;
    } cases[] = {
        {0, {{0, 65536}, {1, 45056}, {15, 45056}, {2, 24575}, {14, 24575}}},
        {90, {{4, 65536}, {3, 45056}, {5, 45056}, {2, 24575}, {6, 24575}}},
        // Just below a full turn the far side gets less, and unevenly.
        {350, {{15, 54156}, {14, 33676}, {13, 13195}, {0, 9100}, {1, 29580}}},
    };
    // A slot spans 22.5 degrees, so 90 is slot 4. An amount of 1 is 65536 raw and shrinks as if to
    // reach 0 after 72 degrees: one slot away 1 - 22.5 / 72 = 0.6875 is left, which is 45056.
    for (const Case& test : cases) {
        FixVec2 expected;
        for (int i = 0; i < 16; i++)
            if (test.interest.contains(i))
                expected += SimDesignData::cachedDirections[i] * Fix::FromRaw(test.interest.at(i));
        EXPECT_EQ(GetMovement(test.angle, 1), expected) << test.angle.ToText();
    }
}

TEST(ContextMapTest, WhatDrawsNobody) {
    EXPECT_EQ(GetMovement(90, 0), FixVec2());
    EXPECT_EQ(GetMovement(90, -1), FixVec2());
    EXPECT_EQ(GetMovement(-1, 1), FixVec2()) << "the target is reached";

    ContextMap map;
    map.WriteToInterestMap(90, 1);
    // Twice the interest, so a plain subtraction would give a movement backwards.
    map.WriteToDangerMap(90, 2);
    EXPECT_EQ(map.GetDesiredMovement(), FixVec2()) << "danger does not push";
}

}
