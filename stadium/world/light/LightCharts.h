#pragma once
// A model's faces laid out flat beside each other in a square of baked light: the corners of a face lie in
// the middle of a texel, so that none takes light from its neighbours. Where a pixel of the screen is only
// partly covered, graphics cards look a little beyond the edge: the larger faces, on which that would be seen
// as a line, are baked with a margin.

#include "platform/draw/Mesh.h"
#include "stadium/world/light/LightmapUVPacker.h"

struct LightCharts {
    // A face, or the smallest rectangle around it
    struct Chart {
        glm::vec3 corner, across, up; // metres, from the middle of its first texel to that of its last
        glm::vec3 normal;
        int x, y, width, height; // texels
        int margin;              // further ones around them
    };

    LightCharts(const Mesh& inModel, int inSide);

    // Adds what RuntimeLightmapper draws there: the charts of a model that stands at this place in the world.
    void AddTo(Mesh& outCharts, const glm::mat4& inPlace, const LightmapUVPacker::Square& inSquare,
               int inTexels) const;

    std::vector<Chart> charts;                    // empty if there are more faces than texels
    std::vector<glm::vec2> places;                // of each vertex, in texels from the middle of the first
    static float GetSurface(const Mesh& inModel); // square metres
};
