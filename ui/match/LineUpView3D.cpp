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
constexpr float viewerAfterMatch = 24.2f, wayAfterMatch = 0.4f;

}

void LineUpView3D::Clear(bool inFacesNorth, bool inIsAfterMatch) {
    mPlayers.clear();
    mFacesNorth = inFacesNorth;
    mIsAfterMatch = inIsAfterMatch;
    mTime = 0;
}

// Who is at home stands on the left, and the goalkeepers in the middle.
void LineUpView3D::Setup(const Team& inHome, const Team& inAway, bool inFacesNorth) {
    Clear(inFacesNorth, false);
    for (size_t slot = 0; slot < inHome.squadManager.GetStartingEleven().size(); slot++) {
        float place = firstPlace + distance * static_cast<float>(slot);
        Add(inHome, 0, slot, -place, "lineup");
        Add(inAway, 1, slot, place, "lineup");
    }
}

void LineUpView3D::SetupAfterMatch(const Team& inTeam, MatchServices::Result inResult, bool inFacesNorth) {
    using Result = MatchServices::Result;
    constexpr const char* joys[] = {"celebrate_fist", "celebrate_jump", "clap", "celebrate_jump",
                                    "celebrate_fist"};
    constexpr size_t firstSlot = 6;
    Clear(inFacesNorth, true);
    for (size_t i = 0; i < std::size(joys); i++)
        Add(inTeam, 0, firstSlot + i, distance * (static_cast<float>(i) - 2),
            inResult == Result::Win    ? joys[i]
            : inResult == Result::Draw ? "clap"
                                       : "disappointed");
}

void LineUpView3D::Add(const Team& inTeam, int8_t inIndex, size_t inSlot, float inPlace, const char* inClip) {
    const Skeleton& skeleton = figures->GetSkeleton();
    const auto& footballer = inTeam.squadManager.GetStartingEleven().at(inSlot);
    if (!footballer) return;
    Player& player = mPlayers.emplace_back(Player{{}, inPlace});
    FootballerHandle handle{inIndex, static_cast<int16_t>(footballer->databaseId)};
    player.figure.SetFootballer(inTeam, handle, inSlot == 0, skeleton, true);
    player.figure.Stand(skeleton.GetClip(inClip));
}

void LineUpView3D::LateStep() {
    constexpr float pi = glm::pi<float>(), eyes = 1.5f, upwards = 6, downwards = 5; // metres, degrees
    const Skeleton& skeleton = figures->GetSkeleton();
    float side = mFacesNorth ? -1.0f : 1.0f;
    mTime += Clock::UnscaledFrameSeconds();
    Transform& view = camera->GetObject().GetTransform();
    view.position = {-(mIsAfterMatch ? wayAfterMatch : wayOfCamera) * std::cos(mTime / secondsAlong * pi) *
                         side,
                     eyes, (mIsAfterMatch ? viewerAfterMatch : viewer) * side};
    // Afterwards the score stands before their legs.
    view.SetAngles({mIsAfterMatch ? downwards : -upwards, mFacesNorth ? 180 : 0, 0});
    figures->figures.clear();
    for (Player& player : mPlayers) {
        player.figure.Place({player.place * side, 0, row * side}, mFacesNorth ? 0 : pi, 0,
                            Clock::UnscaledFrameSeconds(), skeleton);
        figures->figures.push_back(player.figure.Finish(skeleton, 0));
    }
}
