/*
 * Lays one geographic feature each across a finished road grid: water, rails, woods, a canyon or
 * arches. Generate takes its random numbers from the map, writes tiles there and returns the side
 * on which the feature lies. Some generators draw that side themselves, while coast, forest and
 * aqueduct use the one they are given. Roads must be on the map beforehand, because bridges and
 * crossings are chosen by looking for them with IsRoad. MakeGeographyGenerators lists the
 * generators with the biome, and for one the category, that they are made for.
 */
#include "stadium/world/scenery/GeographyGenerators.h"

using OrientationMask::North, OrientationMask::South, OrientationMask::East, OrientationMask::West;
using enum TileTypeFlag;

namespace {

using Entry = SceneryTileDatabase::Entry;
using List = SceneryTileDatabase::List;

const SceneryTileProperties& RollArray(const List& inTiles, SeededRandom& ioRandom) {
    return inTiles.at(static_cast<size_t>(ioRandom.Next(static_cast<int32_t>(inTiles.size()))))->properties;
}
// Turns a failed search into an exception that names the kind, so that the generators can use the
// result as a reference without a test.
const SceneryTileProperties& Need(const Entry* inTile, TileTypeFlag inKind) {
    if (!inTile) throw std::runtime_error("No scenery tile for " + NameOf(inKind));
    return inTile->properties;
}

// The first column beyond the ring road around the stadium, which has to stay whole.
int FirstBeyondRing(const GeneratorMapData& inMap) {
    // With the stadium at column 20 it covers 20 to 33, the ring road is in 34, and this returns
    // 35.
    return inMap.stadiumX + GeneratorMapData::stadiumWidth + 1;
}

// Goes up the map row by row and keeps two values: the width, and the first column east of the
// water. A row's left column follows from them, so changing both together decides which bank
// moves.
class RiverGeographyGenerator : public BaseGeographyGenerator {
public:
    using BaseGeographyGenerator::BaseGeographyGenerator;

