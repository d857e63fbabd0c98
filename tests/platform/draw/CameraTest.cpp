/*
 * Draws small scenes off screen and compares single pixels, covering cameras, the screen, shadows,
 * shader values, combined meshes, particles and trails. The fixture sets up a world, a host and a
 * camera with a square target of 64 pixels; tests add objects and ask At, which renders anew for
 * each question. Tests that remove the camera's target go through Screen instead. With a view of
 * 90 degrees, a point x metres aside at distance z appears at 32 + 32 * x / z, which explains
 * nearly all pixel numbers. Tests that depend on time move the clock by hand and reset it at the
 * end.
 */
#include "platform/draw/Camera.h"
#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/draw/FlatRenderer.h"
#include "platform/draw/Particles.h"
#include "platform/draw/Screen.h"
#include "platform/draw/SunShadow.h"
#include "platform/draw/Trail.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <filesystem>
#include <glm/ext/matrix_transform.hpp>
#include <gtest/gtest.h>

namespace {

// The lowest byte is red and the highest is opacity.
constexpr Colour32 red = 0xFF0000FF, green = 0xFF00FF00, blue = 0xFFFF0000, black = 0xFF000000;

// A card that lies over the middle of what the camera sees.
class Card : public FlatRenderer {
public:
    COMPONENT(Card, FlatRenderer)

    void Paint(Painter& inPainter) override {
        // All corners use the same point of a white area in the atlas, so the colour of the
        // vertices shows unchanged.
        auto& plain = Screen::Get().GetAtlas().White();
        glm::vec2 uv = plain.uvMin;
        PaintVertex corners[] = {
            {{-9, -9}, uv, blue}, {{-9, 9}, uv, blue}, {{9, 9}, uv, blue}, {{9, -9}, uv, blue}};
        constexpr uint16_t indices[] = {0, 1, 2, 0, 2, 3};
        inPainter.Triangles(plain.texture, corners, indices);
    }
};
COMPONENT_TYPE(Card)

std::shared_ptr<Mesh> MakeWall() {
    auto mesh = std::make_shared<Mesh>();
    mesh->AddBox({-1, -1, -1}, {1, 1, 1}, red);
    return mesh;
}
// Makes the wall available by name, which CopiesShowWhatTheirTemplateDoes uses instead of setting
// a mesh.
MODEL("Wall", MakeWall)

// A camera at the origin that looks north, over a black ground; all surfaces show their own colour.
class CameraTest : public testing::Test {
protected:
    static constexpr int side = 64;

    // Full white light lets surfaces show their own colour. Tests about light lower _HorizonColor,
    // and a square then turns black.
    CameraTest() {
        mCamera.fieldOfView = 90;
        mScreen.background = {0, 0, 0, 1};
        mScreen.values.Set("_AmbientColor", glm::vec4(1));
        mScreen.values.Set("_HorizonColor", glm::vec4(1));
        // A target without smoothed edges, so that single pixels can be compared.
        mCamera.target = std::make_shared<RenderTarget>(side, side, RenderTarget::Options{.hasDepth = true});
        mCamera.background = {0, 0, 0, 1};
    }

    // An upright square that faces south, towards the camera.
    MeshRenderer& AddSquare(glm::vec3 inCentre, float inHalf, Colour32 inColour) {
        auto mesh = std::make_shared<Mesh>();
        mesh->AddFace(
            {{-inHalf, -inHalf, 0}, {-inHalf, inHalf, 0}, {inHalf, inHalf, 0}, {inHalf, -inHalf, 0}},
            inColour);
        Object& object = mScene.AddRoot("square");
        object.GetTransform().position = inCentre;
        auto& renderer = object.Add<MeshRenderer>();
        renderer.SetMesh(mesh);
        renderer.materials = {"Flat"};
        return renderer;
    }

    // Renders first, so each change made since the last call is seen. It needs the camera's target
    // and can't be used once a test has set that to null.
    uint32_t At(int inX, int inY) {
        mCamera.Render();
        return mCamera.target->Read(inX, inY, 1, 1).pixels[0];
    }

