/*
 * Keeps the camera at a rotation, height and distance around a target. The current values are the
 * goal, and mWayLeft is what a glide still lacks, so the pose on screen is their sum; Step shrinks
 * the rest and then places the camera. The start of a drag, a pinch and a new glide first add the
 * rest to the current values, so that they begin from what is seen.
 */
#include "ui/club/kitscene/KitCamera.h"

#include "platform/base/Clock.h"
#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "ui/club/kitscene/KitScene.h"

#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/matrix.hpp>

COMPONENT_TYPE(KitCamera)

void KitCamera::ApplyPreset(const KitCameraPreset& inPreset) {
    currentRotation = inPreset.rotation;
    currentHeight = inPreset.height;
    currentDistance = inPreset.distance;
    mWayLeft = glm::vec3(0);
}

void KitCamera::GlideTo(const KitCameraPreset& inPreset) {
    StopHere();
    glm::vec3 from(currentRotation, currentHeight, currentDistance);
    ApplyPreset(inPreset);
    mWayLeft = from - glm::vec3(currentRotation, currentHeight, currentDistance);
    // The shorter way round: from 350 to 10 degrees leaves -20 instead of 340.
    mWayLeft.x = std::remainder(mWayLeft.x, 360.0f);
}

void KitCamera::Glide() {
    constexpr float perSecond = 5, nothing = 0.001f;
    // This makes the speed independent of the frame rate: after 0.2 seconds about 37% of the way
    // is left.
    mWayLeft *= std::exp(-perSecond * Clock::FrameSeconds());
    // Decay alone would take long to reach 0, and the camera counts as still only when its place
    // stays exactly the same.
    if (glm::length(mWayLeft) < nothing) mWayLeft = glm::vec3(0);
}

// Ends a glide where it is, for a finger that takes over.
void KitCamera::StopHere() {
    currentRotation += mWayLeft.x;
    currentHeight += mWayLeft.y;
    currentDistance += mWayLeft.z;
    mWayLeft = glm::vec3(0);
}

void KitCamera::SetTarget(KitTarget inTarget) {
    const KitProperties* part = nullptr;
    if (scene && scene->shirt) {
        if (inTarget == KitTarget::Shirt) part = scene->shirt.Find();
        if (inTarget == KitTarget::Shorts) part = scene->shorts.Find();
        if (inTarget == KitTarget::Socks) part = scene->socks.Find();
    }
    targetTransform = part ? part->GetObject() : *centerTarget;
}

void KitCamera::Refresh() { kitCamera->Refresh(); }

void KitCamera::Step() {
    if (!targetTransform) SetTarget(KitTarget::FullView);
    Transform& camera = GetObject().GetTransform();
    Glide();
    float rotation = currentRotation + mWayLeft.x, distance = currentDistance + mWayLeft.z;
    camera.SetAngles({0, rotation, 0});
    glm::vec3 target = targetTransform->GetTransform().WorldPosition(), forward = camera.Forward();
    // Only x and z come from the target; the height is the camera's own.
    glm::vec3 place(target.x - forward.x * distance, currentHeight + mWayLeft.y,
                    target.z - forward.z * distance);
    // While it doesn't move, the camera frees the memory that smooth edges take.
    kitCamera->isStill = place == mPlace;
    mPlace = place;
    camera.SetWorldPosition(place);
    if (surroundings) surroundings->GetTransform().SetAngles({0, rotation, 0});
}

std::optional<glm::vec3> KitCamera::FindIntersection(glm::vec2 inPoint) const {
    glm::ivec4 part = kitCamera->PartInPixels();
    // Pixels become -1 to 1: in a part that starts at 100 and is 400 wide, 300 gives 0.
    glm::vec2 place = (inPoint - glm::vec2(part.x, part.y)) / glm::vec2(part.z, part.w) * 2.0f - 1.0f;
    glm::mat4 toWorld = glm::inverse(kitCamera->ProjectionMatrix() * kitCamera->ViewMatrix());
    auto at = [&](float inDepth) {
        glm::vec4 point = toWorld * glm::vec4(place, inDepth, 1);
        return glm::vec3(point) / point.w;
    };
    glm::vec3 near = at(-1), way = at(1) - near;
    // A line parallel to the plane z = 0 never meets it, and a negative share lies behind the near
    // end.
    if (way.z == 0 || -near.z / way.z < 0) return std::nullopt;
    return near + way * (-near.z / way.z);
}

void KitCamera::OnDragStart(glm::vec2 inPoint) {
    StopHere();
    mLastIntersection = FindIntersection(inPoint).value_or(mLastIntersection);
}

void KitCamera::OnDrag(glm::vec2 inPoint, glm::vec2 inDelta) {
    glm::vec3 point = FindIntersection(inPoint).value_or(mLastIntersection);
    currentRotation += inDelta.x * rotationSpeed;
    // 1 at the smallest distance and 0 at the largest: with the defaults, 5.05 gives 0.5 and
    // heights from 0 to 1.
    float near = 1 - (currentDistance - minDistance) / (maxDistance - minDistance);
    // The height changes by what brings the point from the drag's start back under the finger.
    currentHeight =
        glm::clamp(currentHeight + mLastIntersection.y - point.y, minHeight * near, maxHeight * near);
}

void KitCamera::OnPinch(float inMagnitude) {
    StopHere();
    currentDistance = glm::clamp(currentDistance + inMagnitude * zoomSpeed, minDistance, maxDistance);
}