    // 2 to 4 cells wide; it widens and narrows on its way.
    OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask) const override {
        SeededRandom& random = ioMap.random;
        bool isCity = ioMap.category == SectorCategory::City;
        const uint32_t* joints = GetJoints(ioMap.biome, isCity);
        TileTypeFlag river = isCity ? River_City : River, bridge = isCity ? River_City_Bridge : River_Bridge;
        List widths[5];
        for (int width = 2; width <= 4; width++)
            widths[width] = ioMap.database.FindFlagRandomAtWidthList(river, ioMap.biome, width, random);

        // The result isn't used, but the draw moves the random numbers on; without it everything
        // drawn later would differ.
        random.Next(3);
        int offset = random.Next(2);
        bool isEast = random.Next(100) > 50;
        int width = 3;
        int right = isEast ? ioMap.gridSize - 3 - random.Next(3) : 3 + offset; // the first column east of it
        // The river starts 3 wide, so adding the width here puts its west bank, not its east bank,
        // beyond the ring.
        if (isEast) right = std::max(right, FirstBeyondRing(ioMap) + width);
        for (int y = 0; y < ioMap.gridSize; y++) {
            int left = right - width;
            ioMap.SetLargeTile(RollArray(widths[width], random), left, y, North, false);
            // The water has just replaced whatever was in these cells, so the road is looked for
            // on both banks. The bridge then goes over the water tile, whose draw has been made
            // either way.
            bool hasBridge = ioMap.IsRoad(left - 1, y) && ioMap.IsRoad(right, y);
            if (hasBridge)
                ioMap.SetLargeTile(Need(ioMap.database.FindFlagAtSize(ioMap.biome, bridge, width), bridge),
                                   left, y, North, true);

            bool isEnd = y >= ioMap.gridSize - 3;
            // In the last three rows the width goes back to 3 unless a bridge prevents it, so that
            // the river tends to leave the map as wide as it came in.
            int next = !isEnd ? width : width == 2 ? 3 : width == 4 ? 3 : width;
            // The draw stands before the test for the end, so it is made in the last rows too.
            // Elsewhere the river keeps its width in 81 of 100 rows.
            if (random.Next(100) < 81 && !isEnd) continue;
            if (!isEnd) next += random.Next(100) < 51 ? -1 : 1;
            // At width 2 a step down gives 1, which becomes 2 again, so nothing changes in that
            // row; the same happens with a step up at 4. This also keeps the index into widths
            // valid.
            next = std::clamp(next, 2, 4);

            // Drawn before the row can be skipped below, so the sequence doesn't depend on bridges
            // or on what the clamp did. The roll picks which limit is tested: the room towards the
            // west or the room towards the east.
            int roll = random.Next(100);
            bool isShifted =
                isEast ? (roll <= 50 ? right - next - 1 <= ioMap.stadiumX + 15 : right + 1 < ioMap.gridSize)
                       : (roll <= 50 ? right - next - 2 < 0 : right + 1 < ioMap.stadiumX);
            // A bridge stays, so the river keeps its width there.
            if (next == width || hasBridge) continue;
            // A joint is as wide as the wider of the two.
            int wider = std::max(width, next);
            bool isWidening = next > width;
            // When the river widens, the joint is turned round, which moves its straight bank to
            // the other side. A shifted joint therefore has a straight west bank when widening and
            // a straight east bank when narrowing.
            uint32_t joint = joints[(isShifted ? 2 : 0) + (wider == 4 ? 1 : 0)];
            // The joint has to cover the wider stretch, so x is taken after a step to the east but
            // before a step back. Widening from 3 to 4 with right at 10 gives right 11 and x 7;
            // narrowing from 4 to 3 gives x 6 and then right 9. In both cases the west bank stays
            // in its column.
            if (isShifted && isWidening) right++;
            int x = right - wider;
            if (!isShifted && !isWidening) right--;
            ioMap.SetLargeTile(Need(ioMap.database.GetTileByID(joint), river), x, y,
                               isWidening ? South : North, false);
            width = next;
        }
        return isEast ? East : West;
    }

private:
    // Between the widths 2 and 3, 3 and 4, with a straight west bank; then with a straight east bank.
    static const uint32_t* GetJoints(Biome inBiome, bool inIsCity) {
        // By city, then biome, then joint. The table is static, so the pointer to one of its rows
        // stays valid after the return.
        static constexpr uint32_t ids[2][3][4] = {
            {{221, 194, 195, 196}, {566, 567, 568, 569}, {897, 898, 899, 900}},
            {{460, 461, 462, 463}, {582, 583, 584, 585}, {913, 914, 915, 916}}};
        int biome = inBiome == Biome::Mediterranean ? 1 : inBiome == Biome::Desert ? 2 : 0;
        return ids[inIsCity][biome];
    }
};

// Straight past the stadium, from tunnel to tunnel, with a station.
class RailwayGeographyGenerator : public BaseGeographyGenerator {
public:
    using BaseGeographyGenerator::BaseGeographyGenerator;

    OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask) const override {
        SeededRandom& random = ioMap.random;
        bool isAlongX = random.Next(100) < 51, isLow = random.Next(100) < 51;
        // Two cells stay free between the stadium and the line. With stadiumY at 20 the stadium
        // fills rows 20 to 31, and the line is in row 17 or 34.
        int line = isAlongX ? (isLow ? ioMap.stadiumY - 3 : ioMap.stadiumY + 14)
                            : (isLow ? ioMap.stadiumX - 3 : ioMap.stadiumX + 16);
        auto& database = ioMap.database;
        const auto& rail =
            Need(database.FindFlagAtOrientation(ioMap.biome, Railway, Orientation::Straight), Railway);
        const auto& crossing =
            Need(database.FindFlagRandom(ioMap.biome, Railway_Crossing, random), Railway_Crossing);
        const auto& station =
            Need(database.FindFlagWithSectorRandom(Station, ioMap.category, random, ioMap.biome), Station);
        const auto& tunnel =
            Need(database.FindFlagRandom(ioMap.biome, Railway_Tunnel, random), Railway_Tunnel);

        int last = ioMap.gridSize - 1;
        for (int i = 0; i <= last; i++) {
            int x = isAlongX ? i : line, y = isAlongX ? line : i;
            // The tests below come later and so win over a crossing: in the first and last two
            // cells there is a tunnel even where a road runs. On a map of 60 cells the tunnels
            // start at 0 and 58, and 1 and 59 are left empty as their second halves.
            uint32_t tile = ioMap.IsRoad(x, y) ? crossing.ID : rail.ID;
            // A tunnel covers two cells.
            if (i == 0 || i == last - 1) tile = tunnel.ID;
            if (i == 1 || i == last) tile = SceneryTileDatabase::emptyTile;
            ioMap.TileAt(x, y) = tile;
            // The first cell faces the other way from the rest, so the two tunnels are turned
            // against each other.
            ioMap.FacingAt(x, y) = isAlongX ? (i ? East : West) : (i ? North : South);
        }
        // Large tiles grow up and to the right from their lower left cell. Starting one cell lower
        // on the high side lets a station two cells deep cover the line and the cells towards the
        // stadium on either side.
        int beside = isLow ? line : line - 1;
        // The station isn't put on a road that crosses there, but next to it.
        int place = isAlongX ? ioMap.stadiumX : ioMap.stadiumY;
        while (isAlongX ? ioMap.IsRoad(place, line) : ioMap.IsRoad(line, place))
            place++;
        if (isAlongX)
            ioMap.SetLargeTile(station, place, beside, isLow ? West : East, false);
        else
            ioMap.SetLargeTile(station, beside, place, isLow ? North : South, false);
        return isAlongX ? (isLow ? South : North) : (isLow ? West : East);
    }
};

struct Area {
    int left, low, right, top; // right and top are just outside
};

// Between one side of the stadium and the edge of the map.
Area GetRandomizedSideDimensions(GeneratorMapData& ioMap, OrientationMask inSide, int inOffset,
                                 int inRandomOffset) {
    // The draw adds 0 to inRandomOffset - 1. The coast passes 3 and 5, so its distance is 3 to 7,
    // and with stadiumY at 20 a northern sea starts in rows 35 to 39.
    int offset = inOffset + ioMap.random.Next(inRandomOffset), size = ioMap.gridSize;
    switch (inSide) {
    case North:
        return {0, ioMap.stadiumY + 12 + offset, size, size};
    case East:
        return {ioMap.stadiumX + 14 + offset, 0, size, size};
    case South:
        return {0, 0, size, ioMap.stadiumY - offset};
    case West:
        return {0, 0, ioMap.stadiumX - offset, size};
    default:
        // An empty area, over which the callers' loops do nothing.
        return {0, 0, 0, 0};
    }
}

class CoastGeographyGenerator : public BaseGeographyGenerator {
public:
    using BaseGeographyGenerator::BaseGeographyGenerator;

    OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask inSide) const override {
        Area sea = GetRandomizedSideDimensions(ioMap, inSide, 3, 5);
        int size = ioMap.gridSize;
        // Keeps at least two columns or rows of sea when the stadium is close to that edge.
        if (sea.left >= size - 1) sea.left = size - 2;
        if (sea.low >= size - 1) sea.low = size - 2;
        const auto& ocean = Need(ioMap.database.FindFlagAtSize(ioMap.biome, Ocean, 1), Ocean);
        // Roads aren't spared here, unlike in the forest: the sea replaces whatever is in its
        // area.
        for (int x = sea.left; x < sea.right; x++)
            for (int y = sea.low; y < sea.top; y++)
                ioMap.TileAt(x, y) = ocean.ID;

        constexpr TileTypeFlag beaches[] = {Beach, Cliff_Beach, Cliff_Beach_2};
        TileTypeFlag kind = beaches[ioMap.random.Next(3)];
        List tiles = ioMap.database.FindFlagRandomList(kind, ioMap.biome, ioMap.random);
        // Because right and top are just outside the area, the beach lies on the first land row or
        // column in the south and west, but on the first one of the sea in the north and east.
        int line = inSide == North   ? sea.low
                   : inSide == South ? sea.top
                   : inSide == East  ? sea.left
                                     : sea.right;
        for (int i = 0; i < size;) {
            const auto& tile = RollArray(tiles, ioMap.random);
            ioMap.SetLargeTile(tile, Has(inSide, OrientationMask::NS) ? i : line,
                               Has(inSide, OrientationMask::NS) ? line : i, inSide, false);
            // Beach tiles differ in width, so each one starts where the last ended. A width of 0
            // counts as 1, or the loop would never end. What reaches beyond the map is cut off by
            // SetLargeTile.
            i += std::max(tile.Width, 1);
        }
        return inSide;
    }
};

