/*
 * Turns what the match knows of a footballer into a posed and placed figure for the stadium. For
 * each picture Setup, or Place for one who follows a path, sets position, velocity, yaw and a pose
 * blended from gaits and standing clips; Finish then blends the actions in and builds the matrix.
 * Both steps work on mFigure.pose, so Finish has to come once after each of them. SetFootballer
 * comes before, as it picks the meshes and colours. The list of actions stays sorted by start, so
 * a later action prevails where two are at work.
 */
#include "ui/match/PitchPlayer3D.h"

#include "club/Footballer.h"
#include "club/FootballerVisualsDatabase.h"
#include "club/Team.h"
#include "match/engine/FootballerController.h"
#include "platform/base/GameMaths.h"
#include "stadium/PitchDrawing.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace {

constexpr float secondsBack = 1.6f; // after a kick, to where the match has him

glm::vec4 ToShader(const Colour& inColour) { return {inColour.r, inColour.g, inColour.b, 1}; }

float YawOf(glm::vec3 inWay) { return std::atan2(inWay.x, inWay.z); }

// The share of a gap to close in this time, whatever the frame rate: 0 while the clock stands,
// 0.63 once inTime has passed.
float Approach(float inSeconds, float inTime) { return 1 - std::exp(-inSeconds / inTime); }

glm::vec3 ToWay(FixVec2 inDirection) {
    return {inDirection.x.ToFloat() * pitchSize.x, 0, -inDirection.y.ToFloat() * pitchSize.y};
}

}

float PitchPlayer3D::Action::GetStrength(double inTime) const {
    constexpr float in = 0.12f, out = 0.22f;
    auto passed = static_cast<float>(inTime - start);
    float left = clip->Seconds() - passed;
    return glm::smoothstep(0.0f, 1.0f, std::min(passed / in, left / out));
}

// Half-way there 0.45 s before the contact, fully there from 0.05 s before to 0.2 s after it,
// half-way back at 0.9 s.
float PitchPlayer3D::Action::GetNearness(double inTime) const {
    constexpr float going = 0.85f, staying = 0.2f;
    auto way = static_cast<float>(inTime - Contact());
    return way < 0 ? glm::smoothstep(-going, -0.05f, way) : 1 - glm::smoothstep(staying, secondsBack, way);
}

glm::vec3 PitchPlayer3D::ToWorld(FixVec2 inPoint, float inHeight) {
    glm::vec2 point(inPoint.x.ToFloat(), inPoint.y.ToFloat());
    glm::vec3 place = GameUtility::GetPointInsideBounds(point, pitchStart, pitchEnd);
    // The match knows no boards beside the pitch: whatever is beyond the touchline stays in front of them.
    constexpr float room = 2.6f, half = pitchSize.y / 2; // metres
    // The excess is squeezed, not cut, so there is no jump at the line: 2.6 m beyond becomes 1.3
    // m, and larger distances stay under 2.6 m.
    if (float beyond = std::abs(place.z) - half; beyond > 0)
        place.z = std::copysign(half + beyond / (1 + beyond / room), place.z);
    return place + glm::vec3(0, inHeight, 0);
}

// Uses the matrix of the last Finish, so before that call it still gives the place of the previous
// picture.
glm::vec3 PitchPlayer3D::FromHim(glm::vec3 inPlace) const { return mFigure.place * glm::vec4(inPlace, 1); }

