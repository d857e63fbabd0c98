#include "stadium/world/scenery/LandMeshes.h"

#include "platform/base/Log.h"
#include "platform/draw/ModelFile.h"
#include "stadium/LowPoly.h"

#include <glm/geometric.hpp>

namespace {

// The heads of lamps shine in a colour of their own; cars have it too, but lower.
std::vector<glm::vec3> FindLamps(const Mesh& inModel) {
    constexpr Colour32 shining = LowPoly::Rgb(0xFFF3D2);
    constexpr float lowest = 3, apart = 3;
    std::vector<glm::vec3> lamps;
    for (const Mesh::Vertex& vertex : inModel.vertices) {
        if (vertex.colour != shining || vertex.uv.y < 2 || vertex.position.y < lowest) continue;
        auto isNear = [&](glm::vec3 lamp) { return glm::distance(lamp, vertex.position) < apart; };
        if (std::ranges::none_of(lamps, isNear)) lamps.push_back(vertex.position);
    }
    return lamps;
}

// A chart covers its texels whole; in their middles it has the places of the face.
void AddChart(Mesh& outCharts, const LightCharts::Chart& inChart, const glm::mat4& inPlace,
              glm::vec2 inCorner, float inTexel) {
    glm::vec2 size(inChart.width, inChart.height), steps = glm::max(size - 1.0f, 1.0f);
    glm::vec3 normal = glm::mat3(inPlace) * inChart.normal;
    auto first = static_cast<uint32_t>(outCharts.vertices.size());
    for (glm::vec2 end : {glm::vec2(0, 0), {1, 0}, {1, 1}, {0, 1}}) {
        glm::vec2 share = (end * size - 0.5f) / steps;
        if (inChart.width == 1) share.x = 0.5f;
        if (inChart.height == 1) share.y = 0.5f;
        glm::vec3 place = inChart.corner + inChart.across * share.x + inChart.up * share.y;
        glm::vec2 texel = inCorner + glm::vec2(inChart.x, inChart.y) + end * size;
        outCharts.vertices.push_back(
            {.position = inPlace * glm::vec4(place, 1), .normal = normal, .uv2 = texel * inTexel});
    }
    outCharts.parts[0].insert(outCharts.parts[0].end(),
                              {first, first + 1, first + 2, first, first + 2, first + 3});
}

}

LandMeshes::LandMeshes(const SceneryPipeline::Landscape& inLandscape, int inLightmapSize,
                       const std::stop_token& inStop)
    : mLightmapSize(inLightmapSize) {
    constexpr int side = 4;
    static_assert(side * side == count);
    float reach = SceneryPipeline::tileSize * static_cast<float>(inLandscape.map.gridSize) / 2;
    auto part = [&](float inPlace) {
        return std::clamp(static_cast<int>((inPlace + reach) / (2 * reach) * side), 0, side - 1);
    };
    for (const auto& [name, x, z, yaw] : SceneryPipeline::GetPlacements(inLandscape)) {
        Model& model = Read(*name);
        if (model.mesh)
            mTiles[static_cast<size_t>(part(x) + part(z) * side)].push_back(
                {&model, LowPoly::Place({x, 0, z}, yaw), {}});
    }
    if (mLightmapSize) Pack(inStop);
}

LandMeshes::Model& LandMeshes::Read(const std::string& inName) {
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
    auto squares = LightmapUVPacker::Pack(surfaces, mLightmapSize, inStop);
    if (!squares) return;
    for (const LightmapUVPacker::Square& square : *squares) {
        Tile& tile = *tiles[square.piece];
        tile.square = square;
        if (square.side == 0 || tile.model->bySide.contains(square.side)) continue;
        // The model once more, with the places of its corners in such a square.
        const Mesh& mesh = *tile.model->mesh;
        auto lit = std::make_shared<Mesh>();
        lit->vertices = mesh.vertices;
        lit->parts = mesh.parts;
        LightCharts charts(mesh, square.side);
        for (size_t i = 0; i < lit->vertices.size(); i++)
            lit->vertices[i].uv2 = charts.places[i] / static_cast<float>(square.side);
        tile.model->bySide.emplace(square.side, std::pair(std::move(charts), std::move(lit)));
    }
    // What has more faces than texels is seen as without baked light.
    for (Tile* tile : tiles)
        if (tile->square.side > 0 && tile->model->bySide.at(tile->square.side).first.charts.empty())
            tile->square.side = 0;
}

std::optional<LandMeshes::Part> LandMeshes::MakeNext() {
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
        for (glm::vec3 lamp : tile.model->lamps)
            part.lamps.emplace_back(tile.place * glm::vec4(lamp, 1));
    }
    part.mesh = Mesh::Combine(pieces);
    if (mLightmapSize) part.charts = std::move(charts);
    return part;
}

void LandMeshes::AddLit(const Tile& inTile, std::vector<Mesh::Piece>& outPieces, Mesh& outCharts) const {
    const auto& [piece, x, y, side] = inTile.square;
    const auto& [charts, lit] = inTile.model->bySide.at(side);
    float texel = 1 / static_cast<float>(mLightmapSize);
    glm::vec2 corner(x, y), middle = (corner + 0.5f) * texel;
    float size = static_cast<float>(side) * texel;
    outPieces.push_back({lit.get(), 0, inTile.place, {size, size, middle}});
    for (const LightCharts::Chart& chart : charts.charts)
        AddChart(outCharts, chart, inTile.place, corner, texel);
}
