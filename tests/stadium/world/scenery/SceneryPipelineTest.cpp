/*
 * Generates landscapes from numbered requests and checks them in two ways: a digest for each seed
 * is compared with a stored table, and the map's cells are walked to find gaps, overlaps, cut
 * roads and deserted lots. The fixture gives a test one pipeline over one tile database, so the
 * many seeds of a test run through the same object and must not influence each other. Two tests
 * leave the generator alone and measure the meshes that the database names, since a sound map
 * still looks broken if a model doesn't fit its cells.
 */
#include "stadium/world/scenery/SceneryPipeline.h"

#include "data/Database.h"
#include "platform/base/Files.h"
#include "platform/draw/Mesh.h"
#include "stadium/world/StandRows.h"
#include "stadium/world/scenery/LandDraw.h"

#include <deque>
#include <gtest/gtest.h>

namespace {

using Landscape = SceneryPipeline::Landscape;

// A small FNV-1a style digest. Each number is mixed in by xor before the multiplication, so the
// same numbers in another order give another text. The sum is unsigned, so it wraps in the same
// way on each platform.
class Hash {
public:
    // The cast keeps the low 32 bits, which gives negative numbers a fixed value too: -1 goes in
    // as 0xffffffff.
    void Add(int64_t inNumber) { mSum = (mSum ^ static_cast<uint32_t>(inNumber)) * 16777619; }
    // No length or end mark goes in, so "ab" then "c" gives the same sum as "a" then "bc".
    void Add(const std::string& inText) {
        for (char letter : inText)
            Add(letter);
    }
    std::string Text() const { return fmt::format("{:08x}", mSum); }

private:
    uint32_t mSum = 2166136261;
};

// The grid, the lots and what is placed where.
std::string Describe(const Landscape& inLandscape) {
    // Three digests instead of one, so a changed line of the table shows whether the grid, the
    // lots or the placed models moved.
    Hash grid, lots, tiles;
    for (size_t i = 0; i < inLandscape.map.tiles.size(); i++) {
        grid.Add(inLandscape.map.tiles[i]);
        grid.Add(Number(inLandscape.map.orientations[i]));
    }
    for (const SectorRect& lot : inLandscape.lots)
        for (int number : {lot.X, lot.Y, lot.Width, lot.Height, lot.GetSideCount()})
            lots.Add(number);
    for (const auto& [model, x, z, yaw] : SceneryPipeline::GetPlacements(inLandscape)) {
        tiles.Add(*model);
        // Rounded to whole numbers, so that 19.9999 and 20.0001 both count as 20 and a tiny
        // difference in float arithmetic doesn't change the table.
        for (float number : {x, z, yaw})
            tiles.Add(std::lround(number));
    }
    return grid.Text() + " " + lots.Text() + " " + tiles.Text();
}

class SceneryPipelineTest : public testing::Test {
protected:
    // Spreads the seeds over the possible requests. Seed 7 gives urban value 0.25 (7 / 3 % 11 =
    // 2), biome 2 and first stand levels 3 and 1. Because of the division by 3, three neighbouring
    // seeds share an urban value and differ in biome, so each of the 33 pairs comes up within 33
    // seeds.
    static SceneryPipeline::Request MakeRequest(int inSeed) {
        constexpr float urbanValues[] = {0, 0.1f, 0.25f, 0.26f, 0.4f, 0.5f, 0.6f, 0.75f, 0.76f, 0.9f, 1};
        return {.seed = inSeed,
                .urbanValue = urbanValues[inSeed / 3 % 11],
                .biome = static_cast<Biome>(1 + inSeed % 3),
                .standLevels = {inSeed % 4, inSeed / 4 % 4, 1, 2, 0, 1, 0, 3},
                .isTownVisible = inSeed % 50 != 49};
    }

