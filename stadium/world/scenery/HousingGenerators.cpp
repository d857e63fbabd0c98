// Houses and the small streets between them.

#include "stadium/world/scenery/AreaGenerators.h"

#include <queue>

using enum OrientationMask;

namespace {

// Streets are laid as straight pieces; once all is laid, each road takes the shape that its neighbours ask
// for.
class HousingGenerator : public BaseGenerator {
public:
    // A biome names only the kinds that differ from these defaults. The kinds of house are not
    // among them, so HouseKind picks from the same three in every biome.
    struct Tiles {
        TileTypeFlag grass = TileTypeFlag::Grass, road = TileTypeFlag::Road_Pavement,
                     trees = TileTypeFlag::Trees;
    };
    HousingGenerator(Settings inSettings, Tiles inTiles) : BaseGenerator(inSettings), mTiles(inTiles) {}

    // Has to run before Generate, which draws from the cache filled here and follows mRoad, null
    // until then. A kind that the layouts draw must be in this list. The database must hold a
    // straight piece of the road kind; mRoad points at its properties and does not copy them.
    void PrefetchTiles() override {
        for (TileTypeFlag kind : {mTiles.grass, TileTypeFlag::House_Low, TileTypeFlag::House_Medium,
                                  TileTypeFlag::House_High, mTiles.trees, mTiles.road, TileTypeFlag::Bedsit})
            CacheTilesByType(kind);
        mRoad = &mMap->database.FindFlagAtOrientation(mTiles.road, Orientation::Straight)->properties;
    }

    void Generate(const SectorRect& inRect) override {
        RollPercent(50) ? MoreRandomizedRoads(inRect) : OriginalRoadLayout(inRect);
    }

private:
    // Both bounds belong to the outer kinds: a wealth of 0.6 already gives House_High and 0.3
    // still gives House_Low, while 0.45 gives House_Medium.
    TileTypeFlag HouseKind(int x, int y) const {
        float wealth = mMap->wealth[mMap->GetTileIndex(x, y)];
        return wealth >= 0.6f   ? TileTypeFlag::House_High
               : wealth <= 0.3f ? TileTypeFlag::House_Low
                                : TileTypeFlag::House_Medium;
    }
    void SetHouse(int x, int y, OrientationMask inFacing) {
        Set(x, y, GetCachedRandomTile(HouseKind(x, y)), inFacing);
    }

    // Rows of a house, a street and a house, side by side.
    void OriginalRoadLayout(const SectorRect& inRect) {
        // The streets run towards a road to the east or west if there is one: then they lie along
        // x, and i counts across them in y. Without one they lie along y and i counts in x.
        bool isAlongX = inRect.hasEastRoad || inRect.hasWestRoad;
        bool hasFarRoad = isAlongX ? inRect.hasNorthRoad : inRect.hasEastRoad;
        int lines = isAlongX ? inRect.Width : inRect.Height, length = isAlongX ? inRect.Height : inRect.Width;
        for (int line = 0; line < lines; line++)
            for (int i = 0; i < length; i++) {
                auto cell = [&](int inStep) {
                    return isAlongX ? TilePoint{inRect.X + line, inRect.Y + inStep}
                                    : TilePoint{inRect.X + inStep, inRect.Y + line};
                };
                auto [x, y] = cell(i);
                // Houses look at the street between them. With i counting northwards, the house at
                // 0 faces North to the street at 1, and the one at 2 faces South to the same
                // street; 3 starts the next row.
                if (i % 3 != 1) {
                    SetHouse(x, y, isAlongX ? (i % 3 ? South : North) : (i % 3 ? West : East));
                } else if (i == length - 1 && hasFarRoad) {
                    // No street right beside a road: a house that looks to it, with a garden behind.
                    auto [gardenX, gardenY] = cell(i - 1);
                    // The step before has already put a house here, which the garden replaces.
                    // With a length of 5 and a road to the north, cells 0 to 4 become house,
                    // street, house, garden and a house facing North.
                    Set(gardenX, gardenY, GetCachedRandomTile(mTiles.grass));
                    SetHouse(x, y, isAlongX ? North : East);
                } else {
                    Set(x, y, *mRoad, isAlongX ? East : North);
                }
            }
    }

