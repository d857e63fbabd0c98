#include "stadium/world/MatchCamera.h"

#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Interface.h"
#include "stadium/PitchDrawing.h"
#include "stadium/world/PitchsideStaff.h"
#include "stadium/world/StadiumController.h"
#include "stadium/world/StadiumScene.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(MatchCamera)

namespace {

constexpr float shakeSeconds = 1.5f;
constexpr float lowestBall = 0.4f; // below the middle, as a share of half the picture

// The share of the way to go in this frame, whatever the frame rate.
float Approach(float inSeconds, float inTime) { return 1 - std::exp(-inSeconds / inTime); }

// Degrees from left to right. The one for near views is wide, which shows how far it is to the goal.
constexpr float farLens = 23.5f, nearLens = 38;

float WidthAt(float inDistance) { return 2 * inDistance * std::tan(glm::radians(farLens / 2)); }

bool IsUpright() {
    const Screen* screen = Screen::Find();
    return screen && screen->Height() > screen->Width();
}

}

void MatchCamera::Enabled() {
    RefreshMinYawSpeed();
    ResetPosition();
}

void MatchCamera::ResetPosition() {
    mTilt = 0;
    mYaw = startingYaw;
    mZoom = 1;
    mYawSpeed = mPitchSpeed = mAside = mShake = 0;
    mHasCut = true;
}

void MatchCamera::RefreshMinYawSpeed() {
    bool wasTurning = mMinYawSpeed > 0;
    mMinYawSpeed = Preferences::GetInt(autoRotationKey) == 1 ? minYawSpeed : 0;
    if (!wasTurning || mMinYawSpeed > 0) return;
    mAside = std::remainder(mYaw - startingYaw, 360.0f); // it turns back behind the user's club
    mYawSpeed = 0;
}

void MatchCamera::ToggleStaticCamera(bool inValue) {
    if (inValue) Straighten();
    mIsStatic = inValue;
    if (!inValue) mZoom = 1;
}

// The whole pitch is shown straight, unless the user has turned the camera far.
void MatchCamera::Straighten() {
    constexpr float little = 10; // degrees
    float aside = std::remainder(mYaw, 180.0f);
    if (mMinYawSpeed == 0 && std::abs(aside) > little) return;
    mAside = aside;
    mYawSpeed = 0;
}

void MatchCamera::Shake() {
    if (mShake <= 0) mShake = shakeSeconds;
}

void MatchCamera::SetUpwards(bool inIsEast) {
    float up = inIsEast ? 1.0f : -1.0f;
    if (std::exchange(mUp, up) != up) mHasCut = true;
}

void MatchCamera::Follow(glm::vec3 inPlay, glm::vec3 inBall, glm::vec3 inCompany, glm::vec3 inWayToReceiver) {
    // A ball that rolls on behind the lines doesn't take the view off the pitch.
    constexpr float behindLines = 2.5f;
    glm::vec3 half(pitchSize.x / 2, 1000, pitchSize.y / 2),
        farthest = half + glm::vec3(behindLines, 0, behindLines);
    mPoint = glm::clamp(inPlay, -half, half);
    mBall = glm::clamp(inBall, -farthest, farthest);
    mCompany = inCompany;
    constexpr float farOff = 32; // metres; for a receiver farther away the view only reaches this far
    mWayToReceiver = mScene == Scene::KickOff ? glm::vec3(0) : inWayToReceiver * glm::vec3(1, 0, 1);
    if (float length = glm::length(mWayToReceiver); length > farOff) mWayToReceiver *= farOff / length;
}

void MatchCamera::ShowScene(Scene inScene) {
    bool wasInPlay = IsInPlay();
    if (std::exchange(mScene, inScene) == inScene || (wasInPlay && IsInPlay())) return;
    mSide = mPoint.x < 0 ? -1 : 1; // the ball lies in that goal
    mHasCut = true;
}

