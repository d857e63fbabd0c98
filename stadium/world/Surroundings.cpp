#include "stadium/world/Surroundings.h"

#include "data/Databases.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Log.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/ModelFile.h"
#include "stadium/LowPoly.h"

#include <unordered_map>

COMPONENT_TYPE(Surroundings)

namespace {

// Below all tiles and far beyond the last of them, so that the land has no end in sight.
std::shared_ptr<Mesh> MakeFarGround(Biome inBiome) {
    constexpr float reach = 2400, depth = -5;
    Colour32 colour = inBiome == Biome::Desert          ? LowPoly::Rgb(0xDDC48D)
                      : inBiome == Biome::Mediterranean ? LowPoly::Rgb(0xBFBF74)
                                                        : LowPoly::Rgb(0xA9B562);
    auto ground = std::make_shared<Mesh>();
    LowPoly::AddFace(
        *ground, {{-reach, depth, -reach}, {-reach, depth, reach}, {reach, depth, reach}, {reach, depth, -reach}},
        {0, 1, 0}, colour);
    for (Mesh::Vertex& corner : ground->vertices)
        corner.uv = {0, 1}; // no colour slot, open to the sky
    return ground;
}

}

void Surroundings::Show(const Land& inLand, std::function<void()> inOnShown) {
    if (inOnShown) mOnShown.push_back(std::move(inOnShown));
    if (mWanted == inLand) return;
    mWanted = inLand;
    mStop.request_stop();
    if (mShown == inLand) return;
    if (!mScenery) mScenery = std::make_unique<SceneryPipeline>(*Databases::Get().sceneryTileDatabase);
    onMaking();
    mStop = std::stop_source();
    // It ends by itself: a finished job is kept until the next step.
    auto work = std::make_unique<BackgroundWork>();
    mJob = std::async(std::launch::async, [this, inLand, stop = mStop.get_token(), before = std::move(mJob),
                                           work = std::move(work)]() mutable {
        if (before.valid()) before.wait();
        auto mesh = Make(inLand, stop);
        work.reset();
        return mesh;
    });
}

std::shared_ptr<Mesh> Surroundings::Make(const Land& inLand, const std::stop_token& inStop) {
    try {
        if (inStop.stop_requested()) return nullptr;
        SceneryPipeline::Landscape landscape = mScenery->Generate({.seed = inLand.seed,
                                                                   .urbanValue = inLand.urbanValue,
                                                                   .biome = inLand.biome,
                                                                   .standLevels = inLand.standLevels});
        std::unordered_map<std::string_view, std::shared_ptr<Mesh>> models;
        std::vector<Mesh::Piece> pieces;
        for (const auto& [model, x, z, yaw] : SceneryPipeline::GetPlacements(landscape)) {
            if (inStop.stop_requested()) return nullptr;
            auto [known, isNew] = models.try_emplace(*model);
            if (isNew && !(known->second = ModelFile::Read(*model))) Log::Warning("No model of the land: " + *model);
            if (known->second) pieces.push_back({known->second.get(), 0, LowPoly::Place({x, 0, z}, yaw)});
        }
        return Mesh::Combine(pieces);
    } catch (const std::exception& problem) {
        Log::Warning(std::string("The land stays as it was: ") + problem.what());
        return nullptr;
    }
}

void Surroundings::Step() {
    if (mJob.valid() && mJob.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    bool wasMaking = mJob.valid();
    auto mesh = wasMaking ? mJob.get() : nullptr;
    if (mesh && mShown != mWanted) {
        town->SetMesh(std::move(mesh));
        farGround->SetMesh(MakeFarGround(mWanted->biome));
        mShown = mWanted;
    }
    if (wasMaking) onShown();
    for (const auto& action : std::exchange(mOnShown, {}))
        action();
}