void PitchPlayer3D::SetFootballer(const Team& inTeam, FootballerHandle inFootballer, bool inIsKeeper,
                                  const Skeleton& inSkeleton, bool inIsDetailed) {
    mFootballer = inFootballer;
    // The next Setup or Place then jumps to the new position instead of gliding there from the old
    // one.
    mIsPlaced = false;
    mActions.clear();
    mStride = static_cast<float>(inFootballer.id % 7) / 7; // not all in step

    auto footballer = inTeam.GetFootballer(inFootballer.id);
    const FootballerVisualsDatabaseEntry& look =
        footballer ? footballer->GetVisualData() : FootballerVisualsDatabaseEntry();
    glm::vec4 first = ToShader(inTeam.GetTeamColor(false)), second = ToShader(inTeam.GetTeamColor(true));
    if (inIsKeeper) {
        first = ToShader(inTeam.GetGKTeamColor());
        second = {0.13f, 0.15f, 0.15f, 1};
    }
    constexpr glm::vec4 boots{0.16f, 0.17f, 0.17f, 1}, gloves{0.93f, 0.92f, 0.88f, 1},
        ink{0.1f, 0.09f, 0.08f, 1};
    glm::vec4 skin = ToShader(GameUtility::ColorFromHEX(look.skin)),
              hair = ToShader(GameUtility::ColorFromHEX(look.hair));
    // By the slots of the model: skin, hair, shirt, trim, shorts, socks, boots, gloves, eyes
    mFigure.colours = {skin, hair, first, second, second, first, boots, gloves, ink};
    mArmband = inSkeleton.FindMesh("armband");
    // One bit for each mesh, by its index. The assignment drops what the previous footballer wore,
    // the armband too, which Setup puts back for a captain.
    mFigure.wears = 1u << inSkeleton.FindMesh(inIsDetailed ? "near" : "far");
    if (!inIsDetailed) return; // the plain model comes with hair
    auto wear = [&](const std::string& mesh) { mFigure.wears |= 1u << inSkeleton.FindMesh(mesh); };
    constexpr const char* cuts[] = {"",           "hair_crop",  "hair_short", "hair_side",
                                    "hair_quiff", "hair_curls", "hair_long",  "hair_bun"}; // by Haircut
    if (look.haircut != Haircut::Bald) wear(cuts[Number(look.haircut)]);
    if (look.hasBeard) wear("beard");
    if (inIsKeeper) wear("gloves");
}

void PitchPlayer3D::Setup(const Moment& inMoment) {
    const PlayerData& data = inMoment.footballer.playerData;
    mFigure.isShown = data.IsVisible();
    mIsCaptain = data.isCaptain;
    mFigure.wears = (mFigure.wears & ~(1u << mArmband)) | static_cast<uint32_t>(mIsCaptain) << mArmband;

    if (!mIsPlaced) mAside = glm::vec3(0);
    mAside *= 1 - Approach(inMoment.passed, 0.5f);
    glm::vec3 before = mPosition;
    mPosition = inMoment.place;
    glm::vec3 velocity = inMoment.velocity;
    glm::vec3 steps = FindSteps(inMoment.time);
    // The steps he takes aside or to a ball move him too, so they count as speed and his legs
    // follow. While no time passes there is nothing to divide by.
    if (inMoment.passed > 0) velocity += (steps - mSteps) / inMoment.passed;
    mSteps = steps;
    constexpr float far = 12;
    bool isNew = !mIsPlaced || glm::distance(before, mPosition) > far;
    mIsPlaced = true;
    mVelocity = isNew ? velocity : glm::mix(mVelocity, velocity, Approach(inMoment.passed, 0.12f));

    // A footballer who runs looks where he runs.
    glm::vec3 facing = ToWay(inMoment.footballer.facingForward);
    float speed = glm::length(mVelocity);
    glm::vec3 way = glm::length(facing) > 0 ? glm::normalize(facing) : glm::vec3(0, 0, 1);
    // Below 1.8 m/s he keeps his facing and can go backwards or sideways; at 2.7 m/s it is half
    // and half, and from 3.6 m/s on he looks where he runs.
    if (speed > 0.1f) way = glm::mix(way, mVelocity / speed, glm::smoothstep(1.8f, 3.6f, speed));
    Face(YawOf(way), inMoment.time, inMoment.passed, isNew);
    mFigure.pose = GetMovingPose(inMoment.skeleton, inMoment.passed);
}

