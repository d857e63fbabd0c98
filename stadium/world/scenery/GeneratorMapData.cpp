/*
 * Answers questions about the grid of tile ids and facings, and writes large tiles into it. Roads
 * are read through IsRoad, which is false beyond the edge, so the road methods need no bounds test
 * of their own for neighbours. SetLargeTile leaves the id and facing on the lower left cell and
 * markers or partial ids on the rest; GoesOn reads these again to follow a road over a bridge.
 * CalculateLots cuts an area into rectangles and has CalculateRoadNeighbours fill in their sides.
 */
#include "stadium/world/scenery/GeneratorMapData.h"

using enum OrientationMask;

bool GeneratorMapData::GoesOn(int x, int y) const {
    if (!InBounds(x, y)) return false;
    size_t index = GetTileIndex(x, y);
    if (tiles[index] == SceneryTileDatabase::largerRoadTileUsed) return true;
    const auto* tile = database.GetTileByID(tiles[index]);
    if (!tile) return false;
    // On a bridge that is turned round, the road lies above this cell.
    TileTypeFlag kind = tile->properties.TileType;
    bool isBridge = kind == TileTypeFlag::River_City_Bridge || kind == TileTypeFlag::Desert_Canyon_Bridge;
    return isBridge ? orientations[index] == North : IsRoad(x, y);
}

OrientationMask GeneratorMapData::GetRoadDirections(int x, int y) const {
    OrientationMask sides = None;
    if (IsRoad(x, y + 1)) sides = sides | North;
    if (IsRoad(x, y - 1)) sides = sides | South;
    if (IsRoad(x + 1, y)) sides = sides | East;
    if (IsRoad(x - 1, y)) sides = sides | West;
    return sides;
}

OrientationMask GeneratorMapData::GetRoadLinks(int x, int y) const {
    OrientationMask sides = orientations[GetTileIndex(x, y)], links = None;
    auto test = [&](OrientationMask inSide, TilePoint inStep) {
        if (!Has(sides, inSide)) return;
        // Swapping the step's x and y gives the cell at right angles to it. For North at (5, 5)
        // these are (4, 5) and (6, 5), each with the cell above it. If all four are roads, the
        // link is in the middle of a ladder between two parallel roads and is dropped; at the
        // ladder's end one pair is missing and the link stays.
        auto isBesideAnother = [&](int inWay) {
            int nextX = x + inWay * inStep.y, nextY = y + inWay * inStep.x;
            return IsRoad(nextX, nextY) && IsRoad(nextX + inStep.x, nextY + inStep.y);
        };
        if (!isBesideAnother(-1) || !isBesideAnother(1)) links = links | inSide;
    };
    test(North, TilePoint::north);
    test(South, TilePoint::south);
    test(East, TilePoint::east);
    test(West, TilePoint::west);
    return links == None ? sides : links;
}

OrientationMask GeneratorMapData::GetRandomCardinalOrientation() {
    constexpr OrientationMask cardinals[] = {North, South, West, East};
    return cardinals[random.Next(4)];
}

void GeneratorMapData::SetLargeTile(const SceneryTileProperties& inTile, int x, int y,
                                    OrientationMask inFacing, bool inHasRoad) {
    int width = std::max(inTile.Width, 1), height = std::max(inTile.Height, 1);
    // Width and height are those of the tile facing north or south; turned a quarter, they change
    // places.
    if (Has(inFacing, EW)) std::swap(width, height);
    for (int column = std::max(x, 0); column < std::min(x + width, gridSize); column++)
        for (int row = std::max(y, 0); row < std::min(y + height, gridSize); row++) {
            uint32_t own = inTile.GetRotatedTileData(inFacing, column - x, row - y);
            TileAt(column, row) = own         ? own
                                  : inHasRoad ? SceneryTileDatabase::largerRoadTileUsed
                                              : SceneryTileDatabase::largeTileUsed;
        }
    // This replaces what the loop wrote to the cell. It isn't cut to the map as the loop is, so x
    // and y must lie inside it.
    TileAt(x, y) = inTile.ID;
    FacingAt(x, y) = inFacing;
}

std::vector<SectorRect> GeneratorMapData::CalculateLots(uint32_t inTileID, int x, int y, int inWidth,
                                                        int inHeight) const {
    constexpr int farthest = 100;
    std::vector<char> isTaken(tiles.size());
    std::vector<SectorRect> lots;
    auto isFree = [&](int column, int row) {
        size_t index = GetTileIndex(column, row);
        return tiles[index] == inTileID && !isTaken[index];
    };
    int right = x + inWidth, top = y + inHeight;
    for (int column = x; column < right; column++)
        for (int row = y; row < top; row++) {
            // The scan goes up each column, so a free cell is the lower left of a new lot, which
            // grows east first and then up by whole rows. If (0, 0), (1, 0) and (0, 1) are free,
            // the lots are 2 x 1 and 1 x 1. The area must lie inside the map, as isFree doesn't
            // test that.
            if (!isFree(column, row)) continue;
            int end = column + 1;
            while (end < right && end <= column + farthest && isFree(end, row))
                end++;
            auto isRowFree = [&](int inRow) {
                for (int each = column; each < end; each++)
                    if (!isFree(each, inRow)) return false;
                return true;
            };
            int above = row + 1;
            while (above < top && above <= row + farthest && isRowFree(above))
                above++;
            for (int takenRow = row; takenRow < above; takenRow++)
                std::fill_n(isTaken.begin() + static_cast<ptrdiff_t>(GetTileIndex(column, takenRow)),
                            end - column, 1);
            lots.push_back({column, row, end - column, above - row});
        }
    for (SectorRect& lot : lots)
        CalculateRoadNeighbours(lot);
    return lots;
}

void GeneratorMapData::CalculateRoadNeighbours(SectorRect& ioRect) const {
    auto& [x, y, width, height, north, south, east, west] = ioRect;
    // A side counts as a road only if each cell along it is one; a single gap, or the edge of the
    // map, clears it.
    north = south = east = west = true;
    for (int column = x; column < x + width; column++) {
        north &= IsRoad(column, y + height);
        south &= IsRoad(column, y - 1);
    }
    for (int row = y; row < y + height; row++) {
        east &= IsRoad(x + width, row);
        west &= IsRoad(x - 1, row);
    }
}
