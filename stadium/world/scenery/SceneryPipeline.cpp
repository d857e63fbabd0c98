/*
 * Builds the landscape round a stadium on a square grid of tile IDs, then turns the grid into
 * models with places. Generate works in layers: main roads, a geographic feature with a landmark
 * opposite, the ground of the stadium, then the lots between, which are cut up and filled by area
 * generators. After that, streets are linked, shortened and given their shapes. The steps share
 * one GeneratorMapData, and its random numbers are drawn in sequence, so an added, dropped or
 * reordered draw changes the landscapes that existing seeds give. GetPlacements only reads the
 * finished grid.
 */
#include "stadium/world/scenery/SceneryPipeline.h"

#include "stadium/management/StadiumUserData.h"
#include "stadium/world/scenery/SimplexNoise.h"

#include <climits>
#include <cmath>
#include <deque>
#include <fmt/format.h>
#include <tuple>

using enum OrientationMask;

namespace {

constexpr int gridSize = SceneryPipeline::gridSize;

// How much of a landscape is open country, town and city.
struct Weights {
    float rural, town, city;

    // The shares blend linearly and add up to 1. A value of 0.25 gives half rural and half town,
    // 0.5 is all town, and 0.75 gives half town and half city. Rural and city never occur
    // together.
    explicit Weights(float inUrbanValue) {
        city = inUrbanValue > 0.5f ? std::clamp((inUrbanValue - 0.5f) * 2, 0.0f, 1.0f) : 0;
        town = inUrbanValue > 0.5f ? 1 - city : std::clamp(inUrbanValue * 2, 0.0f, 1.0f);
        rural = inUrbanValue > 0.5f ? 0 : 1 - town;
    }
};

// Row by row, so that x runs fastest, as in the grid. The small step of 0.05 makes neighbouring
// cells similar. Noise of 0 becomes 128 / 255, about 0.5.
std::vector<float> MakeWealthMap(int32_t inSeed) {
    SimplexNoise noise(inSeed);
    std::vector<float> wealth;
    for (int y = 0; y < gridSize; y++)
        for (int x = 0; x < gridSize; x++)
            wealth.push_back(
                (noise.At(0.05f * static_cast<float>(x), 0.05f * static_cast<float>(y)) * 128 + 128) / 255);
    return wealth;
}

// The pieces of ground are made for the north and east; the others are turned round.
bool IsTurned(size_t inDirection) {
    auto direction = static_cast<Direction>(inDirection);
    return direction == Direction::South || direction == Direction::West ||
           direction == Direction::NorthWest || direction == Direction::SouthWest;
}

// Tiles through which no street is laid, although they are small.
bool IsObstacle(TileTypeFlag inKind) {
    using enum TileTypeFlag;
    for (TileTypeFlag each :
         {Ocean, Beach, Cliff_Beach, Cliff_Beach_2, Railway, Hero, Oasis_Corner, Oasis_Edge, Oasis_Middle})
        if (inKind == each) return true;
    return false;
}

// Land where nobody lives or works.
bool IsWild(TileTypeFlag inKind) {
    using enum TileTypeFlag;
    for (TileTypeFlag each : {Grass,           Trees,
                              Forest_Sycamore, Forest_Pine,
                              Medi_Forest,     Medi_Forest_Plains,
                              Desert_Sand,     Desert_Sand_With_Details,
                              Sand_Trees,      Sand_Dune,
                              River,           River_Union,
                              River_City,      River_Venice_City,
                              Desert_Canyon,   Ocean,
                              Beach,           Cliff_Beach,
                              Cliff_Beach_2,   Railway,
                              Railway_Tunnel,  Aquaduct,
                              Aquaduct_Cap})
        if (inKind == each) return true;
    return false;
}

// The kind of tile on each cell, also where a larger one covers it.
std::vector<TileTypeFlag> GetKinds(const GeneratorMapData& inMap) {
    // Cells are visited from the lower left, so a large tile writes its kind over its whole area
    // before the cells it covers have their turn. Those without a tile of their own in the
    // database are skipped and keep that kind.
    std::vector<TileTypeFlag> kinds(inMap.tiles.size());
    for (int x = 0; x < inMap.gridSize; x++)
        for (int y = 0; y < inMap.gridSize; y++) {
            const auto* tile = inMap.database.GetTileByID(inMap.tiles[inMap.GetTileIndex(x, y)]);
            if (!tile) continue;
            int width = std::max(tile->properties.Width, 1), height = std::max(tile->properties.Height, 1);
            // A tile facing east or west lies on its side: one of 3 by 2 then covers 2 columns and
            // 3 rows.
            if (Has(inMap.orientations[inMap.GetTileIndex(x, y)], EW)) std::swap(width, height);
            for (int column = x; column < std::min(x + width, inMap.gridSize); column++)
                for (int row = y; row < std::min(y + height, inMap.gridSize); row++)
                    kinds[inMap.GetTileIndex(column, row)] = tile->properties.TileType;
        }
    return kinds;
}

// The lower left cell of the nearest square without a road or anything else on it.
std::pair<int, int> FindMeadow(const GeneratorMapData& inMap, int x, int y, int inSize) {
    auto isMeadow = [&](int inLeft, int inLow) {
        for (int column = inLeft; column < inLeft + inSize; column++)
            for (int row = inLow; row < inLow + inSize; row++)
                if (inMap.tiles[inMap.GetTileIndex(column, row)] != SceneryTileDatabase::grassTile)
                    return false;
        return true;
    };
    // This is also the answer if no square of that size is free: the wanted cell comes back
    // unchanged.
    std::pair<int, int> nearest(x, y);
    int least = INT_MAX;
    for (int left = 0; left <= inMap.gridSize - inSize; left++)
        for (int low = 0; low <= inMap.gridSize - inSize; low++) {
            int distance = (left - x) * (left - x) + (low - y) * (low - y);
            // The cheap comparison comes first, so that cells are only searched for squares that
            // would be nearer. Of equally near ones the first found wins, which is the one with
            // the smaller left, then the smaller low.
            if (distance < least && isMeadow(left, low)) least = distance, nearest = {left, low};
        }
    return nearest;
}

// One side only, or none, counts as straight, so the end of a road looks like the rest of it
// unless the tile has a model of its own for dead ends.
Orientation GetShape(OrientationMask inSides) {
    switch (inSides) {
    case NE:
    case SE:
    case NW:
    case SW:
        return Orientation::Corner;
    case NES:
    case WNE:
    case SWN:
    case ESW:
        return Orientation::T;
    case All:
        return Orientation::Crossroad;
    default:
        return Orientation::Straight;
    }
}

// Whether a road leads off the map here. One along the edge doesn't.
bool LeadsAway(const GeneratorMapData& inMap, int x, int y) {
    if (inMap.tiles[inMap.GetTileIndex(x, y)] == SceneryTileDatabase::largerRoadTileUsed)
        return true; // over a bridge
    bool north = inMap.GoesOn(x, y + 1), south = inMap.GoesOn(x, y - 1), east = inMap.GoesOn(x + 1, y),
         west = inMap.GoesOn(x - 1, y);
    int last = inMap.gridSize - 1;
    // There must be exactly one neighbour, and it must lie inwards. At x == 0 a road with only an
    // eastern neighbour leaves the map, while one with neighbours to the north and south runs
    // along the edge.
    return north + south + east + west == 1 &&
           ((x == 0 && east) || (x == last && west) || (y == 0 && north) || (y == last && south));
}

// Whether a road comes from one side only. At the edge of the map it leads on.
bool IsDeadEnd(const GeneratorMapData& inMap, int x, int y, OrientationMask inSides) {
    // The side is where the road comes from, so it ends on the opposite one. Linked to the north
    // only, it ends southwards, and at y == 0 there is nothing but the edge there, so it isn't a
    // dead end.
    switch (inSides) {
    case North:
        return y > 0;
    case South:
        return y < inMap.gridSize - 1;
    case East:
        return x > 0;
    case West:
        return x < inMap.gridSize - 1;
    default:
        return false;
    }
}

// A lot is a park if the tile in its lower left corner is a park corner; then all its cells are
// marked. The result is indexed like the tiles of the map, and the fill relies on the cells of a
// row lying side by side there.
std::vector<char> FindParks(const SceneryPipeline::Landscape& inLandscape) {
    const GeneratorMapData& map = inLandscape.map;
    std::vector<char> isPark(map.tiles.size());
    for (const SectorRect& lot : inLandscape.lots) {
        const auto* corner = map.database.GetTileByID(map.tiles[map.GetTileIndex(lot.X, lot.Y)]);
        TileTypeFlag kind = corner ? corner->properties.TileType : TileTypeFlag::None;
        if (kind != TileTypeFlag::Park_Corner && kind != TileTypeFlag::City_Park_Corner) continue;
        for (int y = lot.Y; y < lot.Y + lot.Height; y++)
            std::fill_n(isPark.begin() + static_cast<ptrdiff_t>(map.GetTileIndex(lot.X, y)), lot.Width, 1);
    }
    return isPark;
}

// Whether paths of a park lead to it along both axes.
bool IsPathCrossing(const GeneratorMapData& inMap, int x, int y) {
    auto isPath = [&](int inX, int inY) {
        if (!inMap.InBounds(inX, inY)) return false;
        const auto* tile = inMap.database.GetTileByID(inMap.tiles[inMap.GetTileIndex(inX, inY)]);
        TileTypeFlag kind = tile ? tile->properties.TileType : TileTypeFlag::None;
        return kind == TileTypeFlag::City_Park_Path || kind == TileTypeFlag::City_Park_Entrance;
    };
    // One neighbour on each axis is enough, so a bend counts as well as a full crossing.
    return (isPath(x - 1, y) || isPath(x + 1, y)) && (isPath(x, y - 1) || isPath(x, y + 1));
}

// Bollards close a side street of the high street to cars. Returns the sides on which the street goes on.
OrientationMask GetClosedStreet(const GeneratorMapData& inMap, int x, int y) {
    // The facing only tells the axis of the street. Of the sides with a road, those on that axis
    // are kept: facing north with roads to the north, east and south gives north and south.
    OrientationMask facing = inMap.orientations[inMap.GetTileIndex(x, y)], sides = None;
    OrientationMask roads = inMap.GetRoadDirections(x, y);
    for (OrientationMask side : {North, South, East, West})
        if (Has(roads, side) && Has(Has(facing, NS) ? NS : EW, side)) sides = sides | side;
    return sides;
}

// Expects a single side; whatever isn't North, South or East gives East.
OrientationMask Opposite(OrientationMask inSide) {
    return inSide == North ? South : inSide == South ? North : inSide == East ? West : East;
}

// Models have their corner at the origin, so a turned one has to be moved back into its cells.
void Turn(SceneryPipeline::Placement& ioPlace, OrientationMask inFacing, float inWidth, float inHeight) {
    // Models are made to face east, so East, SE, EW, NES and All need no turn. Unturned, a tile
    // reaches inHeight along x and inWidth along z. Turned by 180 degrees about its corner it
    // would lie entirely outside its cells, so one of 3 by 2 facing west moves by 2 cells in x and
    // 3 in z.
    switch (inFacing) {
    case North:
    case NE:
    case NS:
    case WNE:
        ioPlace.yaw = -90;
        ioPlace.x += inWidth;
        break;
    case West:
    case NW:
    case SWN:
        ioPlace.yaw = 180;
        ioPlace.x += inHeight;
        ioPlace.z += inWidth;
        break;
    case South:
    case SW:
    case ESW:
        ioPlace.yaw = 90;
        ioPlace.z += inHeight;
        break;
    default:
        break;
    }
}

}

