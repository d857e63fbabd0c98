// Open country without streets.

#include "stadium/world/scenery/AreaGenerators.h"

#include <queue>

using OrientationMask::North, OrientationMask::South, OrientationMask::East, OrientationMask::West;
using enum TileTypeFlag;

namespace {

using Settings = BaseGenerator::Settings;

// Fields, with a farm at the road.
class FarmlandGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        CacheTilesByType(Farm_House);
        CacheTilesByType(Farmland);
    }

    // The farm goes in before the fields, because the fill below takes only cells that still hold
    // grassTile and so works around it. A rect under 3 cells on either side gets fields alone.
    void Generate(const SectorRect& inRect) override {
        if (inRect.Width >= 3 && inRect.Height >= 3) AddFarm(inRect);
        ForEachCell(inRect, [&](int x, int y) {
            if (mMap->TileAt(x, y) != SceneryTileDatabase::grassTile) return;
            Set(x, y, GetCachedRandomTile(Farmland));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
    }

private:
    // Puts the farm against the edge with the road. The tests aren't exclusive and a later one
    // wins on the same axis: with roads at north and south the farm ends up at the low y, facing
    // South, while north and east put it in the far corner of both, facing East. Without a road it
    // stays at X, Y with facing None.
    void AddFarm(const SectorRect& inRect) {
        const SceneryTileProperties& farm = GetCachedRandomTile(Farm_House);
        int x = inRect.X, y = inRect.Y;
        OrientationMask facing = OrientationMask::None;
        if (inRect.hasNorthRoad) y = inRect.Y + inRect.Height - farm.Height, facing = North;
        if (inRect.hasSouthRoad) y = inRect.Y, facing = South;
        if (inRect.hasEastRoad) x = inRect.X + inRect.Width - farm.Width, facing = East;
        if (inRect.hasWestRoad) x = inRect.X, facing = West;
        mMap->SetLargeTile(farm, x, y, facing, false);
    }
};

class ForestGenerator : public BaseGenerator {
public:
    ForestGenerator(Settings inSettings, TileTypeFlag inTrees)
        : BaseGenerator(inSettings), mTreeType(inTrees) {}

    void PrefetchTiles() override { CacheTilesByType(mTreeType); }
    void Generate(const SectorRect& inRect) override {
        ForEachCell(inRect, [&](int x, int y) {
            Set(x, y, GetCachedRandomTile(mTreeType));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
    }

private:
    const TileTypeFlag mTreeType;
};

// A pool in the middle, 2 or 3 cells wide, palms around it, and sand.
class OasisGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        for (TileTypeFlag kind :
             {Oasis_Edge, Oasis_Corner, Oasis_Middle, Oasis_Trees, Oasis_Trees_Dense, Desert_Sand})
            CacheTilesByType(kind);
    }

    void Generate(const SectorRect& inRect) override {
        int narrowerX = mMap->random.Next(1), narrowerY = mMap->random.Next(1);
        int marginX = (inRect.Width - narrowerX - 2) / 2, marginY = (inRect.Height - narrowerY - 2) / 2;
        // The same margin comes off both ends, which centres the pool. At Width 7 marginX is 2, so
        // left is X + 2 and right is X + 4, a pool of 3 cells. At Width 3 the margin is 0 and the
        // pool reaches the rim of the rect.
        int left = inRect.X + marginX, right = inRect.X + inRect.Width - 1 - marginX;
        int low = inRect.Y + marginY, top = inRect.Y + inRect.Height - 1 - marginY;
        ForEachCell(inRect, [&](int x, int y) {
            bool isPool = x >= left && x <= right && y >= low && y <= top;
            // This box contains the pool too, so isPool has to be tested before it below. Where
            // the margin is 0 the ring falls outside inRect and no palms are placed on that side.
            bool isAround = x >= left - 1 && x <= right + 1 && y >= low - 1 && y <= top + 1;
            bool isBorder = isPool && (x == left || x == right || y == low || y == top);
            // The rim waits for the loops below, which turn each tile. A pool of 2 by 2 is all rim
            // and has no Oasis_Middle.
            if (isBorder) return;
            TileTypeFlag kind = Desert_Sand;
            if (isPool)
                kind = Oasis_Middle;
            else if (isAround)
                kind = RollPercent(30) ? Oasis_Trees_Dense : Oasis_Trees;
            Set(x, y, GetCachedRandomTile(kind));
        });
        auto setEdge = [&](int x, int y, OrientationMask inFacing) {
            Set(x, y, GetCachedRandomTile(Oasis_Edge), inFacing);
        };
        // y grows to the north, so the edges face inward: the top row looks South, the right
        // column West. The loops leave out both ends, which belong to the corners, and do nothing
        // for a side of 2 cells.
        for (int x = left + 1; x < right; x++)
            setEdge(x, top, South);
        for (int y = low + 1; y < top; y++)
            setEdge(right, y, West);
        for (int x = left + 1; x < right; x++)
            setEdge(x, low, North);
        for (int y = low + 1; y < top; y++)
            setEdge(left, y, East);
        // Each corner has the facing of one of the two edges it joins, a quarter turn on from the
        // corner before.
        Set(right, low, GetCachedRandomTile(Oasis_Corner), North);
        Set(right, top, GetCachedRandomTile(Oasis_Corner), West);
        Set(left, top, GetCachedRandomTile(Oasis_Corner), South);
        Set(left, low, GetCachedRandomTile(Oasis_Corner), East);
    }
};

class SandDunesGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        CacheTilesByType(Sand_Dune);
        CacheTilesByType(Desert_Sand);
    }

    void Generate(const SectorRect& inRect) override {
        constexpr int duneSize = 4;
        ForEachCell(inRect, [&](int x, int y) { Set(x, y, GetCachedRandomTile(Desert_Sand)); });
        int right = inRect.X + inRect.Width, top = inRect.Y + inRect.Height;
        // The strict comparison leaves at least one column of sand at the far side. Width 10 gives
        // dunes at offsets 0 and 4, Width 8 only one at 0, and Width 4 none.
        for (int x = inRect.X; x + duneSize < right; x += duneSize)
            for (int y = inRect.Y; y + duneSize < top; y += duneSize) {
                const SceneryTileProperties& dune = GetCachedRandomTile(Sand_Dune);
                mMap->SetLargeTile(dune, x, y, GetRandomCardinalOrientation(), false);
            }
    }
};