    // Must stay above the pipeline, which is built from it: members are initialised in the order
    // of declaration.
    Database<SceneryTileDatabase> mDatabase{"SceneryTileDatabase"};
    SceneryPipeline mPipeline{*mDatabase};
};

// Visitors' games generate a stadium's land again, so the same numbers must give the same land everywhere. A
// change of this table changes every club's surroundings; so does adding or removing a tile.
TEST_F(SceneryPipelineTest, ASeedGivesOneLandscape) {
    constexpr int count = 200;
    std::string table;
    for (int seed = 0; seed < count; seed++)
        table += fmt::format("{} {}\n", seed, Describe(mPipeline.Generate(MakeRequest(seed))));
    auto known = Files::Read("tests/stadium/world/scenery/landscapes.txt");
    ASSERT_TRUE(known);
    // The whole new table is written out, so it can be compared with the known one. ADD_FAILURE
    // doesn't end the test, so the check of the order below still runs.
    if (table != AsText(*known)) {
        EXPECT_TRUE(Files::Replace("build/landscapes.txt", AsBytes(table)));
        ADD_FAILURE() << "Landscapes have changed; build/landscapes.txt has the new table.";
    }
    // It doesn't matter what was generated before.
    SceneryPipeline other(*mDatabase);
    // Runs 199, 192 and so on down to 3. The line break in front of the seed keeps "9 " from
    // matching inside "199 ", but the table's first line has none, so a run that came to seed 0
    // would not find it.
    for (int seed = count - 1; seed >= 0; seed -= 7)
        EXPECT_NE(table.find(fmt::format("\n{} {}\n", seed, Describe(other.Generate(MakeRequest(seed))))),
                  std::string::npos)
            << seed;
}

// Keeps references to the landscape and its map, so the landscape must outlive it. Run returns the
// first fault it meets, which hides later ones until that is mended.
class Inspection {
public:
    explicit Inspection(const Landscape& inLandscape)
        : mLandscape(inLandscape), mMap(inLandscape.map), mCovers(mMap.tiles.size()) {}

    // What is wrong with it; empty if nothing.
    std::string Run() {
        // Has to come first: the loop below reads the counts that this fills in.
        FindCovered();
        for (int x = 0; x < mMap.gridSize; x++)
            for (int y = 0; y < mMap.gridSize; y++) {
                int covers = mCovers[mMap.GetTileIndex(x, y)];
                // The stadium's own cells must stay free, and each other cell must lie under
                // exactly one tile: 0 is a hole in the ground, 2 an overlap.
                if (IsInStadium(x, y) ? covers != 0 : covers != 1)
                    return fmt::format("{} tiles at {}, {}", covers, x, y);
            }
        if (std::string lost = FindLostRoad(); !lost.empty()) return lost;
        if (std::string idle = FindIdleRoad(); !idle.empty()) return idle;
        if (std::string loose = FindLooseBridge(); !loose.empty()) return loose;
        return CountEmptyLots() > 1 ? "empty lots" : "";
    }

private:
    bool IsInStadium(int x, int y) const {
        return x >= mMap.stadiumX && y >= mMap.stadiumY &&
               x < mMap.stadiumX + GeneratorMapData::stadiumWidth &&
               y < mMap.stadiumY + GeneratorMapData::stadiumLength;
    }
    uint32_t TileAt(int x, int y) const { return mMap.tiles[mMap.GetTileIndex(x, y)]; }

    // Counts from each tile's lowest corner over its whole footprint. Cells whose number isn't in
    // the database add nothing themselves; a larger tile counts them from its corner.
    void FindCovered() {
        for (int x = 0; x < mMap.gridSize; x++)
            for (int y = 0; y < mMap.gridSize; y++) {
                const auto* tile = mMap.database.GetTileByID(TileAt(x, y));
                if (!tile) continue;
                int width = tile->properties.Width, height = tile->properties.Height;
                // Width runs along x and height along y until the tile is turned: 2 by 3 then
                // covers 3 by 2 cells.
                if (Has(mMap.orientations[mMap.GetTileIndex(x, y)], OrientationMask::EW))
                    std::swap(width, height);
                // The other end of this one is a road of its own.
                if (tile->properties.TileType == TileTypeFlag::AquaductRoadCrossing_Reversed)
                    width = height = 1;
                for (int column = x; column < x + width; column++)
                    for (int row = y; row < y + height; row++)
                        if (mMap.InBounds(column, row)) mCovers[mMap.GetTileIndex(column, row)]++;
            }
    }