// The generators live as long as the pipeline and serve one landscape after another. What they
// remember of the last one, the map and the amounts, is set anew in SubGenerateAreas.
SceneryPipeline::SceneryPipeline(const SceneryTileDatabase& inDatabase)
    : mDatabase(inDatabase), mGeographyGenerators(MakeGeographyGenerators()) {
    for (auto& generator : MakeAreaGenerators())
        mSubGenerationTable.push_back({std::move(generator)});
}

// Ties go to the less urban category: up to 0.25 is Rural, up to 0.75 Town, and only above that
// City.
SectorCategory SceneryPipeline::GetMainCategory(float inUrbanValue) {
    Weights weights(inUrbanValue);
    if (weights.city > weights.town) return SectorCategory::City;
    return weights.town > weights.rural ? SectorCategory::Town : SectorCategory::Rural;
}

SceneryPipeline::Landscape SceneryPipeline::Generate(const Request& inRequest) {
    constexpr size_t cells = gridSize * gridSize;
    Landscape land{GeneratorMapData{.database = mDatabase,
                                    .random = SeededRandom(inRequest.seed),
                                    .biome = inRequest.biome,
                                    .category = GetMainCategory(inRequest.urbanValue),
                                    .urbanValue = inRequest.urbanValue,
                                    .gridSize = gridSize,
                                    .stadiumX = gridSize / 2 - 7,
                                    .stadiumY = gridSize / 2 - 6,
                                    .tiles = std::vector(cells, SceneryTileDatabase::grassTile),
                                    .orientations = std::vector(cells, None),
                                    .wealth = MakeWealthMap(inRequest.seed)}};
    GeneratorMapData& map = land.map;
    if (auto tints = BiomeTint::GetAll(map.biome); !tints.empty())
        land.tint = &tints[static_cast<size_t>(map.random.Next(static_cast<int32_t>(tints.size())))];
    // Keeps the place of the stadium from counting as free: FindMeadow accepts nothing but grass,
    // so the landmark can't land here. LayStadiumGround later puts its own tiles over these.
    for (int x = 0; x < GeneratorMapData::stadiumWidth; x++)
        for (int y = 0; y < GeneratorMapData::stadiumLength; y++)
            map.TileAt(map.stadiumX + x, map.stadiumY + y) = SceneryTileDatabase::emptyTile;

    LayMainRoads(map);
    if (inRequest.isTownVisible) LayFeature(land);
    LayStadiumGround(land, inRequest);
    // Roads, feature and stadium ground have to be down by now, as lots are made from the grass
    // that is left.
    land.lots = map.CalculateLots(SceneryTileDatabase::grassTile, 0, 0, gridSize, gridSize);
    SliceLots(map, land.lots);
    if (inRequest.isTownVisible) SubGenerateAreas(land);
    if (inRequest.isTownVisible) LinkStreets(map);
    if (inRequest.isTownVisible) RemoveIdleRoads(map);
    // This has to come last: a shape follows from the neighbouring roads, which linking and
    // removing still change. Linking in turn goes before removing, so that a street that leads
    // nowhere useful can still be shortened afterwards.
    ShapeRoads(map);
    return land;
}

