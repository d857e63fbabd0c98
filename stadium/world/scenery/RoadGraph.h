#pragma once
// The roads of a landscape as cars see them: places where one can turn, and the ways between them.

#include "stadium/world/scenery/GeneratorMapData.h"

struct RoadNode {
    int x = 0, y = 0; // its cell
    bool isDeadEnd = false;
    bool isForked = false;           // also where a way leads off the map, which is no connection
    std::vector<size_t> connections; // to other nodes, each straight
    int arch = 0, archLength = 0; // the cells of its row in which a bridge rises over the river; 0 for none

    // From the finished grid.
    static std::vector<RoadNode> CalculateWaypoints(const GeneratorMapData& inMap);
};