    // A side beyond the map is not free either, so callers cannot tell it from a side with a road.
    OrientationMask GetFreeDirections(TilePoint p) const {
        OrientationMask free = None;
        auto test = [&](TilePoint inStep, OrientationMask inSide) {
            TilePoint next = p + inStep;
            if (mMap->InBounds(next.x, next.y) && !mMap->IsRoad(next.x, next.y)) free = free | inSide;
        };
        test(TilePoint::north, North);
        test(TilePoint::south, South);
        test(TilePoint::east, East);
        test(TilePoint::west, West);
        return free;
    }
    // Whether there is a street right beside this one.
    bool CheckParallels(TilePoint p, bool inIsVertical) const {
        return inIsVertical ? mMap->IsRoad(p.x - 1, p.y) || mMap->IsRoad(p.x + 1, p.y)
                            : mMap->IsRoad(p.x, p.y - 1) || mMap->IsRoad(p.x, p.y + 1);
    }
    // Whether a street here would fill a square of four cells with streets.
    bool IsBlockedInCorners(TilePoint p) const {
        // The cell p is passed over, as it is not a street yet when this is asked. One other cell
        // without a road keeps the square open.
        auto isFilled = [&](int inLeft, int inLow) {
            for (int x = inLeft; x < inLeft + 2; x++)
                for (int y = inLow; y < inLow + 2; y++)
                    if (TilePoint{x, y} != p && !mMap->IsRoad(x, y)) return false;
            return true;
        };
        return isFilled(p.x - 1, p.y + 1) || isFilled(p.x, p.y + 1) || isFilled(p.x - 1, p.y) ||
               isFilled(p.x, p.y);
    }

    // Streets that grow into the lot from the roads around it.
    void MoreRandomizedRoads(const SectorRect& inRect) {
        // Holds the growing ends of the streets. A step adds at most one new end, so a street
        // bends but does not fork, and the streets take turns, a cell at a time. It runs empty
        // because only cells without a road are added, and each becomes one when taken.
        std::queue<TilePoint> open;
        // Keeps the start off the corners of a side: Next leaves out its upper bound, so a length
        // of 6 gives offsets 1 to 4.
        auto along = [&](int inStart, int inLength) {
            return inStart + 1 + mMap->random.Next(std::max(inLength - 2, 0));
        };
        int right = inRect.X + inRect.Width - 1, top = inRect.Y + inRect.Height - 1;
        if (inRect.hasNorthRoad) open.push({along(inRect.X, inRect.Width), top});
        if (inRect.hasSouthRoad) open.push({along(inRect.X, inRect.Width), inRect.Y});
        if (inRect.hasEastRoad) open.push({right, along(inRect.Y, inRect.Height)});
        if (inRect.hasWestRoad) open.push({inRect.X, along(inRect.Y, inRect.Height)});
        while (!open.empty()) {
            TilePoint p = open.front();
            open.pop();
            Set(p.x, p.y, *mRoad);
            // To end a street, NextStep hands back p, which the test below drops because it has
            // just become a road.
            TilePoint next = NextStep(p);
            if (inRect.InBounds(next) && !mMap->IsRoad(next.x, next.y) && !IsBlockedInCorners(next))
                open.push(next);
        }

        // This has to wait for the last street, since houses take their facing from the roads. A
        // cell with four free sides gets greenery; any other faces the first side that is not
        // free, so one with streets to the south and east faces South.
        ForEachCell(inRect, [&](int x, int y) {
            if (mMap->IsRoad(x, y)) return;
            OrientationMask free = GetFreeDirections({x, y});
            if (free == All)
                return Set(x, y, GetCachedRandomTile(RollPercent(30) ? mTiles.trees : mTiles.grass));
            for (OrientationMask side : {North, South, East, West})
                if (!Has(free, side)) return SetHouse(x, y, side);
        });
    }

    TilePoint NextStep(TilePoint p) {
        OrientationMask free = GetFreeDirections(p);
        // Away from the road that it comes from.
        bool isVertical = !Has(free, North) || !Has(free, South);
        // Where several sides are taken, the first in this order decides: roads to the north and
        // east send the street south.
        TilePoint next = !Has(free, North)   ? p + TilePoint::south
                         : !Has(free, South) ? p + TilePoint::north
                         : !Has(free, East)  ? p + TilePoint::west
                         : !Has(free, West)  ? p + TilePoint::east
                                             : p;
        bool isBesideStreet = CheckParallels(next, isVertical);
        // The way ahead is also among the turns below. Coming from the north with the other three
        // ways open, a street goes on south in 70 + 30 / 3 = 80 of 100 cases and turns east or
        // west in 10 each.
        if (!isBesideStreet && !RollPercent(30)) return next;

        constexpr std::pair<OrientationMask, TilePoint> ways[] = {{North, TilePoint::north},
                                                                  {South, TilePoint::south},
                                                                  {East, TilePoint::east},
                                                                  {West, TilePoint::west}};
        std::vector<TilePoint> turns;
        for (auto [side, step] : ways)
            if (Has(free, side) && !CheckParallels(p + step, Has(side, NS))) turns.push_back(p + step);
        // If next is not beside a street and still no way is left, next is itself a road or lies
        // off the map, so the caller stops there too.
        if (turns.empty()) return isBesideStreet ? p : next;
        return turns[static_cast<size_t>(mMap->random.Next(static_cast<int32_t>(turns.size())))];
    }

