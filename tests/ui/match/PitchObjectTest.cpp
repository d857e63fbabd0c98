/*
 * Puts markers on the pitch view and checks where they end up. The tests cover the turn from pitch
 * coordinates to view coordinates, the glide towards a new target, the angle of an arrow and the
 * texture cell of an icon. The clock is stepped by hand, so a glide depends on nothing but the
 * seconds that a test lets pass.
 */
#include "platform/base/Clock.h"
#include "platform/scene/World.h"
#include "platform/ui/Rectangle.h"
#include "tests/platform/ui/WrittenContent.h"
#include "ui/match/PitchBall.h"
#include "ui/match/PitchPlayer.h"
#include "ui/match/PitchPlayer3DController.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace {

class PitchObjectTest : public testing::Test {
protected:
    PitchObjectTest() { Clock::StepByHand(DateTime(2026, 1, 1)); }
    ~PitchObjectTest() override { Clock::Reset(); }

    // Time passes before Setup is called, so the marker has inSeconds in which to move towards
    // inPoint. The default is one frame at 60 per second.
    glm::vec2 Place(glm::vec2 inPoint, double inSeconds = 1 / 60.0) {
        Clock::Pass(inSeconds);
        world.Step();
        marker.Setup(false, inPoint);
        return marker.GetNormalizedPosition();
    }

    World world;
    Object& object = world.LoadNow("Test").AddRoot("Marker");
    PitchObject& marker = object.Add<PitchObject>();
};

TEST_F(PitchObjectTest, LiesWhereThePitchPointIs) {
    struct Case {
        const char* name;
        bool isVertical;
        glm::vec2 pitch, view;
    };
    for (const Case& test : std::initializer_list<Case>{
             {"home corner", false, {0, 0}, {0, 1}},
             {"away corner", false, {1, 1}, {1, 0}},
             {"in the stadium", true, {0.25f, 0.75f}, {0.75f, 0.25f}},
         })
        EXPECT_EQ(PitchObject::CorrectPosition(test.isVertical, test.pitch), test.view) << test.name;
}

TEST_F(PitchObjectTest, GlidesToItsPlace) {
    EXPECT_EQ(Place({0.5f, 0.5f}), glm::vec2(0.5f)) << "at once the first time";
    glm::vec2 next = Place({0.504f, 0.5f});
    // Of the 0.004 to go, one frame covers about 0.0022, or 55 percent.
    EXPECT_NEAR(next.x, 0.5022f, 0.0001f) << "about half the way";
    marker.Setup(false, {0.6f, 0.5f});
    EXPECT_EQ(marker.GetNormalizedPosition(), next) << "no time has passed";

    float before = next.x;
    for (int i = 0; i < 60; i++) {
        // Frame 30 lasts a whole minute. The step it allows is still limited, here to 0.13 instead
        // of 0.021.
        float now = Place({1, 0.5f}, i == 30 ? 60 : 1 / 60.0).x;
        EXPECT_LE(now - before, i == 30 ? 0.13f : 0.021f) << "never in a jump, not even after a pause";
        before = now;
    }
    EXPECT_NEAR(before, 1, 0.001f);
}

TEST_F(PitchObjectTest, ArrowsPointWhereSomebodyRuns) {
    EXPECT_NEAR(PitchPlayer::Angle({0, 1}, {1, 0}), 90, 0.001f);
    // The angle is signed and counted from the second vector to the first.
    EXPECT_NEAR(PitchPlayer::Angle({0, -1}, {1, 0}), -90, 0.001f);
    EXPECT_NEAR(PitchPlayer::Angle({3, 0}, {1, 0}), 0, 0.001f);
}

TEST_F(PitchObjectTest, EachIconHasACell) {
    using Icons = PitchPlayer3DController;
    EXPECT_EQ(Icons::GetPlayerIconUVRect(1, true), glm::vec4(0, 0, 0.125f, 0.125f));
    EXPECT_EQ(Icons::GetPlayerIconUVRect(9, true), glm::vec4(0.125f, 0, 0.125f, 0.125f));
    // Passing false moves the cell two columns to the right, from 0 to 0.25.
    EXPECT_EQ(Icons::GetPlayerIconUVRect(1, false), glm::vec4(0.25f, 0, 0.125f, 0.125f));
    EXPECT_FALSE(Icons::GetPlayerIconUVRect(16, true)) << "the fifth substitute";
}

}
