/*
 * Draws small scenes into an offscreen picture and checks the colour of single pixels, so the
 * whole way from the object tree to the drawn image is covered. The fixture builds a screen with
 * two pictures that fill it, and the tests rearrange, cover or replace them. At steps the world,
 * draws and reads the picture back, so a change made before it shows in its result.
 */
#include "platform/ui/Interface.h"

#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "platform/ui/Canvas.h"
#include "platform/ui/Image.h"
#include "tests/platform/ui/WrittenContent.h"

#include <gtest/gtest.h>

namespace {

constexpr Colour red{1, 0, 0, 1}, green{0, 1, 0, 1};

// A small phone, a tenth of a pixel to a layout unit, with a red picture all over it and a green one on top.
class InterfaceTest : public testing::Test {
protected:
    InterfaceTest() {
        Clock::StepByHand(DateTime(2026, 1, 1));
        Screen::Get().background = {0, 0, 0, 1};
        mScreen.Add<Canvas>();
        mBack.Add<Image>().SetColour(red);
        Rectangle::Of(mBack).Fill();
        mFront.Add<Image>().SetColour(green);
        Rectangle::Of(mFront).Fill();
    }
    ~InterfaceTest() override {
        // The screen size is shared by all canvases and would otherwise reach the tests that run
        // later.
        Canvas::SetScreen({1080, 1920});
        Clock::Reset();
    }

    // From the lower left corner, in layout units; red in the lowest byte.
    uint32_t At(float inX, float inY) {
        mWorld.Step();
        Screen::Get().Draw(); // the host postpones drawing when a frame is late
        Picture picture = Screen::Get().Read();
        // Rows of the picture count from the top, so y is turned round: the place 560, 960 is
        // column 56 in row 192 - 1 - 96 = 95. The mask takes off the highest byte, so expected
        // colours have zero there.
        int x = static_cast<int>(inX / 10), y = picture.height - 1 - static_cast<int>(inY / 10);
        return picture.pixels.at(static_cast<size_t>(y * picture.width + x)) & 0xFFFFFF;
    }

    World mWorld;
    Scene& mScene = mWorld.LoadNow("Test");
    Object& mScreen = mScene.AddRoot("screen");
    Object& mBack = mScreen.AddChild("back");
    Object& mFront = mScreen.AddChild("front");
    Host mHost{mWorld, {.size = {108, 192}, .isOffscreen = true}};
    Interface mInterface{mWorld};
};

}

TEST_F(InterfaceTest, WhatIsSeenFollowsTheTree) {
    // Half of 255 is 127.5, so the green on top comes out as 0x80 and the red below as 0x7F.
    constexpr uint32_t seesRed = 0x0000FF, seesGreen = 0x00FF00, seesBoth = 0x00807F, seesNothing = 0;
    struct Case {
        const char* name;
        std::function<void()> change;
        uint32_t middle, corner;
    };
    // Each row changes what the rows before it have left, so their order matters and none can be
    // run alone. The changes run in the loop, not while the table is built.
    const Case cases[] = {
        {"the last child lies on top", [] {}, seesGreen, seesGreen},
        {"half of it lets the other through", [&] { mFront.Add<OpacityGroup>().SetOpacity(0.5f); }, seesBoth,
         seesBoth},
        {"a part of it",
         [&] {
             mFront.Get<OpacityGroup>().SetOpacity(1);
             Rectangle::Of(mFront).Fill({200, 200, 200, 200});
         },
         seesGreen, seesRed},
        {"cut to its parent",
         [&] {
             // The back picture now reaches from 300 to 780 across, and the front one from 300 -
             // 300 = 0 to its middle, 540. Uncut, the front would cover the corner in green; the
             // middle is read at 560, just beside it.
             mBack.Add<ClipRectangle>();
             Rectangle::Of(mBack).Fill({300, 300, 300, 300});
             mFront.SetParent(mBack);
             Rectangle::Of(mFront).SetAnchors({0, 0}, {0.5f, 1});
             Rectangle::Of(mFront).SetOffsets({-300, -300}, {0, 300});
         },
         seesRed, seesNothing},
        {"hidden", [&] { mBack.SetActive(false); }, seesNothing, seesNothing},
        {"shown on a canvas that is off",
         [&] {
             mBack.SetActive(true);
             mScreen.Get<Canvas>().SetEnabled(false);
         },
         seesNothing, seesNothing},
        {"a part with an order of its own needs its canvas too", [&] { mBack.Add<Canvas>().SetOrder(5); },
         seesNothing, seesNothing},
        {"and is shown with it", [&] { mScreen.Get<Canvas>().SetEnabled(true); }, seesRed, seesNothing},
    };
    for (const Case& row : cases) {
        SCOPED_TRACE(row.name);
        row.change();
        // Just right of the middle
        EXPECT_EQ(At(560, 960), row.middle);
        EXPECT_EQ(At(10, 10), row.corner);
    }
}

TEST_F(InterfaceTest, APictureThatCoversItsPlaceIsCutAtItsSides) {
    constexpr uint32_t white = 0xFFFFFFFF, blue = 0xFFFF0000;
    WrittenContent content;
    // The order lifts this screen above that of the fixture, whose green picture fills everything.
    content.Write("scenes/Wide", R"(<screen order="1"><image covers="true"/></screen>)");
    auto& image = mWorld.LoadNow("Wide").Root(0).FindChild("image")->Get<Image>();
    // To cover 1080 x 1920, the picture is enlarged 1920 times to a width of 7680. The visible
    // middle runs from 3300 to 4380, which is 1.72 to 2.28 in its own pixels, so both white ends
    // are cut off.
    image.SetPicture(Sprite("wide", Picture{4, 1, {white, blue, blue, white}}));
    for (glm::vec2 place : {glm::vec2(10, 10), glm::vec2(540, 960), glm::vec2(1070, 1910)})
        EXPECT_EQ(At(place.x, place.y), blue & 0xFFFFFF);
}

TEST_F(InterfaceTest, CanvasesLieInTheWorld) {
    // Takes the two pictures with it, as they would hide the world. mBack and mFront can't be used
    // after this.
    mScreen.DestroyNow();
    auto& camera = mScene.AddRoot("camera").Add<Camera>();
    camera.height = 20;
    camera.background = {0, 0, 0, 1};
    // Ten units wide and high, ahead of the camera and to its right, whatever screen it belongs to.
    Object& screen = mScene.AddRoot("screen");
    screen.Add<Canvas>();
    Object& board = screen.AddChild("board");
    board.GetTransform().position = {5, 0, 10};
    board.GetTransform().scale = glm::vec3(0.1f);
    // A hundred units at a scale of 0.1 are ten in the world. Around the middle at x = 5 they
    // reach from 0 to 10, so the left edge falls on the middle of the screen, at 540.
    Rectangle::Of(board).SetSize({100, 100});
    board.Add<Canvas>().SetSpace(Canvas::Space::World);
    board.AddChild("paper").Add<Image>().SetColour(green);
    Rectangle::Of(*board.FindChild("paper")).Fill();
    EXPECT_EQ(At(540 + 300, 960), 0x00FF00u);
    EXPECT_EQ(At(540 - 100, 960), 0u);
}