// A ring around the stadium, and one or two roads from it to each edge of the map.
void SceneryPipeline::LayMainRoads(GeneratorMapData& ioMap) {
    uint32_t road = SceneryTileDatabase::GetMainRoad(ioMap.biome, ioMap.category);
    // All four lines lie one cell outside the ground of the stadium, so the ring doesn't take any
    // of it.
    int left = ioMap.stadiumX - 1, right = ioMap.stadiumX + GeneratorMapData::stadiumWidth;
    int low = ioMap.stadiumY - 1, top = ioMap.stadiumY + GeneratorMapData::stadiumLength;
    for (int x = left; x <= right; x++)
        ioMap.TileAt(x, low) = ioMap.TileAt(x, top) = road;
    for (int y = low; y <= top; y++)
        ioMap.TileAt(left, y) = ioMap.TileAt(right, y) = road;

    // Each road gets a stretch of its own, so two can't fall on the same line. With room for 12
    // and two roads, step is 6 and they start at offsets 0 to 5 and 6 to 11.
    auto lay = [&](int inRoom, auto inSet) {
        int count = ioMap.random.Next(2) + 1, step = inRoom / count;
        for (int i = 0; i < count; i++)
            // Roads to the east and west start from stadiumX too: changing that would change existing
            // landscapes.
            inSet(ioMap.stadiumX + step * i + ioMap.random.Next(step));
    };
    auto column = [&](int inFrom, int inTo) {
        return [&ioMap, road, inFrom, inTo](int x) {
            for (int y = inFrom; y < inTo; y++)
                ioMap.TileAt(x, y) = road;
        };
    };
    auto row = [&](int inFrom, int inTo) {
        return [&ioMap, road, inFrom, inTo](int y) {
            for (int x = inFrom; x < inTo; x++)
                ioMap.TileAt(x, y) = road;
        };
    };
    // South, north, west, east: each call draws numbers, so this order is part of what a seed
    // means.
    lay(GeneratorMapData::stadiumWidth, column(0, ioMap.stadiumY));
    lay(GeneratorMapData::stadiumWidth, column(top, ioMap.gridSize));
    lay(GeneratorMapData::stadiumLength, row(0, ioMap.stadiumX));
    lay(GeneratorMapData::stadiumLength, row(right, ioMap.gridSize));
}

