#include "stadium/world/MatchCamera.h"

#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/device/Host.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"
#include "platform/ui/Interface.h"

#include <gtest/gtest.h>

namespace {

class MatchCameraTest : public testing::Test {
protected:
    MatchCameraTest() {
        view.camera = Ref<Camera>(camera);
        view.SetShape(picture);
        camera.part = {0, 0, 1, static_cast<float>(picture.y) / screen.y};
    }
    ~MatchCameraTest() override { Clock::Reset(); }

    // From -1 to 1 across the picture, with 0 in its middle
    glm::vec2 FindInPicture(glm::vec3 inPlace) const {
        return glm::vec2(camera.ToScreen(inPlace)) / glm::vec2(picture) * 2.0f - 1.0f;
    }
    void ShowPicture() { Clock::Pass(1 / 30.0), world.Step(); }

    static constexpr glm::ivec2 screen{72, 128}, picture{72, 44}; // an upright phone
    struct ClockByHand {
        ClockByHand() { Clock::StepByHand(DateTime()); }
    } clock;
    World world;
    Host host{world, {.size = screen, .isOffscreen = true}};
    Object& object = world.LoadNow("world").AddRoot("view");
    Camera& camera = object.Add<Camera>();
    MatchCamera& view = object.Add<MatchCamera>();
};

// What a phone shows of the pitch stays useful wherever the ball goes. Places are metres.
TEST_F(MatchCameraTest, BallAndPitchStayInSight) {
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
            ShowPicture();
        }
        glm::vec2 place = FindInPicture(each.seen);
        EXPECT_LT(std::abs(place.x), 0.86f) << each.what;
        EXPECT_GT(place.y, each.lowest) << each.what;
        EXPECT_LT(place.y, each.highest) << each.what;
    }
}

TEST_F(MatchCameraTest, SeenFromAfarBothGoalsAndAllCornersAreInSight) {
    camera.lensShift = {0, -0.12f}; // as in the stadium's scene
    // Also after the player has turned the view down with a finger
    using Kind = InputEvent::Kind;
    Interface ui(world);
    for (auto [kind, height] :
         {std::pair(Kind::PointerDown, 30.0f), {Kind::PointerMove, 20}, {Kind::PointerUp, 20}})
        host.Send({.kind = kind, .position = {36, height}}), ShowPicture();
    // Also for players who let the view turn by itself, or did until now: from afar it is still and straight.
    Preferences::SetInt(MatchCamera::autoRotationKey, 1);
    view.RefreshMinYawSpeed();
    Preferences::SetInt(MatchCamera::autoRotationKey, 0);
    for (auto [turned, isSwitchedOff] : {std::pair(0, false), {400, false}, {400, true}}) {
        view.ToggleStaticCamera(false);
        for (int frame = 0; frame < turned; frame++)
            ShowPicture();
        if (isSwitchedOff) view.RefreshMinYawSpeed();
        view.ToggleStaticCamera(true);
        for (float ball : {-50.0f, 50.0f}) {
            for (int frame = 0; frame < 120; frame++)
                view.Follow({ball, 0, 0}, {ball, 0, 0}), ShowPicture();
            for (float x : {-52.5f, 52.5f})
                for (float z : {-34.0f, 0.0f, 34.0f}) {
                    glm::vec2 place = FindInPicture({x, 0, z});
                    EXPECT_LT(std::max(std::abs(place.x), std::abs(place.y)), 1)
                        << x << " " << z << " " << ball << " " << turned << isSwitchedOff;
                }
        }
    }
}

// Up and down the pitch, as fast as long passes are, and in a live match 2.5 times that.
TEST_F(MatchCameraTest, KeepsUpWithPlayOfAnyPace) {
    constexpr float lead = 0.7f; // seconds that the camera is behind
    for (float pace : {1.0f, 2.5f, 4.0f}) {
        SCOPED_TRACE(pace);
        view.SetPace(pace);
        auto find = [&](float second) {
            return glm::vec3(35 * std::sin(second * pace * 0.45f), 0, 20 * std::sin(second * pace * 0.3f));
        };
        for (int frame = 0; frame < 600; frame++) {
            float now = static_cast<float>(frame) / 30;
            view.Follow(find(now + lead), find(now));
            ShowPicture();
            glm::vec2 place = FindInPicture(find(now));
            if (frame < 60) continue;
            ASSERT_LT(std::max(std::abs(place.x), std::abs(place.y)), 1) << frame;
        }
    }
}

// When a goalkeeper has the ball, the others have to be seen too.
TEST_F(MatchCameraTest, ShowsWhoStandsAwayFromALonelyBall) {
    for (float goal : {-48.0f, 48.0f}) {
        glm::vec3 others(goal * 0.4f, 0, 4);
        for (int frame = 0; frame < 120; frame++)
            view.Follow({goal, 0, 0}, {goal, 0, 0}, others - glm::vec3(goal, 0, 0)), ShowPicture();
        for (glm::vec3 each : {others, glm::vec3(goal, 0, 0)}) {
            glm::vec2 place = FindInPicture(each);
            EXPECT_LT(std::max(std::abs(place.x), std::abs(place.y)), 1) << goal << " " << each.x;
        }
    }
}

// A cross goes from one side to a footballer on the other: both have to be seen, in replays too.
TEST_F(MatchCameraTest, ShowsWhomTheBallIsMeantFor) {
    for (MatchCamera::Scene scene : {MatchCamera::Scene::Play, MatchCamera::Scene::Replay})
        for (float side : {-1.0f, 1.0f}) {
            glm::vec3 ball(44 * side, 0, 25), receiver(45 * side, 0, -3);
            for (int frame = 0; frame < 120; frame++) {
                view.Follow(ball, ball, glm::vec3(0), receiver - ball);
                view.ShowScene(scene);
                ShowPicture();
            }
            for (glm::vec3 each : {ball, receiver}) {
                glm::vec2 place = FindInPicture(each);
                EXPECT_LT(std::max(std::abs(place.x), std::abs(place.y)), 1) << side << " " << each.z;
            }
        }
}

// The camera steps back to show the receiver, and doesn't sink into the grass.
TEST_F(MatchCameraTest, KeepsItsHeightWhenTheBallIsPlayedBack) {
    glm::vec3 ball(0), receiver(-25, 0, 6);
    auto getHeight = [&] { return object.GetTransform().WorldPosition().y; };
    for (int frame = 0; frame < 60; frame++)
        view.Follow(ball, ball), ShowPicture();
    float usual = getHeight();
    for (int frame = 0; frame < 90; frame++) {
        view.Follow(ball, ball, glm::vec3(0), receiver - ball);
        ShowPicture();
        ASSERT_GT(getHeight(), usual * 0.9f) << frame;
    }
    EXPECT_GT(FindInPicture(receiver).y, -1);
    EXPECT_LT(FindInPicture(ball).y, 1);
}

}
