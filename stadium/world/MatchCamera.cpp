#include "stadium/world/MatchCamera.h"

#include "platform/base/Clock.h"
#include "platform/base/Preferences.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Interface.h"
#include "stadium/PitchDrawing.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>
#include <tuple>

COMPONENT_TYPE(MatchCamera)

namespace {

constexpr float shakeSeconds = 1.5f;

// A share of the way that doesn't depend on how many pictures it takes.
float Approach(float inSeconds, float inTime) { return 1 - std::exp(-inSeconds / inTime); }

}

void MatchCamera::Enabled() {
    RefreshMinYawSpeed();
    ResetPosition();
}

void MatchCamera::ResetPosition() {
    mPitch = startingPitch;
    mYaw = startingYaw;
    mZoom = 1;
    mYawSpeed = mPitchSpeed = mShake = 0;
    mTarget = mPoint;
}

void MatchCamera::SetShape(glm::vec2 inSize) {
    constexpr float leastHeight = 20, leastWidth = 23.5f; // degrees
    if (inSize.x <= 0 || inSize.y <= 0) return;
    float half = std::tan(glm::radians(leastWidth / 2)) * inSize.y / inSize.x;
    camera->fieldOfView = std::max(leastHeight, glm::degrees(2 * std::atan(half)));
}

void MatchCamera::RefreshMinYawSpeed() {
    mMinYawSpeed = Preferences::GetInt(autoRotationKey) == 1 ? minYawSpeed : 0;
}

void MatchCamera::ToggleStaticCamera(bool inValue) {
    mIsStatic = inValue;
    if (!inValue) mZoom = 1;
}

void MatchCamera::Shake() {
    if (mShake <= 0) mShake = shakeSeconds;
}

void MatchCamera::ShowScene(Scene inScene) {
    if (std::exchange(mScene, inScene) == inScene) return;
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
        return;
    }
    if (!pointers.IsHeld(0) || pointers.IsOverInterface(0) || inSeconds <= 0) return;
    constexpr float degreesAcross = 180;
    glm::vec2 way = pointers.Movement(0) * (degreesAcross / width / inSeconds);
    mYawSpeed = way.x;
    mPitchSpeed = -way.y / 2;
}

void MatchCamera::LateStep() {
    float seconds = Clock::UnscaledFrameSeconds();
    FollowTouch(seconds);
    mYaw += mYawSpeed * seconds;
    mPitch = glm::clamp(mPitch + mPitchSpeed * seconds, minPitch, maxPitch);
    mYawSpeed *= std::max(0.0f, 1 - seconds * yawDamping);
    mPitchSpeed *= std::max(0.0f, 1 - seconds * pitchDamping);
    if (mMinYawSpeed > 0 && std::abs(mYawSpeed) < mMinYawSpeed)
        mYawSpeed = std::copysign(mMinYawSpeed, mYawSpeed);

    // It runs after the play as somebody does who turns his head, and leaves out what lies behind the lines.
    glm::vec3 point = mPoint;
    point.x = glm::clamp(point.x, -pitchSize.x * 0.4f, pitchSize.x * 0.4f);
    point.z = glm::clamp(point.z, -pitchSize.y * 0.3f, pitchSize.y * 0.36f) * 0.8f;
    point.y = 0;
    mTarget = std::exchange(mHasCut, false) ? point : glm::mix(mTarget, point, Approach(seconds, 0.55f));
    mStaticShare += ((mIsStatic ? 1.0f : 0.0f) - mStaticShare) * Approach(seconds, 0.25f);

    glm::vec3 target = glm::mix(mTarget, glm::vec3(0, 0, 1), mStaticShare);
    float distance = glm::mix(startingDistance * mZoom, staticDistance, mStaticShare);
    float pitch = glm::mix(mPitch, std::max(mPitch, staticPitch), mStaticShare), yaw = mYaw;
    if (mScene == Scene::Replay) {
        target = mTarget;
        std::tie(distance, pitch, yaw) = std::tuple(44.0f, 14.0f, mSide * 48);
    } else if (mScene == Scene::Penalty) {
        constexpr float beforeGoal = 5.5f;
        float side = mPoint.x < 0 ? -1.0f : 1.0f;
        target = {side * (pitchSize.x / 2 - beforeGoal), 0, 0};
        std::tie(distance, pitch, yaw) = std::tuple(34.0f, 15.0f, side * 90);
    }
    if (mShake > 0) {
        float strength = mShake / shakeSeconds;
        pitch += 0.35f * strength * std::sin(mShake * 41);
        target.x += 0.5f * strength * std::sin(mShake * 33);
        mShake -= seconds;
    }
    Transform& place = camera->GetObject().GetTransform();
    place.SetAngles({pitch, yaw, 0});
    place.position = target - place.rotation * glm::vec3(0, 0, distance);
}
