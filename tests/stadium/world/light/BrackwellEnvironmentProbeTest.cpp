/*
 * Turns a painted cubemap into the light that walls get from their surroundings, and checks that a
 * probe hands such light to its sun or takes it away. The first test needs no scene; the second
 * changes the sky three times on one probe.
 */
#include "stadium/world/light/BrackwellEnvironmentProbe.h"

#include "platform/scene/World.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace {

// A red hill in one direction, and grey sky all around.
Light::Surroundings LookAtHill(glm::vec3 inWay) {
    return BrackwellEnvironmentProbe::GetSurroundings(EnvironmentalLightSettings::PrefilterCubemap(
        Cubemap::Make(32,
                      [=](glm::vec3 way) {
                          // With unit vectors, 0.8 is a cone of about 37 degrees around the hill.
                          // A zero vector never gets there, which leaves plain grey sky for
                          // comparison.
                          return glm::dot(way, inWay) > 0.8f ? glm::vec3(1, 0, 0) : glm::vec3(0.25f);
                      }),
        1, 1));
}

TEST(BrackwellEnvironmentProbeTest, WallsTakeTheColourOfWhatTheyLookAt) {
    auto redness = [](glm::vec3 light) { return light.r - light.b; };
    auto none = LookAtHill({0, 0, 0}), east = LookAtHill({1, 0, 0}), south = LookAtHill({0, 0, -1}),
         below = LookAtHill({0, -1, 0});
    EXPECT_NEAR(redness(none.east), 0, 0.01f);
    EXPECT_GT(redness(east.east), 0.1f);
    EXPECT_NEAR(redness(east.north), 0, 0.01f);
    // A hill in the south makes north's value negative, while one in the east leaves it at nought:
    // the fields tell differences along an axis, not plain colours.
    EXPECT_LT(redness(south.north), -0.1f);
    EXPECT_GT(redness(below.ground), 0.1f);
    // The weather still sets how bright it is overall.
    for (auto& each : {none, east, south, below})
        EXPECT_NEAR(glm::dot(each.colour, glm::vec3(0.3f, 0.59f, 0.11f)), 1, 0.01f);
}

// Without the land's light, walls would flash in the horizon's colour.
TEST(BrackwellEnvironmentProbeTest, TheLandIsMissedOnlyInTheDark) {
    constexpr Colour grey{0.5f, 0.5f, 0.5f, 1};
    World world;
    Object& object = world.LoadNow("world").AddRoot("sky");
    Light& sun = object.Add<Light>();
    object.Add<BrackwellEnvironmentLighting>();
    auto& probe = object.Add<BrackwellEnvironmentProbe>();
    probe.sun = Ref<Light>(sun);
    probe.SetSky({.top = grey, .horizon = grey});
    EXPECT_TRUE(sun.surroundings);
    probe.SetSky({.top = grey, .horizon = grey, .isDark = true});
    EXPECT_FALSE(sun.surroundings);
    probe.SetSky({.top = grey, .horizon = grey});
    EXPECT_TRUE(sun.surroundings);
}

}
