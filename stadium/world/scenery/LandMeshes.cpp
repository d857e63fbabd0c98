#include "stadium/world/scenery/LandMeshes.h"

#include "platform/base/Log.h"
#include "platform/draw/ModelFile.h"
#include "stadium/LowPoly.h"

LandMeshes::LandMeshes(const SceneryPipeline::Landscape& inLandscape) {
    constexpr int side = 4;
    static_assert(side * side == count);
    float reach = SceneryPipeline::tileSize * static_cast<float>(inLandscape.map.gridSize) / 2;
    auto part = [&](float inPlace) {
        return std::clamp(static_cast<int>((inPlace + reach) / (2 * reach) * side), 0, side - 1);
    };
    for (const auto& placement : SceneryPipeline::GetPlacements(inLandscape))
        mPlacements[static_cast<size_t>(part(placement.x) + part(placement.z) * side)].push_back(placement);
}

std::shared_ptr<Mesh> LandMeshes::MakeNext() {
    if (mNext == count) return nullptr;
    std::vector<Mesh::Piece> pieces;
    for (const auto& [model, x, z, yaw] : mPlacements[mNext])
        if (const Mesh* mesh = Read(*model)) pieces.push_back({mesh, 0, LowPoly::Place({x, 0, z}, yaw)});
    mNext++;
    return Mesh::Combine(pieces);
}

const Mesh* LandMeshes::Read(const std::string& inModel) {
    auto [known, isNew] = mModels.try_emplace(inModel);
    if (isNew && !(known->second = ModelFile::Read(inModel))) Log::Warning("No model of the land: " + inModel);
    return known->second.get();
}
