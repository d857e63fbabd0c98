/*
 * Places squares for given surface sizes in a square texture and checks their room texel by texel.
 * PackHalf fills one region with squares whose sides are set, while Pack finds the sides itself
 * and gives nothing when there is no fit or it is told to stop.
 */
#include "stadium/world/light/LightmapUVPacker.h"

#include <gtest/gtest.h>

namespace {

using Square = LightmapUVPacker::Square;
using ResultState = LightmapUVPacker::ResultState;

TEST(LightmapUVPackerTest, ARegionFillsFromItsFarCorner) {
    LightmapUVPacker::Node region{.width = 1023, .height = 2046};
    Square first{.side = 10}, second{.side = 10}, none{.side = 0};
    std::vector<Square*> squares{&first, &second, &none};
    EXPECT_EQ(LightmapUVPacker::PackHalf(squares, region, {}), ResultState::Completed);
    // 1020 and 2040 are the largest multiples of 10 in the region, so the first square starts 10
    // before them, and the second 10 lower in y. The empty square doesn't keep it from completing.
    EXPECT_EQ(std::pair(first.x, first.y), std::pair(1010, 2030));
    EXPECT_EQ(std::pair(second.x, second.y), std::pair(1010, 2020));
}

TEST(LightmapUVPackerTest, EachSurfaceGetsRoomOfItsOwn) {
    struct Case {
        const char* name;
        std::vector<float> surfaces;
    };
    std::vector<float> town;
    for (int i = 0; i < 740; i++)
        town.push_back(static_cast<float>(400 + i * 37 % 900));
    std::vector<float> mixed = town;
    mixed.insert(mixed.end(), {0, 0.5f, 2, 90'000});
    // In {400, 200, 200, 200} the first has 0.4 of the total, which on 1022 texels would be a side
    // of 646, more than the half of 511.
    for (const auto& [name, surfaces] : {Case{"a town", town}, Case{"large and tiny ones", mixed},
                                         Case{"one that is too large at first", {400, 200, 200, 200}},
                                         Case{"a single one", {5}}, Case{"none", {}}}) {
        SCOPED_TRACE(name);
        constexpr int size = 1022;
        auto squares = LightmapUVPacker::Pack(surfaces, size);
        if (surfaces.size() == 1) {
            // It would need more than a half, however small it gets.
            EXPECT_FALSE(squares);
            continue;
        }
        ASSERT_TRUE(squares);
        std::vector<char> isTaken(size * size);
        size_t covered = 0;
        for (const Square& square : *squares)
            for (int x = square.x; x < square.x + square.side; x++)
                for (int y = square.y; y < square.y + square.side; y++) {
                    ASSERT_TRUE(x >= 0 && y >= 0 && x < size && y < size);
                    ASSERT_FALSE(std::exchange(isTaken[static_cast<size_t>(x + y * size)], true));
                    covered++;
                }
        // Without this, squares shrunk to almost nothing would pass too.
        EXPECT_TRUE(surfaces.empty() || covered > isTaken.size() * 45 / 100);
    }
}

TEST(LightmapUVPackerTest, StopsWhenNobodyWaits) {
    std::stop_source stop;
    stop.request_stop();
    EXPECT_FALSE(LightmapUVPacker::Pack(std::vector<float>(5000, 1), 2046, stop.get_token()));
}

}