void SceneryPipeline::LayFeature(Landscape& ioLandscape) const {
    GeneratorMapData& map = ioLandscape.map;
    std::vector<const BaseGeographyGenerator*> fitting;
    for (auto& generator : mGeographyGenerators)
        if (generator->Serves(map.biome, map.category)) fitting.push_back(generator.get());
    if (fitting.empty())
        throw std::runtime_error(fmt::format("Geography generators don't exist for: {}-{}", NameOf(map.biome),
                                             NameOf(map.category)));
    // The side is drawn before the generator; swapping the two would give other landscapes for the
    // same seed.
    OrientationMask side = map.GetRandomCardinalOrientation();
    const auto* chosen = fitting[static_cast<size_t>(map.random.Next(static_cast<int32_t>(fitting.size())))];
    ioLandscape.feature = chosen->feature;
    // The landmark goes by the side the generator returns, not the one that was drawn: if North
    // comes back, it is put in the south.
    ioLandscape.featureSide = chosen->Generate(map, side);
    LayHeroTile(map, Opposite(ioLandscape.featureSide));
}

// The landmark of the place, on the side of the stadium where there is room for it.
void SceneryPipeline::LayHeroTile(GeneratorMapData& ioMap, OrientationMask inSide) {
    SeededRandom& random = ioMap.random;
    auto heroes = ioMap.database.FindFlagRandomList(TileTypeFlag::Hero, Biome::None, random);
    // A landmark must suit both the category and the biome, where Any and None stand for no
    // restriction.
    std::erase_if(heroes, [&](auto* each) {
        const SceneryTileProperties& tile = each->properties;
        return (tile.HeroCategory != ioMap.category && tile.HeroCategory != SectorCategory::Any) ||
               (tile.Biome != ioMap.biome && tile.Biome != Biome::None);
    });
    if (heroes.empty()) throw std::runtime_error("No scenery tile for Hero");
    const auto& hero =
        heroes[static_cast<size_t>(random.Next(static_cast<int32_t>(heroes.size())))]->properties;

    // Without room the result is 0 and no number is used up, so the size of the landmark also
    // decides how many draws follow.
    auto draw = [&](int inRoom) { return inRoom < 1 ? 0 : random.Next(inRoom); };
    int size = ioMap.gridSize, x = 0, y = 0;
    switch (inSide) {
    case North:
        x = draw(size - hero.Width);
        y = ioMap.stadiumY + 13 + draw(size - hero.Height - ioMap.stadiumY - 14);
        break;
    case East:
        x = ioMap.stadiumX + 15 + draw(size - hero.Width - ioMap.stadiumX - 15);
        y = draw(size - hero.Height);
        break;
    case South:
        x = draw(size - hero.Width);
        // Leaves a gap to the ring road. With stadiumY at 20 and a height of 4, y is at most 14,
        // the top row is at most 17 and the ring is at 19.
        y = draw(ioMap.stadiumY - hero.Height - 1);
        break;
    default:
        x = draw(ioMap.stadiumX - hero.Width - 1);
        y = draw(size - hero.Height);
        break;
    }

    // The place drawn is only a wish, as there may be roads or water. The square has the longer
    // side of the landmark, so that it fits whichever way it is turned.
    std::tie(x, y) = FindMeadow(ioMap, x, y, std::max(hero.Width, hero.Height));

    // Drawn even if the landmark has a fixed front and the value is replaced below, so that the
    // numbers after it stay the same.
    OrientationMask facing = ioMap.GetRandomCardinalOrientation();
    if (!hero.AnyHeroRotation) {
        int centre = size / 2;
        // The longer way to the centre decides, and equal ones go by x. With the centre at 30, a
        // landmark at x = 25, y = 10 is 5 and 20 cells away, so its direction is North.
        auto toCentre = std::abs(centre - y) > std::abs(centre - x)
                            ? (y > centre ? HeroRotation::South : HeroRotation::North)
                            : (x > centre ? HeroRotation::West : HeroRotation::East);
        int turn = (Number(hero.HeroFront) + Number(toCentre)) % 4;
        facing = turn == 3 ? South : turn == 2 ? East : North;
    }
    ioMap.SetLargeTile(hero, x, y, facing, false);
}