    // The order of these members is needed: the host is built with the world, and the screen and
    // the camera are used after the host exists.
    World mWorld;
    Host mHost{mWorld, {.size = {side, side}, .isOffscreen = true}};
    Screen& mScreen = Screen::Get();
    Scene& mScene = mWorld.LoadNow("world");
    Camera& mCamera = mScene.AddRoot("camera").Add<Camera>();
};

// The third number of a pixel is the distance along the view. East at (10, 0, 10) gives 32 + 32 *
// 10 / 10 = 64. Looking down by 45 degrees, the point (0, -10, 10) is straight ahead at the root
// of 200, about 14.142.
TEST_F(CameraTest, TheWorldIsLeftHanded) {
    Transform& transform = mCamera.GetObject().GetTransform();
    struct Case {
        const char* what;
        glm::vec3 angles, point, pixel;
    };
    for (const Case& each : std::initializer_list<Case>{
             {"straight ahead is north", {0, 0, 0}, {0, 0, 10}, {32, 32, 10}},
             {"east is on the right", {0, 0, 0}, {10, 0, 10}, {64, 32, 10}},
             {"up is up", {0, 0, 0}, {0, 5, 10}, {32, 48, 10}},
             {"a positive yaw turns to the east", {0, 90, 0}, {10, 0, 0}, {32, 32, 10}},
             {"then south is on the right", {0, 90, 0}, {10, 0, -10}, {64, 32, 10}},
             {"a positive pitch looks down", {45, 0, 0}, {0, -10, 10}, {32, 32, 14.142f}},
         }) {
        transform.SetAngles(each.angles);
        glm::vec3 pixel = mCamera.ToScreen(each.point);
        for (int axis = 0; axis < 3; axis++)
            EXPECT_NEAR(pixel[axis], each.pixel[axis], 0.001f) << each.what;
    }
}

TEST_F(CameraTest, WhatIsNearerAndFacesTheCameraIsSeen) {
    // Covers the pixels from 16 to 48, so column 5 shows the background.
    AddSquare({0, 0, 10}, 5, green);
    EXPECT_EQ(At(32, 32), green);
    EXPECT_EQ(At(5, 32), black);

    // Covers about 26 to 38, so row 45 lies beside it but still on the green square.
    MeshRenderer& near = AddSquare({0, 0, 5}, 1, red);
    EXPECT_EQ(At(32, 32), red) << "nearer, whatever the order";
    EXPECT_EQ(At(32, 45), green) << "beside it";
    near.GetObject().GetTransform().SetAngles({0, 180, 0});
    EXPECT_EQ(At(32, 32), green) << "from behind it is not there";
    near.GetObject().GetTransform().SetAngles({0, 0, 0});
    // The mask has the bits of layers 0 to 2.
    near.layer = 3;
    mCamera.layers = 0b111;
    EXPECT_EQ(At(32, 32), green) << "a layer that the camera does not see";

    Object& card = mScene.AddRoot("card");
    card.GetTransform().position = {0, 0, 7};
    // Shrinks the card to 0.45 metres on each side of its centre, about two pixels at this
    // distance, which still covers the middle.
    card.GetTransform().scale = glm::vec3(0.05f);
    card.Add<Card>();
    EXPECT_EQ(At(32, 32), blue) << "a flat element before a mesh";
    card.GetTransform().position.z = 12;
    EXPECT_EQ(At(32, 32), green) << "behind it";
    card.Get<Card>().isOnTop = true;
    EXPECT_EQ(At(32, 32), blue) << "on top of it";
}

TEST_F(CameraTest, TheScreenShowsWhatItsCamerasSee) {
    AddSquare({0, 0, 10}, 10, green);
    mCamera.target = nullptr;
    // The right half of the screen. With the camera's own background transparent, column 31 shows
    // the red of the screen.
    mCamera.part = {0.5f, 0, 0.5f, 1};
    mCamera.background = {0, 0, 0, 0};
    mScreen.background = {1, 0, 0, 1};
    mScreen.Draw();
    Picture picture = mScreen.Read();
    EXPECT_EQ(picture.pixels[32 * side + 31], red) << "left of the camera's part";
    EXPECT_EQ(picture.pixels[32 * side + 33], green);
    EXPECT_EQ(picture.pixels[32 * side + 62], green);
}

// A still camera keeps its picture until its own settings or the light change. Changes to objects
// go unnoticed, so whoever makes them has to call Refresh, as the test on the last picture does.
TEST_F(CameraTest, AStillCameraDrawsOnceUntilItMoves) {
    MeshRenderer& square = AddSquare({0, 0, 10}, 10, green);
    mCamera.target = nullptr;
    mCamera.isStill = true;
    auto middle = [&] {
        mScreen.Draw();
        return mScreen.Read().pixels[32 * side + 32];
    };
    EXPECT_EQ(middle(), green);
    square.SetEnabled(false);
    EXPECT_EQ(middle(), green) << "it does not look again";
    // Changing the view forces a new picture, and in it the square that was switched off is gone.
    mCamera.fieldOfView = 80;
    EXPECT_EQ(middle(), black);
    square.SetEnabled(true);
    mScreen.values.Set("_HorizonColor", glm::vec4(0));
    EXPECT_EQ(middle(), black) << "in another light";
    mScreen.values.Set("_HorizonColor", glm::vec4(1));
    // Green proves that changed light alone causes a new picture, since the square had been
    // switched on before the last one.
    EXPECT_EQ(middle(), green);
}

TEST_F(CameraTest, TheScreenShowsTheWholeViewThoughDrawnInParts) {
    // Turned squares have slanted edges that run across the borders of the parts, where a shift
    // would show.
    AddSquare({-2, 3, 10}, 5, green).GetObject().GetTransform().SetAngles({20, 10, 30});
    AddSquare({3, -4, 8}, 3, red).GetObject().GetTransform().SetAngles({0, 30, 10});
    mCamera.lensShift = {0.1f, -0.05f};
    // The reference is drawn in one go with smoothed edges, to be compared with the picture that
    // the screen puts together.
    mCamera.target =
        std::make_shared<RenderTarget>(side, side, RenderTarget::Options{.hasDepth = true, .samples = 4});
    mCamera.Render();
    Picture whole = mCamera.target->Read();
    mCamera.target = nullptr;
    mScreen.Draw();
    Picture shown = mScreen.Read();
    // None of the parts may be missing, doubled or shifted.
    int different = 0;
    for (size_t i = 0; i < whole.pixels.size(); i++)
        different += whole.pixels[i] != shown.pixels[i];
    EXPECT_LE(different, 4) << "edges may round otherwise";
    // Two empty pictures would be equal too, so one pixel has to show the square.
    EXPECT_EQ(shown.pixels[32 * side + 20], green);
}

// A picture takes seven calls here: the first returns false and the six after it complete the
// green one. After Refresh six more calls still show green, and the seventh brings the new picture
// at once.
TEST_F(CameraTest, TheLastPictureStaysUntilTheNextIsWhole) {
    MeshRenderer& square = AddSquare({0, 0, 10}, 10, green);
    mCamera.target = nullptr;
    mCamera.isStill = true;
    // Outside of a frame, each call has time for one part.
    auto middleAfter = [&](int inCalls) {
        while (inCalls-- > 0)
            mScreen.DrawInTime();
        return mScreen.Read().pixels[32 * side + 32];
    };
    EXPECT_FALSE(mScreen.DrawInTime()) << "nothing to show yet";
    EXPECT_EQ(middleAfter(6), green);
    square.SetEnabled(false);
    mCamera.Refresh();
    EXPECT_EQ(middleAfter(6), green) << "not a part of the next";
    EXPECT_EQ(middleAfter(1), black);
    mCamera.fieldOfView = 80;
    // The old picture was taken with another view, so it isn't shown in the meantime, unlike after
    // a mere Refresh.
    EXPECT_FALSE(mScreen.DrawInTime()) << "a picture from elsewhere would be wrong";
}

// The sun shines to the north-east, so the shadow moves one metre east for each metre north. From
// (-4, 0, 6) it falls on the large square at (0, 0, 10), in the middle of the picture. It is two
// metres wide, so column 45, about four metres aside, stays lit.
TEST_F(CameraTest, WhatStandsInTheSunThrowsAShadow) {
    AddSquare({0, 0, 10}, 10, 0xFFFFFFFF);
    MeshRenderer& thrower = AddSquare({-4, 0, 6}, 1, 0xFFFFFFFF);
    // Without this light the sun is the sole source, and its shadow becomes fully black.
    mScreen.values.Set("_HorizonColor", glm::vec4(0));
    mScreen.values.Set("_SunColor", glm::vec4(2, 2, 2, 0));
    // Has to agree with the angles of the sun object below, as surfaces are lit by this value.
    mScreen.values.Set("_SunDirection", glm::normalize(glm::vec4(1, 0, 1, 0)));
    EXPECT_EQ(At(32, 32), 0xFFFFFFFF);
    Object& sun = mScene.AddRoot("sun");
    sun.GetTransform().SetAngles({0, 45, 0}); // to the north-east
    auto& shadow = sun.Add<SunShadow>();
    shadow.reach = 20;
    EXPECT_EQ(At(32, 32), black) << "four metres behind it and as many to the side";
    EXPECT_EQ(At(45, 32), 0xFFFFFFFF);
    // Column 11 is the thrower itself: 32 - 32 * 4 / 6 is about 10.7.
    EXPECT_EQ(At(11, 32), 0xFFFFFFFF) << "it does not shade itself";
    mScreen.values.Set("_SunColor", glm::vec4(2, 2, 2, 0.5f));
    EXPECT_NE(At(32, 32), black) << "half of the light comes from elsewhere";
    shadow.SetEnabled(false);
    EXPECT_EQ(At(32, 32), 0xFFFFFFFF);
    // Renderers marked as moving are left out of the shadow.
    thrower.moves = true;
    shadow.SetEnabled(true);
    EXPECT_EQ(At(32, 32), 0xFFFFFFFF) << "it would stay where it was";
}

// A value is looked up in the renderer first, then in its material, then in those for all. The
// squares appear around columns 16 and 48.
TEST_F(CameraTest, TheNearestValueCounts) {
    // The light on the squares is a value for all; a material or a renderer can have one of its own.
    MeshRenderer& square = AddSquare({-5, 0, 10}, 3, 0xFFFFFFFF);
    MeshRenderer& other = AddSquare({5, 0, 10}, 3, 0xFFFFFFFF);
    // A copy, so that the value set on it doesn't reach the other square, which uses "Flat" too.
    auto material = std::make_shared<Material>(*Material::Get("Flat"));
    square.SetMaterials({material});
    material->values.Set("_HorizonColor", glm::vec4(0, 1, 0, 1));
    EXPECT_EQ(At(16, 32), green);
    EXPECT_EQ(At(48, 32), 0xFFFFFFFF) << "the other has the value of all";
    mScreen.values.Clear();
    EXPECT_EQ(At(48, 32), black) << "none, if there is none for all";
    square.values.Set("_HorizonColor", glm::vec4(1, 0, 0, 1));
    // The material's green is still set, but the renderer's own value goes first.
    EXPECT_EQ(At(16, 32), red);
    mScreen.values.Set("_HorizonColor", glm::vec4(0, 0, 1, 1));
    EXPECT_EQ(At(16, 32), red);
    EXPECT_EQ(At(48, 32), blue);
    other.SetEnabled(false);
    EXPECT_EQ(At(48, 32), black);
}

TEST_F(CameraTest, CombinedMeshesLookAsTheirPiecesDid) {
    Mesh box;
    box.AddBox({-1, -1, -1}, {1, 1, 1}, green);
    // The box lies around the origin, so each corner's position points outwards and its normal has
    // to point the same way.
    for (const Mesh::Vertex& vertex : box.vertices)
        EXPECT_GT(glm::dot(vertex.normal, vertex.position), 0) << "outwards on every side";

    Mesh marked;
    marked.AddFace({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}}, red);
    // Belongs to part 1, which the pieces below don't ask for.
    marked.AddFace({{-1, -1, 0}, {-1, 1, 0}, {1, 1, 0}, {1, -1, 0}}, blue, 1);
    marked.vertices[0].uv2 = {1, 1};
    auto place = [](glm::vec3 inTo, glm::vec3 inScale) {
        return glm::scale(glm::translate(glm::mat4(1), inTo), inScale);
    };
    // A piece names a mesh, one of its parts, a placement and a scale and offset for uv2. The
    // corner with uv2 (1, 1) becomes 1 * 0.5 + 0.125 = 0.625 and 1 * 0.25 + 0.5 = 0.75. A negative
    // scale mirrors the piece, which reverses the order of its corners; unless Combine makes up
    // for that, the face would be seen from behind and vanish.
    Mesh::Piece pieces[] = {{&box, 0, place({-5, 0, 10}, {2, 2, 2})},
                            {&marked, 0, place({5, 0, 10}, {-3, 3, 1}), {0.5f, 0.25f, 0.125f, 0.5f}}};
    auto combined = Mesh::Combine(pieces);
    // A box has four corners for each of its six sides, so those of the second piece begin at 24.
    EXPECT_EQ(combined->vertices.size(), 24u + 4u) << "without those of the part left out";
    EXPECT_EQ(combined->vertices[24].uv2, glm::vec2(0.625f, 0.75f));

