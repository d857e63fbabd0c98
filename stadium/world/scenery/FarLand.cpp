#include "stadium/world/scenery/FarLand.h"

#include "stadium/LowPoly.h"
#include "stadium/world/scenery/SimplexNoise.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>

namespace {

constexpr int cells = SceneryPipeline::gridSize, around = 4 * cells;
constexpr float edge = SceneryPipeline::tileSize * cells / 2;
// Metres from the last tiles
constexpr float rings[] = {0, 30, 80, 150, 240, 360, 520, 720, 980, 1300, 1700, 2200};
constexpr int ringCount = std::size(rings), lastRiverRing = 5;
constexpr int lastRoadRing = 8;
constexpr float waterLevel = -1;

// Clockwise along the edge of the map, from its south-west corner north.
TilePoint GetCell(int inPlace) {
    int place = (inPlace + around) % around, along = place % cells, last = cells - 1;
    switch (place / cells) {
    case 0:
        return {0, along};
    case 1:
        return {along, last};
    case 2:
        return {last, last - along};
    default:
        return {last - along, 0};
    }
}

// Where that cell begins, seen from the middle of the map.
glm::vec2 GetCorner(int inPlace) {
    int place = (inPlace + around) % around;
    float along = SceneryPipeline::tileSize * static_cast<float>(place % cells) - edge;
    switch (place / cells) {
    case 0:
        return {-edge, along};
    case 1:
        return {along, edge};
    case 2:
        return {edge, -along};
    default:
        return {-along, -edge};
    }
}

}

std::shared_ptr<Mesh> MakeFarLand(const SceneryPipeline::Landscape& inLandscape, int32_t inSeed) {
    const GeneratorMapData& map = inLandscape.map;
    SimplexNoise noise(inSeed);
    auto isWater = [&](int inPlace, int inRing) {
        TilePoint p = GetCell(inPlace);
        // What a wide tile covers is known by the tile itself, which lies to the left.
        const SceneryTileDatabase::Entry* tile = nullptr;
        for (int x = p.x; x >= std::max(0, p.x - 3) && !tile; x--)
            tile = map.database.GetTileByID(map.tiles[map.GetTileIndex(x, p.y)]);
        if (!tile) return false;
        using enum TileTypeFlag;
        TileTypeFlag kind = tile->properties.TileType;
        if (kind == Ocean) return true;
        bool isRiver =
            kind == River || kind == River_City || kind == River_Union || kind == River_Venice_City;
        return isRiver && inRing < lastRiverRing;
    };
    auto pointAt = [&](int inPlace, int inRing) {
        glm::vec2 place = GetCorner(inPlace) * ((edge + rings[inRing]) / edge);
        float rise = glm::smoothstep(200.0f, 1500.0f, rings[inRing]);
        float hills = noise.At(place.x * 0.0016f, place.y * 0.0016f) +
                      0.5f * noise.At(place.x * 0.004f, place.y * 0.004f);
        return glm::vec3(place.x, rise * std::max(0.0f, 62 + 75 * hills), place.y);
    };

    bool isSand = map.biome == Biome::Desert;
    constexpr Colour32 green[] = {LowPoly::Rgb(0xA9B562), LowPoly::Rgb(0x95A656), LowPoly::Rgb(0xBFBF74)},
                       sand[] = {LowPoly::Rgb(0xE3C78D), LowPoly::Rgb(0xD8B878), LowPoly::Rgb(0xEBD49F)};
    auto mesh = std::make_shared<Mesh>();
    auto add = [&](std::vector<glm::vec3> inCorners, Colour32 inColour, float inSlot) {
        size_t first = mesh->vertices.size();
        LowPoly::AddFace(*mesh, std::move(inCorners), {0, 1, 0}, inColour);
        for (size_t i = first; i < mesh->vertices.size(); i++)
            mesh->vertices[i].uv = {inSlot, 1}; // open to the sky
    };
    // Below the tiles too: in matches the simplest view does without them.
    constexpr float low = -5, wide = edge + 200;
    add({{-wide, low, -wide}, {-wide, low, wide}, {wide, low, wide}, {wide, low, -wide}},
        isSand ? sand[0] : green[0], isSand ? 9.0f : 8.0f);

    // Roads that leave the map go on to the hills.
    auto isWayOut = [&](int inPlace) {
        constexpr OrientationMask inwards[] = {OrientationMask::East, OrientationMask::South,
                                               OrientationMask::West, OrientationMask::North};
        TilePoint p = GetCell(inPlace);
        return map.IsRoad(p.x, p.y) &&
               map.orientations[map.GetTileIndex(p.x, p.y)] == inwards[inPlace / cells];
    };
    Colour32 road = LowPoly::Rgb(isSand ? 0xC9A873 : map.biome == Biome::Mediterranean ? 0xB7A27E : 0x978A72);
    for (int place = 0; place < around; place++)
        for (int ring = 0; isWayOut(place) && ring < lastRoadRing; ring++) {
            auto across = [&](int inRing, float inShare) {
                glm::vec3 from = pointAt(place, inRing), to = pointAt(place + 1, inRing);
                // Drawn above the ground, the more the farther it is.
                glm::vec3 above(0, 0.05f + 0.004f * rings[inRing], 0);
                float half = 4 / glm::distance(from, to);
                return glm::mix(from, to, 0.5f + inShare * half) + above;
            };
            add({across(ring, -1), across(ring + 1, -1), across(ring + 1, 1), across(ring, 1)}, road, 10);
        }

    for (int place = 0; place < around; place++)
        for (int ring = 0; ring + 1 < ringCount; ring++) {
            glm::vec3 a = pointAt(place, ring), b = pointAt(place, ring + 1),
                      c = pointAt(place + 1, ring + 1), d = pointAt(place + 1, ring);
            bool isNearWater = false;
            for (int side : {-1, 0, 1})
                isNearWater |= isWater(place + side, ring) || isWater(place + side, ring - 1);
            // Also below its banks
            if (isNearWater) {
                auto level = [](glm::vec3 inPoint) { return glm::vec3(inPoint.x, waterLevel, inPoint.z); };
                add({level(a), level(b), level(c), level(d)}, LowPoly::Rgb(0x4F9DA6), 0);
            }
            if (isWater(place, ring)) continue;
            // Fields of some cells each; next to the tiles as they are.
            auto field = static_cast<uint32_t>(place / 3 * 7 + ring * 13 + place / 3 * ring) % 5;
            size_t kind = ring < 2 || field > 2 ? 0 : field;
            for (auto& corners : {std::vector{a, b, c}, std::vector{a, c, d}})
                add(corners, isSand ? sand[kind] : green[kind], isSand ? 9.0f : 8.0f);
        }
    return mesh;
}