void SceneryPipeline::LayStadiumGround(Landscape& ioLandscape, const Request& inRequest) {
    using Base = StadiumBaseTileProperties;
    struct Piece {
        Base::Side side;
        int x, y; // in the ground of the stadium
    };
    // The position in this list is the number of the Direction. The same index picks the level of
    // the stand, the entry in baseTiles and, through IsTurned, the rotation, so the order must not
    // change.
    constexpr Piece pieces[] = {// By Direction
                                {Base::Side::Side, 4, 8},
                                {Base::Side::Entrance, 4, 0},
                                {Base::Side::End, 10, 4},
                                {Base::Side::End, 0, 4},
                                {Base::Side::Corner_LeftHand, 10, 8},
                                {Base::Side::Corner_RightHand, 0, 8},
                                {Base::Side::Corner_RightHand, 10, 0},
                                {Base::Side::Corner_LeftHand, 0, 0}};
    GeneratorMapData& map = ioLandscape.map;
    for (size_t i = 0; i < std::size(pieces); i++) {
        auto [side, left, low] = pieces[i];
        int level = inRequest.standLevels[i];
        // Without a stand there is no entrance either, so the plain side is used.
        if (side == Base::Side::Entrance && level == 0) side = Base::Side::Side;
        const auto* tile =
            map.database.GetRandomStadiumBaseTile(side, map.biome, map.category, level, map.random);
        // If there is no tile for this level, that of level 1 has to do; only if that is missing
        // too is it an error.
        if (!tile) tile = map.database.GetRandomStadiumBaseTile(side, map.biome, map.category, 1, map.random);
        if (!tile) throw std::runtime_error("Missing Stadium Base tile for - Side: " + NameOf(side));
        ioLandscape.baseTiles[i] = tile;
        // The tile IDs are read turned round for the same pieces whose models GetPlacements turns
        // by 180 degrees, so that grid and model agree.
        for (int x = 0; x < tile->properties.GetWidth(); x++)
            for (int y = 0; y < Base::height; y++)
                map.TileAt(map.stadiumX + left + x, map.stadiumY + low + y) =
                    tile->properties.GetTileID(x, y, IsTurned(i));
    }
}

// Cuts large lots in two. Where a half would have no road, one is laid along both.
void SceneryPipeline::SliceLots(GeneratorMapData& ioMap, std::vector<SectorRect>& ioLots) {
    uint32_t road = SceneryTileDatabase::GetMainRoad(ioMap.biome, ioMap.category);
    // Lengths up to 4 are never cut and those above 10 always are, both without a draw. In
    // between, the numbers 61 to 99 cut, which is 39 in 100.
    auto isCut = [&](int inLength) { return inLength > 10 || (inLength > 4 && ioMap.random.Next(100) > 60); };
    // A lot that is cut is removed and its halves go to the end, so i stays where it is and the
    // halves are looked at again later. Lots only get smaller, so this comes to an end.
    for (size_t i = 0; i < ioLots.size();) {
        SectorRect lot = ioLots[i];
        // The width is tried first. The height gets its chance, and its draw, only if the width
        // stays whole.
        bool isAcrossWidth = isCut(lot.Width);
        if (!isAcrossWidth && !isCut(lot.Height)) {
            i++;
            continue;
        }
        SectorRect halves[] = {lot, lot};
        auto& [a, b] = halves;
        // Pointers to members let the same code cut along either axis: start and length run along
        // the cut lot, sideStart and sideLength across it.
        int SectorRect::*start = isAcrossWidth ? &SectorRect::X : &SectorRect::Y;
        int SectorRect::*length = isAcrossWidth ? &SectorRect::Width : &SectorRect::Height;
        int SectorRect::*sideStart = isAcrossWidth ? &SectorRect::Y : &SectorRect::X;
        int SectorRect::*sideLength = isAcrossWidth ? &SectorRect::Height : &SectorRect::Width;
        // An odd length leaves the larger part to b: 11 becomes 5 and 6, and b starts 5 cells
        // further on.
        a.*length = lot.*length / 2;
        b.*start += a.*length;
        b.*length -= a.*length;
        for (SectorRect& half : halves)
            ioMap.CalculateRoadNeighbours(half);

        // The new road takes a line of cells from both halves, so a lot only one cell deep can't
        // have one.
        if ((a.HasNoRoads() || b.HasNoRoads()) && lot.*sideLength > 1) {
            auto cell = [&](int inAlong, int inSide) -> uint32_t& {
                return isAcrossWidth ? ioMap.TileAt(inAlong, inSide) : ioMap.TileAt(inSide, inAlong);
            };
            // On the side away from an existing road.
            int beyond = lot.*sideStart + lot.*sideLength;
            bool hasFarRoad = isAcrossWidth ? lot.hasNorthRoad : lot.hasEastRoad;
            for (int each = lot.*start; beyond < ioMap.gridSize && each < lot.*start + lot.*length; each++)
                hasFarRoad |= cell(each, beyond) == road;
            int line = hasFarRoad ? lot.*sideStart : beyond - 1;
            for (SectorRect& half : halves) {
                (half.*sideLength)--;
                if (hasFarRoad) (half.*sideStart)++;
                (isAcrossWidth ? (hasFarRoad ? half.hasSouthRoad : half.hasNorthRoad)
                               : (hasFarRoad ? half.hasWestRoad : half.hasEastRoad)) = true;
            }
            for (int each = lot.*start; each < lot.*start + lot.*length; each++)
                cell(each, line) = road;
        }
        ioLots.erase(ioLots.begin() + static_cast<ptrdiff_t>(i));
        for (const SectorRect& half : halves)
            if (half.Width >= 1 && half.Height >= 1) ioLots.push_back(half);
    }
}