class ForestGeographyGenerator : public BaseGeographyGenerator {
public:
    using BaseGeographyGenerator::BaseGeographyGenerator;

    OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask inSide) const override {
        Area wood = GetRandomizedSideDimensions(ioMap, inSide, 3, 4);
        constexpr TileTypeFlag temperate[] = {Forest_Sycamore, Forest_Pine},
                               mediterranean[] = {Medi_Forest, Medi_Forest_Plains};
        int choice = ioMap.random.Next(2);
        TileTypeFlag kind = ioMap.biome == Biome::Mediterranean ? mediterranean[choice] : temperate[choice];
        for (int x = wood.left; x < wood.right; x++)
            for (int y = wood.low; y < wood.top; y++) {
                // Road cells are skipped before the draw and use up no random number, so the
                // layout of the roads affects all that is drawn afterwards. Of the other cells
                // about one in ten keeps its old tile.
                if (ioMap.IsRoad(x, y) || ioMap.random.Next(100) > 89) continue;
                ioMap.TileAt(x, y) =
                    Need(ioMap.database.FindFlagRandom(Biome::None, kind, ioMap.random), kind).ID;
                ioMap.FacingAt(x, y) = ioMap.GetRandomCardinalOrientation();
            }
        return inSide;
    }
};

class CanyonGeograhpyGenerator : public BaseGeographyGenerator {
public:
    using BaseGeographyGenerator::BaseGeographyGenerator;

    OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask) const override {
        SeededRandom& random = ioMap.random;
        List canyons = ioMap.database.FindFlagRandomAtWidthList(Desert_Canyon, ioMap.biome, 3, random);
        List bridges = ioMap.database.FindFlagRandomAtWidthList(Desert_Canyon_Bridge, ioMap.biome, 3, random);
        int x = random.Next(2);
        bool isEast = random.Next(100) > 50;
        // In the east the earlier draw for x is replaced, but it has been made on both sides, so
        // the draws stay in the same order.
        x = isEast ? ioMap.gridSize - 3 - random.Next(3) : x + 3;
        for (int y = 0; y < ioMap.gridSize; y += 2) {
            // Each tile covers two rows, so both are checked before it overwrites them. The bridge
            // faces North with its road in the lower row and South with it in the upper one: a
            // road in row 7 gives the tile at row 6 a South facing. GoesOn relies on this.
            bool hasRoad = ioMap.IsRoad(x, y), hasRoadAbove = ioMap.IsRoad(x, y + 1);
            bool isBridge = hasRoad || hasRoadAbove;
            ioMap.SetLargeTile(RollArray(isBridge ? bridges : canyons, random), x, y,
                               hasRoadAbove && !hasRoad ? South : North, isBridge);
        }
        return isEast ? East : West;
    }
};

// A canal through a city.
class VeniceRiverGeographyGenerator : public BaseGeographyGenerator {
public:
    using BaseGeographyGenerator::BaseGeographyGenerator;

    OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask) const override {
        SeededRandom& random = ioMap.random;
        int width = random.Next(2) + 3;
        List canals = ioMap.database.FindFlagRandomAtWidthList(River_Venice_City, ioMap.biome, width, random);
        int x = random.Next(2);
        bool isEast = random.Next(100) > 50;
        // In the west the canal has to end before the column next to the stadium. With stadiumX at
        // 8 and a width of 4, x is at most 3, the canal fills columns 3 to 6, and column 7 stays
        // free.
        x = isEast ? ioMap.gridSize - width - random.Next(3) : std::min(x + 3, ioMap.stadiumX - 1 - width);
        const auto& bridge =
            Need(ioMap.database.FindFlagAtSize(ioMap.biome, River_City_Bridge, width), River_City_Bridge);
        for (int y = 0; y < ioMap.gridSize; y++) {
            bool hasRoad = ioMap.IsRoad(x, y);
            // Drawn for rows with a bridge as well, so the number of draws doesn't depend on the
            // roads.
            const auto& canal = RollArray(canals, random);
            ioMap.SetLargeTile(hasRoad ? bridge : canal, x, y, North, hasRoad);
        }
        return isEast ? East : West;
    }
};