    // The object stands at the origin, so the placements within the mesh are also places in the
    // world.
    AddSquare({0, 0, 0}, 1, black).SetMesh(combined);
    EXPECT_EQ(At(12, 32), green);
    EXPECT_EQ(At(48, 32), red) << "a mirrored piece still faces the same way";
}

TEST_F(CameraTest, ParticlesLiveTheirTime) {
    Clock::StepByHand(DateTime(2026, 1, 1));
    Object& object = mScene.AddRoot("snow");
    object.GetTransform().position = {0, 0, 10};
    auto& snow = object.Add<Particles>();
    snow.burst = 1;
    snow.lifetime = 2;
    // Without speed and gravity the particle stays in the middle, where the pixel is read.
    snow.speed = 0;
    snow.gravity = 0;
    snow.size = 4;
    snow.newest = snow.oldest = {0, 0, 1, 1};
    auto pass = [&](double inSeconds) {
        // A quarter is exact in binary, so the sum has no rounding error and 1.5 seconds are
        // exactly six frames.
        for (double passed = 0; passed < inSeconds; passed += 0.25) {
            Clock::Pass(0.25);
            mWorld.Step();
        }
    };
    snow.Play();
    pass(1.5);
    EXPECT_TRUE(snow.IsPlaying());
    EXPECT_EQ(At(32, 32), blue);
    pass(1);
    EXPECT_FALSE(snow.IsPlaying());
    EXPECT_EQ(At(32, 32), black);
    // The clock is shared by the whole program, so later tests would otherwise find it stopped.
    Clock::Reset();
}

