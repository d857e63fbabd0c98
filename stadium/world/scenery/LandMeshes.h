#pragma once
// The models of a landscape, combined into a few meshes: of what lies beside or behind the camera nothing is drawn.
// Any thread may make them.

#include "platform/draw/Mesh.h"
#include "stadium/world/scenery/SceneryPipeline.h"

#include <unordered_map>

class LandMeshes {
public:
    static constexpr size_t count = 16;

    explicit LandMeshes(const SceneryPipeline::Landscape& inLandscape);

    // The next one, a share of the work; null once all are made.
    std::shared_ptr<Mesh> MakeNext();

private:
    const Mesh* Read(const std::string& inModel);

    std::array<std::vector<SceneryPipeline::Placement>, count> mPlacements;
    std::unordered_map<std::string, std::shared_ptr<Mesh>> mModels;
    size_t mNext = 0;
};
