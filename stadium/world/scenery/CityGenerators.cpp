// The dense blocks of towns and cities. Several of them first cut their lot with lanes, laid as straight road
// pieces, and then fill the grass that is left.

#include "stadium/world/scenery/AreaGenerators.h"

using enum OrientationMask;

namespace {

using Settings = BaseGenerator::Settings;
// Also the mark of a free cell: the generators lay lanes first and then fill what still is grass.
constexpr uint32_t grass = SceneryTileDatabase::grassTile;
constexpr uint32_t pavedRoad = 117, mediApartmentRoad = 543, mediCityRoad = 545, desertCityRoad = 928;
constexpr uint32_t concreteRoad = 229, highstreetRoad = 408, highstreetFiller = 193, longRetailBuilding = 200;

// Blocks between lanes on every third line of the map.
class BlocksGenerator : public BaseGenerator {
public:
    BlocksGenerator(Settings inSettings, uint32_t inRoad) : BaseGenerator(inSettings), mRoad(inRoad) {}

protected:
    void LayLanes(const SectorRect& inRect) {
        // Lanes lead towards a road. If there are roads on both axes, north and south win, and the
        // lanes run along y.
        bool isAlongY = inRect.hasNorthRoad || inRect.hasSouthRoad;
        // A lot without roads gets no lanes and stays in one piece.
        if (inRect.HasNoRoads()) return;
        ForEachCell(inRect, [&](int x, int y) {
            // Counted in the map's coordinates, not from the edge of the lot, so parallel lanes of
            // neighbouring lots keep the same spacing. A lot from x = 4 to 8 has its lane at 6.
            if ((isAlongY ? x : y) % 3) return;
            // Not right beside a road.
            if (isAlongY && ((x == inRect.X && inRect.hasWestRoad) ||
                             (x == inRect.X + inRect.Width - 1 && inRect.hasEastRoad)))
                return;
            mMap->TileAt(x, y) = mRoad;
        });
    }
    // Reads the tiles as they are now, so the lanes must have been laid before.
    std::vector<SectorRect> FindGrass(const SectorRect& inRect) const {
        return mMap->CalculateLots(grass, inRect.X, inRect.Y, inRect.Width, inRect.Height);
    }
    void FillWithSmall(const SectorRect& inRect, TileTypeFlag inType) {
        ForEachCell(inRect, [&](int x, int y) {
            // The tile is drawn before the facing. Both take from the same random numbers, so
            // swapping them would change the landscape that a seed gives.
            Set(x, y, GetCachedRandomTile(inType, 1));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
    }
    void SetLarge(int x, int y, TileTypeFlag inType) {
        // Picked in a statement of its own, which settles that its number comes before that of the
        // facing. Inside one call the order of the arguments would be open. The kind must be
        // cached with size 2, or this is grass.
        const SceneryTileProperties& tile = GetCachedRandomTile(inType, 2);
        mMap->SetLargeTile(tile, x, y, GetRandomCardinalOrientation(), false);
    }

private:
    const uint32_t mRoad;
};

class ApartmentGenerator : public BlocksGenerator {
public:
    using BlocksGenerator::BlocksGenerator;

    void PrefetchTiles() override {
        // Sizes 2 and 1 are the ones that Generate asks for. One that isn't cached would come out
        // as grass.
        CacheTilesByTypeAndSize(TileTypeFlag::Apartments, 2);
        CacheTilesByTypeAndSize(TileTypeFlag::Apartments, 1);
    }
    void Generate(const SectorRect& inRect) override {
        LayLanes(inRect);
        // Just a block of exactly 2 by 2 gets a large building. One of 2 by 3 is filled with six
        // small ones.
        for (const SectorRect& block : FindGrass(inRect))
            if (block.Width == 2 && block.Height == 2)
                SetLarge(block.X, block.Y, TileTypeFlag::Apartments);
            else
                FillWithSmall(block, TileTypeFlag::Apartments);
    }
};

class CityApartmentsGenerator : public BlocksGenerator {
public:
    CityApartmentsGenerator(Settings inSettings, uint32_t inRoad, TileTypeFlag inFiller)
        : BlocksGenerator(inSettings, inRoad), mFiller(inFiller) {}

    void PrefetchTiles() override {
        CacheTilesByTypeAndSize(TileTypeFlag::City_Apartments, 2);
        // The filler is asked for in single cells, so it is cached with size 1, and the large
        // blocks with size 2.
        CacheTilesByTypeAndSize(mFiller, 1);
    }
    void Generate(const SectorRect& inRect) override {
        LayLanes(inRect);
        for (const SectorRect& block : FindGrass(inRect)) {
            // Too narrow for a large building anywhere, so the filler takes the whole block.
            if (block.Width < 2 || block.Height < 2) {
                FillWithSmall(block, mFiller);
                continue;
            }
            // Both lie one past the last cell, so right - x is the number of columns that are
            // left.
            int right = block.X + block.Width, top = block.Y + block.Height;
            // Goes in steps of two. In a block 5 wide and 4 high, x is 0, 2 and 4 from its edge:
            // large buildings start at 0 and 2, and the filler takes the single column at 4. What
            // is handed to the filler reaches to the far edge, so some cells are filled more than
            // once and the last tile counts. It can't touch a large building, because it is one
            // cell wide or one cell high.
            for (int x = block.X; x < right; x += 2)
                for (int y = block.Y; y < top; y += 2)
                    if (right - x >= 2 && top - y >= 2)
                        SetLarge(x, y, TileTypeFlag::City_Apartments);
                    else
                        FillWithSmall({x, y, right - x, top - y}, mFiller);
        }
    }

private:
    const TileTypeFlag mFiller; // where no block fits
};

// Towers in rows, with lanes between them.
class HighriseGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        CacheTilesByType(TileTypeFlag::Highrise_Court);
        CacheTilesByType(TileTypeFlag::Highrise_Tall);
    }
    void Generate(const SectorRect& inRect) override {
        // With a road in the east or west the lanes run along y, beside that road. BlocksGenerator
        // does it the other way round.
        bool areColumns = inRect.hasEastRoad || inRect.hasWestRoad;
        int across = areColumns ? inRect.Width : inRect.Height,
            along = areColumns ? inRect.Height : inRect.Width;
        // Turns a place counted across and along the lanes into one on the map, so that the loops
        // below serve both directions.
        auto cell = [&](int inAcross, int inAlong) {
            return areColumns ? TilePoint{inRect.X + inAcross, inRect.Y + inAlong}
                              : TilePoint{inRect.X + inAlong, inRect.Y + inAcross};
        };
        // Leaves two lines of towers before each lane, and the last line doesn't become one. A lot
        // 7 across has lanes at 2 and 5, one 6 across just at 2.
        for (int lane = 2; lane < across - 1; lane += 3)
            for (int i = 0; i < along; i++) {
                auto [x, y] = cell(lane, i);
                mMap->TileAt(x, y) = pavedRoad;
            }
        for (int outer = 0; outer < along; outer++)
            for (int inner = 0; inner < across; inner++) {
                auto [x, y] = cell(inner, outer);
                // Lanes are skipped before anything is drawn, so they use up no random numbers.
                if (mMap->TileAt(x, y) == pavedRoad) continue;
                // Here the facing is drawn before the tile, unlike in FillWithSmall. The order is
                // part of what a seed gives.
                mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
                // Courts lie where both counts are odd, such as 1 and 1 or 1 and 3, so two of them
                // don't share an edge.
                bool isCourt = outer % 2 && inner % 2;
                Set(x, y,
                    GetCachedRandomTile(isCourt ? TileTypeFlag::Highrise_Court
                                                : TileTypeFlag::Highrise_Tall));
            }
    }
};

// A street for walking, with side streets and shops along all of them, and flats behind.
class HighstreetGenerator : public BaseGenerator {
public:
    HighstreetGenerator(Settings inSettings, TileTypeFlag inApartments)
        : BaseGenerator(inSettings), mApartmentType(inApartments) {}

