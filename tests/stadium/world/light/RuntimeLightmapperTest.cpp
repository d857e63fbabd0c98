#include "stadium/world/light/RuntimeLightmapper.h"

#include "data/Database.h"
#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Light.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Screen.h"
#include "platform/draw/SunShadow.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "stadium/world/scenery/LandMeshes.h"

#include <gtest/gtest.h>

namespace {

class RuntimeLightmapperTest : public testing::Test {
protected:
    static constexpr int size = 400;

    RuntimeLightmapperTest() {
        Database<SceneryTileDatabase> database("SceneryTileDatabase");
        auto landscape = SceneryPipeline(*database).Generate({.seed = 7, .urbanValue = 0.9f});
        RuntimeLightmapper::Land light{.size = 2046};
        LandMeshes meshes(landscape, light.size);
        light.roomForStands = meshes.GetRoomForStands();
        while (auto part = meshes.MakeNext()) {
            auto& renderer = mLand.AddChild("part").Add<MeshRenderer>();
            renderer.SetMesh(part->mesh);
            renderer.materials = {"World"};
            light.charts.push_back(part->charts);
            light.lamps.insert(light.lamps.end(), part->lamps.begin(), part->lamps.end());
        }
        mSun.GetTransform().SetAngles({35, 84, 0});
        mSun.Add<Light>();
        mSun.Add<SunShadow>().reach = 430;
        Object& eye = mScene.AddRoot("camera");
        eye.GetTransform().SetAngles({42, 20, 0});
        eye.GetTransform().position = eye.GetTransform().Forward() * -900.0f + glm::vec3(150, 0, 150);
        mCamera = &eye.Add<Camera>();
        mCamera->fieldOfView = 9;
        mCamera->nearest = 100;
        mCamera->farthest = 3000;
        mCamera->target = std::make_shared<RenderTarget>(size, size, RenderTarget::Options{.hasDepth = true});
        mLightmapper = &mLand.Add<RuntimeLightmapper>();
        mLightmapper->sun = Ref<Object>(mSun);
        mWorld.Step();
        mPlain = Draw();
        mLightmapper->SetLand(std::move(light));
    }

    Picture Draw() {
        mCamera->Render();
        mCamera->target->Finish();
        return mCamera->target->Read();
    }
    // Pixels that are clearly lighter or darker than without baked light.
    int CountChanges(const Picture& inPicture) const {
        int count = 0;
        for (size_t i = 0; i < inPicture.pixels.size(); i++) {
            auto green = [&](const Picture& picture) {
                return static_cast<int>(picture.pixels[i] >> 8 & 255);
            };
            count += std::abs(green(inPicture) - green(mPlain)) > 40;
        }
        return count;
    }

    std::vector<RuntimeLightmapper::BakeState> mStates;
    World mWorld;
    Host mHost{mWorld, {.size = {64, 64}, .isOffscreen = true}};
    Scene& mScene = mWorld.LoadNow("Light");
    Object &mLand = mScene.AddRoot("land"), &mSun = mScene.AddRoot("sun");
    Camera* mCamera = nullptr;
    RuntimeLightmapper* mLightmapper = nullptr;
    Picture mPlain;
};

TEST_F(RuntimeLightmapperTest, ShadowsLieWhereTheSunSays) {
    while (mLightmapper->Advance()) {
    }
    Picture baked = Draw();
    EXPECT_NE(baked.pixels, mPlain.pixels);
    EXPECT_LT(CountChanges(baked), size * size / 50); // along the edges, which are softer
    // At night, lamps light the streets, which only baked light shows.
    Screen::Get().values.Set("_Glow", glm::vec4(1, 1, 1, 0.5f));
    mLightmapper->StartBake();
    while (mLightmapper->Advance()) {
    }
    EXPECT_GT(CountChanges(Draw()), size * size / 50);
    // Nothing has changed since: it is over at once.
    mLightmapper->StartBake();
    EXPECT_FALSE(mLightmapper->Advance());
}

// A player who leaves, or changes the land again, doesn't wait for light that nobody will see.
TEST_F(RuntimeLightmapperTest, EndsWhenItIsCancelled) {
    mLightmapper->OnBakeStateChange.ListenAlways([this](auto state) { mStates.push_back(state); });
    for (int i = 0; i < 5; i++)
        EXPECT_TRUE(mLightmapper->Advance());
    mLightmapper->CancelBake();
    EXPECT_FALSE(mLightmapper->IsBakeRunning());
    EXPECT_FALSE(mLightmapper->Advance());
    EXPECT_EQ(Draw().pixels, mPlain.pixels);
    EXPECT_EQ(mStates, std::vector{RuntimeLightmapper::BakeState::Complete});

    // The sun moves on: the baked light is wrong now, and is baked again.
    mLightmapper->StartBake();
    while (mLightmapper->Advance()) {
    }
    mSun.GetTransform().SetAngles({50, 200, 0});
    mWorld.Step();
    EXPECT_TRUE(mLightmapper->IsBakeRunning());
    EXPECT_EQ(std::get<float>(*Screen::Get().values.Find("_Lightmap")), 0);
}

// Cars have no place in the baked texture, as they move: they take the light of the lamps that they pass.
TEST_F(RuntimeLightmapperTest, LampsShineOnWhatMoves) {
    auto roofs = std::make_shared<Mesh>(); // of cars everywhere, small enough for the light between lamps
    roofs->parts.emplace_back();
    for (float x = -200; x < 200; x += 4)
        for (float z = -200; z < 200; z += 4)
            roofs->AddFace({{x, 1, z}, {x, 1, z + 4}, {x + 4, 1, z + 4}, {x + 4, 1, z}}, 0xFF808080);
    for (size_t i = 0; i < mLand.ChildCount(); i++)
        mLand.Child(i).SetActive(false);
    for (Mesh::Vertex& vertex : roofs->vertices)
        vertex.uv.y = 1; // under the open sky
    auto& cars = mScene.AddRoot("cars").Add<MeshRenderer>();
    cars.SetMesh(roofs);
    cars.materials = {"World"};
    mPlain = Draw();
    for (float glow : {0.0f, 0.5f}) {
        Screen::Get().values.Set("_Glow", glm::vec4(1, 1, 1, glow));
        mLightmapper->StartBake();
        while (mLightmapper->Advance()) {
        }
        int lit = CountChanges(Draw());
        EXPECT_EQ(lit > size * size / 100, glow > 0) << lit;
        EXPECT_LT(lit, size * size / 2);
    }
}

// Stands change more often than the land, and have to find room in its texture each time.
TEST_F(RuntimeLightmapperTest, StandsAreLitToo) {
    Object& stands = mScene.AddRoot("stands");
    mLightmapper->stands = Ref<Object>(stands);
    for (int level : {1, 2, 4}) {
        for (const char* piece : {"side", "end", "corner", "side", "end", "corner"}) {
            auto& stand = stands.AddChild("stand").Add<MeshRenderer>();
            stand.model = fmt::format("seating_{}_{}", piece, level);
            stand.materials = {"World"};
        }
        mLightmapper->StartBake();
        while (mLightmapper->Advance()) {
        }
        for (auto& renderer : stands.FindAllBelow<MeshRenderer>())
            for (const Mesh::Vertex& vertex : renderer->GetMesh()->vertices) {
                glm::vec2 place = vertex.uv2;
                ASSERT_TRUE(place.x > 0 && place.x < 1 && place.y < 0 && place.y > -1) << renderer->model;
            }
    }
}

}