// Sand with rocks and bushes, which spread from where they begin.
class SandLotGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        CacheTilesByType(Desert_Sand);
        CacheTilesByType(Desert_Sand_With_Details);
    }

    void Generate(const SectorRect& inRect) override {
        ForEachCell(inRect, [&](int x, int y) {
            Set(x, y, GetCachedRandomTile(Desert_Sand));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
        struct DetailCell {
            int x, y, value;
        };
        std::queue<DetailCell> open;
        // One entry for each tile of the whole map, not of the rect, because GetTileIndex counts
        // across the map. All starting cells of this call share it.
        std::vector<int> reached(mMap->tiles.size());
        // One start for every four cells, rounded down, but at least one: 5 by 5 gives 6.
        for (int n = std::max(1, inRect.Width * inRect.Height / 4); n > 0; n--) {
            int firstX = inRect.X + mMap->random.Next(inRect.Width);
            int firstY = inRect.Y + mMap->random.Next(inRect.Height);
            open.push({firstX, firstY, 1 + mMap->random.Next(2)});
            while (!open.empty()) {
                // Copied out, because pop destroys the front element and the pushes below add to
                // the same queue.
                auto [x, y, value] = open.front();
                open.pop();
                Set(x, y, GetCachedRandomTile(Desert_Sand_With_Details));
                // A cell of value 1 gets its tile but doesn't spread. Since each step passes on
                // value - 1, the loop comes to an end.
                if (value < 2) continue;
                ForEachCell({x - 1, y - 1, 3, 3}, [&, x = x, y = y, value = value](int nextX, int nextY) {
                    // The 3 by 3 block may stick out of the sector. This test has to come before
                    // the index into reached, which would be wrong for a cell off the map.
                    if (!inRect.InBounds(nextX, nextY) || (nextX == x && nextY == y)) return;
                    int& strength = reached[mMap->GetTileIndex(nextX, nextY)];
                    if (strength >= value || !RollPercent(10 * value)) return;
                    strength = value - 1;
                    open.push({nextX, nextY, value - 1});
                });
            }
        }
    }
};

}

namespace AreaGenerators {

using enum SectorCategory;

Maker Farmland(Biome inBiome) {
    return std::make_unique<FarmlandGenerator>(
        Settings{.biome = inBiome, .generatorCategory = Rural, .minimumSectorSize = 4, .limit = 5});
}
// Mediterranean is the one biome with a forest type of its own; all others share Trees.
Maker Forest(Biome inBiome) {
    return std::make_unique<ForestGenerator>(
        Settings{.biome = inBiome, .generatorCategory = Rural, .limit = 2},
        inBiome == Biome::Mediterranean ? Medi_Forest : Trees);
}
Maker Oasis() {
    return std::make_unique<OasisGenerator>(Settings{.biome = Biome::Desert,
                                                     .generatorCategory = Rural,
                                                     .minimumSectorSize = 3,
                                                     .maximumSectorSize = 10,
                                                     .limit = 3});
}
Maker SandDunes() {
    return std::make_unique<SandDunesGenerator>(Settings{.biome = Biome::Desert,
                                                         .generatorCategory = Rural,
                                                         .minimumSectorSize = 4,
                                                         .maximumSectorSize = 10,
                                                         .limit = 3});
}
Maker SandLot() {
    return std::make_unique<SandLotGenerator>(
        Settings{.biome = Biome::Desert, .generatorCategory = Rural, .minimumSectorSize = 3});
}

}
