#pragma once
// The landscape while it is made: what all generators are given, and how they write to it.

#include "platform/base/SeededRandom.h"
#include "stadium/world/scenery/SceneryTileDatabase.h"

struct GeneratorMapData {
    const SceneryTileDatabase& database;
    // All random numbers of a landscape are drawn here. Their order is part of the rules: one draw more or
    // less changes every landscape from there on.
    SeededRandom random;
    Biome biome;
    SectorCategory category; // of most of it
    float urbanValue;
    int gridSize;
    int stadiumX, stadiumY; // the lower left cell of 14 x 12
    std::vector<uint32_t> tiles;
    std::vector<OrientationMask> orientations;
    std::vector<float> wealth; // 0 to 1

    static constexpr int stadiumWidth = 14, stadiumLength = 12;

    bool InBounds(int x, int y) const { return x >= 0 && y >= 0 && x < gridSize && y < gridSize; }
    size_t GetTileIndex(int x, int y) const { return static_cast<size_t>(x + y * gridSize); }
    uint32_t& TileAt(int x, int y) { return tiles.at(GetTileIndex(x, y)); }
    OrientationMask& FacingAt(int x, int y) { return orientations.at(GetTileIndex(x, y)); }
    bool IsRoad(int x, int y) const { return InBounds(x, y) && database.IsRoad(tiles[GetTileIndex(x, y)]); }
    bool GoesOn(int x, int y) const; // a road, or the bridge that carries it
    // The sides on which a neighbour holds a road.
    OrientationMask GetRoadDirections(int x, int y) const;
    // The sides to which a finished road leads. Two that run side by side meet at their ends only.
    OrientationMask GetRoadLinks(int x, int y) const;

    OrientationMask GetRandomCardinalOrientation();
    // Places a tile that covers several cells; this one is its lower left. Cells beyond the map's edge are
    // left out.
    void SetLargeTile(const SceneryTileProperties& inTile, int x, int y, OrientationMask inFacing,
                      bool inHasRoad);
    // The rectangles of cells with this tile in an area, none overlapping, with the roads along their sides.
    std::vector<SectorRect> CalculateLots(uint32_t inTileID, int x, int y, int inWidth, int inHeight) const;
    void CalculateRoadNeighbours(SectorRect& ioRect) const;
};