void MatchCamera::FollowTouch(float inSeconds) {
    const Interface* interface = Interface::Find();
    const Screen* screen = Screen::Find();
    if (!interface || !screen) return;
    const Pointers& pointers = interface->GetPointers();
    auto width = static_cast<float>(screen->Width());
    if (float pinch = pointers.Pinch(); pinch != 0) {
        if (std::exchange(mIsStatic, false)) mZoom = maxZoomScale;
        mZoom = glm::clamp(mZoom * (1 - pinch / width), minZoomScale, maxZoomScale);
        mIsStatic = pinch < 0 && mZoom == maxZoomScale;
        if (mIsStatic) Straighten();
        return;
    }
    if (!pointers.IsHeld(0) || pointers.IsOverInterface(0) || inSeconds <= 0) return;
    constexpr float degreesAcross = 180;
    glm::vec2 way = pointers.Movement(0) * (degreesAcross / width / inSeconds);
    mYawSpeed = way.x;
    if (!mIsStatic) mPitchSpeed = -way.y / 2;
}

// Looks along the pitch. The nearer a goal is, the more it looks along the line between that and the ball,
// with both in sight, also at a corner. Near the user's own goal this begins later, since a team that plays
// out of defence looks ahead.
MatchCamera::Aim MatchCamera::AimAlongPitch() const {
    constexpr glm::vec3 ground(1, 0, 1);
    if (mScene == Scene::KickOff) return {{0, 0, 0}, 0, 0.85f * GetStandOff()};
    constexpr float ahead = 5, behindGoal = 6, turn = 0.75f;
    glm::vec3 point = mPoint * ground;
    float side = point.x < 0 ? -1.0f : 1.0f;
    glm::vec3 goal(side * pitchSize.x / 2, 0, 0);
    float nearness =
        glm::smoothstep(side == mUp ? 18.0f : 32.0f, side == mUp ? 46.0f : 50.0f, std::abs(point.x));
    float wing = glm::smoothstep(12.0f, 34.0f, std::abs(point.z));
    float bearing = std::atan2(point.z, std::abs(goal.x - point.x) + behindGoal);

    float longWay = glm::smoothstep(8.0f, 26.0f, glm::distance(point, mBall * ground));
    float highWay = glm::smoothstep(3.0f, 8.0f, mBall.y);
    float room = 1 + std::min(0.65f, 0.35f * (longWay + highWay) + 0.6f * nearness * wing);
    room *= std::max(1.0f, std::sqrt(mSize.x / mSize.y)); // a low picture would end before the goal
    room = std::min(room * GetStandOff(), std::max(room, 2.3f));

    point.x += ahead * mUp * (1 - nearness);
    point = glm::mix(point, goal, nearness * glm::mix(0.3f, 0.6f, wing));
    float farthest = pitchSize.x * glm::mix(0.48f, 0.4f, wing);
    point.x = glm::clamp(point.x, -farthest, farthest);
    point.z *= 0.8f;
    // Otherwise a goalkeeper with the ball would be the only one in sight.
    float loneliness = glm::smoothstep(9.0f, 22.0f, glm::length(mCompany));
    point += mCompany * (0.5f * loneliness);
    room = glm::mix(room, std::max(room, 2.1f), loneliness);
    float lean = glm::degrees(bearing) * turn * side * nearness;
    // At a corner it stands still, with room for the taker and for everybody who waits in front of the goal.
    float corner = GetCornerShare();
    point = glm::mix(point, glm::vec3(side == mUp ? side * 46 : side * 41, 0, mBall.z * 0.4f), corner);
    return {point, lean * (1 - 0.9f * corner), glm::mix(room, 2.3f, corner), highWay};
}

// 1 if the ball lies beside a corner flag, 0 if it is far from one.
float MatchCamera::GetCornerShare() const {
    glm::vec2 away = pitchSize / 2.0f - glm::abs(glm::vec2(mBall.x, mBall.z));
    return glm::smoothstep(0.0f, 1.0f, (4 - std::max(away.x, away.y)) / 3);
}

// Looks from behind the footballer with the ball towards the goal in which he scores.
MatchCamera::Aim MatchCamera::AimAtGoal() const {
    constexpr float beside = 14, behindGoal = 6, farthest = 30; // degrees; metres
    glm::vec3 ball = mBall * glm::vec3(1, 0, 1), goal(mSide * pitchSize.x / 2, 0, 0);
    float bearing = std::atan2(ball.z, std::abs(goal.x - ball.x) + behindGoal);
    float away = std::min(farthest, glm::distance(ball, goal));
    return {glm::mix(ball, goal, 0.35f), (glm::degrees(bearing) + beside) * mSide,
            glm::mix(1.0f, 1.5f, away / farthest)};
}