glm::vec3 PitchPlayer3D::FindSteps(double inTime) const {
    constexpr float farthest = 2.2f;
    glm::vec3 steps = mAside;
    for (const Action& action : mActions) {
        if (!action.place) continue;
        glm::vec3 way = *action.place - mPosition;
        if (float length = glm::length(way); length > farthest) way *= farthest / length;
        steps = glm::mix(steps, way, action.GetNearness(inTime));
    }
    return steps;
}

void PitchPlayer3D::Place(glm::vec3 inPosition, float inYaw, double inTime, float inPassed,
                          const Skeleton& inSkeleton) {
    bool isNew = !std::exchange(mIsPlaced, true);
    mVelocity = isNew || inPassed <= 0 ? glm::vec3(0) : (inPosition - mPosition) / inPassed;
    mPosition = inPosition;
    mFigure.isShown = true;
    Face(inYaw, inTime, inPassed, isNew);
    mFigure.pose = GetMovingPose(inSkeleton, inPassed);
}

// An action may turn him elsewhere.
void PitchPlayer3D::Face(float inYaw, double inTime, float inPassed, bool inIsNew) {
    for (const Action& action : mActions)
        if (action.yaw && action.GetStrength(inTime) > 0) inYaw = *action.yaw;
    if (inIsNew)
        mYaw = inYaw;
    else
        Turn(inYaw, inPassed);
}

void PitchPlayer3D::Turn(float inTarget, float inPassed) {
    constexpr float fastest = 11; // radians a second
    // The remainder is the shorter way round, between -pi and pi: from 170 to -170 degrees he
    // turns by 20, not by -340.
    float turn = std::remainder(inTarget - mYaw, glm::two_pi<float>()) * Approach(inPassed, 0.1f);
    mYaw += glm::clamp(turn, -fastest * inPassed, fastest * inPassed);
}

void PitchPlayer3D::Stand(const Skeleton::Clip& inClip) {
    // Without this a call in each frame would start the fade anew. Clips are told apart by
    // address, which also has to stay valid.
    if (mStand == &inClip) return;
    mStandBefore = std::exchange(mStand, &inClip);
    mStandShare = mStandBefore ? 0.0f : 1.0f;
}

Skeleton::Pose PitchPlayer3D::GetMovingPose(const Skeleton& inSkeleton, float inPassed) {
    Skeleton::Pose pose = GetRunningPose(inSkeleton, inPassed);
    mStandTime += inPassed;
    mStandShare = std::min(1.0f, mStandShare + inPassed / 0.35f);
    float still = 1 - glm::smoothstep(0.15f, 0.9f, glm::length(mVelocity));
    if (!mStand || still <= 0) return pose;
    double offset = mFootballer.id % 11 * 0.37;
    auto stand = [&](const Skeleton::Clip& clip) {
        double second = clip.contact < 0 ? std::fmod(mStandTime + offset, clip.Seconds()) : 0;
        return inSkeleton.GetPose(clip, static_cast<float>(second));
    };
    Skeleton::Pose standing = stand(*mStand);
    if (mStandBefore && mStandShare < 1)
        standing = Skeleton::Blend(stand(*mStandBefore), standing, mStandShare);
    return Skeleton::Blend(pose, standing, still);
}

