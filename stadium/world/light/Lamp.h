#pragma once
// A lamp whose light is baked.

#include <glm/vec3.hpp>

struct Lamp {
    static constexpr float allAround = 360;

    glm::vec3 place;
    glm::vec3 forward{0, -1, 0};
    float angle = allAround; // of its cone, degrees
};