void SceneryPipeline::SubGenerateAreas(Landscape& ioLandscape) {
    GeneratorMapData& map = ioLandscape.map;
    // Counts from the last landscape would use up the limits of this one, and the generators need
    // the new map before any lot is filled.
    for (SubGeneratorInfo& info : mSubGenerationTable) {
        info.currentAmount = 0;
        info.generator->SetMapData(map);
    }

    // The largest lots become open country, the smallest city.
    std::vector<SectorRect>& lots = ioLandscape.lots;
    // Stable, so that lots of equal area keep their order and a seed gives the same landscape with
    // any library.
    std::ranges::stable_sort(lots, std::greater(), [](auto& lot) { return lot.Width * lot.Height; });
    struct Group {
        SectorCategory category;
        size_t first, end;
    };
    Weights weights(map.urbanValue);
    size_t end = 0;
    auto take = [&](SectorCategory inCategory, float inShare) {
        size_t first = end;
        // The groups follow each other in the sorted list, and the bound keeps rounding from
        // running past its end. Seven lots shared half and half round to 4 each, so the second
        // group gets the remaining 3.
        end = std::min(lots.size(),
                       first + static_cast<size_t>(std::lrint(inShare * static_cast<float>(lots.size()))));
        return Group{inCategory, first, end};
    };
    using enum SectorCategory;
    Group rural = take(Rural, weights.rural), town = take(Town, weights.town),
          city = take(City, weights.city);

    // Pointers into lots, which therefore must not grow or be sorted from here on.
    std::vector<const SectorRect*> failed;
    auto fill = [&](const Group& inGroup) {
        for (size_t i = inGroup.first; i < inGroup.end; i++)
            if (!GenerateSector(map, lots[i], inGroup.category)) failed.push_back(&lots[i]);
    };
    // The main category goes first, since a generator that serves any category has one limit for
    // all of them, and it should be spent where it matters most.
    if (map.category == Rural)
        fill(rural), fill(town), fill(city);
    else if (map.category == Town)
        fill(town), fill(city), fill(rural);
    else
        fill(city), fill(town), fill(rural);
    // Second chance for lots where nothing fitted: first as the main category, then, in a city, as
    // town. They already have fallback ground, which a generator that fits now replaces.
    for (const SectorRect* lot : failed)
        if (!GenerateSector(map, *lot, map.category) && map.category == City) GenerateSector(map, *lot, Town);
}

bool SceneryPipeline::GenerateSector(GeneratorMapData& ioMap, const SectorRect& inLot,
                                     SectorCategory inCategory) {
    std::vector<SubGeneratorInfo*> fitting;
    bool isServed = false;
    for (SubGeneratorInfo& info : mSubGenerationTable) {
        const BaseGenerator::Settings& wants = info.generator->settings;
        if (wants.biome != ioMap.biome ||
            (wants.generatorCategory != inCategory && wants.generatorCategory != SectorCategory::Any))
            continue;
        isServed = true;
        auto [shorter, longer] = std::minmax({inLot.Width, inLot.Height});
        // The shorter side must reach the minimum and the longer one must not exceed the maximum.
        // A maximum size or a limit of 0 means there is none.
        if (shorter < wants.minimumSectorSize ||
            (wants.maximumSectorSize && longer > wants.maximumSectorSize) ||
            (wants.limit && info.currentAmount >= wants.limit) || ioMap.urbanValue < wants.minUrbanValue ||
            ioMap.urbanValue > wants.maxUrbanValue)
            continue;
        // Entered as many times as its odds, so that one even draw is weighted: of two generators
        // with multipliers 1 and 3, the second gets three draws in four.
        fitting.insert(fitting.end(), static_cast<size_t>(wants.oddsMultiplier), &info);
    }
    // If any generator serves this category, a number is drawn even if none of them fits: the order of draws
    // is part of the rules.
    int choice = isServed ? ioMap.random.Next(static_cast<int32_t>(fitting.size())) : 0;
    if (fitting.empty()) {
        // The lot is covered even so; false only tells the caller that it may try another
        // category.
        FallbackGeneration(ioMap, inLot);
        return false;
    }
    SubGeneratorInfo& chosen = *fitting[static_cast<size_t>(choice)];
    chosen.currentAmount++;
    chosen.generator->Generate(inLot);
    return true;
}

void SceneryPipeline::FallbackGeneration(GeneratorMapData& ioMap, const SectorRect& inLot) {
    SeededRandom& random = ioMap.random;
    auto trees = ioMap.database.FindFlagRandomList(TileTypeFlag::Trees, ioMap.biome, random);
    auto ground = ioMap.database.FindFlagRandomList(
        ioMap.biome == Biome::Desert ? TileTypeFlag::Desert_Sand : TileTypeFlag::Grass, ioMap.biome, random);
    for (int x = inLot.X; x < inLot.X + inLot.Width; x++)
        for (int y = inLot.Y; y < inLot.Y + inLot.Height; y++) {
            // About three cells in four are plain ground. A biome without trees takes the ground
            // at once and saves that draw.
            auto& tiles = trees.empty() || random.Next(100) < 76 ? ground : trees;
            const auto* tile = tiles.at(static_cast<size_t>(random.Next(static_cast<int32_t>(tiles.size()))));
            ioMap.TileAt(x, y) = tile->properties.ID;
            ioMap.FacingAt(x, y) = ioMap.GetRandomCardinalOrientation();
        }
}

