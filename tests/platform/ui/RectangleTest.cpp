/*
 * Checks where rectangles end up, given their anchors, pivot, offset and size. The fixture sets a
 * screen of 540 by 960 device pixels, on which the canvas keeps 1080 by 1920 units at scale 0.5.
 * Offsets and sizes are set in these units, while Corners gives device pixels. Results are read
 * right after the setters, without a step of the world.
 */
#include "platform/ui/Rectangle.h"

#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"

#include <gtest/gtest.h>

namespace {

class RectangleTest : public testing::Test {
protected:
    RectangleTest() {
        Canvas::SetScreen({540, 960});
        screen.Add<Canvas>();
    }
    // The screen size is static, so it has to be put back for the tests that follow.
    ~RectangleTest() override { Canvas::SetScreen({1080, 1920}); }

    Rectangle& AddBelow(Object& inParent) { return Rectangle::Of(inParent.AddChild("child")); }

    World world;
    Object& screen = world.LoadNow("Test").AddRoot("screen");
    Rectangle& canvas = Rectangle::Of(screen);
};

using Corners = std::array<glm::vec2, 4>;

}

TEST_F(RectangleTest, PlacesFollowAnchorsAtOnce) {
    EXPECT_EQ(canvas.Size(), glm::vec2(1080, 1920));
    EXPECT_EQ(canvas.Scale(), glm::vec2(0.5f));

    struct Case {
        const char* name;
        glm::vec2 anchorMin, anchorMax, pivot, offset, delta;
        Area expected; // device pixels
    };
    // The first row in numbers: from the anchor (0, 1920) the offset leads to (20, 1880), the
    // upper left corner of a box of 100 by 60. Its lower left corner (20, 1820) is halved to (10,
    // 910).
    const Case cases[] = {
        {"pinned to a corner by its own",
         {0, 1},
         {0, 1},
         {0, 1},
         {20, -40},
         {100, 60},
         {{10, 910}, {60, 940}}},
        {"its pivot on the anchor", {1, 0}, {1, 0}, {0.5f, 0.5f}, {0, 0}, {100, 60}, {{515, -15}, {565, 15}}},
        {"grows with the parent", {0, 0}, {1, 1}, {0.5f, 0.5f}, {0, 10}, {-40, -20}, {{10, 10}, {530, 960}}},
        {"along the top", {0, 1}, {1, 1}, {0.5f, 1}, {0, 0}, {0, 128}, {{0, 896}, {540, 960}}},
    };
    // On a hidden object as well.
    Rectangle& child = AddBelow(screen);
    child.GetObject().SetActive(false);
    for (const Case& row : cases) {
        SCOPED_TRACE(row.name);
        child.SetAnchors(row.anchorMin, row.anchorMax);
        child.SetPivot(row.pivot);
        child.SetOffset(row.offset);
        child.SetSizeDelta(row.delta);
        EXPECT_EQ(child.Corners()[0], row.expected.min);
        EXPECT_EQ(child.Corners()[2], row.expected.max);
        EXPECT_EQ(child.OffsetMax() - child.OffsetMin(), row.delta);
    }
}

TEST_F(RectangleTest, WhatMovesTakesItsContentAlong) {
    Rectangle& outer = AddBelow(screen);
    outer.SetSize({200, 100});
    // An object without a rectangle in between doesn't count.
    Rectangle& inner = AddBelow(outer.GetObject().AddChild("plain"));
    // The gaps are left, top, right and bottom: 200 - 10 - 30 = 160 and 100 - 20 - 40 = 40.
    inner.Fill({10, 20, 30, 40});
    EXPECT_EQ(inner.Size(), glm::vec2(160, 40));
    EXPECT_EQ(inner.Corners()[0], glm::vec2(270 - 45, 480 - 5));

    inner.hasMoved = false;
    outer.SetPosition({100, 100});
    EXPECT_TRUE(inner.hasMoved);
    EXPECT_EQ(inner.Corners()[0], glm::vec2(55, 95));
    outer.SetAngle(90);
    outer.SetScale({2, 2});
    // The corner was (-45, -5) away from outer's position. Doubled and turned 90 degrees to the
    // left that is (10, -90), hence (110, 10).
    EXPECT_NEAR(inner.Corners()[0].x, 110, 0.001f);
    EXPECT_NEAR(inner.Corners()[0].y, 10, 0.001f);
    // In inner's own units the same point is half its size, 160 by 40, away from its middle.
    glm::vec2 there = inner.PointFromWorld({110, 10});
    EXPECT_NEAR(there.x, -80, 0.001f);
    EXPECT_NEAR(there.y, -20, 0.001f);
}