// Looks across the pitch, and leaves out what lies behind the lines.
MatchCamera::Aim MatchCamera::AimAcrossPitch() const {
    return {{glm::clamp(mPoint.x, -pitchSize.x * 0.4f, pitchSize.x * 0.4f), 0,
             glm::clamp(mPoint.z, -pitchSize.y * 0.3f, pitchSize.y * 0.36f) * 0.8f},
            0,
            GetStandOff()};
}

// Follows the play like somebody who turns their head.
void MatchCamera::FollowPlay(float inSeconds) {
    bool isOnSomebody = mScene == Scene::Joy || mScene == Scene::Break ||
                        mScene == Scene::Change; // who runs too fast for smooth movements
    Aim aim = isOnSomebody              ? Aim{mPoint}
              : !IsUpright()            ? AimAcrossPitch()
              : mScene == Scene::Replay ? AimAtGoal()
              : IsInPlay()              ? AimAlongPitch()
                                        : AimAcrossPitch();
    if (std::exchange(mHasCut, false) || isOnSomebody) {
        mAim = aim;
        if (mScene == Scene::KickOff && IsUpright())
            mAim.room = 1.6f; // it comes nearer while they wait for the whistle
        mHead = aim.target;
        mBesides = mBesidesAim = {};
        mReach = mReachAim = mWayToReceiver;
        return;
    }
    constexpr float headSeconds = 0.35f, turnSeconds = 0.9f, usualFastest = 28; // metres a second
    constexpr float reachSeconds = 0.36f;
    mReachAim = glm::mix(mReachAim, mWayToReceiver, Approach(inSeconds, reachSeconds));
    mReach = glm::mix(mReach, mReachAim, Approach(inSeconds, reachSeconds));
    float fastest = usualFastest * mPace;
    glm::vec3 way = (aim.target - mHead) * Approach(inSeconds, headSeconds);
    if (float length = glm::length(way); length > fastest * inSeconds) way *= fastest * inSeconds / length;
    mHead += way;
    mAim.target = glm::mix(mAim.target, mHead, Approach(inSeconds, headSeconds));
    mAim.lean = glm::mix(mAim.lean, aim.lean, Approach(inSeconds, turnSeconds));
    mAim.room = glm::mix(mAim.room, aim.room, Approach(inSeconds, turnSeconds));
    mAim.rise = glm::mix(mAim.rise, aim.rise, Approach(inSeconds, turnSeconds));
}

// Keeps both the receiver and the ball in sight, even for a cross from the other side.
float MatchCamera::GetRoomForReceiver(float inRoom, float inWidth, float inYaw) const {
    constexpr float margin = 1.35f, widest = 40; // metres
    float yaw = glm::radians(inYaw);
    float across = std::abs(mReach.x * std::cos(yaw) - mReach.z * std::sin(yaw));
    return std::max(inRoom, std::min(across * margin, widest) / inWidth);
}

MatchCamera::View MatchCamera::GetPlayView() const {
    if (!IsUpright())
        return {mAim.target, WidthAt(startingDistance) * mAim.room * mZoom, farLens, startingPitch, mYaw};
    // In a low picture the camera looks more flatly, or the picture would end before the goal.
    constexpr float width = 19, aboveEdge = 7, flattest = 17, steepest = 29;
    float half = glm::degrees(std::atan(std::tan(glm::radians(nearLens / 2)) * mSize.y / mSize.x));
    float pitch = glm::clamp(half + aboveEdge, flattest, steepest);
    float steeper = 5 * glm::smoothstep(15.0f, 45.0f, mAim.target.x * mUp); // less and less pitch lies ahead
    // From farther away, the stand would fill more of the picture.
    steeper += 6 * glm::smoothstep(1.0f, 1.6f, GetStandOff());
    constexpr float flatter = 9; // for a ball high in the air
    float yaw = 90 * mUp + mAim.lean + mYaw;
    return {mAim.target, width * GetRoomForReceiver(mAim.room, width, yaw) * mZoom, nearLens,
            pitch + steeper - flatter * mAim.rise, yaw};
}

