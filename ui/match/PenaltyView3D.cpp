/*
 * Draws one kick at a time from the places and times that a PenaltyShootoutController holds. Setup
 * keeps a pointer to it and starts the clips of both figures; with each frame LateStep reads its
 * clock and places the figures and the ball. Nothing here advances the kick. Before Setup, and
 * again once the view is disabled, there is no kick and LateStep does nothing.
 */
#include "ui/match/PenaltyView3D.h"

#include "match/session/MatchManager.h"
#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "ui/match/CurrentMatch.h"
#include "ui/match/PenaltyShootoutController.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

COMPONENT_TYPE(PenaltyView3D)

namespace {

constexpr float ballRadius = 0.19f;
constexpr float toGoal = -glm::half_pi<float>(), fromGoal = glm::half_pi<float>(); // yaw

// With toGoal, a point one metre along z comes to lie one metre along minus x, towards the goal
// line at -52.5.
glm::vec3 Turned(glm::vec3 inPlace, float inYaw) {
    return glm::angleAxis(inYaw, glm::vec3(0, 1, 0)) * inPlace;
}

}

void PenaltyView3D::Setup(const PenaltyShootoutController& inKick, FootballerHandle inTaker,
                          FootballerHandle inGoalkeeper) {
    const Skeleton& skeleton = figures->GetSkeleton();
    MatchManager& match = CurrentMatch::Get();
    mKick = &inKick;
    auto enter = [&](PitchPlayer3D& player, FootballerHandle footballer, bool isKeeper) {
        player = {};
        player.SetFootballer(match.GetTeamByID(footballer.team), footballer, isKeeper, skeleton, true);
        player.Stand(skeleton.GetClip(isKeeper ? "keeper_ready" : "idle"));
    };
    enter(mStriker, inTaker, false);
    enter(mGoalkeeper, inGoalkeeper, true);
    // Both read their times from the kick, so inKick has to be set up before it is handed over.
    PlayKick(skeleton);
    PlayDive(skeleton);
}

void PenaltyView3D::React(bool inIsGoal) {
    mStriker.Stand(figures->GetSkeleton().GetClip(inIsGoal ? "celebrate_jump" : "disappointed"));
}

void PenaltyView3D::PlayKick(const Skeleton& inSkeleton) {
    const Skeleton::Clip& clip = inSkeleton.GetClip("penalty_kick");
    mStrikerToBall = Turned(clip.ball, toGoal) * glm::vec3(1, 0, 1);
    // The contact in the clip has to fall on the shot at 1.75 s: if it comes 0.6 s into the clip,
    // the clip starts at 1.15 s.
    mStriker.Play({.clip = &clip, .start = mKick->GetTimeOfShot() - clip.contact, .yaw = toGoal});
}

// He stretches as far as his arms reach, so his feet cover only the rest of the way.
void PenaltyView3D::PlayDive(const Skeleton& inSkeleton) {
    constexpr float armsReach = 0.5f, high = 1.1f;
    const PenaltyShootoutController::Dive dive = mKick->GetDive();
    // A way of 0.3 m at a height of 1.8 m gives save_punch; -2 m at 0.5 m gives save_right_low.
    std::string name = std::abs(dive.way) < armsReach
                           ? (dive.height > 1.6f ? "save_punch" : "save_catch")
                           : std::string(dive.way > 0 ? "save_left" : "save_right") +
                                 (dive.height > high ? "_high" : "_low");
    const Skeleton::Clip& clip = inSkeleton.GetClip(name);
    mGoalkeeperToBall = Turned(clip.ball, fromGoal) * glm::vec3(0, 0, 1);
    mGoalkeeper.Play({.clip = &clip, .start = mKick->GetTimeOfArrival() - clip.contact, .yaw = fromGoal});
}

void PenaltyView3D::LateStep() {
    if (!mKick) return;
    const Skeleton& skeleton = figures->GetSkeleton();
    float seconds = Clock::UnscaledFrameSeconds();
    double time = mKick->GetTime();
    mStriker.Place(mKick->GetStriker() - mStrikerToBall, toGoal, time, seconds, skeleton);
    glm::vec3 keeper = mKick->GetGoalkeeper();
    // Capped so that he never crosses the middle: with a reach of 1.2 m, 2 m become 0.8 m, and 0.5
    // m become 0.
    float reach = std::min(std::abs(mGoalkeeperToBall.z), std::abs(keeper.z));
    keeper.z -= std::copysign(reach, keeper.z);
    mGoalkeeper.Place(keeper, fromGoal, time, seconds, skeleton);
    figures->figures = {mStriker.Finish(skeleton, time), mGoalkeeper.Finish(skeleton, time)};
    ShowBall(seconds);
}

void PenaltyView3D::ShowBall(float inSeconds) {
    glm::vec3 place = mKick->GetBall();
    place.y = std::max(place.y, ballRadius);
    Transform& transform = ball->GetTransform();
    glm::vec3 way = (place - transform.position) * glm::vec3(1, 0, 1);
    float length = glm::length(way);
    // Rolling 0.19 m turns the ball by one radian. A leap of 4 m or more, as from the goal back to
    // the spot, moves it without a turn, and a way near zero gives no usable axis.
    if (constexpr float leap = 4; length > 0.001f && length < leap && inSeconds > 0)
        transform.rotation = glm::normalize(
            glm::angleAxis(length / ballRadius, glm::vec3(way.z, 0, -way.x) / length) * transform.rotation);
    transform.position = place;
    ballShadow->GetTransform().position = {place.x, 0.03f, place.z};
}
