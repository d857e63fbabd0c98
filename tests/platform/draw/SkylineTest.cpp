/*
 * Packs rectangles of random size into one page until 20 have been refused, marks each pixel they
 * take to prove that none overlap, and then checks how full the page is.
 */
#include "platform/draw/Skyline.h"

#include <gtest/gtest.h>
#include <random>
#include <vector>

namespace {

TEST(SkylineTest, PicturesFillAPageAndLieApart) {
    constexpr glm::ivec2 page(1024, 512);
    Skyline room(page.x, page.y);
    std::vector<bool> isTaken(page.x * page.y);
    // The fixed seed gives the same sizes on each run, so a failure can be repeated.
    std::mt19937 random(1);
    int area = 0, refused = 0;
    while (refused < 20) {
        // Each side is between 8 and 127 pixels.
        glm::ivec2 size(8 + random() % 120, 8 + random() % 120);
        auto corner = room.Add(size);
        if (!corner) {
            // Refusals are counted in total, not in a row, as a smaller picture may still fit
            // after a larger one was refused.
            refused++;
            continue;
        }
        ASSERT_LE(corner->x + size.x, page.x);
        ASSERT_LE(corner->y + size.y, page.y);
        for (int y = corner->y; y < corner->y + size.y; y++)
            for (int x = corner->x; x < corner->x + size.x; x++) {
                ASSERT_FALSE(isTaken[y * page.x + x]) << x << ", " << y;
                isTaken[y * page.x + x] = true;
            }
        area += size.x * size.y;
    }
    // More than 393,216 of the 524,288 pixels have to be in use.
    EXPECT_GT(area, page.x * page.y * 3 / 4);
    EXPECT_FALSE(room.Add({page.x + 1, 1}));
}

}
