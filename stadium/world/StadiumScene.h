#pragma once

#include "stadium/world/ArtSceneManager.h"
#include "stadium/world/StadiumController.h"
#include "stadium/world/scenery/SceneryPipeline.h"

#include <functional>

class Camera;
class MeshRenderer;

// The one stadium that is seen at a time, in the land around it: the user's own, or the one of a match.
class StadiumScene : public ArtScene {
public:
    COMPONENT(StadiumScene, ArtScene, stadiumController, surroundings, sun, camera, roomBelow, viewAngle)

    Required<StadiumController> stadiumController;
    Required<MeshRenderer> surroundings; // stands, land and town in one mesh
    Required<Object> sun;
    Required<Camera> camera;
    float roomBelow = 840; // for panels, in layout units; the view gets all above
    float viewAngle = 43;  // from left to right, in degrees

    void OnStart() override;
    void OnEnter() override;
    void OnUpdate() override;

    bool IsPlayerStadium() const { return mIsPlayerStadium; }
    void SetupOwnStadium(const std::function<void()>& inOnComplete);
    void SetupMatch(Team& inHomeTeam); // whose stadium it is until then

private:
    // What a stadium looks like follows from this.
    struct Look {
        int32_t seed = 0;
        float urbanValue = 0;
        Biome biome = Biome::None;
        std::vector<int32_t> pieces;
        bool operator==(const Look&) const = default;
    };

    void SetupStadium(Team& inTeam);
    void MergeSurroundings(const SceneryPipeline::Landscape& inLandscape);
    void Redraw(); // what stands still is drawn once
    void FitCamera();

    std::unique_ptr<SceneryPipeline> mScenery;
    Look mLook;
    bool mIsPlayerStadium = true;
};
