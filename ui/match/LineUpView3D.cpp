#include "ui/match/LineUpView3D.h"

#include "club/Footballer.h"
#include "club/Team.h"
#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"

#include <glm/gtc/constants.hpp>

COMPONENT_TYPE(LineUpView3D)

namespace {

// Metres from the centre spot, and from each other
constexpr float row = 29, viewer = 21, firstPlace = 0.9f, distance = 0.95f;
constexpr float wayOfCamera = 8.5f, secondsAlong = 20;

}

void LineUpView3D::Setup(const Team& inHome, const Team& inAway, bool inFacesNorth) {
    mPlayers.clear();
    mFacesNorth = inFacesNorth;
    mTime = 0;
    Add(inHome, 0);
    Add(inAway, 1);
}

// Who is at home stands on the left, and the goalkeepers in the middle.
void LineUpView3D::Add(const Team& inTeam, int8_t inIndex) {
    const Skeleton& skeleton = figures->GetSkeleton();
    const auto& eleven = inTeam.squadManager.GetStartingEleven();
    for (size_t slot = 0; slot < eleven.size(); slot++) {
        if (!eleven[slot]) continue;
        float place = firstPlace + distance * static_cast<float>(slot);
        Player& player = mPlayers.emplace_back(Player{{}, inIndex == 0 ? -place : place});
        FootballerHandle footballer{inIndex, static_cast<int16_t>(eleven[slot]->databaseId)};
        player.figure.SetFootballer(inTeam, footballer, slot == 0, skeleton, true);
        player.figure.Stand(skeleton.GetClip("lineup"));
    }
}

void LineUpView3D::LateStep() {
    constexpr float pi = glm::pi<float>(), eyes = 1.5f, upwards = 6; // metres, degrees
    const Skeleton& skeleton = figures->GetSkeleton();
    float side = mFacesNorth ? -1.0f : 1.0f;
    mTime += Clock::UnscaledFrameSeconds();
    Transform& view = camera->GetObject().GetTransform();
    view.position = {-wayOfCamera * std::cos(mTime / secondsAlong * pi) * side, eyes, viewer * side};
    view.SetAngles({-upwards, mFacesNorth ? 180 : 0, 0});
    figures->figures.clear();
    for (Player& player : mPlayers) {
        player.figure.Place({player.place * side, 0, row * side}, mFacesNorth ? 0 : pi, 0, Clock::UnscaledFrameSeconds(), skeleton);
        figures->figures.push_back(player.figure.Finish(skeleton, 0));
    }
}
