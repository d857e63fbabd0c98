/*
 * Draws small scenes into an offscreen 64 x 64 window and compares single pixels with the colours
 * they should have. The fixture owns the world, the host and the subscription that paints. A test
 * hands a paint function to Draw, which renders one frame and reads it back, and At then looks up
 * pixels in that copy. Textured rectangles are the material for checking clips, masks, blending,
 * render targets and how the atlas uses its room. The last two tests draw nothing: they check how
 * pictures are loaded, encoded and refused.
 */
#include "platform/base/Files.h"
#include "platform/device/Host.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace {

// Packed colours hold alpha in the top byte, then blue, green and red, so 0xFF0000FF is opaque
// red.
constexpr Colour32 ink = 0xFF1C2314, paper = 0xFFE4F1F7, amber = 0xFF33B2F2;

// A small window that nobody sees.
class DrawTest : public testing::Test {
protected:
    static constexpr int side = 64;

    // Draws one frame and keeps its picture.
    void Draw(std::function<void(Painter&)> inPaint) {
        // Assigning to the member replaces the subscription of an earlier Draw, so one test can
        // draw many frames with different functions.
        mPainting = mScreen.onPaint.Listen(std::move(inPaint));
        mScreen.Draw();
        mPicture = mScreen.Read();
    }
    // Counted from the bottom left, as in all drawing.
    uint32_t At(int inX, int inY) const {
        // Rows are stored from the top, so y is turned over: At(10, 21) reads index (64 - 1 - 21)
        // * 64 + 10 = 2698.
        return mPicture.pixels.at(static_cast<size_t>((mPicture.height - 1 - inY) * mPicture.width + inX));
    }
    void Rectangle(Painter& inPainter, const Atlas::Place& inPicture, glm::vec4 inPlace, Colour32 inColour) {
        // The place is x, y, width and height, not two corners: {10, 20, 2, 2} ends at (12, 22)
        // and covers the pixels 10 to 11 across and 20 to 21 up.
        glm::vec2 low(inPlace.x, inPlace.y), high = low + glm::vec2(inPlace.z, inPlace.w);
        glm::vec2 uvLow = inPicture.uvMin, uvHigh = inPicture.uvMax;
        PaintVertex corners[] = {{low, uvLow, inColour},
                                 {{low.x, high.y}, {uvLow.x, uvHigh.y}, inColour},
                                 {high, uvHigh, inColour},
                                 {{high.x, low.y}, {uvHigh.x, uvLow.y}, inColour}};
        // Two triangles share the diagonal from the low corner to the high one. The indices rely
        // on the corners going round: bottom left, top left, top right, bottom right.
        constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
        inPainter.Triangles(inPicture.texture, corners, indices);
    }

    // The order of these members matters. The host takes the world, the screen is fetched once the
    // host exists, and the subscription, being last, is destroyed first.
    World mWorld;
    Host mHost{mWorld, {.size = {side, side}, .isOffscreen = true}};
    Screen& mScreen = Screen::Get();
    Picture mPicture;
    Subscription mPainting;
};

TEST_F(DrawTest, ElementsCoverExactlyTheirPixels) {
    // Four pixels of different colours, drawn at their own size, come out as they are.
    Picture four{2, 2, {0xFF0000FF, 0xFF00FF00, 0xFFFF0000, 0x80FFFFFF}};
    mScreen.background = {0, 0, 0, 1};
    Draw([&](Painter& painter) {
        // The first row of a picture is its top, so the first pixel is expected at (10, 21) and
        // the third one below it at (10, 20).
        Rectangle(painter, mScreen.GetAtlas().Get("four", [&] { return four; }), {10, 20, 2, 2}, 0xFFFFFFFF);
        Rectangle(painter, mScreen.GetAtlas().White(), {0, 0, 3, 1}, amber);
    });
    EXPECT_EQ(At(10, 21), 0xFF0000FF);
    EXPECT_EQ(At(11, 21), 0xFF00FF00);
    EXPECT_EQ(At(10, 20), 0xFFFF0000);
    // White with alpha 0x80 over black gives 255 * 128 / 255 = 128 in each colour, while the frame
    // itself stays opaque.
    EXPECT_EQ(At(11, 20), 0xFF808080);
    // The neighbours to the right and above must stay background; a picture shifted or blurred by
    // part of a pixel would show here.
    EXPECT_EQ(At(12, 20), 0xFF000000);
    EXPECT_EQ(At(10, 22), 0xFF000000);
    EXPECT_EQ(At(2, 0), amber);
    EXPECT_EQ(At(3, 0), 0xFF000000);
    EXPECT_EQ(At(2, 1), 0xFF000000);
}

