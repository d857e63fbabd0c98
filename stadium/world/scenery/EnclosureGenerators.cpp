// Whatever has a fence around it: camps, vineyards, farms, parks.

#include "stadium/world/scenery/AreaGenerators.h"

using OrientationMask::North, OrientationMask::South, OrientationMask::East, OrientationMask::West;
using enum TileTypeFlag;

namespace {

using Settings = BaseGenerator::Settings;

// The order of the fields matters: Vineyard, OliveField and others fill them by position, so a
// field put in between would shift their tiles.
struct EnclosureTiles {
    // None here also decides how the middle is laid: with one random facing for the whole lot,
    // instead of East.
    TileTypeFlag fence, fenceEnd = TileTypeFlag::None; // along the west and east sides, if it differs
    TileTypeFlag leftCorner, rightCorner, middle;
};

struct Enclosure {
    EnclosureTiles tiles;
    TileTypeFlag entrance = TileTypeFlag::None;
    bool hasMultipleEntrances = true;      // one at each road, not only at the first
    bool isEntranceOfBiome = true;         // otherwise of any
    // Not owned, so it has to outlive the generator; DesertFarmland points to a static object.
    const EnclosureTiles* empty = nullptr; // another look, for half of them
};

// Lays out every kind that MakeEnclosure is given, from camp sites to vineyards; what differs
// between them is the data in Enclosure. Generate lets later tiles replace earlier ones: fence,
// corners, middle, then gates.
class CaravanParkGenerator : public BaseGenerator {
public:
    CaravanParkGenerator(Settings inSettings, Enclosure inKind) : BaseGenerator(inSettings), mKind(inKind) {}

    void PrefetchTiles() override {
        Cache(mKind.tiles);
        CacheTilesByType(mKind.entrance, mKind.isEntranceOfBiome ? mMap->biome : Biome::None);
        if (mKind.empty) Cache(*mKind.empty);
    }

    void Generate(const SectorRect& inRect) override {
        const EnclosureTiles& look = mKind.empty && RollPercent(50) ? *mKind.empty : mKind.tiles;
        auto [X, Y, width, height, north, south, east, west] = inRect;
        int right = X + width - 1, top = Y + height - 1;
        // Taken from the main look even when the other one was picked, so the other needs a
        // fenceEnd whenever the main look has one.
        bool hasEnds = mKind.tiles.fenceEnd != TileTypeFlag::None;

        TileList fence = GetTileCache(look.fence), ends = hasEnds ? GetTileCache(look.fenceEnd) : fence;
        for (int x = X; x <= right; x++) {
            Set(x, Y, GetRandomEntry(fence), East);
            Set(x, top, GetRandomEntry(fence), West);
        }
        for (int y = Y; y <= top; y++) {
            Set(X, y, GetRandomEntry(ends), South);
            Set(right, y, GetRandomEntry(ends), North);
        }
        TileList leftCorners = GetTileCache(look.leftCorner), rightCorners = GetTileCache(look.rightCorner);
        // Must follow the loops, which both wrote to the corner cells. Diagonal corners share a
        // kind, half a turn apart: leftCorners serve the cell at low x and low y and the one at
        // high x and high y.
        Set(X, Y, GetRandomEntry(leftCorners), East);
        Set(X, top, GetRandomEntry(rightCorners), East);
        Set(right, top, GetRandomEntry(leftCorners), West);
        Set(right, Y, GetRandomEntry(rightCorners), West);

        OrientationMask facing = GetRandomCardinalOrientation();
        TileList middle = GetTileCache(look.middle);
        ForEachCell({X + 1, Y + 1, width - 2, height - 2},
                    [&](int x, int y) { Set(x, y, GetRandomEntry(middle), hasEnds ? East : facing); });

        if (mKind.entrance == TileTypeFlag::None) return;
        bool hasGate = false;
        // Replaces one fence tile with a gate on a side that has a road. hasGate lives across the
        // four calls below, so for a kind with a single entrance their order is the priority:
        // north, south, east, west.
        auto enter = [&](bool inHasRoad, OrientationMask inSide) {
            if (!inHasRoad || (hasGate && !mKind.hasMultipleEntrances)) return;
            hasGate = true;
            // Starts at 1 to stay off the corner at X or Y; a width of 5 gives 1 + Next(3). The
            // max keeps the argument from going negative when the side is shorter than 2 cells.
            int along =
                1 + mMap->random.Next(std::max(Has(inSide, OrientationMask::NS) ? width - 2 : height - 2, 0));
            int x = inSide == East ? right : inSide == West ? X : X + along;
            int y = inSide == North ? top : inSide == South ? Y : Y + along;
            Set(x, y, GetCachedRandomTile(mKind.entrance), inSide);
        };
        enter(north, North);
        enter(south, South);
        enter(east, East);
        enter(west, West);
    }

private:
    void Cache(const EnclosureTiles& inTiles) {
        for (TileTypeFlag kind :
             {inTiles.fence, inTiles.fenceEnd, inTiles.leftCorner, inTiles.rightCorner, inTiles.middle})
            CacheTilesByType(kind);
    }

