/*
 * Checks the easing curves against values worked out beforehand, and their use between a start and
 * an end value.
 */
#include "ui/framework/EasingUtility.h"

#include <gtest/gtest.h>

using namespace EasingUtility;

TEST(EasingUtilityTest, Curves) {
    // Exponential and elastic curves do not quite meet their ends: InExp begins at 2 to the power
    // of -10, not at 0.
    const struct {
        Easing curve;
        float t, share;
    } cases[] = {
        {Easing::Linear, 0.3f, 0.3f},
        {Easing::InOutQuad, 0.25f, 0.125f},
        {Easing::OutInQuad, 0.25f, 0.375f},
        {Easing::OutInSin, 0.1f, 0.17553f},
        {Easing::InExp, 0, 1 / 1024.0f},
        {Easing::OutExp, 1, 1023 / 1024.0f},
        {Easing::InElastic, 0, -1 / 2048.0f},
        {Easing::OutElastic, 1, 1 + 1 / 2048.0f},
        {Easing::OutBounce, 0.5f, 0.765625f},
        {Easing::InBounce, 0.5f, 0.234375f},
        {Easing::InBack, 0.5f, -0.0876975f},
        {Easing::InOutBack, 0.25f, -0.0876975f / 2},
        {Easing::OutInExp, 0.5f, 0.5f + 1 / 2048.0f},
        {Easing::OutInElastic, 0.5f, 0.5f - 1 / 4096.0f},
    };
    for (auto& [curve, t, share] : cases)
        EXPECT_NEAR(Share(curve, t), share, 1e-5) << NameOf(curve) << " at " << t;
}

TEST(EasingUtilityTest, FromStartToEnd) {
    // Past a share of 1 the int version stops at the end value, while the vector goes on: 10 + 10
    // * 1.7 * 1.7 = 38.9.
    EXPECT_EQ(EaseByType(Easing::InQuad, 10, 20, 1.7f), 20);
    EXPECT_FLOAT_EQ(EaseByType(Easing::InQuad, glm::vec3(10), glm::vec3(20), 1.7f).x, 38.9f);
    // A curve that does not exist gives 0, not the start value.
    EXPECT_EQ(EaseByType(static_cast<Easing>(41), 10, 20, 0.5f), 0);
    EXPECT_FLOAT_EQ(InCubic(10, 20, 0.5f), 11.25f);
}
