/*
 * Fills a cubemap pixel by pixel, looks it up by direction and sums it up as light for walls, then
 * watches a probe give that light to its sun or withdraw it with the sky.
 */
#include "stadium/world/light/EnvironmentProbe.h"

#include "platform/scene/World.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace {

// Top and horizon are the same grey, so a tint in the result can only come from the hill.
constexpr EnvironmentProbe::Sky sky{.top = {0.5f, 0.5f, 0.5f, 1}, .horizon = {0.5f, 0.5f, 0.5f, 1}};

// A red hill in one direction, and the sky all around.
EnvironmentProbe::Cubemap MakeHill(glm::vec3 inWay) {
    EnvironmentProbe::Cubemap seen;
    // Pixels are appended face by face, then row by row, so this nesting has to match the order in
    // which At finds them.
    for (size_t face = 0; face < EnvironmentProbe::Cubemap::faceCount; face++)
        for (int row = 0; row < EnvironmentProbe::resolutionSize; row++)
            for (int column = 0; column < EnvironmentProbe::resolutionSize; column++) {
                glm::vec3 way = EnvironmentProbe::Cubemap::GetWay(face, column, row);
                seen.pixels.push_back(glm::dot(way, inWay) > 0.8f ? 0xFF0000FF : 0);
            }
    return seen;
}

TEST(EnvironmentProbeTest, FindsEachWayAgain) {
    for (glm::vec3 way : {glm::vec3(1, 0, 0), {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}}) {
        auto seen = MakeHill(way);
        EXPECT_EQ(seen.At(way), 0xFF0000FF);
        EXPECT_EQ(seen.At(-way), 0u);
    }
}

TEST(EnvironmentProbeTest, WallsTakeTheColourOfWhatTheyLookAt) {
    auto redness = [](glm::vec3 light) { return light.r - light.b; };
    // Five times the unit length reddens all that is more than about 9 degrees above the horizon,
    // as 5 * 0.16 is 0.8. That is alike on each side, so the east gets no tint.
    auto none =
        EnvironmentProbe::GetIrradiance(MakeHill({0, 5, 0}), {.top = sky.top, .horizon = sky.horizon});
    auto east = EnvironmentProbe::GetIrradiance(MakeHill({1, 0, 0}), sky);
    auto south = EnvironmentProbe::GetIrradiance(MakeHill({0, 0, -1}), sky);
    auto below = EnvironmentProbe::GetIrradiance(MakeHill({0, -1, 0}), sky);
    EXPECT_NEAR(redness(none.east), 0, 0.01f);
    EXPECT_GT(redness(east.east), 0.1f);
    EXPECT_NEAR(redness(east.north), 0, 0.01f);
    EXPECT_LT(redness(south.north), -0.1f);
    EXPECT_GT(redness(below.ground), 0.1f);
    // How bright it is all around stays the weather's.
    for (auto& each : {none, east, south, below})
        EXPECT_NEAR(glm::dot(each.colour, glm::vec3(0.3f, 0.59f, 0.11f)), 1, 0.01f);
}

// Walls without it flash in the horizon's colour.
TEST(EnvironmentProbeTest, TheLandIsMissedOnlyInTheDark) {
    World world;
    Object& object = world.LoadNow("world").AddRoot("sky");
    Light& sun = object.Add<Light>();
    auto& probe = object.Add<EnvironmentProbe>();
    probe.sun = Ref<Light>(sun);
    probe.SetSky(sky);
    EXPECT_TRUE(sun.surroundings);
    probe.SetSky({.top = sky.top, .horizon = sky.horizon, .isDark = true});
    EXPECT_FALSE(sun.surroundings);
    probe.SetSky(sky);
    EXPECT_TRUE(sun.surroundings);
}

}