    const Enclosure mKind;
};

// What both kinds of parks have: a fence with corners.
class FencedParkGenerator : public BaseGenerator {
protected:
    using BaseGenerator::BaseGenerator;

    // inPickFence is called anew for each cell, so the tiles can vary along the fence. They face
    // outward, and the corners come last because the rows and the columns both wrote there.
    // Callers fill the lawn first: the fence replaces whatever stands in the outer ring.
    template <class Pick> void AddFence(const SectorRect& inRect, Pick inPickFence, TileTypeFlag inCorner) {
        int X = inRect.X, Y = inRect.Y, right = X + inRect.Width - 1, top = Y + inRect.Height - 1;
        for (int x = X; x <= right; x++) {
            Set(x, Y, inPickFence(), South);
            Set(x, top, inPickFence(), North);
        }
        for (int y = Y; y <= top; y++) {
            Set(X, y, inPickFence(), West);
            Set(right, y, inPickFence(), East);
        }
        Set(X, Y, GetCachedRandomTile(inCorner), South);
        Set(X, top, GetCachedRandomTile(inCorner), West);
        Set(right, top, GetCachedRandomTile(inCorner), North);
        Set(right, Y, GetCachedRandomTile(inCorner), East);
    }
};

class ParkGenerator : public FencedParkGenerator {
public:
    using FencedParkGenerator::FencedParkGenerator;

    void PrefetchTiles() override {
        CacheTilesByType(TileTypeFlag::Park);
        CacheTilesByType(Playground);
        CacheTilesByType(Trees);
        // The list passed here holds the straight pieces, so Generate can ask for Park_Fence
        // without naming an orientation.
        CacheTilesByType(Park_Fence, mMap->database.FindFlagAtOrientationList(settings.biome, Park_Fence,
                                                                              Orientation::Straight));
        CacheTilesByType(Park_Corner);
        CacheTilesByType(Pond);
    }

    void Generate(const SectorRect& inRect) override {
        // Seeded by place, so a sector at the same spot gets the same rolls each time. X = 12 and
        // Y = 34 give 12034; two sectors have different seeds as long as Y stays within 0 to 999.
        SeededRandom playgrounds(1000 * inRect.X + inRect.Y);
        ForEachCell(inRect, [&](int x, int y) {
            Set(x, y, GetCachedRandomTile(TileTypeFlag::Park));
            if (RollPercent(40)) Set(x, y, GetCachedRandomTile(Trees));
            if (mUsePlaygrounds) AddPlayground(x, y, playgrounds);
        });
        AddFence(
            inRect, [&]() -> auto& { return GetCachedRandomTile(Park_Fence); }, Park_Corner);
        // The pond is a large tile and is laid after the fence, so small parks go without. The 1
        // and the 3 below keep its first cell off the near fence and leave room at the far side:
        // at Width 6, x is X + 1 + Next(3).
        if (inRect.Width < 6 || inRect.Height < 6) return;
        int x = inRect.X + 1 + mMap->random.Next(inRect.Width - 3);
        int y = inRect.Y + 1 + mMap->random.Next(inRect.Height - 3);
        const SceneryTileProperties& pond = GetCachedRandomTile(Pond);
        mMap->SetLargeTile(pond, x, y, GetRandomCardinalOrientation(), false);
    }

private:
    // On every fifth lawn, with random numbers of its own: taking the land's would change everything around
    // the park, which belongs to somebody's stadium.
    void AddPlayground(int x, int y, SeededRandom& ioRandom) {
        TileList playgrounds = GetTileCache(Playground);
        constexpr OrientationMask facings[] = {North, East, South, West};
        // The roll comes first and is made for every cell, even without playground tiles; a second
        // number, for the facing, is drawn only on a hit. The empty test has to stand before
        // front().
        if (ioRandom.Next(100) >= 20 || playgrounds.empty()) return;
        // Takes the first tile of the list rather than calling GetCachedRandomTile, which isn't
        // handed ioRandom.
        Set(x, y, playgrounds.front()->properties, facings[ioRandom.Next(4)]);
    }

