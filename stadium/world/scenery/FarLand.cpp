#include "stadium/world/scenery/FarLand.h"

#include "platform/draw/ModelFile.h"
#include "stadium/LowPoly.h"
#include "stadium/world/scenery/SimplexNoise.h"

#include <algorithm>
#include <array>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

namespace {

constexpr int cells = SceneryPipeline::gridSize, around = 4 * cells;
constexpr float edge = SceneryPipeline::tileSize * cells / 2;
// Metres from the last tiles
constexpr float rings[] = {0, 30, 80, 150, 240, 360, 520, 720, 980, 1300, 1700, 2200};
constexpr int ringCount = std::size(rings);
constexpr int lastRoadRing = 8, lastRiverRing = 8; // and gorges
constexpr float waterLevel = -1;
constexpr Colour32 water = LowPoly::Rgb(0x4F9DA6);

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

// Rivers and gorges wind and grow narrower towards their source. Takes a place across their cells, 0 to 1,
// and returns where it is in this ring.
float GetBend(float inAcross, int inRing) {
    float left = std::max(0.0f, 1 - static_cast<float>(inRing) / lastRiverRing), width = left * left;
    float middle = 0.5f + 0.45f * (1 - width) * std::sin(1.1f * static_cast<float>(inRing));
    return middle + (inAcross - 0.5f) * width * edge / (edge + rings[inRing]);
}

// What lies around the map, ring by ring: its rivers, its roads and the sea go on.
class Outskirts {
public:
    Outskirts(const GeneratorMapData& inMap, int32_t inSeed) : mMap(inMap), mNoise(inSeed) {
        using enum TileTypeFlag;
        for (int place = 0; place < around; place++) {
            TileTypeFlag kind = GetKind(place, 0);
            mIsSea[static_cast<size_t>(place)] = kind == Ocean;
            mIsRiver[static_cast<size_t>(place)] =
                IsEnd(place) &&
                (kind == River || kind == River_City || kind == River_Union || kind == River_Venice_City);
            if (place % cells != 0 && IsSea(place) != IsSea(place - 1))
                mCoasts[static_cast<size_t>(place / cells)] = GetCorner(place)[GetAxis(place)];
        }
    }

    bool IsSea(int inPlace) const { return mIsSea[Index(inPlace)]; }
    bool IsRiver(int inPlace) const { return mIsRiver[Index(inPlace)]; }

    // Three cells wide, with a stream in the middle.
    bool IsGorge(int inPlace, int inRing) const {
        using enum TileTypeFlag;
        if (!IsEnd(inPlace) || inRing >= lastRiverRing) return false;
        return std::ranges::any_of(std::array{0, 1}, [&](int below) {
            TileTypeFlag kind = GetKind(inPlace, below);
            return kind == Desert_Canyon || kind == Desert_Canyon_Bridge;
        });
    }

    glm::vec3 PointAt(int inPlace, int inRing) const {
        glm::vec2 place = Wind(inPlace, inRing);
        float rise = glm::smoothstep(200.0f, 1500.0f, rings[inRing]);
        float hills = mNoise.At(place.x * 0.0016f, place.y * 0.0016f) +
                      0.5f * mNoise.At(place.x * 0.004f, place.y * 0.004f);
        // The hills come down to the sea.
        int inland = std::min(GetInland(inPlace), GetInland(inPlace - 1));
        rise *= glm::smoothstep(0.0f, 9.0f, static_cast<float>(inland));
        return glm::vec3(place.x, rise * std::max(0.0f, 62 + 75 * hills), place.y);
    }

    // Roads that leave the map go on to the hills.
    bool IsWayOut(int inPlace) const {
        constexpr OrientationMask inwards[] = {OrientationMask::East, OrientationMask::South,
                                               OrientationMask::West, OrientationMask::North};
        TilePoint p = GetCell(inPlace);
        size_t index = mMap.GetTileIndex(p.x, p.y);
        if (mMap.tiles[index] == SceneryTileDatabase::largerRoadTileUsed) return true; // over a bridge
        return mMap.IsRoad(p.x, p.y) &&
               mMap.orientations[index] == inwards[(inPlace + around) % around / cells];
    }

