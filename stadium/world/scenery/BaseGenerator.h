#pragma once
// Makes one kind of district: fills lots with houses, a park, farmland and so on. There is one of each; for
// every landscape it picks the tiles that it will use, then fills the lots that it is chosen for.

#include "stadium/world/scenery/GeneratorMapData.h"

#include <map>

class BaseGenerator {
public:
    using TileList = SceneryTileDatabase::List;

    // Which lots it is offered. 0 is no limit.
    struct Settings {
        Biome biome = Biome::Temperate;
        SectorCategory generatorCategory = SectorCategory::Any;
        int minimumSectorSize = 0, maximumSectorSize = 0; // of width and height
        int limit = 0;                                    // lots in one landscape
        int oddsMultiplier = 1;
        float minUrbanValue = 0, maxUrbanValue = 1;
    };

    explicit BaseGenerator(Settings inSettings) : settings(inSettings) {}
    virtual ~BaseGenerator() = default;

    const Settings settings;

    void SetMapData(GeneratorMapData& inMap);
    virtual void Generate(const SectorRect& inRect) = 0;

protected:
    virtual void PrefetchTiles() = 0;

    // To be called before the first lot: keeps the tiles of a kind that go with the biome, shuffled for this
    // landscape.
    void CacheTilesByType(TileTypeFlag inType) { CacheTilesByType(inType, settings.biome); }
    void CacheTilesByType(TileTypeFlag inType, Biome inBiome);
    void CacheTilesByType(TileTypeFlag inType, const TileList& inTiles);
    void CacheTilesByTypeAndSize(TileTypeFlag inType, int inSize);
    void CacheTilesByTypeAndOrientation(TileTypeFlag inType, Orientation inOrientation);

    // Grass if there is no tile of this kind.
    TileList GetTileCache(TileTypeFlag inType) const;
    const SceneryTileProperties& GetRandomEntry(const TileList& inTiles);  // always draws a number
    const SceneryTileProperties& GetCachedRandomTile(TileTypeFlag inType); // draws one if there is a choice
    const SceneryTileProperties& GetCachedRandomTile(TileTypeFlag inType, int inSize);
    const SceneryTileProperties& GetCachedRandomTile(TileTypeFlag inType,
                                                     Orientation inOrientation); // draws one

    bool RollPercent(int inChance) { return mMap->random.Next(100) > 100 - inChance; }
    OrientationMask GetRandomCardinalOrientation() { return mMap->GetRandomCardinalOrientation(); }
    void Set(int x, int y, const SceneryTileProperties& inTile) { mMap->TileAt(x, y) = inTile.ID; }
    void Set(int x, int y, const SceneryTileProperties& inTile, OrientationMask inFacing) {
        Set(x, y, inTile);
        mMap->FacingAt(x, y) = inFacing;
    }

    // Each cell of a lot, column by column.
    template <class Fill> static void ForEachCell(const SectorRect& inRect, Fill inFill) {
        for (int x = inRect.X; x < inRect.X + inRect.Width; x++)
            for (int y = inRect.Y; y < inRect.Y + inRect.Height; y++)
                inFill(x, y);
    }

    GeneratorMapData* mMap = nullptr;

private:
    const SceneryTileProperties& PickCached(const TileList& inTiles);

    std::map<TileTypeFlag, TileList> mCache;
    std::map<std::pair<TileTypeFlag, int>, TileList> mCacheBySize;
    std::map<std::pair<TileTypeFlag, Orientation>, TileList> mCacheByOrientation;
};

// One of each, in the order in which they are asked.
std::vector<std::unique_ptr<BaseGenerator>> MakeAreaGenerators();
