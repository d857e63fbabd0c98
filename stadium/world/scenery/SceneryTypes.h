#pragma once
// The landscape around a stadium is a square grid of tiles: 30 cells a side, 20 m each. x grows to the east,
// y to the north. Each cell holds a tile's id and the way it faces.

#include "platform/base/Record.h"
#include "stadium/world/WorldTypes.h"

ENUM(SectorCategory, None, Rural, Town, City, Any, Count)

// One side, the way a model faces; on roads all sides on which the road goes on.
ENUM(OrientationMask, None, North, East, NE, South, NS, SE, NES, West, NW, EW, WNE, SW, SWN, ESW, All)

constexpr bool Has(OrientationMask inMask, OrientationMask inSide) {
    return (Number(inMask) & Number(inSide)) != 0;
}
constexpr OrientationMask operator|(OrientationMask inA, OrientationMask inB) {
    return static_cast<OrientationMask>(Number(inA) | Number(inB));
}

// The shape of a road tile. None keeps its tile, whatever lies beside it.
ENUM(Orientation, Straight, Corner, T, Crossroad, None)
// The side of a model that is its front.
ENUM(HeroRotation, North = 1, East = 2, South = 3, West = 4)

ENUM(GeographicFeature, River, Railway, Forest, Coast, VeniceRiver, Aquaduct, Canyon)

ENUM(TileTypeFlag, None, Road_Grass, Grass, House_Low, House_Medium, House_High, Paved, Trees, ElectricPole,
     Pond, Water, Warehouse, Parking, Bridge, Storage, Retail, Fence, Park, Park_Fence, Park_Corner,
     Playground, Concrete, Hero, Railway, Station, Crossing, Ocean, Cliff, Beach, Religious, Forest_Pine,
     Forest_Sycamore, Bedsit, Apartments, Camping, Caravan, Farmland, Forest, River, River_Bridge,
     Road_Pavement, Road_Concrete, Railway_Crossing, Retail_Parking, Caravan_Fence, Caravan_Corner_Left,
     Retail_Entrance, Caravan_Corner_Right, Caravan_Entrance, Camping_Corner_Left, Camping_Corner_Right,
     Camping_Fence, Camping_Entrance, Farm_House, BuildingSite, Dirt, Highstreet_Shops, Road_Highstreet,
     Highstreet_PedestrianZone, Highstreet_Bollards, Cliff_Beach, Cliff_Beach_2, Cliff_Beach_Connector,
     Highrise_Small, Highrise_Court, Highrise_Tall, Highrise_Unique, River_City, River_City_Bridge,
     City_Apartments, City_Park_Entrance, City_Park_Statue, City_Park_Fence, City_Park_Corner, City_Park_Path,
     Retail_Parking_Entrance, Railway_Tunnel, Medi_Road_Grass, Medi_Road_Concrete, Medi_Road_Pavement,
     Medi_Forest, Vineyard_Fence, Vineyard_Corner_Left, Vineyard_Corner_Right, Vineyard_Middle,
     Vineyard_Entrance, Vineyard_Fence_End, Medi_Forest_Plains, OliveField_Fence, OliveField_Corner_Left,
     OliveField_Corner_Right, OliveField_Middle, OliveField_Entrance, OliveField_Fence_End, River_Venice_City,
     Aquaduct, AquaductRoadCrossing, Desert_Sand, Oasis_Edge, Oasis_Middle, Oasis_Corner, Desert_Canyon,
     Desert_Road, Desert_Road_Pavement, Desert_Road_Concrete, Desert_Farm_Fence, Desert_Farm_Corner_Left,
     Desert_Farm_Corner_Right, Desert_Farm_Middle, Desert_Farm_Entrance, Desert_Farm_Fence_End, Sand_Dune,
     Oasis_Trees, Narrow_Residential, River_Union, Aquaduct_Cap, Desert_Canyon_Bridge,
     Desert_Farm_Empty_Fence, Desert_Farm_Empty_Corner_Left, Desert_Farm_Empty_Corner_Right,
     Desert_Farm_Empty_Middle, Desert_Farm_Empty_Fence_End, Desert_Sand_With_Details, Oasis_Trees_Dense,
     AquaductRoadCrossing_Reversed, Narrow_Residential_Low, Narrow_Residential_High, Desert_Square_Fence,
     Desert_Square_Corner_Left, Desert_Square_Corner_Right, Desert_Square_Middle, Desert_Square_Fence_End,
     Desert_Square_Entrance, Sand_Trees, Container_Fence, Container_Corner_Left, Container_Corner_Right,
     Container_Middle, Container_Entrance, Container_Fence_End, Count)

struct TilePoint {
    int x = 0, y = 0;
    static const TilePoint north, south, east, west;

    TilePoint operator+(TilePoint inOther) const { return {x + inOther.x, y + inOther.y}; }
    bool operator==(const TilePoint&) const = default;
};
inline constexpr TilePoint TilePoint::north{0, 1}, TilePoint::south{0, -1}, TilePoint::east{1, 0},
    TilePoint::west{-1, 0};

// A lot between roads, which becomes one district. A side has a road if it borders one along its whole
// length.
struct SectorRect {
    int X = 0, Y = 0, Width = 0, Height = 0;
    bool hasNorthRoad = false, hasSouthRoad = false, hasEastRoad = false, hasWestRoad = false;

    bool HasNoRoads() const { return GetSideCount() == 0; }
    int GetSideCount() const { return hasNorthRoad + hasSouthRoad + hasEastRoad + hasWestRoad; }
    bool InBounds(int x, int y) const { return x >= X && x < X + Width && y >= Y && y < Y + Height; }
    bool InBounds(TilePoint p) const { return InBounds(p.x, p.y); }
};
