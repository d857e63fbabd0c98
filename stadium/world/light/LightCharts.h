#pragma once
// A model's faces laid out flat beside each other in a square of baked light: the corners of a face lie in
// the middle of a texel, so that none takes light from its neighbours.

#include "platform/draw/Mesh.h"

struct LightCharts {
    // A face, or the smallest rectangle around it
    struct Chart {
        glm::vec3 corner, across, up; // metres, from the middle of its first texel to that of its last
        glm::vec3 normal;
        int x, y, width, height; // texels
    };

    LightCharts(const Mesh& inModel, int inSide);

    std::vector<Chart> charts;
    std::vector<glm::vec2> places;                // of each vertex, in texels from the middle of the first
    static float GetSurface(const Mesh& inModel); // square metres
};