TEST_F(DrawTest, ClipsAndMasksCutAndEnd) {
    // Opaque on the left, half on the right.
    Texture mask(Picture{2, 1, {0xFFFFFFFF, 0x80FFFFFF}}, {.isSmooth = false});
    // The mask lives on the stack, so the shared pointer gets a deleter that does nothing. It must
    // not be used after this test returns.
    std::shared_ptr<Texture> shared(&mask, [](Texture*) {});
    Picture stripes{4, 1, {0xFF0000FF, 0xFF00FF00, 0xFFFF0000, 0xFF00FFFF}};
    mScreen.background = {0, 0, 0, 1};
    Draw([&](Painter& painter) {
        Atlas& atlas = mScreen.GetAtlas();
        // This clip leaves x 2 to 21 and y 0 to 3. The next one alone would leave x 0 to 3 and y 0
        // to 9, so together they leave x 2 to 3 and y 0 to 3.
        painter.PushClip({2, 0, 20, 4});
        painter.PushClip({0, 0, 4, 10});
        // Each stripe is one pixel wide, from x = 1 to x = 4. Clipping must drop the first and
        // last stripe, not squeeze four into the room of two.
        Rectangle(painter, atlas.Get("stripes", [&] { return stripes; }), {1, 0, 4, 8}, 0xFFFFFFFF);
        painter.Pop();
        // Drawn after one Pop, so the outer clip still holds: of x 20 to 29 just 20 and 21 remain.
        Rectangle(painter, atlas.White(), {20, 0, 10, 1}, 0xFFFFFFFF);
        painter.Pop();

        // The outer mask is opaque at x 10 to 11 and half at 12 to 13; the inner one is opaque at
        // 12 to 13 and half at 14 to 15. Masks multiply, so at x = 12 white comes out as 1 * 0.5,
        // or 0x80.
        painter.PushMask(shared, {10, 10, 4, 4}, {0, 0, 1, 1});
        painter.PushMask(shared, {12, 10, 4, 4}, {0, 0, 1, 1});
        Rectangle(painter, atlas.White(), {0, 0, 64, 64}, 0xFFFFFFFF);
        painter.Pop();
        // With the inner mask popped, x = 10 in this row is white again. It was black under both
        // masks, as it lies outside the inner one.
        Rectangle(painter, atlas.White(), {0, 13, 64, 1}, 0xFFFFFFFF);
        painter.Pop();
        Rectangle(painter, atlas.White(), {40, 40, 1, 1}, 0xFFFFFFFF);
    });
    struct Case {
        const char* what;
        int x, y;
        uint32_t colour;
    };
    for (const Case& each : std::initializer_list<Case>{
             {"left of the outer clip", 1, 0, 0xFF000000},
             {"a cut picture keeps its pixels in place", 2, 0, 0xFF00FF00},
             {"the last inside both clips", 3, 3, 0xFFFF0000},
             {"right of the inner clip", 4, 0, 0xFF000000},
             {"above the outer clip", 3, 4, 0xFF000000},
             {"the inner clip has ended", 21, 0, 0xFFFFFFFF},
             {"the outer clip cuts on", 22, 0, 0xFF000000},
             {"outside the inner mask", 11, 11, 0xFF000000},
             {"in the opaque part of the inner, the half one of the outer mask", 12, 11, 0xFF808080},
             {"outside the outer mask", 14, 11, 0xFF000000},
             {"the inner mask has ended", 10, 13, 0xFFFFFFFF},
             {"all masks have ended", 40, 40, 0xFFFFFFFF},
         })
        EXPECT_EQ(At(each.x, each.y), each.colour) << each.what;
}

TEST_F(DrawTest, EnlargedEdgesHaveNoFringe) {
    // Invisible pixels are often black in a file, and must not show when pixels are blended.
    mScreen.background = {1, 1, 1, 1};
    Draw([&](Painter& painter) {
        // The two pixels are stretched to 32 columns each and blend between their centres. If
        // colour and alpha were blended separately, the middle would be half grey at half opacity,
        // about 0xBF over the white background.
        auto& edge = mScreen.GetAtlas().Get("edge", [] { return Picture{2, 1, {0xFFFFFFFF, 0x00000000}}; });
        Rectangle(painter, edge, {0, 0, 64, 64}, 0xFFFFFFFF);
    });
    for (int x = 0; x < side; x++)
        EXPECT_GE(At(x, 32), 0xFFFEFEFE) << x;
}

