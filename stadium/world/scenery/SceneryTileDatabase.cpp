/*
 * Finds tiles by kind, biome, size, shape or category for landscapes that are built from a seed.
 * AfterRead first sorts the loaded entries into a list per kind and a table by id; the tile
 * queries read these, so they need it to have run. A query filters the list of one kind and
 * returns the first match, a random one or all of them, while the ground around the stadium is
 * searched in its own entries. The order of filtering and drawing is part of the result: changing
 * it gives other landscapes for the same seeds.
 */
#include "stadium/world/scenery/SceneryTileDatabase.h"

#include "platform/base/RandomUtility.h"
#include "platform/base/SeededRandom.h"

#include <fmt/format.h>

RECORD_TYPE(SceneryTileProperties)
RECORD_TYPE(SceneryTileDatabaseEntry)
RECORD_TYPE(StadiumBaseTileProperties)
RECORD_TYPE(StadiumBaseTileDatabaseEntry)
RECORD_TYPE(SceneryTileDatabase)

using Entry = SceneryTileDatabase::Entry;

namespace {

// IsRoad is true just for tiles of these kinds, so a new kind of road has to be added here as
// well.
constexpr TileTypeFlag roadTiles[] = {
    TileTypeFlag::Road_Concrete,           TileTypeFlag::Road_Grass,
    TileTypeFlag::Road_Pavement,           TileTypeFlag::Caravan_Entrance,
    TileTypeFlag::Road_Highstreet,         TileTypeFlag::Highstreet_Bollards,
    TileTypeFlag::Railway_Crossing,        TileTypeFlag::River_Bridge,
    TileTypeFlag::Retail_Parking_Entrance, TileTypeFlag::Medi_Road_Concrete,
    TileTypeFlag::Medi_Road_Grass,         TileTypeFlag::Medi_Road_Pavement,
    TileTypeFlag::Vineyard_Entrance,       TileTypeFlag::Desert_Road,
    TileTypeFlag::Desert_Road_Concrete,    TileTypeFlag::Desert_Road_Pavement,
    TileTypeFlag::Camping_Entrance,        TileTypeFlag::AquaductRoadCrossing,
    TileTypeFlag::Desert_Square_Entrance};

// None is a wildcard on both sides here: a tile without a biome goes anywhere, and asking for None
// accepts tiles of every biome.
bool Fits(Biome inOwn, Biome inAsked) {
    return inOwn == Biome::None || inAsked == Biome::None || inOwn == inAsked;
}
// Biome::None asks for tiles that belong to every biome, not for those of any.
bool IsAtHome(Biome inOwn, Biome inAsked) { return inOwn == Biome::None || inOwn == inAsked; }

// A stored size of 0 or less counts as one cell.
int AtLeastOne(int32_t inSize) { return std::max(inSize, 1); }

// Draws only when there is a choice. Giving a second tile to a kind that had one therefore costs
// an extra draw and shifts the random numbers that follow.
const Entry* Pick(const SceneryTileDatabase::List& inList, SeededRandom& ioRandom) {
    if (inList.empty()) return nullptr;
    if (inList.size() == 1) return inList.front();
    return inList[static_cast<size_t>(ioRandom.Next(static_cast<int32_t>(inList.size())))];
}

// Keeps the order of the list, so what was shuffled before stays shuffled.
template <class Test> SceneryTileDatabase::List Filter(const SceneryTileDatabase::List& inList, Test inTest) {
    SceneryTileDatabase::List found;
    std::ranges::copy_if(inList, std::back_inserter(found),
                         [&](const Entry* each) { return inTest(each->properties); });
    return found;
}

// The lists by kind follow the order of the entries, so of several matches the earliest entry
// wins.
template <class Test> const Entry* First(const SceneryTileDatabase::List& inList, Test inTest) {
    auto found = std::ranges::find_if(inList, [&](const Entry* each) { return inTest(each->properties); });
    return found == inList.end() ? nullptr : *found;
}

}

