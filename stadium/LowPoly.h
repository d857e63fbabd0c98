#pragma once
// What the world's models are built of: flat faces in a few colours.

#include "platform/draw/Mesh.h"

namespace LowPoly {

constexpr Colour32 Rgb(uint32_t inRgb) {
    return 0xFF000000 | (inRgb & 0xFF) << 16 | (inRgb & 0xFF00) | inRgb >> 16;
}
constexpr Colour32 concrete = Rgb(0xEFE2C8), wall = Rgb(0xE6DAC1), paving = Rgb(0xE2D4B5),
                   road = Rgb(0x978A72), steel = Rgb(0x5B6A66), white = Rgb(0xF7F1E4), trunk = Rgb(0x8D7B5E);

// Orders the corners so that the face is visible from the side to which `inOutwards` points.
void AddFace(Mesh& outMesh, std::vector<glm::vec3> inCorners, glm::vec3 inOutwards, Colour32 inColour);
// A box without its underside.
void AddBlock(Mesh& outMesh, glm::vec3 inLow, glm::vec3 inHigh, Colour32 inColour);
// An upright column with `inSides` sides; a radius of 0 makes a tip.
void AddColumn(Mesh& outMesh, glm::vec3 inFoot, float inHeight, float inRadius, float inTopRadius,
               int inSides, Colour32 inColour);

// The matrix of a piece at this point, turned clockwise as seen from above.
glm::mat4 Place(glm::vec3 inPoint, float inDegrees = 0, float inScale = 1);

}
