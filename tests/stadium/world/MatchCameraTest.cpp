#include "stadium/world/MatchCamera.h"

#include "platform/base/Clock.h"
#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <gtest/gtest.h>

namespace {

// What a phone shows of the pitch stays useful wherever the ball goes. Places are metres, shares of half the
// picture from its middle.
TEST(MatchCameraTest, BallAndPitchStayInSightOnAnUprightPhone) {
    constexpr glm::ivec2 screen{72, 128}, picture{72, 44};
    Clock::StepByHand(DateTime());
    World world;
    Host host{world, {.size = screen, .isOffscreen = true}};
    Object& object = world.LoadNow("world").AddRoot("view");
    auto& camera = object.Add<Camera>();
    auto& view = object.Add<MatchCamera>();
    view.camera = Ref<Camera>(camera);
    view.SetShape(picture);
    camera.part = {0, 0, 1, static_cast<float>(picture.y) / screen.y};

    struct Case {
        const char* what;
        glm::vec3 play, ball, seen;
        float lowest, highest;
    };
    for (const Case& each : std::initializer_list<Case>{
             {"on its way down to those who wait", {-20, 0, 0}, {5, 10, 0}, {-20, 0, 0}, -0.9f, 0.5f},
             {"high over its man", {0, 0, 0}, {0, 30, 0}, {0, 0, 0}, -0.9f, 0.3f},
             {"played back, above the button in the corner",
              {20, 0, 0},
              {5, 0, -5},
              {5, 0, -5},
              -0.45f,
              0.65f},
             {"in the far corner", {50, 0, 30}, {52, 0, 33}, {52, 0, 33}, -0.45f, 0.65f},
         }) {
        for (int frame = 0; frame < 120; frame++) {
            view.Follow(each.play, each.ball);
            Clock::Pass(1 / 30.0), world.Step();
        }
        glm::vec2 place = glm::vec2(camera.ToScreen(each.seen)) / glm::vec2(picture) * 2.0f - 1.0f;
        EXPECT_LT(std::abs(place.x), 0.86f) << each.what;
        EXPECT_GT(place.y, each.lowest) << each.what;
        EXPECT_LT(place.y, each.highest) << each.what;
    }
    Clock::Reset();
}

}
