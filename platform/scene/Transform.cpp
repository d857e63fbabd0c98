/*
 * Turns an object's local position, rotation and scale into world values and back. Nothing is
 * cached: a read climbs to the nearest ancestor that has a transform and recurses from there, so a
 * change to a parent shows in the next read. The world setters go the other way and store the
 * local value that yields the wanted one under the present parents.
 */
#include "platform/scene/Transform.h"

#include "platform/scene/Object.h"

#include <glm/ext/matrix_transform.hpp>

namespace {

// Begins with the object itself, so a caller that wants its ancestors alone passes the parent.
// Null in, or no transform up to the top, gives null.
const Transform* Nearest(const Object* inObject) {
    while (inObject && !inObject->FindTransform())
        inObject = inObject->Parent();
    return inObject ? inObject->FindTransform() : nullptr;
}

}

void Transform::SetAngles(glm::vec3 inDegrees) {
    glm::vec3 angles = glm::radians(inDegrees);
    rotation = glm::angleAxis(angles.y, glm::vec3(0, 1, 0)) * glm::angleAxis(angles.x, glm::vec3(1, 0, 0)) *
               glm::angleAxis(angles.z, glm::vec3(0, 0, 1));
}

glm::mat4 Transform::LocalMatrix() const {
    return glm::scale(glm::translate(glm::mat4(1), position) * glm::mat4_cast(rotation), scale);
}

const Transform* Transform::Above() const { return Nearest(mObject.Parent()); }

glm::mat4 Transform::WorldMatrix(const Object& inObject) {
    const Transform* nearest = Nearest(&inObject);
    return nearest ? nearest->WorldMatrix() : glm::mat4(1);
}

glm::mat4 Transform::WorldMatrix() const {
    const Transform* above = Above();
    return above ? above->WorldMatrix() * LocalMatrix() : LocalMatrix();
}

glm::quat Transform::WorldRotation() const {
    const Transform* above = Above();
    return above ? above->WorldRotation() * rotation : rotation;
}

void Transform::SetWorldPosition(glm::vec3 inPosition) {
    const Transform* above = Above();
    // The inverse exists only if no scale above is 0.
    position = above ? glm::vec3(glm::inverse(above->WorldMatrix()) * glm::vec4(inPosition, 1)) : inPosition;
}

void Transform::SetWorldRotation(glm::quat inRotation) {
    const Transform* above = Above();
    rotation = above ? glm::inverse(above->WorldRotation()) * inRotation : inRotation;
}

void Transform::LookAt(glm::vec3 inPoint) {
    glm::vec3 way = inPoint - WorldPosition();
    // A point at the object's own position gives no direction, and normalizing it would divide by
    // zero; the rotation then stays as it is.
    if (glm::dot(way, way) > 0) SetWorldRotation(glm::quatLookAt(glm::normalize(way), glm::vec3(0, 1, 0)));
}