TEST_F(DrawTest, TargetsGiveBackWhatWasDrawn) {
    RenderTarget target(4, 4);
    // Keeps the three colour bytes and replaces alpha, which gives 0x8033B2F2.
    constexpr Colour32 halfAmber = (amber & 0xFFFFFF) | 0x80000000;
    BatchPainter painter;
    // The painter begins and finishes between the target's own Begin and Finish, so that its
    // triangles land in the target; the picture is read once both are done.
    target.Begin();
    painter.Begin(4, 4);
    Rectangle(painter, mScreen.GetAtlas().White(), {0, 0, 4, 2}, halfAmber);
    painter.Finish();
    target.Finish();
    Picture picture = target.Read();
    // The rectangle fills the lower two of four rows, so the top left pixel was never drawn on and
    // must be fully transparent.
    EXPECT_EQ(picture.pixels.front(), 0u) << "top left";
    // Colours come back without alpha multiplied in: red has to be near 0xF2, not near 0x79, its
    // half. One step of rounding is allowed in each channel.
    for (int shift = 0; shift < 32; shift += 8)
        EXPECT_NEAR(picture.pixels.back() >> shift & 255, halfAmber >> shift & 255, 1) << "bottom right";

    // Shown on the screen it looks as if drawn there.
    mScreen.background = {0, 0, 0, 1};
    Draw([&](Painter& painter) {
        // A place made by hand, with the whole texture as its picture. The same colour is drawn
        // directly at x = 8 to compare with.
        Rectangle(painter, {target.GetTexture(), {0, 0}, {1, 1}}, {0, 0, 4, 4}, 0xFFFFFFFF);
        Rectangle(painter, mScreen.GetAtlas().White(), {8, 0, 4, 2}, halfAmber);
    });
    EXPECT_EQ(At(1, 1), At(9, 1));
    EXPECT_EQ(At(1, 3), 0xFF000000);
}

TEST_F(DrawTest, AtlasHoldsWhatIsShownAndMakesRoom) {
    // 300 different pictures of 200 x 200 pixels pass by, 20 at a time; 100 fill a texture.
    Atlas& atlas = mScreen.GetAtlas();
    int made = 0;
    for (int frame = 0; frame < 300; frame++) {
        Draw([&](Painter& painter) {
            for (int i = frame; i < frame + 20; i++) {
                // The factor spreads the colours so that neighbours differ. The largest number is
                // 299 + 19 = 318, and 318 * 7919 = 2,518,242 stays below the alpha byte.
                uint32_t colour = 0xFF000000 | static_cast<uint32_t>(i) * 7919;
                auto& place = atlas.Get(std::to_string(i), [&] {
                    // Counts how often the atlas asks for a picture to be made. A picture it still
                    // holds must not be asked for again.
                    made++;
                    return Picture{200, 200, std::vector<uint32_t>(200 * 200, colour)};
                });
                Rectangle(painter, place, {static_cast<float>(i - frame), 0, 1, 1}, 0xFFFFFFFF);
            }
        });
        for (int i = 0; i < 20; i++)
            ASSERT_EQ(At(i, 0), 0xFF000000 | static_cast<uint32_t>(frame + i) * 7919) << frame;
        ASSERT_LE(atlas.TextureCount(), 2u);
    }
    // The frames ask 6,000 times for 319 different pictures, so this leaves room for 81 that are
    // made a second time.
    EXPECT_LE(made, 400) << "pictures in use are kept";
}

// An icon that comes out a pixel too high isn't made narrower: it would be stretched to fill its place.
TEST_F(DrawTest, FlatIconsFillTheirPlace) {
    std::string path = std::filesystem::temp_directory_path() / "flat.svg";
    ASSERT_TRUE(
        Files::Replace(path, AsBytes(R"(<svg xmlns="http://www.w3.org/2000/svg" viewBox="0 0 1105 180">)"
                                     R"(<path d="M0 0H1105V180H0z" fill="#FFFFFF"/></svg>)")));
    Picture picture = LoadPicture(path, {88, 13});
    EXPECT_EQ(picture.width, 80);
    EXPECT_EQ(picture.height, 13);
}

TEST_F(DrawTest, ForeignPicturesAreChecked) {
    // Includes a half transparent and a fully transparent pixel, since the round trip must keep
    // alpha exactly.
    Picture picture{3, 2, {0xFF0000FF, 0x8000FF00, 0, ink, paper, amber}};
    Bytes file = EncodePng(picture);
    auto decoded = DecodePicture(file);
    ASSERT_TRUE(decoded);
    EXPECT_EQ(decoded->width, 3);
    EXPECT_EQ(decoded->pixels, picture.pixels);

    Bytes cut(file.begin(), file.begin() + static_cast<std::ptrdiff_t>(file.size() / 2));
    EXPECT_FALSE(DecodePicture(cut));
    Bytes huge = file;
    // A PNG begins with 8 bytes of signature, then 4 of length and 4 of type, so the width starts
    // at byte 16, highest byte first. The width of 3 turns into 268,435,459.
    huge[16] = 0x10; // the first byte of the width
    EXPECT_FALSE(DecodePicture(huge));
    EXPECT_FALSE(DecodePicture({}));
    // A JPEG of 65,535 x 65,535 pixels, as its head claims.
    const uint8_t vast[] = {0xFF, 0xD8, 0xFF, 0xE0, 0,    4,    0,    0, 0xFF, 0xC0,
                            0,    17,   8,    0xFF, 0xFF, 0xFF, 0xFF, 3, 0,    0};
    // At four bytes a pixel this would need about 17 GB, so the picture has to be refused, not
    // given room first.
    EXPECT_FALSE(DecodePicture(vast));
}

}