    // Finds a gap in the ring road around the stadium, or a road that leads neither there nor off the map.
    std::string FindLostRoad() const {
        // Elements are char because std::exchange needs a real reference, which vector<bool>
        // doesn't give.
        std::vector<char> isReached(mMap.tiles.size());
        std::deque<TilePoint> open;
        // A cell is marked when it is queued, not when it is taken out, so it enters the queue
        // once at most and the search ends. The search also steps over the map's edge, so GoesOn
        // must refuse such cells before the index is used.
        auto reach = [&](int x, int y) {
            if (mMap.GoesOn(x, y) && !std::exchange(isReached[mMap.GetTileIndex(x, y)], true))
                open.push_back({x, y});
        };
        // These lie one cell outside the stadium on each side. With stadiumX 10 and a width of 8,
        // left is 9 and right is 18, and only the border of that rectangle is the ring.
        int left = mMap.stadiumX - 1, right = mMap.stadiumX + GeneratorMapData::stadiumWidth;
        int low = mMap.stadiumY - 1, top = mMap.stadiumY + GeneratorMapData::stadiumLength;
        for (int x = left; x <= right; x++)
            for (int y = low; y <= top; y++)
                if (x == left || x == right || y == low || y == top) {
                    if (!mMap.GoesOn(x, y)) return fmt::format("the ring is cut at {}, {}", x, y);
                    reach(x, y);
                }
        using enum OrientationMask;
        // Roads that enter from outside count as connected too. A border cell starts the search if
        // it points inwards, such as North in row 0, or belongs to a larger road tile; a road that
        // merely runs along the edge doesn't.
        for (int i = 0, last = mMap.gridSize - 1; i <= last; i++)
            for (auto [x, y, inwards] :
                 {std::tuple(i, 0, North), {i, last, South}, {0, i, East}, {last, i, West}})
                if (mMap.orientations[mMap.GetTileIndex(x, y)] == inwards ||
                    TileAt(x, y) == SceneryTileDatabase::largerRoadTileUsed)
                    reach(x, y);
        // Breadth-first from all starting cells at once. The front is removed only after its four
        // steps, since they still read it.
        for (; !open.empty(); open.pop_front())
            for (TilePoint step : {TilePoint::north, TilePoint::south, TilePoint::east, TilePoint::west})
                reach(open.front().x + step.x, open.front().y + step.y);
        for (int x = 0; x < mMap.gridSize; x++)
            for (int y = 0; y < mMap.gridSize; y++)
                if (mMap.GoesOn(x, y) && !isReached[mMap.GetTileIndex(x, y)])
                    return fmt::format("a road from nowhere at {}, {}", x, y);
        return "";
    }

    // A dead end has a house, a field or a camp beside it.
    std::string FindIdleRoad() const {
        using enum TileTypeFlag;
        constexpr TileTypeFlag empty[] = {Grass, Trees, Desert_Sand, Desert_Sand_With_Details, Railway};
        // The border is left out, so all four neighbours are on the map and may be looked up.
        for (int x = 1; x + 1 < mMap.gridSize; x++)
            for (int y = 1; y + 1 < mMap.gridSize; y++) {
                if (!mMap.IsRoad(x, y)) continue;
                int roads = 0, emptyCells = 0;
                for (TilePoint step :
                     {TilePoint::north, TilePoint::south, TilePoint::east, TilePoint::west}) {
                    const auto* tile = mMap.database.GetTileByID(TileAt(x + step.x, y + step.y));
                    roads += mMap.GoesOn(x + step.x, y + step.y);
                    emptyCells += tile && std::ranges::count(empty, tile->properties.TileType);
                }
                // Together these are all four neighbours: one way in and nothing on the other
                // three sides. A single house leaves emptyCells at 2, and the dead end is
                // accepted.
                if (roads == 1 && emptyCells == 3) return fmt::format("a road to nowhere at {}, {}", x, y);
            }
        return "";
    }

    // The road leads onto each bridge from both sides, and no other ends at its wall.
    std::string FindLooseBridge() const {
        for (int x = 0; x < mMap.gridSize; x++)
            for (int y = 0; y < mMap.gridSize; y++) {
                const auto* tile = mMap.database.GetTileByID(TileAt(x, y));
                // Goes by the ending of the enumerator's name, so a new kind of bridge is checked
                // too if its name ends this way.
                if (!tile || !NameOf(tile->properties.TileType).ends_with("_Bridge")) continue;
                // The road crosses the bridge in one row only: the corner's row, or the next one
                // if it faces South. For a corner at y = 4 that is 4 or 5.
                int road = y + (mMap.orientations[mMap.GetTileIndex(x, y)] == OrientationMask::South);
                for (int row = y; row < y + std::max(tile->properties.Height, 1); row++)
                    for (auto [column, way] : {std::pair(x - 1, OrientationMask::East),
                                               {x + tile->properties.Width, OrientationMask::West}})
                        if (mMap.IsRoad(column, row) &&
                            Has(mMap.orientations[mMap.GetTileIndex(column, row)], way) != (row == road))
                            return fmt::format("a loose bridge at {}, {}", x, y);
            }
        return "";
    }

    // When lots are shared out, one may be left over.
    int CountEmptyLots() const {
        int count = 0;
        for (const SectorRect& lot : mLandscape.lots) {
            // Lots under 12 cells are never counted: 3 by 4 is, 2 by 5 isn't. One cell that isn't
            // grass is enough to make a lot used.
            bool isEmpty = lot.Width * lot.Height >= 12;
            for (int x = lot.X; x < lot.X + lot.Width; x++)
                for (int y = lot.Y; y < lot.Y + lot.Height; y++)
                    isEmpty &= TileAt(x, y) == SceneryTileDatabase::grassTile;
            count += isEmpty;
        }
        return count;
    }

