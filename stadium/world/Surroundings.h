#pragma once
// The land around the stadium. Making it takes longer than a frame may, so it is done on another thread, and
// the old land is shown until then.

#include "platform/base/Event.h"
#include "platform/scene/Component.h"
#include "stadium/world/light/RuntimeLightmapper.h"
#include "stadium/world/scenery/LandMeshes.h"
#include "stadium/world/scenery/RoadGraph.h"

#include <functional>
#include <future>
#include <optional>
#include <stop_token>

class MeshRenderer;
class SceneryVehiclesController;

class Surroundings : public Component {
public:
    using StandLevels = std::array<int32_t, 8>; // by Direction

    // All that decides what the land looks like.
    struct Land {
        int32_t seed = 0;
        float urbanValue = 0;
        Biome biome = Biome::None;
        StandLevels standLevels{};
        int lightmapSize = 0; // follows the graphics quality; set by Show
        bool operator==(const Land&) const = default;
    };

    COMPONENT(Surroundings, Component, town, farGround, vehicles, light)

    Required<MeshRenderer> town;      // with the land below it; its parts get the same materials
    Required<MeshRenderer> farGround; // beyond
    Required<SceneryVehiclesController> vehicles;
    Required<RuntimeLightmapper> light;

    // If called several times, the last land counts. The action runs in a later frame, even if there is
    // nothing to do.
    void Show(Land inLand, std::function<void()> inOnShown);
    bool IsReady() const { return !mJob.valid(); }
    Event<> onMaking; // another land is being made
    Event<> onShown;  // it is shown, or the old one stays

    // Clears the ground for the preview of stands that are larger than those it was made for.
    void MakeRoom(const StandLevels& inLevels);
    void ShowVehicles(bool inValue);

protected:
    void Created() override;
    void Enabled() override { Step(); }
    void Step() override;
    void Destroyed() override;

private:
    struct Made {
        std::vector<std::shared_ptr<Mesh>> parts;
        std::shared_ptr<Mesh> farGround;
        std::vector<RoadNode> roads;
        const BiomeTint* tint = nullptr;
        RuntimeLightmapper::Land light;
    };

    std::optional<Made> Make(const Land& inLand, const std::stop_token& inStop);
    void Place(Made inMade);

    std::optional<Land> mShown, mWanted;
    std::vector<std::function<void()>> mOnShown;
    std::unique_ptr<SceneryPipeline> mScenery; // used by the job alone
    Subscription mOnQualityChanged;
    std::stop_source mStop;
    std::future<std::optional<Made>> mJob;
};