// Streets in a lot between others may have no way out. They get the shortest one through lots and woods, or
// become lawns if there is none.
void SceneryPipeline::LinkStreets(GeneratorMapData& ioMap) {
    constexpr size_t none = SIZE_MAX;
    uint32_t road = SceneryTileDatabase::GetMainRoad(ioMap.biome, ioMap.category);
    int last = ioMap.gridSize - 1;
    auto isOpen = [&](int x, int y) {
        // Not along the edge, where it would close a way out.
        if (x == 0 || y == 0 || x == last || y == last) return false;
        const auto* tile = ioMap.database.GetTileByID(ioMap.TileAt(x, y));
        return tile && tile->properties.Width <= 1 && tile->properties.Height <= 1 &&
               !IsObstacle(tile->properties.TileType);
    };

    // Searches from the roads that lead around the stadium or off the map, in ever wider circles.
    std::vector<size_t> from(ioMap.tiles.size(), none);
    std::vector<char> isLinked(ioMap.tiles.size());
    std::deque<TilePoint> open;
    auto reach = [&](int x, int y, size_t inFrom) {
        size_t index = ioMap.GetTileIndex(x, y);
        if (from[index] != none) return;
        from[index] = inFrom;
        if (ioMap.GoesOn(x, y)) {
            // Lays the street back along the way the search came, until it meets a linked cell. If
            // x = 3 is linked, 4 and 5 are woods and a lone street begins at 6, then 5 and 4
            // become road and it stops at 3.
            for (size_t step = inFrom; !isLinked[step] && step != index; step = from[step]) {
                ioMap.tiles[step] = road;
                isLinked[step] = true;
            }
            isLinked[index] = true;
            // Roads go to the front and lots to the back, as moving along a road costs nothing. So
            // the ways found cross as few cells of lots and woods as possible.
            open.push_front({x, y});
        } else if (isOpen(x, y)) {
            open.push_back({x, y});
        }
    };
    // A cell of the ring, from which the search spreads to everything joined to it.
    reach(ioMap.stadiumX, ioMap.stadiumY - 1, ioMap.GetTileIndex(ioMap.stadiumX, ioMap.stadiumY - 1));
    for (int i = 0; i <= last; i++)
        for (auto [x, y] : {TilePoint{i, 0}, {i, last}, {0, i}, {last, i}})
            if (ioMap.GoesOn(x, y) && LeadsAway(ioMap, x, y)) reach(x, y, ioMap.GetTileIndex(x, y));
    while (!open.empty()) {
        auto [x, y] = open.front();
        open.pop_front();
        for (TilePoint step : {TilePoint::north, TilePoint::south, TilePoint::east, TilePoint::west})
            if (ioMap.InBounds(x + step.x, y + step.y))
                reach(x + step.x, y + step.y, ioMap.GetTileIndex(x, y));
    }
    // What the search didn't join by now has no way out that avoids obstacles, large tiles and the
    // edge.
    for (size_t i = 0; i < ioMap.tiles.size(); i++)
        if (ioMap.database.IsRoad(ioMap.tiles[i]) && !isLinked[i])
            ioMap.tiles[i] = SceneryTileDatabase::grassTile;
}

// Where lots were cut, roads may end among trees or sand. They are shortened until there is something beside
// them.
void SceneryPipeline::RemoveIdleRoads(GeneratorMapData& ioMap) {
    constexpr TilePoint steps[] = {TilePoint::north, TilePoint::south, TilePoint::east, TilePoint::west};
    std::vector<TileTypeFlag> kinds = GetKinds(ioMap);
    auto isIdle = [&](TilePoint p) {
        // Pieces without an orientation and roads that leave the map stay, whatever is beside
        // them.
        if (!ioMap.IsRoad(p.x, p.y) ||
            ioMap.database.GetTileByID(ioMap.TileAt(p.x, p.y))->properties.Orientation == Orientation::None ||
            LeadsAway(ioMap, p.x, p.y))
            return false;
        int roads = 0;
        for (TilePoint step : steps) {
            TilePoint next = p + step;
            if (!ioMap.InBounds(next.x, next.y)) continue;
            // A neighbouring road only counts towards the total, but a single neighbour that isn't
            // wild keeps the cell. With two roads it is a way through and stays as well.
            if (ioMap.GoesOn(next.x, next.y))
                roads++;
            else if (!IsWild(kinds[ioMap.GetTileIndex(next.x, next.y)]))
                return false;
        }
        return roads < 2;
    };
    for (int x = 0; x < ioMap.gridSize; x++)
        for (int y = 0; y < ioMap.gridSize; y++)
            for (TilePoint p{x, y}; isIdle(p);) {
                ioMap.TileAt(p.x, p.y) = SceneryTileDatabase::grassTile;
                // Kept in step with the grid, since the next cell is judged by its neighbours,
                // this one included.
                kinds[ioMap.GetTileIndex(p.x, p.y)] = TileTypeFlag::Grass;
                // Goes on to the road it was joined to, which may be the new end: if the last
                // three cells of a street lie among trees, all three go in turn. Without such a
                // neighbour p stays on what is now grass, and the loop ends.
                for (TilePoint step : steps)
                    if (ioMap.IsRoad(p.x + step.x, p.y + step.y)) {
                        p = p + step;
                        break;
                    }
            }
}