// The feet keep pace with the ground: a step is as long as the way covered.
Skeleton::Pose PitchPlayer3D::GetRunningPose(const Skeleton& inSkeleton, float inPassed) {
    struct Gait {
        const char* clip;
        float speed;
    };
    constexpr Gait gaits[] = {{"walk", 1.3f}, {"jog", 3.0f}, {"run", 5.2f}, {"sprint", 7.8f}};
    constexpr const char* others[] = {"back", "side_left", "side_right"};
    float speed = glm::length(mVelocity);
    size_t gait = 0;
    // Stops at the last pair at the latest, so gait + 1 stays in the table. At 4 m/s it ends at
    // jog and run, with a share of (4 - 3) / 2.2 = 0.45.
    while (gait + 2 < std::size(gaits) && speed > gaits[gait + 1].speed)
        gait++;
    const Gait &slow = gaits[gait], &fast = gaits[gait + 1];
    float share = glm::clamp((speed - slow.speed) / (fast.speed - slow.speed), 0.0f, 1.0f);
    const Skeleton::Clip &slowClip = inSkeleton.GetClip(slow.clip), &fastClip = inSkeleton.GetClip(fast.clip);
    float stride = glm::mix(slowClip.Seconds() * slow.speed, fastClip.Seconds() * fast.speed, share);

    // Forwards, backwards and to the sides, as he is turned.
    float turn = speed > 0.2f ? std::remainder(YawOf(mVelocity) - mYaw, glm::two_pi<float>()) : 0;
    glm::vec4 ways(std::cos(turn), -std::cos(turn), -std::sin(turn), std::sin(turn));
    // Small parts drop out: 20 degrees off is still purely forwards. Sine and cosine cannot both
    // be below 0.7 in size, so the sum in the next line is never 0.
    ways = glm::max(ways - 0.35f, glm::vec4(0));
    ways /= ways.x + ways.y + ways.z + ways.w;
    mWays = glm::mix(mWays, ways, Approach(inPassed, 0.1f));
    float sideStride = inSkeleton.GetClip(others[0]).Seconds() * inSkeleton.GetClip(others[0]).speed;
    stride = glm::mix(sideStride, stride, mWays.x);

    // With a stride of 2 m, 0.08 m of way moves the phase on by 0.04. The lower limit keeps a very
    // short stride from making the feet race.
    mStride += speed * inPassed / std::max(stride, 0.5f);
    mStride -= std::floor(mStride);
    // One phase for all clips, so that the feet agree when the poses are blended.
    auto at = [&](const Skeleton::Clip& clip) { return inSkeleton.GetPose(clip, mStride * clip.Seconds()); };
    Skeleton::Pose pose = Skeleton::Blend(at(slowClip), at(fastClip), share);
    float sum = mWays.x;
    for (int way = 0; way < 3; way++) {
        float weight = mWays[way + 1];
        if (weight < 0.02f) continue;
        sum += weight;
        // Dividing by the sum so far gives each pose its own weight in the end: for 0.5, 0.3 and
        // 0.2 the shares are 0.375 and 0.2, which leaves 0.5 for the first.
        pose = Skeleton::Blend(pose, at(inSkeleton.GetClip(others[way])), weight / sum);
    }
    return pose;
}

void PitchPlayer3D::Play(const Action& inAction) {
    for (const Action& action : mActions)
        if (action.clip == inAction.clip && std::abs(action.start - inAction.start) < 0.3) return;
    mActions.push_back(inAction);
    std::ranges::sort(mActions, {}, &Action::start);
}

void PitchPlayer3D::ForgetActions(double inTime) {
    std::erase_if(mActions, [&](const Action& action) {
        double end = action.start + action.clip->Seconds();
        // Until then he is on his way back, and to forget the action sooner would make him jump.
        // With the contact at 0.4 s in a clip of 1 s, that is 2 s after the start.
        if (action.place) end = std::max(end, action.Contact() + secondsBack);
        return inTime > end || inTime < action.start - 1;
    });
}

const FigureGroup::Figure& PitchPlayer3D::Finish(const Skeleton& inSkeleton, double inTime) {
    glm::vec3 reach(0);
    for (const Action& action : mActions) {
        float strength = action.GetStrength(inTime);
        if (strength <= 0) continue;
        auto second = static_cast<float>(inTime - action.start);
        mFigure.pose = Skeleton::Blend(mFigure.pose, inSkeleton.GetPose(*action.clip, second), strength);
        reach = glm::mix(reach, action.reach, strength);
    }
    glm::mat4 place = glm::translate(glm::mat4(1), mPosition + mSteps + reach);
    mFigure.place = glm::rotate(place, mYaw, glm::vec3(0, 1, 0));
    return mFigure;
}