    const Tiles mTiles;
    const SceneryTileProperties* mRoad = nullptr;
};

// One street through the middle, with houses on both sides.
class VillageGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        for (TileTypeFlag kind :
             {TileTypeFlag::House_Low, TileTypeFlag::Grass, TileTypeFlag::Medi_Road_Pavement})
            CacheTilesByType(kind);
        // Drawn after the loop, which fills the cache it comes from. This one piece then serves
        // for the whole street.
        mRoad = &GetCachedRandomTile(TileTypeFlag::Medi_Road_Pavement);
    }

    void Generate(const SectorRect& inRect) override {
        bool isAlongX = inRect.hasEastRoad || inRect.hasWestRoad;
        int lines = isAlongX ? inRect.Height : inRect.Width, length = isAlongX ? inRect.Width : inRect.Height;
        for (int line = 0; line < lines; line++)
            for (int i = 0; i < length; i++) {
                int x = inRect.X + (isAlongX ? i : line), y = inRect.Y + (isAlongX ? line : i);
                int fromStreet = std::abs(line - lines / 2);
                if (fromStreet == 0)
                    Set(x, y, *mRoad);
                else if (fromStreet == 1 && RollPercent(70))
                    PlaceHouse(x, y);
                else {
                    // Takes the lines further out and also the gaps beside the street, where about
                    // 30 of 100 cells get no house.
                    Set(x, y, GetCachedRandomTile(TileTypeFlag::Grass));
                    mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
                }
            }
    }

private:
    void PlaceHouse(int x, int y) {
        Set(x, y, GetCachedRandomTile(TileTypeFlag::House_Low));
        OrientationMask roads = mMap->GetRoadDirections(x, y);
        // The first side in this order wins: roads to the north and east make the house face
        // North.
        for (OrientationMask side : {North, South, East, West})
            if (Has(roads, side)) {
                mMap->FacingAt(x, y) = side;
                return;
            }
    }

    const SceneryTileProperties* mRoad = nullptr;
};

// Houses wall to wall.
class NarrowResidentalGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        for (TileTypeFlag kind : {TileTypeFlag::Narrow_Residential_Low, TileTypeFlag::Narrow_Residential,
                                  TileTypeFlag::Narrow_Residential_High})
            CacheTilesByType(kind);
    }

    void Generate(const SectorRect& inRect) override {
        ForEachCell(inRect, [&](int x, int y) {
            // The steps differ from those of HouseKind, and the bounds belong to the kind above:
            // 0.5 already gives Narrow_Residential, and so does 0.65, which is House_High there.
            double wealth = mMap->wealth[mMap->GetTileIndex(x, y)];
            Set(x, y,
                GetCachedRandomTile(wealth < 0.5   ? TileTypeFlag::Narrow_Residential_Low
                                    : wealth < 0.8 ? TileTypeFlag::Narrow_Residential
                                                   : TileTypeFlag::Narrow_Residential_High));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
    }
};

}

namespace AreaGenerators {

std::unique_ptr<BaseGenerator> Housing(Biome inBiome) {
    switch (inBiome) {
    case Biome::Mediterranean:
        return std::make_unique<HousingGenerator>(
            BaseGenerator::Settings{
                .biome = inBiome, .generatorCategory = SectorCategory::Town, .minimumSectorSize = 2},
            HousingGenerator::Tiles{.road = TileTypeFlag::Medi_Road_Pavement});
    case Biome::Desert:
        return std::make_unique<HousingGenerator>(
            BaseGenerator::Settings{.biome = inBiome,
                                    .generatorCategory = SectorCategory::Town,
                                    .minimumSectorSize = 2,
                                    .limit = 6},
            HousingGenerator::Tiles{.grass = TileTypeFlag::Desert_Sand,
                                    .road = TileTypeFlag::Desert_Road_Pavement,
                                    .trees = TileTypeFlag::Sand_Trees});
    // Any other biome gets the default tiles but is still passed on in the settings.
    default:
        return std::make_unique<HousingGenerator>(
            BaseGenerator::Settings{
                .biome = inBiome, .generatorCategory = SectorCategory::Town, .minimumSectorSize = 2},
            HousingGenerator::Tiles{});
    }
}

std::unique_ptr<BaseGenerator> Village() {
    return std::make_unique<VillageGenerator>(BaseGenerator::Settings{
        .biome = Biome::Mediterranean, .generatorCategory = SectorCategory::Rural, .minimumSectorSize = 4});
}

std::unique_ptr<BaseGenerator> NarrowResidental() {
    return std::make_unique<NarrowResidentalGenerator>(
        BaseGenerator::Settings{.biome = Biome::Desert,
                                .generatorCategory = SectorCategory::Town,
                                .minimumSectorSize = 2,
                                .limit = 2});
}

}
