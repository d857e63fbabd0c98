#pragma once

#include "stadium/world/ArtSceneManager.h"

#include <functional>

class Camera;
class MeshRenderer;
class Team;

// The stadium that the user sees: so far the same plain one for every club, in its colours.
class StadiumScene : public ArtScene {
public:
    COMPONENT(StadiumScene, ArtScene, stands, camera, roomBelow, viewAngle)

    Required<MeshRenderer> stands;
    Required<Camera> camera;
    float roomBelow = 840; // for panels, in layout units; the view gets all above
    float viewAngle = 43;  // from left to right, in degrees

    void OnEnter() override;
    void OnUpdate() override;

    bool IsPlayerStadium() const { return mIsPlayerStadium; }
    void SetupOwnStadium(const std::function<void()>& inOnComplete);
    void SetupMatch(const Team& inHomeTeam); // whose stadium it is until then

private:
    void WearClubColours(const Team& inTeam);
    void FitCamera();

    std::pair<uint32_t, uint32_t> mColours{0, 0};
    bool mIsPlayerStadium = true;
};