MatchCamera::View MatchCamera::GetWholeView() const {
    if (!IsUpright()) return {{0, 0, 1}, WidthAt(staticDistance), farLens, staticPitch, mYaw};
    // As near as both goals allow. A picture that is wider than `shape` (width by height) needs more
    // distance.
    constexpr float width = 85, pitch = 45, nearer = 25, shape = 1.2f;
    float yaw = 90 * mUp + mYaw;
    glm::vec3 ahead(std::sin(glm::radians(yaw)), 0, std::cos(glm::radians(yaw)));
    return {ahead * -nearer, width * std::max(1.0f, mSize.x / mSize.y / shape), nearLens, pitch, yaw};
}

// How much it follows the ball, 0 to 1. In the view over the whole pitch it stands still, unless the button
// in the corner hides the ball.
float MatchCamera::GetFreedom() const {
    glm::vec2 toButton = glm::vec2(mBall.x, mBall.z) * -mUp;
    float nearness = glm::smoothstep(25.0f, 45.0f, toButton.x) * glm::smoothstep(12.0f, 28.0f, toButton.y);
    return glm::mix(1.0f, nearness, GetOverview());
}

MatchCamera::View MatchCamera::GetView() const {
    constexpr float beforeGoal = 5.5f;
    float side = mPoint.x < 0 ? -1.0f : 1.0f;
    switch (mScene) {
    case Scene::Replay:
        if (IsUpright()) {
            constexpr float width = 13;
            float yaw = mSide * 90 + mAim.lean;
            return {mAim.target, width * GetRoomForReceiver(mAim.room, width, yaw), farLens, 17, yaw};
        }
        return {mAim.target, 18.3f, farLens, 14, mSide * 48};
    case Scene::Penalty:
        return {{side * (pitchSize.x / 2 - beforeGoal), 0, 0}, 14.1f, farLens, 15, side * 90};
    case Scene::Joy:
        return {mAim.target - glm::vec3(0, 1.3f, 0), 9, farLens, 10, mSide * 70};
    case Scene::Break:
        return {mAim.target + glm::vec3(0, 1.6f, 0), 20, farLens, 9, mPoint.z < 0 ? 180.0f : 0.0f};
    case Scene::Change:
        return {mAim.target + glm::vec3(0, 1.2f, 0), 11, farLens, 9, mPoint.z < 0 ? 180.0f : 0.0f};
    case Scene::Afar:
        return {{0, 0, 0}, 110, nearLens, 22, 90 * mUp + 20};
    case Scene::Play:
    case Scene::KickOff:
        break;
    }
    View play = GetPlayView(), whole = GetWholeView();
    auto mix = [&](auto View::*value) { return glm::mix(play.*value, whole.*value, mStaticShare); };
    return {mix(&View::target), mix(&View::width), play.lens, mix(&View::pitch), mix(&View::yaw)};
}

// Half of what is seen at a distance of one, to the right and up.
glm::vec2 MatchCamera::GetLens(const View& inView) const {
    constexpr float leastHeight = 20; // degrees
    float width = std::tan(glm::radians(inView.lens / 2));
    float height = std::max(width * mSize.y / mSize.x, std::tan(glm::radians(leastHeight / 2)));
    return {height * mSize.x / mSize.y, height};
}

float MatchCamera::GetUnitAt(float inDistance) const {
    return 2 * inDistance * std::tan(glm::radians(camera->fieldOfView / 2)) / mSize.y;
}

