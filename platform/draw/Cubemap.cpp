/*
 * Converts between directions and pixels of a cube's six faces. GetWay gives the direction through
 * the centre of a pixel and Find the pixel for a direction, so both depend on the same table of
 * faces and on rows that run downwards. GetShown takes square roots, which undoes ToLight.
 */
#include "platform/draw/Cubemap.h"

#include "platform/base/Colour.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/geometric.hpp>

// Find relies on this order: the negative x, y and z sides, then the positive ones, three places
// further on.
constexpr std::array<Cubemap::Face, Cubemap::faceCount> Cubemap::faces = {{
    {{-1, 0, 0}, {0, 1, 0}, {0, 0, 1}},
    {{0, -1, 0}, {0, 0, 1}, {1, 0, 0}},
    {{0, 0, -1}, {0, 1, 0}, {-1, 0, 0}},
    {{1, 0, 0}, {0, 1, 0}, {0, 0, -1}},
    {{0, 1, 0}, {0, 0, -1}, {1, 0, 0}},
    {{0, 0, 1}, {0, 1, 0}, {1, 0, 0}},
}};

glm::vec3 Cubemap::GetWay(const Face& inFace, int inSize, int inColumn, int inRow) {
    auto along = [=](int inPixel) {
        // With a size of 4, pixels 0 to 3 lie at -0.75, -0.25, 0.25 and 0.75.
        return static_cast<float>(2 * inPixel + 1) / static_cast<float>(inSize) - 1;
    };
    return glm::normalize(inFace.forward + inFace.right * along(inColumn) - inFace.up * along(inRow));
}

size_t Cubemap::Find(glm::vec3 inWay, int inSize) {
    glm::vec3 size = glm::abs(inWay);
    // The longest axis decides the face; on a tie x goes before y and y before z. The direction
    // may have any length but 0.
    int axis = size.x >= size.y && size.x >= size.z ? 0 : size.y >= size.z ? 1 : 2;
    size_t number = static_cast<size_t>(axis) + (inWay[axis] > 0 ? faceCount / 2 : 0);
    const Face& face = faces[number];
    // Dividing by the longest axis brings the other two into -1..1. At size 4, a place of 1 gives
    // 2 + 2 = 4, one too many, hence the limit of 3.
    float half = static_cast<float>(inSize) / 2, scale = half / size[axis];
    auto pixel = [=](float inPlace) {
        return static_cast<size_t>(std::min(static_cast<int>(half + scale * inPlace), inSize - 1));
    };
    auto side = static_cast<size_t>(inSize);
    return (number * side + pixel(-glm::dot(face.up, inWay))) * side + pixel(glm::dot(face.right, inWay));
}

std::vector<uint32_t> Cubemap::GetShown() const {
    std::vector<uint32_t> shown(pixels.size());
    std::ranges::transform(pixels, shown.begin(), [](glm::vec3 light) {
        return Colour{std::sqrt(light.r), std::sqrt(light.g), std::sqrt(light.b), 1}.Packed();
    });
    return shown;
}
