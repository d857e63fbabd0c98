#pragma once
// The tiles that landscapes are made of. Ids mustn't change: the code asks for some of them by number.

#include "stadium/world/scenery/SceneryTypes.h"

#include <span>

class SeededRandom;

struct SceneryTileProperties {
    uint32_t ID = 0;
    int32_t Width = 1, Height = 1; // cells along x and y when it faces north
    ::Biome Biome = ::Biome::None; // None belongs to every biome
    TileTypeFlag TileType = TileTypeFlag::None;
    SectorCategory HeroCategory = SectorCategory::Any;
    bool AnyHeroRotation = false;
    HeroRotation HeroFront = HeroRotation::North;
    ::Orientation Orientation = ::Orientation::None;
    std::vector<uint32_t> internalTileData; // ids of the cells that it covers, as it faces north; 0 for none
    RECORD(SceneryTileProperties, ID, Width, Height, Biome, TileType, HeroCategory, AnyHeroRotation,
           HeroFront, Orientation, internalTileData)

    // The id that the tile has for a cell, counted from its corner; 0 if it has none.
    uint32_t GetRotatedTileData(OrientationMask inRotation, int inX, int inY) const;
};

struct SceneryTileDatabaseEntry {
    std::string prefabFile;  // the model
    std::string deadEndFile; // for a straight road: used where the road ends
    std::string parkFile;    // for grass and trees: used in a park, on its lawn
    std::string crossFile;   // for a path: used where another one crosses
    SceneryTileProperties properties;
    RECORD(SceneryTileDatabaseEntry, prefabFile, deadEndFile, parkFile, crossFile, properties)
};

// A piece of ground around the stadium. Its model is already in its place; those for the south and west are
// turned round.
struct StadiumBaseTileProperties {
    CLASS_ENUM(Side, Entrance, Side, End, Corner_LeftHand, Corner_RightHand)

    uint32_t id = 0;
    int32_t level = 1; // of the stand in front of it
    Side side = Side::Side;
    SectorCategory category = SectorCategory::Any;
    Biome biome = Biome::None;
    std::vector<uint32_t> internalTileData; // ids for the cells that it covers
    RECORD(StadiumBaseTileProperties, id, level, side, category, biome, internalTileData)

    int GetWidth() const { return side == Side::Side || side == Side::Entrance ? 6 : 4; }
    static constexpr int height = 4;
    uint32_t GetTileID(int inX, int inY, bool inIsTurned) const;
};

struct StadiumBaseTileDatabaseEntry {
    std::string prefabFile;
    StadiumBaseTileProperties properties;
    RECORD(StadiumBaseTileDatabaseEntry, prefabFile, properties)
};

class SceneryTileDatabase {
public:
    using Entry = SceneryTileDatabaseEntry;
    using List = std::vector<const Entry*>;

    static constexpr uint32_t emptyTile = 0; // where the stadium stands; nothing is placed there
    static constexpr uint32_t grassTile = 2;
    // Covered by a larger tile, with a road or without one.
    static constexpr uint32_t largerRoadTileUsed = 0xFFFFFFFE, largeTileUsed = 0xFFFFFFFF;
    static uint32_t GetMainRoad(Biome inBiome, SectorCategory inCategory);

    std::vector<Entry> entries;
    std::vector<StadiumBaseTileDatabaseEntry> baseTileEntries;
    RECORD(SceneryTileDatabase, entries, baseTileEntries)
    void AfterRead(); // builds the lists below; an id that occurs twice is an error

    const Entry* GetTileByID(uint32_t inTileID) const; // null if there is none
    bool IsRoad(uint32_t inTileID) const { return inTileID < mIsRoad.size() && mIsRoad[inTileID]; }

    // Each of these draws exactly as many random numbers as it says, because every device makes the
    // landscapes from their seeds. This one finds the tiles of a kind that go with a biome (with any for
    // Biome::None), shuffled: a draw for each.
    List FindFlagRandomList(TileTypeFlag inFlag, Biome inBiome, SeededRandom& ioRandom) const;
    // The same, but the tiles of all biomes are shuffled before those that don't fit are removed.
    List FindFlagRandomAtWidthList(TileTypeFlag inFlag, Biome inBiome, int inWidth,
                                   SeededRandom& ioRandom) const;
    List FindFlagRandomAtSizeList(TileTypeFlag inFlag, Biome inBiome, int inSize,
                                  SeededRandom& ioRandom) const;
    // One of a kind: a draw if there is a choice; null if there is none.
    const Entry* FindFlagRandom(Biome inBiome, TileTypeFlag inFlag, SeededRandom& ioRandom) const;
    // Of exactly this biome and category.
    const Entry* FindFlagWithSectorRandom(TileTypeFlag inFlag, SectorCategory inCategory,
                                          SeededRandom& ioRandom, Biome inBiome) const;
    // One draw, also for a single piece; null if no piece serves that level. Throws if none serves the place.
    const StadiumBaseTileDatabaseEntry* GetRandomStadiumBaseTile(StadiumBaseTileProperties::Side inSide,
                                                                 Biome inBiome, SectorCategory inCategory,
                                                                 int inLevel, SeededRandom& ioRandom) const;
    // Without a draw
    const Entry* FindFlagAtOrientation(TileTypeFlag inFlag, Orientation inOrientation) const;
    const Entry* FindFlagAtOrientation(Biome inBiome, TileTypeFlag inFlag, Orientation inOrientation) const;
    List FindFlagAtOrientationList(Biome inBiome, TileTypeFlag inFlag, Orientation inOrientation) const;
    const Entry* FindFlagAtSize(Biome inBiome, TileTypeFlag inFlag, int inWidth) const;

private:
    const List& OfKind(TileTypeFlag inFlag) const { return mByKind.at(static_cast<size_t>(Number(inFlag))); }

    std::array<List, static_cast<size_t>(TileTypeFlag::Count)> mByKind;
    List mByID;
    std::vector<bool> mIsRoad; // by id
};
