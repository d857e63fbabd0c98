/*
 * Turns a generated landscape into sixteen combined meshes, one for each square of a four by four
 * division. The constructor reads each model once, sorts the placed tiles into these parts and, if
 * a lightmap size is given, packs all tiles into one shared lightmap. MakeNext then hands out the
 * parts in turn, with their lamps moved into place, until none is left. With a size of zero there
 * are no lamps, charts or lightmap squares.
 */
#include "stadium/world/scenery/LandMeshes.h"

#include "platform/base/Log.h"
#include "platform/draw/ModelFile.h"
#include "stadium/LowPoly.h"

#include <glm/geometric.hpp>
#include <numeric>

namespace {

// Lamps are found by the colour of their heads; cars have it too, but lower down. Flat ones shine downwards,
// lanterns all around.
std::vector<Lamp> FindLamps(const Mesh& inModel) {
    constexpr Colour32 shining = LowPoly::Rgb(0xFFF3D2);
    constexpr float lowest = 3, apart = 3, flat = 0.3f, cone = 120;
    std::vector<Lamp> lamps;
    for (const Mesh::Vertex& vertex : inModel.vertices) {
        if (vertex.colour != shining || vertex.uv.y < 2 || vertex.position.y < lowest) continue;
        // Corners are measured against the first one found of each lamp: with that at height 5,
        // one at 5.2 keeps the cone, while one at 5.5 makes it a lantern.
        auto known = std::ranges::find_if(
            lamps, [&](const Lamp& lamp) { return glm::distance(lamp.place, vertex.position) < apart; });
        if (known == lamps.end())
            lamps.push_back({.place = vertex.position, .angle = cone});
        else if (std::abs(known->place.y - vertex.position.y) > flat)
            known->angle = Lamp::allAround;
    }
    return lamps;
}

}

LandMeshes::LandMeshes(const SceneryPipeline::Landscape& inLandscape, int inLightmapSize,
                       const std::stop_token& inStop)
    : mLightmapSize(inLightmapSize) {
    constexpr int side = 4;
    static_assert(side * side == count);
    float reach = SceneryPipeline::tileSize * static_cast<float>(inLandscape.map.gridSize) / 2;
    // With a reach of 100, -30 falls into part 1 and 0 into part 2. The far edge, 100, would give
    // 4 and is clamped to 3.
    auto part = [&](float inPlace) {
        return std::clamp(static_cast<int>((inPlace + reach) / (2 * reach) * side), 0, side - 1);
    };
    for (const auto& [name, x, z, yaw] : SceneryPipeline::GetPlacements(inLandscape)) {
        // Tiles keep a pointer to this entry of mModels, so entries must not move while others are
        // added.
        Model& model = Read(*name);
        if (model.mesh)
            mTiles[static_cast<size_t>(part(x) + part(z) * side)].push_back(
                {&model, LowPoly::Place({x, 0, z}, yaw), {}});
    }
    if (mLightmapSize) Pack(inStop);
}

LandMeshes::Model& LandMeshes::Read(const std::string& inName) {
    // A name that fails stays in the map without a mesh, so it is tried and reported only once.
    auto [known, isNew] = mModels.try_emplace(inName);
    Model& model = known->second;
    if (!isNew) return model;
    model.mesh = ModelFile::Read(inName);
    if (!model.mesh) {
        Log::Warning("No model of the land: " + inName);
    } else if (mLightmapSize) {
        model.surface = LightCharts::GetSurface(*model.mesh);
        model.lamps = FindLamps(*model.mesh);
    }
    return model;
}

void LandMeshes::Pack(const std::stop_token& inStop) {
    std::vector<Tile*> tiles;
    std::vector<float> surfaces;
    for (auto& part : mTiles)
        for (Tile& tile : part) {
            tiles.push_back(&tile);
            surfaces.push_back(tile.model->surface);
        }
    constexpr float standShare = 0.12f; // of the land
    surfaces.push_back(standShare * std::accumulate(surfaces.begin(), surfaces.end(), 0.0f));
    auto squares = LightmapUVPacker::Pack(surfaces, mLightmapSize, inStop);
    if (!squares) return;
    // The stands were added last and have no entry in tiles, so their square must come off before
    // the loop looks up pieces.
    mStands = squares->back();
    squares->pop_back();
    for (const LightmapUVPacker::Square& square : *squares) {
        Tile& tile = *tiles[square.piece];
        tile.square = square;
        // Tiles of the same model and side share one copy.
        if (square.side == 0 || tile.model->bySide.contains(square.side)) continue;
        // A copy of the model, with the places of its corners in a square of this size.
        const Mesh& mesh = *tile.model->mesh;
        auto lit = std::make_shared<Mesh>();
        lit->vertices = mesh.vertices;
        lit->parts = mesh.parts;
        LightCharts charts(mesh, square.side);
        for (size_t i = 0; i < lit->vertices.size(); i++)
            lit->vertices[i].uv2 = charts.places[i] / static_cast<float>(square.side);
        tile.model->bySide.emplace(square.side, std::pair(std::move(charts), std::move(lit)));
    }
    // Models with more faces than texels are shown without baked light.
    for (Tile* tile : tiles)
        if (tile->square.side > 0 && tile->model->bySide.at(tile->square.side).first.charts.empty())
            tile->square.side = 0;
}

std::optional<LandMeshes::Part> LandMeshes::MakeNext() {
    // A part without tiles is still returned; an empty result means the end.
    if (mNext == count) return {};
    Part part;
    std::vector<Mesh::Piece> pieces;
    auto charts = std::make_shared<Mesh>();
    charts->parts.emplace_back();
    for (const Tile& tile : mTiles[mNext++]) {
        if (tile.square.side > 0)
            AddLit(tile, pieces, *charts);
        else
            pieces.push_back({tile.model->mesh.get(), 0, tile.place});
        for (Lamp lamp : tile.model->lamps) {
            // The lamp is a copy, as the model serves many tiles. Its place takes the tile's
            // shift, its direction only the turn.
            lamp.place = tile.place * glm::vec4(lamp.place, 1);
            lamp.forward = glm::mat3(tile.place) * lamp.forward;
            part.lamps.push_back(lamp);
        }
    }
    part.mesh = Mesh::Combine(pieces);
    if (mLightmapSize) part.charts = std::move(charts);
    return part;
}

void LandMeshes::AddLit(const Tile& inTile, std::vector<Mesh::Piece>& outPieces, Mesh& outCharts) const {
    const auto& [piece, x, y, side] = inTile.square;
    const auto& [charts, lit] = inTile.model->bySide.at(side);
    // Scale, then shift to the middle of a texel: in a square of side 32 at x = 64, a uv2 of 0.25
    // lands at 8 + 64.5 = 72.5 texels, before the division by the lightmap's size.
    glm::vec4 square(side, side, static_cast<float>(x) + 0.5f, static_cast<float>(y) + 0.5f);
    outPieces.push_back({lit.get(), 0, inTile.place, square / static_cast<float>(mLightmapSize)});
    charts.AddTo(outCharts, inTile.place, inTile.square, mLightmapSize);
}
