/*
 * Makes the land around the stadium on another thread and swaps it in between frames. Show notes
 * the wanted land and starts a job, Make builds the meshes there, and Step polls the job and hands
 * its result to Place. mWanted is the last land asked for and mShown the one on screen; they
 * differ while a job is under way. A new request stops the running job, and the next job first
 * waits for it to end, so the scenery pipeline has one user at a time.
 */
#include "stadium/world/Surroundings.h"

#include "backend/AddressableManager.h"
#include "career/App.h"
#include "data/Databases.h"
#include "platform/base/BackgroundWork.h"
#include "platform/base/Log.h"
#include "platform/base/Memory.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "stadium/world/light/RuntimeLightmapper.h"
#include "stadium/world/scenery/FarLand.h"
#include "stadium/world/scenery/SceneryVehiclesController.h"

#include <cfloat>
#include <glm/common.hpp>

COMPONENT_TYPE(Surroundings)

using Quality = RuntimeLightmapper::Quality;

void Surroundings::Created() {
    if (!App::instance) return;
    // Show puts the lightmap size of the new quality into the land. The land is made again only if
    // that size differs, but the shadow maps get their new size either way.
    mOnQualityChanged = App::instance->qualityManager->OnQualityChanged.Listen([this](Quality) {
        if (mWanted) Show(*mWanted, nullptr);
    });
    light->OnBakeStateChange.ListenAlways([](RuntimeLightmapper::BakeState inState) {
        if (App::instance && inState == RuntimeLightmapper::BakeState::Complete)
            App::instance->addressableManager->OnBakeComplete();
    });
}

// The job reads the game's databases, which may be destroyed next.
void Surroundings::Destroyed() {
    mStop.request_stop();
    // Make looks at the stop request between meshes, so this can last as long as the step it is
    // in.
    if (mJob.valid()) mJob.wait();
}

// The action is queued before the early returns, so it runs even if the land is already there or
// being made. Room is cleared before them too, because the old land stays visible until the new
// one is ready.
void Surroundings::Show(Land inLand, std::function<void()> inOnShown) {
    Quality quality = App::instance ? App::instance->qualityManager->CurrentQuality() : Quality::VeryHigh;
    inLand.lightmapSize = RuntimeLightmapper::GetLightmapSize(quality);
    light->shadowMapSize = RuntimeLightmapper::GetShadowMapSize(quality);
    MakeRoom(inLand.standLevels);
    if (inOnShown) mOnShown.push_back(std::move(inOnShown));
    if (mWanted == inLand) return;
    mWanted = inLand;
    // Whatever is being made is now out of date, even if the wanted land is the one on screen. In
    // that case no new job starts, and Step drops what the old one returns.
    mStop.request_stop();
    if (mShown == inLand) return;
    if (!mScenery) mScenery = std::make_unique<SceneryPipeline>(*Databases::Get().sceneryTileDatabase);
    onMaking();
    // A stop source can't be reset once it was asked to stop, so each job gets its own.
    mStop = std::stop_source();
    // The job itself ends it, since a finished job is kept until the next step.
    auto work = std::make_unique<BackgroundWork>();
    // The new job takes the old one along, because overwriting the future of a running std::async
    // would block this thread until that job ends.
    mJob = std::async(std::launch::async, [this, inLand, stop = mStop.get_token(), before = std::move(mJob),
                                           work = std::move(work)]() mutable {
        if (before.valid()) before.get(); // otherwise nobody frees what it has made
        auto made = Make(inLand, stop);
        ReturnFreeMemory(); // that only Make needed
        work.reset();
        return made;
    });
}

// Runs on the job's thread. Returns nothing if it was stopped or something threw; Step then leaves
// the old land in place.
std::optional<Surroundings::Made> Surroundings::Make(const Land& inLand, const std::stop_token& inStop) {
    try {
        if (inStop.stop_requested()) return {};
        SceneryPipeline::Landscape landscape = mScenery->Generate({.seed = inLand.seed,
                                                                   .urbanValue = inLand.urbanValue,
                                                                   .biome = inLand.biome,
                                                                   .standLevels = inLand.standLevels});
        Made made{.farGround = MakeFarLand(landscape, inLand.seed),
                  .roads = RoadNode::CalculateWaypoints(landscape.map),
                  .tint = landscape.tint,
                  .light = {.size = inLand.lightmapSize}};
        LandMeshes meshes(landscape, made.light.size, inStop);
        made.light.roomForStands = meshes.GetRoomForStands();
        while (auto part = meshes.MakeNext()) {
            if (inStop.stop_requested()) return {};
            part->mesh->Pack();
            if (part->charts) part->charts->Pack();
            // Charts are added even if null, so that the chart at an index belongs to the part at
            // the same index. The far woods come after this loop and have no charts, so parts may
            // be longer than charts.
            made.parts.push_back(std::move(part->mesh));
            made.light.charts.push_back(std::move(part->charts));
            made.light.lamps.insert(made.light.lamps.end(), part->lamps.begin(), part->lamps.end());
        }
        std::ranges::move(MakeFarWoods(landscape, inLand.seed), std::back_inserter(made.parts));
        made.farGround->Pack();
        return made;
    } catch (const std::exception& problem) {
        Log::Warning(std::string("The land stays as it was: ") + problem.what());
        return {};
    }
}

