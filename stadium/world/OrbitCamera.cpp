/*
 * Moves a camera around a target point, with one source of motion a frame: a finger comes first,
 * then a glide, then the steady turn. Each of them changes mPose, and Apply puts it on the
 * camera's transform together with the zoom, which is kept apart. Frames without motion leave the
 * transform alone.
 */
#include "stadium/world/OrbitCamera.h"

#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Transform.h"
#include "platform/ui/Interface.h"

#include <glm/common.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(OrbitCamera)

namespace {

constexpr float glideSeconds = 1.5f;
constexpr float leastPitch = 12, mostPitch = 75, leastZoom = 0.55f;
constexpr float degreesAcross = 180; // for a finger's way over the whole width

// The result lies between -180 and 180: from 350 to 10 it is 20, not -340.
float ShortestTurn(float inFrom, float inTo) { return std::remainder(inTo - inFrom, 360.0f); }

}

void OrbitCamera::Pose::Place(Transform& outCamera) const {
    outCamera.SetAngles({pitch, yaw, 0});
    // Backs away from the target along the line of sight, which needs the rotation set just
    // before.
    outCamera.position = target - outCamera.rotation * glm::vec3(0, 0, distance);
}

void OrbitCamera::JumpTo(const Pose& inPose) {
    mPose = mFrom = mGoal = inPose;
    mCameraTransitionValue = AnimatedFloat(1);
    mZoom = 1;
    Apply();
}

void OrbitCamera::GlideTo(const Pose& inPose) {
    // Once a finger has moved the pose away from the goal, the same goal starts a new glide.
    if (inPose == mGoal && (IsGliding() || inPose == mPose)) return;
    mFrom = mPose;
    // The zoom becomes part of the distance, so that the picture doesn't jump: 300 at a zoom of
    // 0.8 starts as 240 at 1.
    mFrom.distance *= mZoom;
    mZoom = 1;
    mGoal = inPose;
    mGoal.yaw = mFrom.yaw + ShortestTurn(mFrom.yaw, inPose.yaw);
    mCameraTransitionValue.SetValue(0, 1, AnimatedFloat::Animation::Animate, 0, glideSeconds,
                                    AnimatedFloat::Easing::OutExp);
}

void OrbitCamera::Step() {
    bool hasMoved = FollowTouch() || Glide();
    if (!hasMoved && turnSpeed != 0) {
        // Around the middle of the pitch, which stays where it is in the picture.
        float turn = turnSpeed * Clock::FrameSeconds();
        mPose.yaw += turn;
        mPose.target = glm::angleAxis(glm::radians(turn), glm::vec3(0, 1, 0)) * mPose.target;
        hasMoved = true;
    }
    // A camera that stands still frees the memory that smooth edges take.
    camera->isStill = !hasMoved;
    camera->samples = camera->isStill || isSmoothInMotion ? 4 : 0;
    if (hasMoved) Apply();
}

bool OrbitCamera::Glide() {
    // Asked before the update, so that the frame in which the animation ends still sets the pose.
    if (!IsGliding()) return false;
    mCameraTransitionValue.Update();
    float way = mCameraTransitionValue.Value01();
    mPose = {glm::mix(mFrom.target, mGoal.target, way), glm::mix(mFrom.yaw, mGoal.yaw, way),
             glm::mix(mFrom.pitch, mGoal.pitch, way), glm::mix(mFrom.distance, mGoal.distance, way)};
    return true;
}

bool OrbitCamera::FollowTouch() {
    const Interface* interface = Interface::Find();
    const Screen* screen = Screen::Find();
    if (!allowsTouch || !interface || !screen) return false;
    const Pointers& pointers = interface->GetPointers();
    if (float pinch = pointers.Pinch(); pinch != 0) {
        mZoom =
            glm::clamp(mZoom * (1 - pinch / static_cast<float>(screen->Width())), leastZoom, maxZoomScale);
        return true;
    }
    if (!pointers.IsHeld(0) || pointers.IsOverInterface(0)) return false;
    glm::vec2 way = pointers.Movement(0) * (degreesAcross / static_cast<float>(screen->Width()));
    if (way == glm::vec2(0)) return false;
    // Otherwise the next Glide would pull the pose back onto its path.
    mCameraTransitionValue.FinishAnimation();
    mPose.yaw += way.x;
    // Up and down count half: a tenth of the screen's width turns the yaw by 18 degrees but the
    // pitch by 9.
    mPose.pitch = glm::clamp(mPose.pitch - way.y / 2, leastPitch, mostPitch);
    return true;
}

void OrbitCamera::Disabled() {
    Camera* own = camera.Find();
    if (!own) return;
    own->isStill = true;
    own->samples = 4;
}

void OrbitCamera::Apply() {
    // A copy, since zooming mPose itself would add up from frame to frame.
    Pose zoomed = mPose;
    zoomed.distance *= mZoom;
    zoomed.Place(camera->GetObject().GetTransform());
}
