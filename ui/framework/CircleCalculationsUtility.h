#pragma once
// Circles that move over time, and the area that a chord cuts off a circle.

#include "platform/scene/Component.h"

#include <array>
#include <glm/vec2.hpp>
#include <glm/vec3.hpp>

class CircleCalculationsUtility : public Component {
public:
    COMPONENT(CircleCalculationsUtility, Component)

    struct Circle {
        glm::vec2 center{0};
        float radius = 1;
        glm::vec3 Position() const { return {center.x, 0, center.y}; }
    };
    static std::array<Circle, 2> circles;

    // The area beyond a chord at this distance from the centre.
    static float GetLensArea(float inRadius, float inDistance);

protected:
    void Step() override;
};