// How far the camera has to move to keep the ball clear of the picture's edge. Not used for penalties, before
// which the ball may lie anywhere. At the touchline there is room for the footballer who throws it in, some
// steps behind; at the bottom of the picture, for the one who has it, above the button. A high ball may leave
// the picture, since the receiver waits on the ground.
glm::vec2 MatchCamera::FindWayBesides(const View& inView, glm::vec2 inLens, float inDistance) const {
    constexpr float highest = 3, top = 0.62f, bottom = lowestBall; // metres; shares of half the picture
    constexpr glm::vec2 innerForReceiver(0.8f, 0.75f);
    glm::vec2 inner(0.74f, (top + bottom) / 2);
    if (IsUpright()) {
        float atLine = glm::smoothstep(0.85f, 1.0f, std::abs(mBall.z) / (pitchSize.y / 2));
        inner.x += glm::mix(-0.3f * atLine, 0.1f, GetCornerShare());
    }
    glm::quat turn = glm::inverse(camera->GetObject().GetTransform().rotation);
    struct Range {
        glm::vec2 least{-1000}, most{1000};
    };
    auto findRange = [&](glm::vec3 place, glm::vec2 middle, glm::vec2 reach) {
        place = turn * (place - inView.target) + glm::vec3(0, 0, inDistance);
        if (place.z <= 0) return Range();
        glm::vec2 half = inLens * place.z;
        middle -= camera->lensShift * 2.0f;
        return Range{glm::vec2(place) - half * (middle + reach), glm::vec2(place) - half * (middle - reach)};
    };
    glm::vec3 ball(mBall.x, std::min(mBall.y, highest), mBall.z);
    Range forBall = findRange(ball, glm::vec2(0, (top - bottom) / 2), inner);
    Range forReceiver = findRange(ball * glm::vec3(1, 0, 1) + mReach, glm::vec2(0), innerForReceiver);
    glm::vec2 least = glm::max(forBall.least, forReceiver.least),
              most = glm::min(forBall.most, forReceiver.most);
    // If there is no room for both, ball and receiver are equally close to the edge, but the ball stays
    // inside.
    glm::vec2 middle = (least + most) / 2.0f;
    glm::vec2 way = glm::clamp(glm::vec2(0), glm::min(least, middle), glm::max(most, middle));
    Range edge = findRange(ball, glm::vec2(0), glm::vec2(0.86f));
    return glm::clamp(way, edge.least, edge.most);
}

void MatchCamera::LateStep() {
    float seconds = Clock::UnscaledFrameSeconds();
    FollowTouch(seconds);
    float straightened = mAside * Approach(seconds, 0.25f);
    mAside -= straightened;
    mYaw += mYawSpeed * seconds - straightened;
    mTilt += mPitchSpeed * seconds;
    mYawSpeed *= std::max(0.0f, 1 - seconds * yawDamping);
    mPitchSpeed *= std::max(0.0f, 1 - seconds * pitchDamping);
    if (!mIsStatic && std::abs(mYawSpeed) < mMinYawSpeed) mYawSpeed = std::copysign(mMinYawSpeed, mYawSpeed);
    mStaticShare += ((mIsStatic ? 1.0f : 0.0f) - mStaticShare) * Approach(seconds, 0.25f);
    if (mSize.x <= 0 || mSize.y <= 0) return;

    FollowPlay(seconds);
    View view = GetView();
    if (IsInPlay()) {
        float pitch = GetPlayView().pitch;
        mTilt = glm::clamp(mTilt, minPitch - pitch, maxPitch - pitch);
        view.pitch += mTilt * (1 - mStaticShare); // or a goal would be out of sight
    }
    if (mShake > 0) {
        float strength = mShake / shakeSeconds;
        view.pitch += 0.35f * strength * std::sin(mShake * 41);
        view.target.x += 0.5f * strength * std::sin(mShake * 33);
        mShake -= seconds;
    }
    glm::vec2 lens = GetLens(view);
    camera->fieldOfView = glm::degrees(2 * std::atan(lens.y));
    float distance = view.width / 2 / std::tan(glm::radians(view.lens / 2));
    Transform& place = camera->GetObject().GetTransform();
    place.SetAngles({view.pitch, view.yaw, 0});

    glm::vec2 besides(0);
    if (mScene != Scene::Penalty && mScene != Scene::Afar) besides = FindWayBesides(view, lens, distance);
    mBesidesAim = glm::mix(mBesidesAim, besides, Approach(seconds, 0.1f));
    mBesides = glm::mix(mBesides, mBesidesAim, Approach(seconds, 0.1f));
    glm::vec2 way = mBesides * GetFreedom();
    // For somebody who is too close it steps back; otherwise it would sink to the ground.
    float back = std::min(0.0f, way.y) / (std::sin(glm::radians(view.pitch)) + lens.y * lowestBall);
    way.y = std::max(0.0f, way.y);
    glm::vec3 ahead = place.rotation * glm::vec3(0, 0, 1);
    place.position = view.target + place.rotation * glm::vec3(way, -distance) +
                     glm::normalize(glm::vec3(ahead.x, 0, ahead.z)) * back;
    // After a cut another stand is in the way.
    if (auto* stadium = GetObject().FindAbove<StadiumScene>(); stadium && camera->IsEnabled()) {
        stadium->stadiumController->ClearSight(place.WorldPosition());
        stadium->staff->ClearSight(place.WorldPosition(), mScene == Scene::Joy);
    }
}
