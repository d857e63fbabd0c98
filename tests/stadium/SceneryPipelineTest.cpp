/*
 * Makes landscapes from numbered requests and checks that they can be repeated and built.
 * MakeRequest turns a seed into varied settings, the pipeline makes the land from them, and Hash
 * boils it down to one number for comparison. The tile database is shared by all pipelines of a
 * test and has to outlive them.
 */
#include "stadium/world/scenery/SceneryPipeline.h"

#include "data/Database.h"

#include <gtest/gtest.h>

namespace {

// FNV-1a over whole numbers instead of bytes. Order counts, so the same tiles in other places give
// another hash.
uint32_t Hash(const SceneryPipeline::Landscape& inLandscape) {
    uint32_t hash = 2166136261;
    auto add = [&](uint32_t inNumber) { hash = (hash ^ inNumber) * 16777619; };
    for (uint32_t tile : inLandscape.map.tiles)
        add(tile);
    for (OrientationMask facing : inLandscape.map.orientations)
        add(static_cast<uint32_t>(Number(facing)));
    for (const SectorRect& lot : inLandscape.lots)
        for (int number : {lot.X, lot.Y, lot.Width, lot.Height})
            add(static_cast<uint32_t>(number));
    return hash;
}

class SceneryPipelineTest : public testing::Test {
protected:
    // Spreads the seeds over the settings: 5 gives an urban value of 5/6, biome 3, and level 1 for
    // the first two stands.
    static SceneryPipeline::Request MakeRequest(int inSeed) {
        return {.seed = inSeed,
                .urbanValue = static_cast<float>(inSeed % 7) / 6,
                .biome = static_cast<Biome>(1 + inSeed % 3),
                .standLevels = {inSeed % 4, inSeed / 4 % 4, 1, 2, 0, 1, 0, 1}};
    }

    Database<SceneryTileDatabase> mDatabase{"SceneryTileDatabase"};
    SceneryPipeline mPipeline{*mDatabase};
};

// Whoever visits a stadium makes its land anew, so the same numbers must give the same land everywhere.
TEST_F(SceneryPipelineTest, ASeedGivesOneLandscape) {
    uint32_t all = 0;
    for (int seed = 0; seed < 200; seed++) {
        uint32_t hash = Hash(mPipeline.Generate(MakeRequest(seed)));
        // The one pipeline has made all earlier landscapes, the other is new, so anything left
        // over from a former run would show as a difference.
        EXPECT_EQ(hash, Hash(SceneryPipeline(*mDatabase).Generate(MakeRequest(seed)))) << seed;
        all = all * 31 + hash;
    }
    RecordProperty("hash", std::to_string(all));
}

TEST_F(SceneryPipelineTest, EveryLandscapeCanBeBuilt) {
    for (int seed = 0; seed < 1000; seed++) {
        auto land = mPipeline.Generate(MakeRequest(seed));
        const GeneratorMapData& map = land.map;
        for (int y = 0; y < map.gridSize; y++)
            for (int x = 0; x < map.gridSize; x++) {
                uint32_t id = map.tiles[map.GetTileIndex(x, y)];
                bool isInside = x >= map.stadiumX && y >= map.stadiumY &&
                                x < map.stadiumX + GeneratorMapData::stadiumWidth &&
                                y < map.stadiumY + GeneratorMapData::stadiumLength;
                // An id is fine if it is 0, a marker from largerRoadTileUsed upwards, or a tile
                // that the database knows.
                ASSERT_TRUE(id >= SceneryTileDatabase::largerRoadTileUsed || id == 0 ||
                            map.database.GetTileByID(id))
                    << "seed " << seed << ": no tile " << id << " at " << x << ", " << y;
                ASSERT_TRUE(!isInside || id == 0)
                    << "seed " << seed << ": a tile in the stadium at " << x << ", " << y;
            }
    }
}

}
