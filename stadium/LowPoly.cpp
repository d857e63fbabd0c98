/*
 * Builds meshes from flat faces of one colour each. A face shows on the side from which its
 * corners run anticlockwise, so AddFace tests that order against a direction, while AddBlock
 * spells it out. AddColumn sends its sides and its lid through AddFace.
 */
#include "stadium/LowPoly.h"

#include <algorithm>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <numbers>

void LowPoly::AddFace(Mesh& outMesh, std::vector<glm::vec3> inCorners, glm::vec3 inOutwards,
                      Colour32 inColour) {
    // Only the first three corners decide, so they must not lie on one line.
    glm::vec3 normal = glm::cross(inCorners[1] - inCorners[0], inCorners[2] - inCorners[0]);
    if (glm::dot(normal, inOutwards) < 0) std::reverse(inCorners.begin(), inCorners.end());
    outMesh.AddFace(inCorners, inColour);
}

void LowPoly::AddBlock(Mesh& outMesh, glm::vec3 inLow, glm::vec3 inHigh, Colour32 inColour) {
    // Each coordinate of `inLow` must be below that of `inHigh`, or faces turn inside out.
    glm::vec3 a = inLow, b = inHigh;
    outMesh.AddFace({{a.x, b.y, a.z}, {a.x, b.y, b.z}, {b.x, b.y, b.z}, {b.x, b.y, a.z}}, inColour);
    outMesh.AddFace({{a.x, a.y, a.z}, {a.x, b.y, a.z}, {b.x, b.y, a.z}, {b.x, a.y, a.z}}, inColour);
    outMesh.AddFace({{b.x, a.y, b.z}, {b.x, b.y, b.z}, {a.x, b.y, b.z}, {a.x, a.y, b.z}}, inColour);
    outMesh.AddFace({{a.x, a.y, b.z}, {a.x, b.y, b.z}, {a.x, b.y, a.z}, {a.x, a.y, a.z}}, inColour);
    outMesh.AddFace({{b.x, a.y, a.z}, {b.x, b.y, a.z}, {b.x, b.y, b.z}, {b.x, a.y, b.z}}, inColour);
}

void LowPoly::AddColumn(Mesh& outMesh, glm::vec3 inFoot, float inHeight, float inRadius, float inTopRadius,
                        int inSides, Colour32 inColour) {
    auto corner = [&](int inSide, float inAway, float inUp) {
        float angle =
            2 * std::numbers::pi_v<float> * static_cast<float>(inSide) / static_cast<float>(inSides);
        return inFoot + glm::vec3(std::cos(angle) * inAway, inUp, std::sin(angle) * inAway);
    };
    std::vector<glm::vec3> top;
    for (int side = 0; side < inSides; side++) {
        glm::vec3 a = corner(side, inRadius, 0), b = corner(side + 1, inRadius, 0);
        // Twice the way from the axis to the middle of the side: 4 sides of radius 1 begin with
        // (1, 0, 0) + (0, 0, 1) = (1, 0, 1).
        glm::vec3 outwards = a + b - 2.0f * inFoot;
        std::vector<glm::vec3> face{a, b, corner(side + 1, inTopRadius, inHeight)};
        // At a tip both upper corners would coincide, so the side stays a triangle and there is no
        // lid.
        if (inTopRadius > 0) face.push_back(corner(side, inTopRadius, inHeight));
        AddFace(outMesh, std::move(face), outwards, inColour);
        top.push_back(corner(side, inTopRadius, inHeight));
    }
    if (inTopRadius > 0) AddFace(outMesh, std::move(top), {0, 1, 0}, inColour);
}

glm::mat4 LowPoly::Place(glm::vec3 inPoint, float inDegrees, float inScale) {
    // A vertex is scaled first, then turned, then moved, so `inPoint` itself is neither scaled nor
    // turned.
    glm::mat4 place = glm::translate(glm::mat4(1), inPoint);
    return glm::scale(glm::rotate(place, glm::radians(inDegrees), glm::vec3(0, 1, 0)), glm::vec3(inScale));
}