namespace {

// Blue, in a box of two metres
Particles& AddRain(Scene& inScene, float inPerSecond, float inSize) {
    auto& rain = inScene.AddRoot("rain").Add<Particles>();
    rain.fillsBox = true;
    rain.perSecond = inPerSecond;
    // Half the size of the box: it reaches one metre to each side.
    rain.box = {1, 1, 1};
    rain.size = inSize;
    rain.newest = rain.oldest = {0, 0, 1, 1};
    return rain;
}

}

TEST_F(CameraTest, ItRainsWhereverTheSourceGoes) {
    Clock::StepByHand(DateTime(2026, 1, 1));
    Object& object = AddRain(mScene, 50, 4).GetObject();
    // At 40 metres aside and 10 away the source is far outside the view, which reaches 10 metres
    // to each side. A single step must be enough each time, without drops left behind or a wait
    // for new ones.
    for (auto [x, seen] : {std::pair(0.0f, blue), {40.0f, black}, {0.0f, blue}}) {
        object.GetTransform().position = {x, 0, 10};
        Clock::Pass(0.25);
        mWorld.Step();
        EXPECT_EQ(At(32, 32), seen) << "at once, with the source at " << x;
    }
    Clock::Reset();
}

TEST_F(CameraTest, RainSeenFromAfarFillsAWiderBox) {
    Clock::StepByHand(DateTime(2026, 1, 1));
    Particles& rain = AddRain(mScene, 400, 0.5f);
    rain.GetObject().GetTransform().position = {0, 0, 10};
    // Column 45 looks about four metres aside. The box reaches one metre and so misses it, but six
    // times as wide it covers it. The third round checks that it shrinks again.
    for (auto [magnified, seen] : {std::pair(1.0f, black), {6.0f, blue}, {1.0f, black}}) {
        rain.magnified = magnified;
        Clock::Pass(0.25);
        mWorld.Step();
        EXPECT_EQ(At(45, 32), seen) << "four metres aside, " << magnified << " times as wide";
    }
    Clock::Reset();
}

