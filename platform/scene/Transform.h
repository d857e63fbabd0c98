#pragma once
// The place of an object in the 3D world, relative to its parent. World values are calculated when they are
// read, from the parents' current places. Flat elements have rectangles instead.

#include <glm/gtc/quaternion.hpp>
#include <glm/mat4x4.hpp>
#include <glm/vec3.hpp>

class Object;

class Transform {
public:
    explicit Transform(Object& inObject) : mObject(inObject) {}

    glm::vec3 position{0};
    glm::quat rotation{1, 0, 0, 0};
    glm::vec3 scale{1};

    void SetLocal(const Transform& inOther) {
        position = inOther.position;
        rotation = inOther.rotation;
        scale = inOther.scale;
    }
    // Degrees about x (positive looks down), y (clockwise seen from above) and z; turned about z first, y
    // last.
    void SetAngles(glm::vec3 inDegrees);

    glm::mat4 LocalMatrix() const;
    glm::mat4 WorldMatrix() const;
    static glm::mat4 WorldMatrix(const Object& inObject); // also of one without a transform
    glm::vec3 WorldPosition() const { return WorldMatrix()[3]; }
    glm::quat WorldRotation() const;
    void SetWorldPosition(glm::vec3 inPosition);
    void SetWorldRotation(glm::quat inRotation);
    void LookAt(glm::vec3 inPoint); // upright

    glm::vec3 Right() const { return WorldRotation() * glm::vec3(1, 0, 0); }
    glm::vec3 Up() const { return WorldRotation() * glm::vec3(0, 1, 0); }
    glm::vec3 Forward() const { return WorldRotation() * glm::vec3(0, 0, 1); }

private:
    const Transform* Above() const; // of the nearest parent that has one

    Object& mObject;
};
