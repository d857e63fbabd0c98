/*
 * Lays out the light texture of several models at three sizes and checks it from both ends: charts
 * may not overlap, and the place of each vertex has to lead back to where that vertex is in space.
 * A chart's corner, across and up turn a texel into such a point.
 */
#include "stadium/world/light/LightCharts.h"

#include "platform/draw/Mesh.h"

#include <glm/geometric.hpp>
#include <gtest/gtest.h>

namespace {

// A face that took a texel of another would be lit like that one.
TEST(LightChartsTest, NoTwoFacesShareATexel) {
    for (const char* model : {"house_rich_coast_1", "castle", "ground_side_temperate_1", "river_4"})
        for (int side : {24, 61, 200}) {
            SCOPED_TRACE(fmt::format("{} in {}", model, side));
            auto mesh = Mesh::Get(model);
            LightCharts light(*mesh, side);
            std::vector<char> isTaken(static_cast<size_t>(side * side));
            for (const auto& chart : light.charts)
                for (int x = chart.x - chart.margin; x < chart.x + chart.width + chart.margin; x++)
                    for (int y = chart.y - chart.margin; y < chart.y + chart.height + chart.margin; y++) {
                        // Margins count as taken too. The bounds come first, since the next line
                        // uses x and y as an index.
                        ASSERT_TRUE(x >= 0 && y >= 0 && x < side && y < side);
                        ASSERT_FALSE(std::exchange(isTaken[static_cast<size_t>(x + y * side)], true));
                    }
            // What is baked at a corner's texel is the light of that corner.
            if (light.charts.empty()) continue;
            auto largest = std::ranges::max_element(light.charts, {}, [](auto& each) { return each.width; });
            // A row of n texels has n - 1 steps from its first to its last, so 5 texels over 8
            // metres are 2 metres apart.
            float texel = glm::length(largest->across) / static_cast<float>(largest->width - 1); // in metres
            for (size_t i = 0; i < mesh->vertices.size(); i++) {
                glm::vec2 place = light.places[i];
                // Places run from a chart's first texel to its last, without the margin: with x 10
                // and width 5, from 10 to 14, give or take 0.01.
                auto chart = std::ranges::find_if(light.charts, [&](auto& each) {
                    return place.x >= static_cast<float>(each.x) - 0.01f &&
                           place.y >= static_cast<float>(each.y) - 0.01f &&
                           place.x <= static_cast<float>(each.x + each.width) - 0.99f &&
                           place.y <= static_cast<float>(each.y + each.height) - 0.99f;
                });
                ASSERT_NE(chart, light.charts.end());
                // A chart one texel wide has no steps, and 1 keeps the division below from being
                // by zero.
                glm::vec2 steps(std::max(chart->width - 1, 1), std::max(chart->height - 1, 1));
                glm::vec2 share = (place - glm::vec2(chart->x, chart->y)) / steps;
                glm::vec3 baked = chart->corner + chart->across * share.x + chart->up * share.y;
                ASSERT_LT(glm::distance(baked, mesh->vertices[i].position), 1.9f * texel) << i;
            }
        }
}

}