    const Landscape& mLandscape;
    const GeneratorMapData& mMap;
    std::vector<int> mCovers; // how many tiles lie on a cell
};

TEST_F(SceneryPipelineTest, EveryLandscapeCanBeLivedIn) {
    // The variable only has to exist; its value isn't read.
    int count = std::getenv("LONG_RUNS") ? 50'000 : 5000;
    for (int seed = 0; seed < count; seed++) {
        SceneryPipeline::Request request = MakeRequest(seed);
        // MakeRequest hides the town for seeds 49, 99 and so on, but here each seed is inspected
        // with it.
        request.isTownVisible = true;
        Landscape land = mPipeline.Generate(request);
        ASSERT_EQ(Inspection(land).Run(), "") << "seed " << seed << ": " << NameOf(land.map.biome) << ", "
                                              << NameOf(land.map.category) << ", " << NameOf(*land.feature);
    }
}

// "Seaside town" lies by the sea, on the side that the stadium's screens look at.
TEST_F(SceneryPipelineTest, PlacesKeepWhatTheyPromise) {
    Database<UIGenerationPresets> places{"GenerationPresets"};
    // The coast is tested in the inner loop's condition, so places without one are skipped and the
    // others are drawn five times.
    for (const LandDraw::Place& place : places->presets)
        for (int i = 0; i < 5 && place.hasCoast; i++) {
            LandDraw::Land land = LandDraw::Draw(place, *mDatabase);
            auto made =
                mPipeline.Generate({.seed = land.seed, .urbanValue = land.urbanValue, .biome = place.biome});
            EXPECT_EQ(made.feature, GeographicFeature::Coast) << place.id << ", seed " << land.seed;
            EXPECT_EQ(made.featureSide, OrientationMask::North) << place.id << ", seed " << land.seed;
        }
}

// Else the sky shows through the ground, or walls stand in the neighbour's garden.
TEST_F(SceneryPipelineTest, ModelsFillTheirCells) {
    constexpr float cell = 20, tolerance = 1.5f;
    for (const auto& [model, deadEnd, park, cross, tile] : mDatabase->entries)
        for (const std::string& name : {model, deadEnd, park, cross}) {
            if (name.empty()) continue;
            auto mesh = Mesh::Get(name);
            glm::vec3 low(1e9f), high(-1e9f);
            for (const Mesh::Vertex& vertex : mesh->vertices) {
                // The bounds start inside out, so the first vertex sets both. A mesh without
                // vertices keeps them and fails below.
                low = glm::min(low, vertex.position);
                high = glm::max(high, vertex.position);
            }
            EXPECT_NEAR(low.x, 0, tolerance) << name;
            EXPECT_NEAR(low.z, 0, tolerance) << name;
            // Models lie crosswise to the map: x measures the height and z the width. A tile of
            // width 2 and height 3 must reach 60 in x and 40 in z.
            EXPECT_NEAR(high.x, cell * static_cast<float>(tile.Height), tolerance) << name;
            EXPECT_NEAR(high.z, cell * static_cast<float>(tile.Width), tolerance) << name;
        }
}

// Curved stands reach farthest.
TEST_F(SceneryPipelineTest, NothingStandsInTheWallsOfAStand) {
    using Side = StadiumBaseTileProperties::Side;
    constexpr float pillars = 0.8f, flat = 0.2f;
    for (const StadiumBaseTileDatabaseEntry& ground : mDatabase->baseTileEntries) {
        Side side = ground.properties.side;
        if (ground.properties.level < 1 || side == Side::Corner_LeftHand || side == Side::Corner_RightHand)
            continue;
        bool isEnd = side == Side::End;
        // Half the ground on each axis, measured from its middle: 60 along a side stand and 40 out
        // to it. Behind an end the two change places, and so do x and z of each vertex, so one
        // formula serves both.
        glm::vec2 pitch(60, 40);
        if (isEnd) std::swap(pitch.x, pitch.y);
        float nearest = 1e9f;
        const auto mesh = Mesh::Get(ground.prefabFile);
        for (const Mesh::Vertex& vertex : mesh->vertices) {
            glm::vec3 place = vertex.position;
            if (place.y < flat) continue;
            if (isEnd) std::swap(place.x, place.z);
            // The bow is full at the middle of the stand and gone at its ends: at x = 30 along a
            // side, along is 0.5 and three quarters of it remain.
            float along = place.x / pitch.x, bow = StandRows::GetBow(!isEnd) * (1 - along * along);
            float wall = StandRows::GetDepth(ground.properties.level) + pillars + bow;
            // The distance between the vertex and the back of the stand; negative means that it is
            // inside. Vertices lower than flat were skipped, as ground may run under a stand.
            nearest = std::min(nearest, place.z - pitch.y - wall);
        }
        EXPECT_GT(nearest, 0.5f) << ground.prefabFile;
    }
}

}
