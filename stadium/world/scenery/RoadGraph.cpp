/*
 * Turns a finished road grid into a graph for cars. Junctions and road cells at the edge of the
 * map become nodes first. Then the road is followed from each along its links to the next
 * junction, and where it ends before one, a dead end is appended. Connections are indices into the
 * returned vector, so nodes may be appended but not moved or removed.
 */
#include "stadium/world/scenery/RoadGraph.h"

#include <bit>

namespace {

// Bends count too: NE has two bits and isn't straight. One bit or none makes number & (number - 1)
// zero, which is an end.
bool IsJunction(OrientationMask inSides) {
    int number = Number(inSides);
    bool isStraight = inSides == OrientationMask::NS || inSides == OrientationMask::EW;
    bool isEnd = (number & (number - 1)) == 0;
    return !isStraight && !isEnd;
}

}

std::vector<RoadNode> RoadNode::CalculateWaypoints(const GeneratorMapData& inMap) {
    std::vector<RoadNode> nodes;
    constexpr size_t none = SIZE_MAX;
    std::vector<size_t> byCell(inMap.tiles.size(), none);
    auto isJunction = [&](int x, int y) { return IsJunction(inMap.GetRoadLinks(x, y)); };
    int last = inMap.gridSize - 1;
    for (int x = 0; x <= last; x++)
        for (int y = 0; y <= last; y++) {
            bool isAtEdge = x == 0 || y == 0 || x == last || y == last;
            if (!inMap.IsRoad(x, y) || (!isAtEdge && !isJunction(x, y))) continue;
            byCell[inMap.GetTileIndex(x, y)] = nodes.size();
            nodes.push_back({x, y});
        }

    // The next node in this direction. If the road ends before one, a new node is added there.
    auto find = [&](TilePoint inFrom, TilePoint inStep) {
        TilePoint p = inFrom + inStep;
        if (!inMap.GoesOn(p.x, p.y)) return none;
        for (; inMap.InBounds(p.x, p.y); p = p + inStep) {
            if (!inMap.GoesOn(p.x, p.y)) {
                // Here p is one cell past the road, hence the step back: going east on a road that
                // ends at x = 7, p stops at 8.
                nodes.push_back({p.x - inStep.x, p.y - inStep.y, true});
                return nodes.size() - 1;
            }
            size_t node = byCell[inMap.GetTileIndex(p.x, p.y)];
            if (node != none && isJunction(p.x, p.y)) return node;
        }
        return none;
    };
    // By index, as find may append to nodes and so move them in memory; a reference held across
    // that call would dangle.
    for (size_t i = 0; i < nodes.size(); i++) {
        if (nodes[i].isDeadEnd) continue;
        OrientationMask links = inMap.GetRoadLinks(nodes[i].x, nodes[i].y);
        nodes[i].isForked = std::popcount(static_cast<unsigned>(Number(links))) > 2;
        for (auto [side, step] : {std::pair(OrientationMask::North, TilePoint::north),
                                  {OrientationMask::South, TilePoint::south},
                                  {OrientationMask::West, TilePoint::west},
                                  {OrientationMask::East, TilePoint::east}}) {
            if (!Has(links, side)) continue;
            size_t next = find({nodes[i].x, nodes[i].y}, step);
            if (next == none) continue;
            nodes[i].connections.push_back(next);
            if (nodes[next].isDeadEnd) nodes[next].connections.push_back(i);
        }
    }
    for (RoadNode& node : nodes)
        for (int x = 0; x <= last; x++) {
            const auto* tile = inMap.database.GetTileByID(inMap.tiles[inMap.GetTileIndex(x, node.y)]);
            if (!tile || tile->properties.TileType != TileTypeFlag::River_Bridge) continue;
            node.arch = x;
            node.archLength = tile->properties.Width;
        }
    return nodes;
}
