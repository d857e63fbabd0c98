#include "stadium/world/light/EnvironmentalLightSettings.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace {

using Settings = EnvironmentalLightSettings;

// A lamp in one direction, else it is dark.
Cubemap MakeLamp(glm::vec3 inWay, int inSize = 128) {
    return Cubemap::Make(inSize,
                         [=](glm::vec3 way) { return glm::vec3(glm::dot(way, inWay) > 0.9f ? 1 : 0); });
}

TEST(EnvironmentalLightSettingsTest, EachLevelIsSmallerAndRougher) {
    constexpr glm::vec3 west(-1, 0, 0), aside = {-0.8f, 0.6f, 0};
    std::vector<Cubemap> levels = Settings::ProcessCubemap(MakeLamp(west));
    ASSERT_EQ(levels.size(), size_t{Settings::MIP_MAP_COUNT});
    for (size_t i = 0; i < levels.size(); i++)
        EXPECT_EQ(levels[i].size, 128 >> i);
    EXPECT_EQ(levels[1].At(west).r, 1);
    EXPECT_EQ(levels[1].At(aside).r, 0);
    EXPECT_LT(levels[4].At(west).r, 0.95f);
    EXPECT_GT(levels[4].At(aside).r, 0.05f);
    EXPECT_EQ(Settings::ProcessCubemap(MakeLamp(west, 32)).size(), 6u); // a seventh would have no pixels
}

// A matt surface is lit by the cosine: a lamp whose edge is at 0.9 gives 1 - 0.9 * 0.9.
TEST(EnvironmentalLightSettingsTest, TheRoughestIsMatt) {
    for (glm::vec3 way : {glm::vec3(1, 0, 0), {-1, 0, 0}, {0, 1, 0}, {0, -1, 0}, {0, 0, 1}, {0, 0, -1}}) {
        Cubemap irradiance = Settings::PrefilterCubemap(MakeLamp(way), 1, 1);
        EXPECT_NEAR(irradiance.At(way).r, 0.19f, 0.02f);
        EXPECT_NEAR(irradiance.At(-way).r, 0, 0.01f);
    }
}

}
