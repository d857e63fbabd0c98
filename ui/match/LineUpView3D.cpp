#include "ui/match/LineUpView3D.h"

#include "club/Footballer.h"
#include "club/Team.h"
#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "ui/club/trophies/TrophyController.h"

#include <glm/gtc/constants.hpp>

COMPONENT_TYPE(LineUpView3D)

namespace {

// Metres from the centre spot, and from each other
constexpr float row = 29, firstPlace = 0.9f, distance = 0.95f;
constexpr float secondsAlong = 20;
constexpr float besideLine = 2.5f; // after a match: else the halfway line would lead from the viewer to them

struct Camerawork {
    float viewer, way, eyes; // metres
    float downwards;         // degrees, like the next
    float leastHeight;       // of the view, from bottom to top
};
constexpr Camerawork camerawork[] = {{21, 8.5f, 1.5f, -6, 42},
                                     {24.2f, 0.4f, 1.5f, 5, 42}, // the score covers their legs
                                     {22, 0.6f, 1.3f, 4, 29},    // no more than them and their trophy
                                     {22, 0.3f, 0.8f, -14, 42}}; // as much sky as there can be

}

void LineUpView3D::Clear(bool inFacesNorth, Moment inMoment) {
    mPlayers.clear();
    mFacesNorth = inFacesNorth;
    mMoment = inMoment;
    trophy->GetObject().SetActive(false);
    mTime = 0;
}

// The home team stands on the left, and both goalkeepers in the middle.
void LineUpView3D::Setup(const Team& inHome, const Team& inAway, bool inFacesNorth) {
    Clear(inFacesNorth, Moment::BeforeMatch);
    for (size_t slot = 0; slot < inHome.squadManager.GetStartingEleven().size(); slot++) {
        float place = firstPlace + distance * static_cast<float>(slot);
        Add(inHome, 0, slot, -place, "lineup");
        Add(inAway, 1, slot, place, "lineup");
    }
}

void LineUpView3D::SetupAfterMatch(const Team& inTeam, MatchServices::Result inResult, bool inFacesNorth) {
    using Result = MatchServices::Result;
    Clear(inFacesNorth, Moment::AfterMatch);
    AddFront(inTeam, inResult == Result::Win ? nullptr : inResult == Result::Draw ? "clap" : "disappointed");
}

void LineUpView3D::SetupChampions(const Team& inTeam, CompetitionsDatabase::Competition inCompetition,
                                  int32_t inLeagueID, bool inFacesNorth) {
    Clear(inFacesNorth, Moment::Title);
    AddFront(inTeam, nullptr);
    constexpr float beforeThem = 1.2f, plinth = 0.43f; // metres
    // There is no trophy among friends.
    trophy->GetObject().SetActive(inCompetition != CompetitionsDatabase::Competition::FriendsCompetition);
    trophy->Setup(inCompetition, true, inLeagueID);
    Transform& place = trophy->GetObject().GetTransform();
    float side = inFacesNorth ? -1.0f : 1.0f;
    place.position = {besideLine * side, plinth, (row - beforeThem) * side};
    place.SetAngles({0, inFacesNorth ? 180 : 0, 0});
}

// The five most forward footballers, in the same mood; without one each celebrates in his own way.
void LineUpView3D::AddFront(const Team& inTeam, const char* inMood) {
    constexpr const char* joys[] = {"celebrate_fist", "celebrate_jump", "clap", "celebrate_jump",
                                    "celebrate_fist"};
    constexpr size_t firstSlot = 6;
    for (size_t i = 0; i < std::size(joys); i++)
        Add(inTeam, 0, firstSlot + i, distance * (static_cast<float>(i) - 2), inMood ? inMood : joys[i]);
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

size_t LineUpView3D::GetShot() const { return static_cast<size_t>(mMoment) + (looksUp ? 1 : 0); }

float LineUpView3D::GetLeastHeight() const { return camerawork[GetShot()].leastHeight; }

void LineUpView3D::LateStep() {
    constexpr float pi = glm::pi<float>();
    const Skeleton& skeleton = figures->GetSkeleton();
    float side = mFacesNorth ? -1.0f : 1.0f;
    mTime += Clock::UnscaledFrameSeconds();
    Transform& view = camera->GetObject().GetTransform();
    const Camerawork& work = camerawork[GetShot()];
    float aside = mMoment == Moment::BeforeMatch ? 0 : besideLine;
    float along = aside - work.way * std::cos(mTime / secondsAlong * pi);
    view.position = {along * side, work.eyes, work.viewer * side};
    view.SetAngles({work.downwards, mFacesNorth ? 180 : 0, 0});
    figures->figures.clear();
    for (Player& player : mPlayers) {
        player.figure.Place({(aside + player.place) * side, 0, row * side}, mFacesNorth ? 0 : pi, 0,
                            Clock::UnscaledFrameSeconds(), skeleton);
        figures->figures.push_back(player.figure.Finish(skeleton, 0));
    }
}