TEST_F(CameraTest, TrailsShowTheLastMoments) {
    Clock::StepByHand(DateTime(2026, 1, 1));
    Object& object = mScene.AddRoot("ball");
    auto& trail = object.Add<Trail>();
    trail.seconds = 1;
    trail.width = 3;
    trail.newest = trail.oldest = {1, 0, 0, 1};
    auto moveTo = [&](float inEast) {
        object.GetTransform().position = {inEast, 0, 10};
        Clock::Pass(0.25);
        mWorld.Step();
    };
    for (float east : {-8.0f, -4.0f, 0.0f})
        moveTo(east);
    // Column 20 is nearly four metres to the west, between the places passed; column 40 lies ahead
    // of the object, where it hasn't been yet.
    EXPECT_EQ(At(20, 32), red);
    EXPECT_EQ(At(40, 32), black);
    // Five steps take 1.25 seconds, longer than the one second that the trail lasts.
    for (int i = 0; i < 5; i++)
        moveTo(8);
    EXPECT_EQ(At(20, 32), black) << "long ago";
    Clock::Reset();
}

TEST_F(CameraTest, CopiesShowWhatTheirTemplateDoes) {
    Object& ground = mScene.AddRoot("ground");
    Object& wall = ground.AddChild("wall");
    wall.GetTransform().position = {-5, 0, 10};
    auto& renderer = wall.Add<MeshRenderer>();
    renderer.model = "Wall";
    renderer.materials = {"Flat"};
    EXPECT_EQ(At(16, 32), red);
    // Copied after the wall has been drawn once, so the copy comes from a renderer already in use.
    // Both have to stay visible.
    wall.CopyTo(ground).GetTransform().position = {5, 0, 10};
    EXPECT_EQ(At(16, 32), red);
    EXPECT_EQ(At(48, 32), red);
}

// The folder is found relative to the working directory, so the test has to be started where
// content lies. Using each pass once makes a shader that can't be used throw here.
TEST_F(CameraTest, EveryShaderWorks) {
    for (auto& file : std::filesystem::directory_iterator("content/shaders")) {
        if (file.path().stem() == "Head") continue; // is put in front of all others
        // Without values there is no shadow, for which other variants of the programs are built.
        const ShaderValues none;
        const ShaderValues* const lists[] = {&none};
        EXPECT_NO_THROW({
            auto shader = Shader::Get(file.path().stem());
            for (size_t pass = 0; pass < shader->PassCount(); pass++)
                shader->Use(pass, lists);
        }) << file.path();
    }
}

}