// Data is stored row by row as the tile faces north. For east and west x and y change roles, so
// inX runs up to Height and inY up to Width: with 3 by 2 cells, (1, 2) reads index 2 + 1 * 3 = 5.
// South counts from the end, so (0, 0) reads index 5 there. A cell outside the data throws.
uint32_t SceneryTileProperties::GetRotatedTileData(OrientationMask inRotation, int inX, int inY) const {
    if (internalTileData.empty()) return 0;
    int index = 0;
    switch (inRotation) {
    case OrientationMask::North:
        index = inX + inY * Width;
        break;
    case OrientationMask::East:
    case OrientationMask::West:
        index = inY + inX * Width;
        break;
    case OrientationMask::South:
        index = Width * Height - 1 - (inX + Width * inY);
        break;
    default:
        return 0;
    }
    return internalTileData.at(static_cast<size_t>(index));
}

// Turning by half a circle reverses both axes. On a piece 6 wide and 4 high, cell (0, 0) reads
// index 0 unturned and 5 + 6 * 3 = 23 when turned.
uint32_t StadiumBaseTileProperties::GetTileID(int inX, int inY, bool inIsTurned) const {
    if (internalTileData.empty()) return 0;
    int width = GetWidth();
    int index = inIsTurned ? width - 1 - inX + width * (height - 1 - inY) : inX + width * inY;
    return internalTileData.at(static_cast<size_t>(index));
}

// Just City has a road of its own; the other categories share one. Around the Mediterranean the
// category makes no difference.
uint32_t SceneryTileDatabase::GetMainRoad(Biome inBiome, SectorCategory inCategory) {
    bool isCity = inCategory == SectorCategory::City;
    switch (inBiome) {
    case Biome::Mediterranean:
        return 538;
    case Biome::Desert:
        return isCity ? 927 : 924;
    default:
        return isCity ? 117 : 110;
    }
}

// Starts from empty lists, so that it can run again. The lists point into entries, so adding or
// removing entries afterwards needs another run.
void SceneryTileDatabase::AfterRead() {
    for (List& list : mByKind)
        list.clear();
    mByID.clear();
    mIsRoad.clear();
    for (const Entry& entry : entries) {
        uint32_t id = entry.properties.ID;
        // 0 is taken by emptyTile. The upper limit keeps the table by id small and the ids far
        // from the markers for cells under larger tiles.
        if (id == 0 || id >= 10000)
            throw std::runtime_error(fmt::format("A scenery tile can't have the id {}", id));
        // Ids may have gaps; these stay null, which GetTileByID returns as it is.
        if (mByID.size() <= id) mByID.resize(id + 1);
        if (mByID[id]) throw std::runtime_error(fmt::format("Two scenery tiles have the id {}", id));
        mByID[id] = &entry;
        mByKind.at(static_cast<size_t>(Number(entry.properties.TileType))).push_back(&entry);
    }
    // Has to wait until all ids are known, as the flags are indexed by id up to the largest one.
    mIsRoad.resize(mByID.size());
    for (TileTypeFlag kind : roadTiles)
        for (const Entry* entry : OfKind(kind))
            mIsRoad[entry->properties.ID] = true;
}

const Entry* SceneryTileDatabase::GetTileByID(uint32_t inTileID) const {
    return inTileID < mByID.size() ? mByID[inTileID] : nullptr;
}

SceneryTileDatabase::List SceneryTileDatabase::FindFlagRandomList(TileTypeFlag inFlag, Biome inBiome,
                                                                  SeededRandom& ioRandom) const {
    // Filtered before the shuffle, so the number of draws depends on how many tiles go with the
    // biome.
    List list = Filter(OfKind(inFlag), [&](auto& tile) { return Fits(tile.Biome, inBiome); });
    GameUtility::RandomiseList(list, ioRandom);
    return list;
}

SceneryTileDatabase::List SceneryTileDatabase::FindFlagRandomAtWidthList(TileTypeFlag inFlag, Biome inBiome,
                                                                         int inWidth,
                                                                         SeededRandom& ioRandom) const {
    // Shuffled before the filter, so the draws depend on the kind alone, whatever width or biome
    // is asked for.
    List list = OfKind(inFlag);
    GameUtility::RandomiseList(list, ioRandom);
    return Filter(
        list, [&](auto& tile) { return AtLeastOne(tile.Width) == inWidth && IsAtHome(tile.Biome, inBiome); });
}

