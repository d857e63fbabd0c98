/*
 * Drives the kit camera through a preset, drags and pinches and checks where it ends up around the
 * kit. Each look steps the world once before reading the position, since the camera moves in a
 * step and not in the call itself.
 */
#include "ui/club/kitscene/KitCamera.h"

#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace {

TEST(KitCameraTest, FingersTurnRaiseAndPinchWithinTheLimits) {
    World world;
    Host device(world, {.size = {100, 100}, .isOffscreen = true});
    Object& root = world.LoadNow("world").AddRoot("Kit");
    Object& place = root.AddChild("Camera");
    auto& camera = place.Add<KitCamera>();
    camera.centerTarget = Ref(root);
    camera.kitCamera = Ref(place.Add<Camera>());
    camera.minDistance = 0.5f;
    camera.maxDistance = 2.5f;
    camera.minHeight = -1;
    camera.maxHeight = 1;
    camera.rotationSpeed = 1;
    camera.ApplyPreset({KitCameraPreset::RealTimeCameraPresets::FrontShirt, 180, 0.4f, 1.5f});
    auto look = [&] {
        world.Step();
        return place.GetTransform().position;
    };
    glm::vec3 seen = look();
    EXPECT_NEAR(seen.z, 1.5f, 1e-4f) << "the front looks north";
    EXPECT_NEAR(seen.y, 0.4f, 1e-4f);

    camera.OnDragStart({50, 50});
    // With a rotationSpeed of 1, a drag of 90 is a quarter turn: the distance of 1.5 moves from z
    // to x.
    camera.OnDrag({50, 50}, {90, 0});
    seen = look();
    EXPECT_NEAR(seen.x, 1.5f, 1e-4f);
    EXPECT_NEAR(seen.z, 0, 1e-4f);

    camera.ApplyPreset({KitCameraPreset::RealTimeCameraPresets::FrontShirt, 180, 0, 1.5f});
    // The step lets the new preset take effect before the next drag starts from it.
    look();
    camera.OnDragStart({50, 50});
    camera.OnDrag({50, 0}, {0, -50});
    // The height allowed shrinks with distance: (2.5 - 1.5) / (2.5 - 0.5) is 0.5, and that times a
    // maxHeight of 1 gives 0.5.
    EXPECT_NEAR(look().y, 0.5f, 1e-4f) << "half way from the nearest, half as high as there";
    // Both pinches go far beyond the range, so the camera stops at maxDistance and then at
    // minDistance.
    camera.OnPinch(100);
    EXPECT_NEAR(look().z, 2.5f, 1e-4f);
    camera.OnPinch(-100);
    EXPECT_NEAR(look().z, 0.5f, 1e-4f);
}

}
