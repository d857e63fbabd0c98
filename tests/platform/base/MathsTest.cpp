/*
 * Checks interpolation, smoothing and the reading of colours, mostly at the ends of their ranges.
 * Factors outside 0 to 1 are clamped, and equal ends must not lead to a division by zero.
 */
#include "platform/base/Maths.h"

#include "platform/base/Colour.h"

#include <gtest/gtest.h>

TEST(MathsTest, StepsStayBetweenTheirEnds) {
    EXPECT_EQ(Maths::Lerp(2, 4, 0.25f), 2.5f);
    EXPECT_EQ(Maths::Lerp(2, 4, 7), 4);
    // The ends may run downwards: (2.5 - 4) / (2 - 4) is 0.75.
    EXPECT_EQ(Maths::InverseLerp(4, 2, 2.5f), 0.75f);
    EXPECT_EQ(Maths::InverseLerp(2, 4, 1), 0);
    EXPECT_EQ(Maths::InverseLerp(3, 3, 5), 0);
    EXPECT_EQ(Maths::MoveTowards(5, 1, 1.5f), 3.5f);
    EXPECT_EQ(Maths::MoveTowards(1, 1.2f, 0.5f), 1.2f);
    EXPECT_TRUE(Maths::Approximately(0.1f + 0.2f, 0.3f));
    EXPECT_FALSE(Maths::Approximately(0, 0.01f));
    EXPECT_FALSE(Maths::Approximately(0, 1e-30f));
}

TEST(MathsTest, ASmoothedValueArrivesWithoutPassing) {
    for (float target : {10.0f, -10.0f}) {
        // The velocity is carried from call to call and must start at 0 for a new movement.
        float value = 0, velocity = 0, last = 0;
        for (int frame = 0; frame < 120; frame++) {
            value = Maths::SmoothDamp(value, target, velocity, 0.3f, 1.0f / 30);
            // Passing the target would force the value to turn back, and its size would shrink.
            EXPECT_GE(std::abs(value), std::abs(last));
            last = value;
        }
        EXPECT_NEAR(value, target, 0.001f);
    }
    float velocity = 0;
    EXPECT_EQ(Maths::SmoothDamp(3, 3, velocity, 0.3f, 0), 3);
    EXPECT_EQ(velocity, 0);
}

TEST(MathsTest, ColoursAreReadAsOnWebPages) {
    // Three or four digits are doubled, so #F00 is #FF0000. A fourth or eighth digit belongs to
    // alpha, which comes last: #ff00 is yellow and fully transparent.
    const std::pair<std::string_view, std::optional<Colour>> cases[] = {
        {"#ff0000", Colour{1, 0, 0}},  {"#F00", Colour{1, 0, 0}},
        {"#0f00", Colour{0, 1, 0, 0}}, {"#0000FF00", Colour{0, 0, 1, 0}},
        {"Yellow", Colour{1, 1, 0}},   {"#ff00", Colour{1, 1, 0, 0}},
        {"#ff000", std::nullopt},      {"#gg0000", std::nullopt},
        {"ff0000", std::nullopt},      {"", std::nullopt},
        {"#", std::nullopt},           {"#-f0000", std::nullopt},
    };
    for (auto& [text, colour] : cases)
        EXPECT_EQ(Colour::FromHtml(text), colour) << text;
    // Red lies in the lowest byte and alpha in the highest, the reverse of the written order.
    EXPECT_EQ(Colour::FromHtml("#10203040")->Packed(), 0x40302010u);
    // Parts are clamped to 0 and 1 first; 0.5 * 255 is 127.5 and rounds up to 0x80.
    EXPECT_EQ((Colour{2, -1, 0.5f, 1}.Packed()), 0xFF8000FFu);
}