// Gives each piece of road its shape: until now all are straight.
void SceneryPipeline::ShapeRoads(GeneratorMapData& ioMap) {
    for (int y = 0; y < ioMap.gridSize; y++)
        for (int x = 0; x < ioMap.gridSize; x++) {
            if (!ioMap.IsRoad(x, y)) continue;
            const SceneryTileProperties& tile = ioMap.database.GetTileByID(ioMap.TileAt(x, y))->properties;
            // This kind has no shapes to choose from, so both tile and facing stay as they were
            // laid.
            if (tile.Orientation == Orientation::None) continue;
            OrientationMask sides = None;
            if (ioMap.GoesOn(x, y + 1)) sides = sides | North;
            if (ioMap.GoesOn(x, y - 1)) sides = sides | South;
            if (ioMap.GoesOn(x + 1, y)) sides = sides | East;
            if (ioMap.GoesOn(x - 1, y)) sides = sides | West;
            // The facing of a road is the set of its linked sides, not one direction. At x == 0 a
            // road leading off the map has East alone and so stays straight.
            ioMap.FacingAt(x, y) = sides;
            if (sides == None) continue;
            // If the biome has no such piece, the straight one stays, though its facing is already
            // set.
            if (const auto* piece =
                    ioMap.database.FindFlagAtOrientation(ioMap.biome, tile.TileType, GetShape(sides)))
                ioMap.TileAt(x, y) = piece->properties.ID;
        }
}

std::vector<SceneryPipeline::Placement> SceneryPipeline::GetPlacements(const Landscape& inLandscape) {
    const GeneratorMapData& map = inLandscape.map;
    std::vector<Placement> placements;
    // These have to come first: the number of placements so far serves as the index of the piece.
    // They stand at the origin, the middle of the map.
    for (const auto* base : inLandscape.baseTiles)
        placements.push_back({&base->prefabFile, 0, 0, IsTurned(placements.size()) ? 180.0f : 0.0f});
    // Puts the middle of the grid at the origin: with 10 cells a side, cell 0 begins 5 tiles
    // before it and cell 5 right on it.
    float corner = -static_cast<float>(map.gridSize) * tileSize / 2;
    std::vector<char> isPark = FindParks(inLandscape);
    // A meadow would be a strange sight in the desert.
    const auto* sand = map.database.FindFlagAtSize(map.biome, TileTypeFlag::Desert_Sand, 1);
    for (int y = 0; y < map.gridSize; y++)
        for (int x = 0; x < map.gridSize; x++) {
            const auto* entry = map.database.GetTileByID(map.tiles[map.GetTileIndex(x, y)]);
            if (!entry) continue;
            bool isInPark = isPark[map.GetTileIndex(x, y)];
            // Null unless the biome has such sand, so elsewhere grass stays grass. Lawns in parks
            // stay too.
            if (sand && !isInPark && entry->properties.ID == SceneryTileDatabase::grassTile) entry = sand;
            float width = tileSize * static_cast<float>(std::max(entry->properties.Width, 1));
            float height = tileSize * static_cast<float>(std::max(entry->properties.Height, 1));
            OrientationMask facing = map.orientations[map.GetTileIndex(x, y)];
            if (map.IsRoad(x, y) && entry->properties.Orientation != Orientation::None) {
                // Taken afresh from the links rather than from the facing stored in the grid, and
                // the piece is chosen again to match.
                facing = map.GetRoadLinks(x, y);
                const auto* piece = map.database.FindFlagAtOrientation(map.biome, entry->properties.TileType,
                                                                       GetShape(facing));
                if (piece) entry = piece;
            }
            if (entry->properties.TileType == TileTypeFlag::Highstreet_Bollards) {
                // The tile only marks the closed street; what is drawn is a straight piece of high
                // street, for which the dead end below can then be chosen.
                facing = GetClosedStreet(map, x, y);
                entry = map.database.FindFlagAtOrientation(map.biome, TileTypeFlag::Road_Highstreet,
                                                           Orientation::Straight);
            }
            bool isDeadEnd = !entry->deadEndFile.empty() && IsDeadEnd(map, x, y, facing);
            bool isCrossing = !entry->crossFile.empty() && IsPathCrossing(map, x, y);
            // A dead end goes before a crossing, and a crossing before the look for parks; each
            // needs a model of its own in the tile. The placement points to the file name inside
            // the database entry, so the database must outlive it.
            Placement place{isDeadEnd                              ? &entry->deadEndFile
                            : isCrossing                           ? &entry->crossFile
                            : isInPark && !entry->parkFile.empty() ? &entry->parkFile
                                                                   : &entry->prefabFile,
                            corner + tileSize * static_cast<float>(x),
                            corner + tileSize * static_cast<float>(y), 0};
            // Only now, as it shifts the corner that was just set.
            Turn(place, facing, width, height);
            placements.push_back(place);
        }
    return placements;
}
