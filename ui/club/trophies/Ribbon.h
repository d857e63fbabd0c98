#pragma once

#include "platform/base/Fields.h"
#include "platform/scene/Object.h"

#include <glm/gtc/quaternion.hpp>
#include <glm/vec3.hpp>

// A chain of joints that hangs from its first one and sways.
class RibbonInstance {
public:
    RibbonInstance(std::vector<Ref<Object>> inJoints, std::vector<float> inWeights, Object& inParent,
                   glm::vec3 inWind, glm::vec3 inGravity); // starts as if it had hung there for a while
    void Update(glm::vec3 inWind, glm::vec3 inGravity);
    const std::vector<glm::vec3>& GetPositions() const { return mPositions; }

private:
    void Simulate(glm::vec3 inWind, glm::vec3 inGravity);
    void Show() const;

    std::vector<Ref<Object>> joints;
    std::vector<float> weights;
    std::vector<float> mLengths; // from each joint to the next
    std::vector<glm::vec3> mPositions;
    std::vector<glm::quat> mRotations;
};

// On the object that holds the joints: they hang by themselves. A chain has two at least.
class Ribbon : public Component {
public:
    COMPONENT(Ribbon, Component, gravityAmount, windStrength, jointsA, weights, windDirection)

    float gravityAmount = 1;
    float windStrength = 10;
    std::vector<Ref<Object>> jointsA; // from the fixed end
    std::vector<float> weights;       // each joint's share of the wind; all 1 if any is missing
    Ref<Object> windDirection;        // along its z axis

protected:
    void Started() override;
    void Step() override;

private:
    glm::vec3 GetWind(float inSeconds) const;

    std::optional<RibbonInstance> mRibbonInstance;
};