    // From -1 for open land to 1 for woods.
    float GetWood(glm::vec3 inPoint) const { return mNoise.At(inPoint.x * 0.005f + 40, inPoint.z * 0.005f); }

private:
    static size_t Index(int inPlace) { return static_cast<size_t>((inPlace + around) % around); }
    // The axis along which the cells of its edge lie
    static int GetAxis(int inPlace) { return Index(inPlace) / cells % 2 == 0 ? 1 : 0; }

    // Where the line between two cells is in this ring. Most lines lead straight away from the middle of the
    // map. A coast that did so would look like an upright line from there, so it bends to open the bay, and
    // the other lines share the room that is left.
    glm::vec2 Lead(int inPlace, int inRing) const {
        int along = GetAxis(inPlace);
        float grown = (edge + rings[inRing]) / edge, coast = mCoasts[Index(inPlace) / cells];
        glm::vec2 line = GetCorner(inPlace);
        float end = line[along] < coast ? -edge : edge, share = (line[along] - coast) / (end - coast);
        if (coast != 0) {
            float headlands = mNoise.At(0.0012f * rings[inRing], coast);
            coast -= std::copysign(rings[inRing], coast) * (0.15f + 0.2f * headlands);
        }
        line *= grown;
        line[along] = glm::mix(coast, end * grown, share);
        return line;
    }

    glm::vec2 Wind(int inPlace, int inRing) const {
        int first = inPlace, last = inPlace;
        while (IsRiver(first - 1))
            first--;
        while (IsRiver(last))
            last++;
        if (first == last) return Lead(inPlace, inRing);
        float across = static_cast<float>(inPlace - first) / static_cast<float>(last - first);
        return glm::mix(Lead(first, inRing), Lead(last, inRing), GetBend(across, inRing));
    }

    // How many cells it is from the shore
    int GetInland(int inPlace) const {
        constexpr int farthest = 9;
        int away = 0;
        while (away < farthest && !IsSea(inPlace - away) && !IsSea(inPlace + away))
            away++;
        return away;
    }

    // Rivers and gorges go on where they leave the map, not along its side.
    static bool IsEnd(int inPlace) { return GetAxis(inPlace) == 0; }

    // Only the lower left cell of a large tile says what it is, so this looks to the left, and for gorges
    // also below.
    TileTypeFlag GetKind(int inPlace, int inBelow) const {
        TilePoint p = GetCell(inPlace);
        for (int x = p.x; x >= std::max(0, p.x - 3); x--)
            if (const auto* tile =
                    mMap.database.GetTileByID(mMap.tiles[mMap.GetTileIndex(x, std::max(0, p.y - inBelow))]))
                return tile->properties.TileType;
        return TileTypeFlag::Grass;
    }