class AquaductGeographyGenerator : public BaseGeographyGenerator {
public:
    using BaseGeographyGenerator::BaseGeographyGenerator;

    OrientationMask Generate(GeneratorMapData& ioMap, OrientationMask inSide) const override {
        auto pick = [&](TileTypeFlag inKind) -> auto& {
            return Need(ioMap.database.FindFlagRandom(ioMap.biome, inKind, ioMap.random), inKind);
        };
        const auto& cap = pick(Aquaduct_Cap);
        const auto& crossing = pick(AquaductRoadCrossing);
        const auto& reversed = pick(AquaductRoadCrossing_Reversed);
        bool isRow = Has(inSide, OrientationMask::NS);
        int line = inSide == North   ? ioMap.stadiumX + 16
                   : inSide == South ? ioMap.stadiumX - 3
                   : inSide == East  ? ioMap.stadiumY + 14
                                     : ioMap.stadiumY - 3;
        for (int i = 0; i < ioMap.gridSize; i += 2) {
            int x = isRow ? i : line, y = isRow ? line : i;
            // A piece is two cells long, and the flags added to x and y lead to its second cell. A
            // road in the first cell takes the plain crossing, one in the second the reversed one.
            // Arches are picked at random only where neither has a road.
            const auto& arches =
                ioMap.IsRoad(x, y) ? crossing
                : ioMap.IsRoad(x + isRow, y + !isRow)
                    ? reversed
                    : Need(ioMap.database.FindFlagRandom(Biome::None, Aquaduct, ioMap.random), Aquaduct);
            ioMap.SetLargeTile(arches, x, y, isRow ? East : North, false);
            if (i == 0) ioMap.SetLargeTile(cap, x, y, isRow ? West : South, false);
            // The caps replace the piece just laid and face outwards. The last index equals
            // gridSize - 2 only on a map with an even size, such as 58 of 60, so the far cap
            // depends on that.
            if (i == ioMap.gridSize - 2) ioMap.SetLargeTile(cap, x, y, isRow ? East : North, false);
        }
        return inSide;
    }
};

}

std::vector<std::unique_ptr<BaseGeographyGenerator>> MakeGeographyGenerators() {
    using enum GeographicFeature;
    std::vector<std::unique_ptr<BaseGeographyGenerator>> all;
    all.push_back(
        std::make_unique<AquaductGeographyGenerator>(GeographicFeature::Aquaduct, Biome::Mediterranean));
    all.push_back(std::make_unique<CanyonGeograhpyGenerator>(Canyon, Biome::Desert));
    all.push_back(std::make_unique<CoastGeographyGenerator>(Coast, Biome::Temperate));
    all.push_back(std::make_unique<ForestGeographyGenerator>(GeographicFeature::Forest, Biome::Temperate));
    all.push_back(std::make_unique<RailwayGeographyGenerator>(GeographicFeature::Railway, Biome::None));
    all.push_back(std::make_unique<RiverGeographyGenerator>(GeographicFeature::River, Biome::None));
    all.push_back(std::make_unique<VeniceRiverGeographyGenerator>(VeniceRiver, Biome::Mediterranean,
                                                                  SectorCategory::City));
    // Coast and forest are listed once for each of two biomes. One class serves both, since
    // Generate takes the biome from the map when it looks for tiles.
    all.push_back(std::make_unique<CoastGeographyGenerator>(Coast, Biome::Mediterranean));
    all.push_back(
        std::make_unique<ForestGeographyGenerator>(GeographicFeature::Forest, Biome::Mediterranean));
    return all;
}