void Surroundings::Place(Made inMade) {
    Object& holder = town->GetObject();
    for (size_t i = 0; i < inMade.parts.size(); i++) {
        // Children are reused from one land to the next; one is added only when the parts
        // outnumber them.
        if (i == holder.ChildCount()) {
            auto& part = holder.AddChild("part").Add<MeshRenderer>();
            part.layer = town->layer;
            part.materials = town->materials;
        }
        inMade.parts[i]->LeaveToCard();
        holder.Child(i).Find<MeshRenderer>()->SetMesh(std::move(inMade.parts[i]));
    }
    if (Screen* screen = Screen::Find()) inMade.tint->Show(screen->values);
    inMade.farGround->LeaveToCard();
    farGround->SetMesh(std::move(inMade.farGround));
    // Minus half the width of the grid, which puts the middle of the roads at the origin.
    constexpr float corner = -SceneryPipeline::tileSize * SceneryPipeline::gridSize / 2;
    vehicles->Setup(mWanted->seed, std::move(inMade.roads), {corner, 0, corner});
    light->SetLand(std::move(inMade.light));
}

// Finds the rectangle around all stands that outgrow the shown land, and passes it to the shader
// as its middle and half its size. Without such stands it is zero, which also takes back an
// earlier clearing.
void Surroundings::MakeRoom(const StandLevels& inLevels) {
    constexpr glm::vec2 sides[] = {{0, 1}, {0, -1}, {1, 0}, {-1, 0}, {1, 1}, {-1, 1}, {1, -1}, {-1, -1}};
    constexpr glm::vec2 pitch(60, 40);
    constexpr float toPath = 66; // the one around the stadium
    glm::vec2 low(FLT_MAX), high(-FLT_MAX);
    for (size_t i = 0; mShown && i < inLevels.size(); i++) {
        // A stand of level 1 needs no extra room, even where the land was made for none.
        if (inLevels[i] <= std::max(mShown->standLevels[i], 1)) continue;
        // For side {0, 1}, x runs along the pitch from -60 to 60, and y from 40 to 40 + 66 = 106,
        // which gives the middle (0, 73) and half size (60, 33). A corner such as {1, 1} spans 60
        // to 126 and 40 to 106.
        low =
            glm::min(low, glm::mix(-pitch, sides[i] * (pitch + toPath / 2) - toPath / 2, glm::abs(sides[i])));
        high =
            glm::max(high, glm::mix(pitch, sides[i] * (pitch + toPath / 2) + toPath / 2, glm::abs(sides[i])));
    }
    glm::vec4 cleared = low.x < high.x ? glm::vec4(low + high, high - low) / 2.0f : glm::vec4(0);
    Object& parts = town->GetObject();
    for (size_t i = 0; i < parts.ChildCount(); i++)
        parts.Child(i).Find<MeshRenderer>()->values.Set("_Cleared", cleared);
}

void Surroundings::ShowVehicles(bool inValue) {
    // Listeners of onShown hear of this too, although the land is the same.
    vehicles->SetEnabled(inValue);
    onShown();
}

void Surroundings::Step() {
    // A wait of zero seconds only asks whether the job is done, so the frame isn't held up.
    if (mJob.valid() && mJob.wait_for(std::chrono::seconds(0)) != std::future_status::ready) return;
    bool wasMaking = mJob.valid();
    auto made = wasMaking ? mJob.get() : std::nullopt;
    if (made && mShown != mWanted) {
        Place(std::move(*made));
        mShown = mWanted;
        // Measured against the new mShown, nothing outgrows the land any more, so the clearing
        // ends; parts just added get the value as well.
        MakeRoom(mShown->standLevels);
    }
    if (wasMaking) onShown();
    // The list is emptied before the actions run, since one of them may call Show and add another.
    // That one then waits for a later step.
    for (const auto& action : std::exchange(mOnShown, {}))
        action();
}