    void PrefetchTiles() override {
        CacheTilesByType(TileTypeFlag::Highstreet_Shops);
        CacheTilesByType(TileTypeFlag::Highstreet_PedestrianZone);
        // The flats are cached by size because Generate asks for single cells. The other kinds are
        // asked for without a size.
        CacheTilesByTypeAndSize(mApartmentType, 1);
        CacheTilesByType(TileTypeFlag::Highstreet_Bollards);
        CacheTilesByType(TileTypeFlag::Retail_Parking);
    }

    // The steps build on each other. LayStreets writes road tiles, AddShops looks for them and
    // takes the grass beside them, and the loop below fills the grass that is left. In another
    // order the flats would take the room of the shops.
    void Generate(const SectorRect& inRect) override {
        LayStreets(inRect);
        AddShops(inRect);
        // Holds at least grass, even if no parking tile was cached, so GetRandomEntry can pick
        // from it.
        TileList parking = GetTileCache(TileTypeFlag::Retail_Parking);
        int right = inRect.X + inRect.Width - 1, top = inRect.Y + inRect.Height - 1;
        ForEachCell(inRect, [&](int x, int y) {
            if (mMap->TileAt(x, y) != grass) return;
            bool isAtRoad = (x == inRect.X && inRect.hasWestRoad) || (x == right && inRect.hasEastRoad) ||
                            (y == inRect.Y && inRect.hasSouthRoad) || (y == top && inRect.hasNorthRoad);
            // The roll is made for cells at a road alone, since && stops before it elsewhere.
            // There, roughly 40 of 100 cells become parking, a fifth of the other 60 filler, and
            // some 48 flats.
            if (isAtRoad && RollPercent(40)) return Set(x, y, GetRandomEntry(parking));
            if (RollPercent(20)) {
                mMap->TileAt(x, y) = highstreetFiller;
                return;
            }
            Set(x, y, GetCachedRandomTile(mApartmentType, 1));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
    }

private:
    void LayStreets(const SectorRect& inRect) {
        bool hasX = inRect.hasEastRoad || inRect.hasWestRoad,
             hasY = inRect.hasNorthRoad || inRect.hasSouthRoad;
        // With roads on both axes the main street follows the longer side, and y if the sides are
        // equal. Without any road it runs along y too.
        bool isAlongX = hasX && (!hasY || inRect.Width > inRect.Height);
        int start = isAlongX ? inRect.X : inRect.Y, length = isAlongX ? inRect.Width : inRect.Height;
        int low = isAlongX ? inRect.Y : inRect.X, across = isAlongX ? inRect.Height : inRect.Width;
        // high lies one past the last line. Five lines from 0 have their middle at 2, and so do
        // four.
        int middle = low + across / 2, high = low + across;
        auto cell = [&](int inAlong, int inAcross) {
            return isAlongX ? TilePoint{inAlong, inAcross} : TilePoint{inAcross, inAlong};
        };
        // Writes over the road tile. AddShops then no longer finds a street in that cell and puts
        // no shops beside it on its account.
        auto setBollards = [&](int inAlong, int inAcross, OrientationMask inFacing) {
            auto [x, y] = cell(inAlong, inAcross);
            Set(x, y, GetCachedRandomTile(TileTypeFlag::Highstreet_Bollards), inFacing);
        };
        int sinceSideStreet = 0;
        for (int b = start; b < start + length; b++) {
            auto [x, y] = cell(b, middle);
            mMap->TileAt(x, y) = highstreetRoad;
            // At least two plain cells come before a side street. Then the chance is about 50
            // percent, and 10 more for each further cell without one. The last cell gets none, but
            // as its check comes after the roll, it can still use up a number.
            if (sinceSideStreet < 2 || !RollPercent(30 + 10 * sinceSideStreet) || b == start + length - 1) {
                sinceSideStreet++;
                continue;
            }
            sinceSideStreet = 0;
            // Leaves the first and the last line of the lot free. With seven lines from 0 the side
            // street runs from 1 to 5. In about 30 of 100 cases it is cut to 1 and 2, and in 30 of
            // 100 of the others to 3 to 5.
            int from = low + 1, to = high - 2;
            if (RollPercent(30))
                to = middle - 1;
            else if (RollPercent(30))
                from = middle;
            for (int i = from; i <= to; i++) {
                auto [sideX, sideY] = cell(b, i);
                mMap->TileAt(sideX, sideY) = highstreetRoad;
            }
            // Nothing was laid, as in a lot three lines across that was cut to the lower part:
            // from is 1 and to is 0.
            if (from > to) continue;
            // An end gets bollards unless it lies on the line of the main street, where they would
            // block it. Those at both ends face into the side street.
            if (from != middle) setBollards(b, from, isAlongX ? North : East);
            if (to != middle) setBollards(b, to, isAlongX ? South : West);
        }
    }

    void AddShops(const SectorRect& inRect) {
        TileList shops = GetTileCache(TileTypeFlag::Highstreet_Shops);
        TileList openAreas = GetTileCache(TileTypeFlag::Highstreet_PedestrianZone);
        // Whatever stands beside a street looks back at it: the neighbour in the west faces east.
        // The order matters for the random numbers.
        constexpr std::pair<TilePoint, OrientationMask> sides[] = {{TilePoint::west, East},
                                                                   {TilePoint::south, North},
                                                                   {TilePoint::east, West},
                                                                   {TilePoint::north, South}};
        ForEachCell(inRect, [&](int x, int y) {
            if (mMap->TileAt(x, y) != highstreetRoad) return;
            for (auto [step, facing] : sides) {
                TilePoint p = TilePoint{x, y} + step;
                // Takes nothing but grass, so a cell between two streets keeps what it got first,
                // and streets aren't built over. The bounds are checked before the tile, so that
                // the shops stay inside the lot.
                if (inRect.InBounds(p) && mMap->TileAt(p.x, p.y) == grass)
                    Set(p.x, p.y, GetRandomEntry(RollPercent(30) ? openAreas : shops), facing);
            }
        });
    }

    const TileTypeFlag mApartmentType;
};

class IndustrialEstateGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override { CacheTilesByType(TileTypeFlag::Warehouse); }

    void Generate(const SectorRect& inRect) override {
        // Lanes lead to the road: along x if one lies east or west, otherwise along y.
        bool areRows = inRect.hasEastRoad || inRect.hasWestRoad;
        int across = areRows ? inRect.Height : inRect.Width, along = areRows ? inRect.Width : inRect.Height;
        for (int lane = 1; lane < across - 1; lane += 2 + mMap->random.Next(2))
            for (int i = 0; i < along; i++)
                mMap->TileAt(inRect.X + (areRows ? i : lane), inRect.Y + (areRows ? lane : i)) = concreteRoad;
        for (const SectorRect& block :
             mMap->CalculateLots(grass, inRect.X, inRect.Y, inRect.Width, inRect.Height))
            if (block.X <= 2 && block.Y <= 2)
                AddParking(block);
            else
                AddWarehouses(block);
    }

private:
    void AddParking(const SectorRect& inRect) {
        // Drawn once, so that the whole car park faces the same way.
        OrientationMask facing = GetRandomCardinalOrientation();
        ForEachCell(inRect, [&](int x, int y) {
            // Looked up for each cell in the database itself, without a cache. If it finds
            // nothing, the cell stays as it was.
            const auto* tile =
                mMap->database.FindFlagRandom(Biome::None, TileTypeFlag::Parking, mMap->random);
            if (tile) Set(x, y, tile->properties, facing);
        });
    }
    void AddWarehouses(const SectorRect& inRect) {
        ForEachCell(inRect, [&](int x, int y) {
            // A large warehouse that was set from an earlier cell already covers this one.
            if (mMap->TileAt(x, y) == SceneryTileDatabase::largeTileUsed) return;
            const SceneryTileProperties& tile = GetCachedRandomTile(TileTypeFlag::Warehouse);
            if (tile.Width == 1 && tile.Height < 2) {
                Set(x, y, GetCachedRandomTile(TileTypeFlag::Warehouse));
                mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
            } else {
                mMap->SetLargeTile(tile, x, y, GetRandomCardinalOrientation(), false);
            }
        });
    }
};

class BuildingSiteGenerator : public BaseGenerator {
public:
    BuildingSiteGenerator(Settings inSettings, TileTypeFlag inDirt)
        : BaseGenerator(inSettings), mDirtTile(inDirt) {}