    // Switching this off leaves the rest of the park as it is, since the playgrounds draw no
    // numbers from the map.
    bool mUsePlaygrounds = true;
};

// Lays lawn and trees, then the fence, then the paths, whose entrances cut through the fence; this
// order has to stay.
class CityParkGenerator : public FencedParkGenerator {
public:
    CityParkGenerator(Settings inSettings, TileTypeFlag inTrees, Biome inGrassBiome)
        : FencedParkGenerator(inSettings), mTreesTile(inTrees), mGrassBiome(inGrassBiome) {}

    void PrefetchTiles() override {
        CacheTilesByType(Grass, mGrassBiome);
        for (TileTypeFlag kind :
             {City_Park_Entrance, City_Park_Statue, City_Park_Corner, City_Park_Path, mTreesTile})
            CacheTilesByType(kind);
        CacheTilesByTypeAndOrientation(City_Park_Fence, Orientation::Straight);
    }

    void Generate(const SectorRect& inRect) override {
        const SceneryTileProperties& entrance = GetCachedRandomTile(City_Park_Entrance);
        const SceneryTileProperties& statue = GetCachedRandomTile(City_Park_Statue);
        ForEachCell(inRect, [&](int x, int y) {
            Set(x, y, GetCachedRandomTile(Grass));
            // The roll is made even when the park has no trees, so the number of rolls doesn't
            // depend on mTreesTile.
            if (!RollPercent(40) || mTreesTile == TileTypeFlag::None) return;
            Set(x, y, GetCachedRandomTile(mTreesTile));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
        AddFence(
            inRect, [&]() -> auto& { return GetCachedRandomTile(City_Park_Fence, Orientation::Straight); },
            City_Park_Corner);

        // The main path runs between west and east if either has a road, otherwise between south
        // and north. Below, along counts cells on that axis and across on the other.
        bool isAlongX = inRect.hasEastRoad || inRect.hasWestRoad;
        int length = isAlongX ? inRect.Width : inRect.Height,
            across = isAlongX ? inRect.Height : inRect.Width;
        // Turns along and across back into map cells: when the path runs north, along 3 and across
        // 2 become X + 2 and Y + 3.
        auto set = [&](int inAlong, int inAcross, const SceneryTileProperties& inTile,
                       OrientationMask inFacing) {
            int x = inRect.X + (isAlongX ? inAlong : inAcross),
                y = inRect.Y + (isAlongX ? inAcross : inAlong);
            Set(x, y, inTile, inFacing);
        };
        OrientationMask back = isAlongX ? West : South, ahead = isAlongX ? East : North;
        // Both ends get an entrance, with or without a road there. For length 7 the entrances are
        // at 0 and 6, and the statue goes over the path tile at 3.
        for (int k = 0; k < length; k++) {
            const SceneryTileProperties& path = GetCachedRandomTile(City_Park_Path);
            set(k, across / 2, k ? path : entrance, back);
            if (k == length - 1) set(k, across / 2, entrance, ahead);
            if (k == length / 2) set(k, across / 2, statue, ahead);
        }

        // Another path leads to the roads on the other sides.
        if (across < 4) return;
        // Reached with across of 4 or more. If the main path runs along y, there is no road at
        // east or west, so both flags below are false and the loop does nothing.
        OrientationMask low = isAlongX ? South : West, high = isAlongX ? North : East;
        bool hasLowRoad = isAlongX ? inRect.hasSouthRoad : inRect.hasWestRoad;
        bool hasHighRoad = isAlongX ? inRect.hasNorthRoad : inRect.hasEastRoad;
        // A low road makes the path start at the fence, otherwise it starts from the main path.
        // With across 6 and only the low road, k runs from 0 to 2 and the path meets the main one
        // at 3.
        for (int k = hasLowRoad ? 0 : across / 2; k < (hasHighRoad ? across : across / 2); k++) {
            const SceneryTileProperties& path = GetCachedRandomTile(City_Park_Path);
            set(length / 2, k, k ? path : entrance, low);
            if (k == across - 1) set(length / 2, k, entrance, high);
        }
    }

private:
    const TileTypeFlag mTreesTile;
    const Biome mGrassBiome;
};

AreaGenerators::Maker MakeEnclosure(Biome inBiome, SectorCategory inCategory, int inMinimum, int inMaximum,
                                    int inLimit, Enclosure inKind) {
    return std::make_unique<CaravanParkGenerator>(Settings{.biome = inBiome,
                                                           .generatorCategory = inCategory,
                                                           .minimumSectorSize = inMinimum,
                                                           .maximumSectorSize = inMaximum,
                                                           .limit = inLimit},
                                                  inKind);
}

}

namespace AreaGenerators {

using enum SectorCategory;

Maker CaravanPark() {
    return MakeEnclosure(Biome::Temperate, Rural, 3, 4, 3,
                         {.tiles = {.fence = Caravan_Fence,
                                    .leftCorner = Caravan_Corner_Left,
                                    .rightCorner = Caravan_Corner_Right,
                                    .middle = Caravan},
                          .entrance = Caravan_Entrance});
}

// Desert has an entrance type of its own; other biomes use the caravans' type, and Mediterranean
// accepts it from any biome.
Maker CampSite(Biome inBiome, SectorCategory inCategory) {
    return MakeEnclosure(inBiome, inCategory, 3, 4, inCategory == Town ? 2 : 3,
                         {.tiles = {.fence = Camping_Fence,
                                    .leftCorner = Camping_Corner_Left,
                                    .rightCorner = Camping_Corner_Right,
                                    .middle = Camping},
                          .entrance = inBiome == Biome::Desert ? Camping_Entrance : Caravan_Entrance,
                          .isEntranceOfBiome = inBiome != Biome::Mediterranean});
}

Maker Vineyard() {
    return MakeEnclosure(Biome::Mediterranean, Rural, 3, 4, 3,
                         {.tiles = {Vineyard_Fence, Vineyard_Fence_End, Vineyard_Corner_Left,
                                    Vineyard_Corner_Right, Vineyard_Middle},
                          .entrance = Vineyard_Entrance,
                          .hasMultipleEntrances = false});
}

Maker OliveField() {
    return MakeEnclosure(Biome::Mediterranean, Rural, 3, 6, 3,
                         {.tiles = {OliveField_Fence, OliveField_Fence_End, OliveField_Corner_Left,
                                    OliveField_Corner_Right, OliveField_Middle},
                          .entrance = OliveField_Entrance,
                          .hasMultipleEntrances = false});
}

Maker ShippingContainer() {
    return MakeEnclosure(Biome::Desert, City, 3, 6, 3,
                         {.tiles = {Container_Fence, Container_Fence_End, Container_Corner_Left,
                                    Container_Corner_Right, Container_Middle},
                          .entrance = Container_Entrance,
                          .hasMultipleEntrances = false});
}

// The same fence is given twice on purpose of effect: with fenceEnd set, the middle faces East
// instead of a random way.
Maker DesertSquare() {
    return MakeEnclosure(Biome::Desert, Town, 3, 4, 3,
                         {.tiles = {Desert_Square_Fence, Desert_Square_Fence, Desert_Square_Corner_Left,
                                    Desert_Square_Corner_Right, Desert_Square_Middle},
                          .entrance = Desert_Square_Entrance});
}

Maker DesertFarmland(SectorCategory inCategory) {
    // Static, because the generator keeps its address after this function returns.
    static constexpr EnclosureTiles empty{Desert_Farm_Empty_Fence, Desert_Farm_Empty_Fence_End,
                                          Desert_Farm_Empty_Corner_Left, Desert_Farm_Empty_Corner_Right,
                                          Desert_Farm_Empty_Middle};
    bool isTown = inCategory == Town;
    // In towns a side may be 2 cells long, which leaves room for corners and fence but no middle.
    return MakeEnclosure(Biome::Desert, inCategory, isTown ? 2 : 3, isTown ? 6 : 4, isTown ? 2 : 3,
                         {.tiles = {Desert_Farm_Fence, Desert_Farm_Fence_End, Desert_Farm_Corner_Left,
                                    Desert_Farm_Corner_Right, Desert_Farm_Middle},
                          .entrance = Desert_Farm_Entrance,
                          .hasMultipleEntrances = false,
                          .empty = &empty});
}

Maker Park(Biome inBiome) {
    return std::make_unique<ParkGenerator>(Settings{
        .biome = inBiome, .generatorCategory = inBiome == Biome::Mediterranean ? Town : Any, .limit = 3});
}

Maker CityPark(Biome inBiome) {
    bool isDesert = inBiome == Biome::Desert;
    return std::make_unique<CityParkGenerator>(Settings{.biome = inBiome,
                                                        .generatorCategory = City,
                                                        .minimumSectorSize = 4,
                                                        .limit = inBiome == Biome::Temperate ? 2 : 4},
                                               isDesert ? TileTypeFlag::None : Trees,
                                               isDesert ? Biome::Temperate : inBiome);
}

}