    const GeneratorMapData& mMap;
    const SimplexNoise mNoise;
    std::array<bool, around> mIsSea{}, mIsRiver{};
    std::array<float, 4> mCoasts{}; // metres from the middle of each edge; 0 without one
};

// The gorge's cross-section is that of the tiles, but gets flatter with each ring until it ends.
void AddGorge(const Outskirts& inLand, int inPlace, int inRing, const auto& inAdd) {
    constexpr int width = 3;
    struct Step {
        float across, height; // metres
        uint32_t colour;      // up to the next one
    };
    constexpr Step steps[] = {{0, 0, 0xE3C78D},      {7, 0, 0xC98A5A},
                              {10, -1.4f, 0xD8B878}, {13, -1.5f, 0xD9A06E},
                              {16, -3.2f, 0xD8B878}, {20, -3.3f, 0xA8683F},
                              {22, -4.3f, 0x4F9DA6}, {38, -4.3f, 0xA8683F},
                              {40, -3.3f, 0xD8B878}, {44, -3.2f, 0xD9A06E},
                              {47, -1.5f, 0xD8B878}, {50, -1.4f, 0xC98A5A},
                              {53, 0, 0xE3C78D},     {60, 0, 0}};
    auto point = [&](const Step& step, int ring) {
        float left = 1 - static_cast<float>(ring) / lastRiverRing, share = step.across / 60;
        if (share > 0 && share < 1) share = GetBend(share, ring);
        return glm::mix(inLand.PointAt(inPlace, ring), inLand.PointAt(inPlace + width, ring), share) +
               glm::vec3(0, step.height * left, 0);
    };
    for (size_t i = 0; i + 1 < std::size(steps); i++) {
        const Step &a = steps[i], &b = steps[i + 1];
        inAdd({point(a, inRing), point(a, inRing + 1), point(b, inRing + 1), point(b, inRing)},
              LowPoly::Rgb(a.colour), a.colour == 0x4F9DA6 ? 0.0f : 9.0f);
    }
}

// From the edge of the map to farther than any camera sees, so that its horizon is a straight line. All faces
// of a ring get the same colour, which depends on their last two corners: these are equally far away.
void AddSea(const Outskirts& inLand, const auto& inAdd) {
    constexpr float level = waterLevel - 0.05f; // below the water of the tiles
    constexpr float distances[] = {0, 450, 600, 850, 1200, 1700, 2400, 4000};
    constexpr int steps = 12, reach = 108; // degrees
    for (int side = 0; side < 4; side++) {
        if (!inLand.IsSea(side * cells + cells / 2)) continue;
        auto point = [&](int inStep, float inDistance) {
            float angle = glm::radians(static_cast<float>(90 * side - 90 + reach * inStep / steps));
            glm::vec2 way(std::sin(angle), std::cos(angle));
            if (inDistance == 0) inDistance = edge / std::max(std::abs(way.x), std::abs(way.y));
            return glm::vec3(way.x * inDistance, level, way.y * inDistance);
        };
        for (int step = -steps; step < steps; step++)
            for (size_t i = 0; i + 1 < std::size(distances); i++)
                inAdd({point(step + 1, distances[i]), point(step, distances[i]),
                       point(step, distances[i + 1]), point(step + 1, distances[i + 1])},
                      water, 0);
    }
}

std::vector<const char*> GetTrees(Biome inBiome) {
    switch (inBiome) {
    case Biome::Mediterranean:
        return {"tree_olive", "tree_stone_pine", "tree_olive", "tree_cypress"};
    case Biome::Desert:
        return {"tree_acacia", "rock", "tree_palm", "rock"};
    default:
        return {"tree_oak", "tree_fir_far", "tree_autumn", "tree_fir_far"};
    }
}

}

std::vector<std::shared_ptr<Mesh>> MakeFarWoods(const SceneryPipeline::Landscape& inLandscape,
                                                int32_t inSeed) {
    constexpr int lastRing = 6;
    Biome biome = inLandscape.map.biome;
    Outskirts outskirts(inLandscape.map, inSeed);
    SeededRandom random(inSeed);
    auto draw = [&](float inLow, float inHigh) {
        return inLow + (inHigh - inLow) * static_cast<float>(random.NextDouble());
    };
    std::vector<std::shared_ptr<Mesh>> trees;
    for (const char* name : GetTrees(biome))
        if (auto tree = ModelFile::Read(name)) trees.push_back(std::move(tree));
    std::vector<std::shared_ptr<Mesh>> woods;
    std::vector<Mesh::Piece> pieces;
    for (int place = 0; place < around; place++) {
        for (int ring = 0; ring < lastRing && !trees.empty(); ring++) {
            bool isTaken = outskirts.IsWayOut(place);
            for (int side : {-1, 0, 1})
                isTaken |= outskirts.IsSea(place + side) || outskirts.IsRiver(place + side) ||
                           outskirts.IsGorge(place + side, ring);
            if (isTaken) continue;
            glm::vec3 a = outskirts.PointAt(place, ring), b = outskirts.PointAt(place, ring + 1),
                      c = outskirts.PointAt(place + 1, ring + 1), d = outskirts.PointAt(place + 1, ring);
            float area = glm::distance((a + b) / 2.0f, (c + d) / 2.0f) * (rings[ring + 1] - rings[ring]);
            float wood = outskirts.GetWood((a + c) / 2.0f);
            float squareMetres = biome == Biome::Desert ? 4000 : wood > 0.15f ? 260 : 2600; // for each tree
            for (float left = area / squareMetres; left > draw(0, 1); left--) {
                float across = draw(0, 1), out = draw(0, 1);
                glm::vec3 foot = glm::mix(glm::mix(a, d, across), glm::mix(b, c, across), out);
                // A wood is mostly of one kind.
                size_t kind = (wood > 0.45f ? 1 : 0) + (random.Next(5) == 0 ? 2 : 0);
                pieces.push_back({trees[kind % trees.size()].get(), 0,
                                  LowPoly::Place(foot, draw(0, 360), draw(0.8f, 1.4f))});
            }
        }
        if ((place + 1) % cells != 0) continue;
        woods.push_back(Mesh::Combine(pieces));
        woods.back()->Pack();
        pieces.clear();
    }
    return woods;
}