SceneryTileDatabase::List SceneryTileDatabase::FindFlagRandomAtSizeList(TileTypeFlag inFlag, Biome inBiome,
                                                                        int inSize,
                                                                        SeededRandom& ioRandom) const {
    // The size is that of a square: the width was matched before, the height is matched here
    // without further draws.
    return Filter(FindFlagRandomAtWidthList(inFlag, inBiome, inSize, ioRandom),
                  [&](auto& tile) { return AtLeastOne(tile.Height) == inSize; });
}

const Entry* SceneryTileDatabase::FindFlagRandom(Biome inBiome, TileTypeFlag inFlag,
                                                 SeededRandom& ioRandom) const {
    return Pick(Filter(OfKind(inFlag), [&](auto& tile) { return Fits(tile.Biome, inBiome); }), ioRandom);
}

const Entry* SceneryTileDatabase::FindFlagWithSectorRandom(TileTypeFlag inFlag, SectorCategory inCategory,
                                                           SeededRandom& ioRandom, Biome inBiome) const {
    return Pick(Filter(OfKind(inFlag),
                       [&](auto& tile) {
                           // A tile marked Any doesn't serve a specific category here, nor does
                           // one without a biome serve a specific biome.
                           return tile.HeroCategory == inCategory &&
                                  (inBiome == Biome::None || tile.Biome == inBiome);
                       }),
                ioRandom);
}

const StadiumBaseTileDatabaseEntry*
SceneryTileDatabase::GetRandomStadiumBaseTile(StadiumBaseTileProperties::Side inSide, Biome inBiome,
                                              SectorCategory inCategory, int inLevel,
                                              SeededRandom& ioRandom) const {
    std::vector<const StadiumBaseTileDatabaseEntry*> ofLevel, fitting;
    for (const auto& entry : baseTileEntries)
        if (entry.properties.side == inSide && entry.properties.level == inLevel) ofLevel.push_back(&entry);
    if (ofLevel.empty()) return nullptr;
    // If there is none for this category, a town's ground is used.
    auto serves = [&](SectorCategory inOne) {
        return [inOne](auto* each) {
            return each->properties.category == inOne || each->properties.category == SectorCategory::Any;
        };
    };
    // The category is settled before the biome is looked at: a piece for the asked category, or
    // for Any, in whatever biome keeps the search from moving on to Town.
    auto category = std::ranges::any_of(ofLevel, serves(inCategory)) ? inCategory : SectorCategory::Town;
    for (const auto* entry : ofLevel)
        if (serves(category)(entry) && IsAtHome(entry->properties.biome, inBiome)) fitting.push_back(entry);
    if (fitting.empty())
        throw std::runtime_error(
            fmt::format("Missing Stadium Base tile for - Side: {} - Biome: {} - Category: {} - Level: {}",
                        NameOf(inSide), NameOf(inBiome), NameOf(inCategory), inLevel));
    // Draws even for a single piece, unlike Pick, so the count of draws doesn't depend on how many
    // fit.
    return fitting[static_cast<size_t>(ioRandom.Next(static_cast<int32_t>(fitting.size())))];
}

const Entry* SceneryTileDatabase::FindFlagAtOrientation(TileTypeFlag inFlag,
                                                        Orientation inOrientation) const {
    return First(OfKind(inFlag), [&](auto& tile) { return tile.Orientation == inOrientation; });
}

const Entry* SceneryTileDatabase::FindFlagAtOrientation(Biome inBiome, TileTypeFlag inFlag,
                                                        Orientation inOrientation) const {
    // The biome has to be equal: a tile that belongs to every biome is found only when None is
    // asked for.
    return First(OfKind(inFlag),
                 [&](auto& tile) { return tile.Orientation == inOrientation && tile.Biome == inBiome; });
}

SceneryTileDatabase::List SceneryTileDatabase::FindFlagAtOrientationList(Biome inBiome, TileTypeFlag inFlag,
                                                                         Orientation inOrientation) const {
    // Looser than the single search above, as tiles without a biome are included.
    return Filter(OfKind(inFlag),
                  [&](auto& tile) { return tile.Orientation == inOrientation && Fits(tile.Biome, inBiome); });
}

// Only the width is compared; the height of the result may be anything.
const Entry* SceneryTileDatabase::FindFlagAtSize(Biome inBiome, TileTypeFlag inFlag, int inWidth) const {
    return First(OfKind(inFlag),
                 [&](auto& tile) { return tile.Width == inWidth && Fits(tile.Biome, inBiome); });
}
