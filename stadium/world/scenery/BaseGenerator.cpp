/*
 * Keeps lists of tiles for one landscape, by kind alone, with a size or with an orientation, and
 * picks from them for the derived generators. SetMapData must come before Generate, because it
 * sets the map and has PrefetchTiles fill the lists. Picks use the map's random numbers, so one
 * draw more or less changes what follows.
 */
#include "stadium/world/scenery/BaseGenerator.h"

void BaseGenerator::SetMapData(GeneratorMapData& inMap) {
    mMap = &inMap;
    // With what is left of an earlier landscape the same seed would give another one.
    mCache.clear();
    mCacheBySize.clear();
    mCacheByOrientation.clear();
    // Comes last, since it needs the map and adds to the emptied lists.
    PrefetchTiles();
}

void BaseGenerator::CacheTilesByType(TileTypeFlag inType, Biome inBiome) {
    if (inType != TileTypeFlag::None)
        CacheTilesByType(inType, mMap->database.FindFlagRandomList(inType, inBiome, mMap->random));
}

void BaseGenerator::CacheTilesByType(TileTypeFlag inType, const TileList& inTiles) {
    TileList& list = mCache[inType];
    // Appends, so that one kind can be gathered in several calls, for instance from two biomes.
    list.insert(list.end(), inTiles.begin(), inTiles.end());
}

void BaseGenerator::CacheTilesByTypeAndSize(TileTypeFlag inType, int inSize) {
    TileList found = mMap->database.FindFlagRandomAtSizeList(inType, settings.biome, inSize, mMap->random);
    TileList& list = mCacheBySize[{inType, inSize}];
    list.insert(list.end(), found.begin(), found.end());
}

void BaseGenerator::CacheTilesByTypeAndOrientation(TileTypeFlag inType, Orientation inOrientation) {
    // Replaces the list instead of adding to it, and uses no random numbers.
    mCacheByOrientation[{inType, inOrientation}] =
        mMap->database.FindFlagAtOrientationList(settings.biome, inType, inOrientation);
}

BaseGenerator::TileList BaseGenerator::GetTileCache(TileTypeFlag inType) const {
    auto found = mCache.find(inType);
    if (found != mCache.end() && !found->second.empty()) return found->second;
    return {mMap->database.GetTileByID(SceneryTileDatabase::grassTile)};
}

const SceneryTileProperties& BaseGenerator::GetRandomEntry(const TileList& inTiles) {
    // The list must not be empty, or at throws.
    return inTiles.at(static_cast<size_t>(mMap->random.Next(static_cast<int32_t>(inTiles.size()))))
        ->properties;
}

const SceneryTileProperties& BaseGenerator::PickCached(const TileList& inTiles) {
    if (inTiles.empty()) return mMap->database.GetTileByID(SceneryTileDatabase::grassTile)->properties;
    return inTiles.size() == 1 ? inTiles.front()->properties : GetRandomEntry(inTiles);
}

const SceneryTileProperties& BaseGenerator::GetCachedRandomTile(TileTypeFlag inType) {
    // A kind that was not cached gets an empty list here, which PickCached answers with grass.
    return PickCached(mCache[inType]);
}

const SceneryTileProperties& BaseGenerator::GetCachedRandomTile(TileTypeFlag inType, int inSize) {
    return PickCached(mCacheBySize[{inType, inSize}]);
}

const SceneryTileProperties& BaseGenerator::GetCachedRandomTile(TileTypeFlag inType,
                                                                Orientation inOrientation) {
    const TileList& list = mCacheByOrientation[{inType, inOrientation}];
    // A list of one still draws a number, which PickCached would not. Making them alike would
    // shift the later numbers.
    return list.empty() ? PickCached(list) : GetRandomEntry(list);
}