std::shared_ptr<Mesh> MakeFarLand(const SceneryPipeline::Landscape& inLandscape, int32_t inSeed) {
    const GeneratorMapData& map = inLandscape.map;
    Outskirts outskirts(map, inSeed);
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
    // Below the tiles too, since matches are shown without them at the lowest quality.
    constexpr float low = -5, wide = edge + 200;
    auto addGround = [&](std::vector<glm::vec3> inCorners, size_t inKind) {
        add(std::move(inCorners), isSand ? sand[inKind] : green[inKind], isSand ? 9.0f : 8.0f);
    };
    addGround({{-wide, low, -wide}, {-wide, low, wide}, {wide, low, wide}, {wide, low, -wide}}, 0);

    Colour32 road = LowPoly::Rgb(isSand ? 0xC9A873 : map.biome == Biome::Mediterranean ? 0xB7A27E : 0x978A72);
    for (int place = 0; place < around; place++)
        for (int ring = 0; outskirts.IsWayOut(place) && ring < lastRoadRing; ring++) {
            auto across = [&](int inRing, float inShare) {
                glm::vec3 from = outskirts.PointAt(place, inRing), to = outskirts.PointAt(place + 1, inRing);
                // A little above the ground, more so farther away.
                glm::vec3 above(0, 0.05f + 0.004f * rings[inRing], 0);
                float half = 4 / glm::distance(from, to);
                return glm::mix(from, to, 0.5f + inShare * half) + above;
            };
            add({across(ring, -1), across(ring + 1, -1), across(ring + 1, 1), across(ring, 1)}, road, 10);
        }

    for (int place = 0; place < around; place++)
        for (int ring = 0; ring + 1 < ringCount; ring++) {
            glm::vec3 a = outskirts.PointAt(place, ring), b = outskirts.PointAt(place, ring + 1),
                      c = outskirts.PointAt(place + 1, ring + 1), d = outskirts.PointAt(place + 1, ring);
            bool isNearRiver = false;
            for (int side : {-1, 0, 1})
                isNearRiver |= ring < lastRiverRing && outskirts.IsRiver(place + side);
            // The water goes on below the river's banks.
            if (isNearRiver) {
                glm::vec3 down(0, waterLevel, 0);
                add({a + down, b + down, c + down, d + down}, water, 0);
            }
            if (outskirts.IsSea(place) || outskirts.IsRiver(place) || outskirts.IsGorge(place, ring))
                continue;
            // Fields of some cells each; next to the tiles the ground has their colour.
            auto field = static_cast<uint32_t>(place / 3 * 7 + ring * 13 + place / 3 * ring) % 5;
            size_t kind = ring < 2 || field > 2 ? 0 : field;
            for (auto& corners : {std::vector{a, b, c}, std::vector{a, c, d}})
                addGround(corners, kind);
        }
    AddSea(outskirts, add);
    for (int place = 0; place < around; place++)
        for (int ring = 0; outskirts.IsGorge(place, ring) && !outskirts.IsGorge(place - 1, ring); ring++)
            AddGorge(outskirts, place, ring, add);
    return mesh;
}