    void PrefetchTiles() override {
        // Generate asks for 2 or 3 for the large site and for 1 around it, so all three must be
        // cached.
        for (int size : {3, 2, 1})
            CacheTilesByTypeAndSize(TileTypeFlag::BuildingSite, size);
        CacheTilesByType(mDirtTile);
    }

    void Generate(const SectorRect& inRect) override {
        // The largest size that fits, up to 3. A lot of 4 by 2 gives 2, and one that is a single
        // cell wide gets no large site.
        int size = std::min({inRect.Width, inRect.Height, 3});
        if (size >= 2) {
            int x = inRect.X + mMap->random.Next(inRect.Width - size);
            int y = inRect.Y + mMap->random.Next(inRect.Height - size);
            const SceneryTileProperties& site = GetCachedRandomTile(TileTypeFlag::BuildingSite, size);
            mMap->SetLargeTile(site, x, y, GetRandomCardinalOrientation(), false);
        }
        ForEachCell(inRect, [&](int x, int y) {
            // The large site comes first, and the cells it took are no longer grass, so this fills
            // the ground around it.
            if (mMap->TileAt(x, y) != grass) return;
            // About 70 of 100 cells become bare ground, which keeps its facing. The others get a
            // small site that is turned at random.
            if (!RollPercent(30)) return Set(x, y, GetCachedRandomTile(mDirtTile));
            Set(x, y, GetCachedRandomTile(TileTypeFlag::BuildingSite, 1));
            mMap->FacingAt(x, y) = GetRandomCardinalOrientation();
        });
    }

private:
    const TileTypeFlag mDirtTile;
};

// A car park with shops around it, open towards one road.
class RetailParkGenerator : public BaseGenerator {
public:
    using BaseGenerator::BaseGenerator;

