#include "ui/club/kitscene/KitCamera.h"

#include "platform/draw/Camera.h"
#include "platform/scene/Transform.h"
#include "ui/club/kitscene/KitScene.h"

#include <glm/common.hpp>
#include <glm/matrix.hpp>

COMPONENT_TYPE(KitCamera)

void KitCamera::ApplyPreset(const KitCameraPreset& inPreset) {
    currentRotation = inPreset.rotation;
    currentHeight = inPreset.height;
    currentDistance = inPreset.distance;
}

void KitCamera::SetTarget(KitTarget inTarget) {
    const KitProperties* part = nullptr;
    if (scene && scene->shirt) {
        if (inTarget == KitTarget::Shirt) part = scene->shirt.Find();
        if (inTarget == KitTarget::Shorts) part = scene->shorts.Find();
        if (inTarget == KitTarget::Socks) part = scene->socks.Find();
    }
    targetTransform = part ? Ref<Object>(part->GetObject()) : centerTarget;
}

void KitCamera::Step() {
    if (!targetTransform) return;
    Transform& camera = GetObject().GetTransform();
    camera.SetAngles({0, currentRotation, 0});
    glm::vec3 target = targetTransform->GetTransform().WorldPosition(), forward = camera.Forward();
    camera.SetWorldPosition(
        {target.x - forward.x * currentDistance, currentHeight, target.z - forward.z * currentDistance});
}

std::optional<glm::vec3> KitCamera::FindIntersection(glm::vec2 inPoint) const {
    if (!kitCamera) return std::nullopt;
    glm::ivec4 part = kitCamera->PartInPixels();
    glm::vec2 place = (inPoint - glm::vec2(part.x, part.y)) / glm::vec2(part.z, part.w) * 2.0f - 1.0f;
    glm::mat4 toWorld = glm::inverse(kitCamera->ProjectionMatrix() * kitCamera->ViewMatrix());
    auto at = [&](float inDepth) {
        glm::vec4 point = toWorld * glm::vec4(place, inDepth, 1);
        return glm::vec3(point) / point.w;
    };
    glm::vec3 near = at(-1), way = at(1) - near;
    if (way.z == 0 || -near.z / way.z < 0) return std::nullopt;
    return near + way * (-near.z / way.z);
}

void KitCamera::OnDragStart(glm::vec2 inPoint) {
    mLastIntersection = FindIntersection(inPoint).value_or(mLastIntersection);
}

void KitCamera::OnDrag(glm::vec2 inPoint, glm::vec2 inDelta) {
    glm::vec3 point = FindIntersection(inPoint).value_or(mLastIntersection);
    currentRotation += inDelta.x * rotationSpeed;
    float near = 1 - (currentDistance - minDistance) / (maxDistance - minDistance);
    currentHeight =
        glm::clamp(currentHeight + mLastIntersection.y - point.y, minHeight * near, maxHeight * near);
}

void KitCamera::OnPinch(float inMagnitude) {
    currentDistance = glm::clamp(currentDistance + inMagnitude * zoomSpeed, minDistance, maxDistance);
}