    void PrefetchTiles() override {
        auto& database = mMap->database;
        // Generate reads the straight and the corner piece without asking whether they were found,
        // so a biome with retail parks must have both.
        mRetail = database.FindFlagAtOrientation(settings.biome, TileTypeFlag::Retail, Orientation::Straight);
        mCorner = database.FindFlagAtOrientation(settings.biome, TileTypeFlag::Retail, Orientation::Corner);
        CacheTilesByType(TileTypeFlag::Retail_Parking);
        CacheTilesByType(TileTypeFlag::Retail_Parking_Entrance);
        mLongBuilding = database.GetTileByID(longRetailBuilding);
    }

    void Generate(const SectorRect& inRect) override {
        // Bound by position, not by name, so these must stay in the order of SectorRect's members.
        auto [X, Y, width, height, north, south, east, west] = inRect;
        int right = X + width - 1, top = Y + height - 1;
        TileList parking = GetTileCache(TileTypeFlag::Retail_Parking);
        // A floor of parking for the whole lot. The later steps write over it, so it has to come
        // first.
        ForEachCell(inRect, [&](int x, int y) { Set(x, y, GetRandomEntry(parking), North); });

        // With several roads the first of these is the open side.
        bool isOpenWest = west, isOpenEast = east, isOpenSouth = south, isOpenNorth = north;
        // West goes before east, and east before south, while north is closed as soon as there is
        // a second road. With roads in the north and east, the east stays open and shops line the
        // north. A lot without roads is closed all round.
        if (inRect.GetSideCount() > 1) {
            isOpenEast = east && !west;
            isOpenSouth = south && !west && !east;
            isOpenNorth = false;
        }
        auto enter = [&](int x, int y) {
            Set(x, y, GetCachedRandomTile(TileTypeFlag::Retail_Parking_Entrance));
        };
        // A road on a closed side gets entrances as well, but the row of shops that is laid
        // further down covers them.
        if (north) enter(X + 1, top), enter(right, top);
        if (south) enter(X + 1, Y), enter(right, Y);
        if (east) enter(right, Y + 1), enter(right, top);
        if (west) enter(X, Y + 1), enter(X, top);
        for (int y = Y + 1; y <= top; y += 2)
            for (int x = X; x <= right; x++)
                Set(x, y, GetCachedRandomTile(TileTypeFlag::Retail_Parking));

        // The rows face into the car park: the southern one looks north, the northern one south.
        for (int x = X; x <= right; x++) {
            if (!isOpenSouth) Set(x, Y, mRetail->properties, North);
            if (!isOpenNorth) Set(x, top, mRetail->properties, South);
        }
        for (int y = Y; y <= top; y++) {
            bool fitsLong = y > Y + 2 && (y - Y) % 2 == 0 && y < top - 1;
            if (!isOpenWest) {
                Set(X, y, mRetail->properties, East);
                if (fitsLong && width >= 6) mMap->SetLargeTile(mLongBuilding->properties, X, y, East, false);
            }
            if (!isOpenEast) {
                Set(right, y, mRetail->properties, West);
                if (fitsLong) mMap->SetLargeTile(mLongBuilding->properties, right, y, West, false);
            }
        }
        // The corners come last, because the rows and columns of shops both run over them.
        for (auto [x, y] : {TilePoint{X, Y}, {X, top}, {right, top}, {right, Y}})
            Set(x, y, mCorner->properties);
    }

private:
    // They belong to the database and are null until PrefetchTiles has looked them up. It does so
    // again for each landscape.
    const SceneryTileDatabase::Entry *mRetail = nullptr, *mCorner = nullptr, *mLongBuilding = nullptr;
};

}

namespace AreaGenerators {

using enum SectorCategory;

Maker Apartment(Biome inBiome) {
    // Flats take lots from a single cell up. Such a lot has no room for a block of 2 by 2 and gets
    // small ones.
    return std::make_unique<ApartmentGenerator>(
        Settings{.biome = inBiome, .generatorCategory = City, .minimumSectorSize = 1},
        inBiome == Biome::Mediterranean ? mediApartmentRoad : pavedRoad);
}

Maker CityApartments(Biome inBiome) {
    // These are the values for the temperate biome. The branches below change just what differs,
    // so a new biome without a branch would get them too.
    Settings settings{.biome = inBiome, .generatorCategory = City, .minimumSectorSize = 3};
    uint32_t road = pavedRoad;
    TileTypeFlag filler = TileTypeFlag::Apartments;
    if (inBiome == Biome::Mediterranean) {
        settings.minimumSectorSize = 4;
        settings.limit = 5;
        road = mediCityRoad;
    } else if (inBiome == Biome::Desert) {
        settings.oddsMultiplier = 3;
        road = desertCityRoad;
        filler = TileTypeFlag::Narrow_Residential_High;
    }
    return std::make_unique<CityApartmentsGenerator>(settings, road, filler);
}

Maker Highrise(Biome inBiome) {
    Settings settings{.biome = inBiome, .generatorCategory = City, .minimumSectorSize = 4};
    // The limit is 0 if it isn't set, which means none, so this caps the other two biomes and
    // leaves the temperate one free.
    if (inBiome != Biome::Temperate) settings.limit = 4;
    if (inBiome == Biome::Desert) {
        settings.oddsMultiplier = 3;
        settings.minUrbanValue = 0.65f;
    }
    return std::make_unique<HighriseGenerator>(settings);
}

Maker Highstreet(Biome inBiome) {
    bool isDesert = inBiome == Biome::Desert;
    // The desert differs in two things at once, the category of the lots and the kind of homes
    // behind the shops. The kind is also what PrefetchTiles caches, so it need not be named
    // anywhere else.
    return std::make_unique<HighstreetGenerator>(Settings{.biome = inBiome,
                                                          .generatorCategory = isDesert ? Town : City,
                                                          .minimumSectorSize = 4,
                                                          .limit = 2},
                                                 isDesert ? TileTypeFlag::Narrow_Residential
                                                          : TileTypeFlag::Apartments);
}

Maker IndustrialEstate(Biome inBiome) {
    return std::make_unique<IndustrialEstateGenerator>(
        Settings{.biome = inBiome,
                 .generatorCategory = City,
                 .minimumSectorSize = 3,
                 .maximumSectorSize = inBiome == Biome::Temperate ? 3 : 4,
                 .limit = 1});
}

Maker BuildingSite(Biome inBiome) {
    bool isDesert = inBiome == Biome::Desert;
    // With sides of 3 or 4 Generate picks 3 as the size of the large site. Smaller sizes would
    // matter if the minimum were lowered.
    return std::make_unique<BuildingSiteGenerator>(Settings{.biome = inBiome,
                                                            .generatorCategory = City,
                                                            .minimumSectorSize = 3,
                                                            .maximumSectorSize = 4,
                                                            .limit = isDesert ? 4 : 2},
                                                   isDesert ? TileTypeFlag::Desert_Sand : TileTypeFlag::Dirt);
}

Maker RetailPark(Biome inBiome) {
    // With a side of 4, two cells of parking remain between facing rows of shops, so a smaller
    // minimum would leave hardly any car park.
    return std::make_unique<RetailParkGenerator>(Settings{.biome = inBiome,
                                                          .generatorCategory = Town,
                                                          .minimumSectorSize = 4,
                                                          .maximumSectorSize = 5,
                                                          .limit = 2});
}

}
