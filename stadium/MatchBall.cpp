// The ball of a match, of radius 1, and its shadow on the grass.

#include "stadium/LowPoly.h"

#include <glm/common.hpp>
#include <glm/geometric.hpp>
#include <glm/gtc/constants.hpp>

namespace {

// An icosahedron whose faces are parted into nine; the five around each of its corners are dark.
std::shared_ptr<Mesh> MakeMatchBall() {
    constexpr Colour32 white = LowPoly::Rgb(0xFBF8F0), dark = LowPoly::Rgb(0x26302B);
    constexpr float g = glm::golden_ratio<float>();
    const glm::vec3 corners[] = {{-1, g, 0},  {1, g, 0},  {-1, -g, 0}, {1, -g, 0}, {0, -1, g},  {0, 1, g},
                                 {0, -1, -g}, {0, 1, -g}, {g, 0, -1},  {g, 0, 1},  {-g, 0, -1}, {-g, 0, 1}};
    auto ball = std::make_shared<Mesh>();
    // Neighbouring corners are 2 apart and the next nearest 3.24, so three corners form a face
    // just when all their distances are about 2. The 0.01 allows for rounding.
    constexpr float edge = 2.01f;
    for (int a = 0; a < 12; a++)
        for (int b = a + 1; b < 12; b++)
            for (int c = b + 1; c < 12; c++) {
                const glm::vec3 &A = corners[a], &B = corners[b], &C = corners[c];
                if (glm::distance(A, B) > edge || glm::distance(B, C) > edge || glm::distance(A, C) > edge)
                    continue;
                // A point of the face in thirds of its edges, pushed out to radius 1: at(0, 0) is
                // A, at(3, 0) is B, at(0, 3) is C.
                auto at = [&](int towardsB, int towardsC) {
                    return glm::normalize(A + (B - A) * (static_cast<float>(towardsB) / 3) +
                                          (C - A) * (static_cast<float>(towardsC) / 3));
                };
                for (int i = 0; i < 3; i++)
                    for (int j = 0; i + j < 3; j++) {
                        // Of the six triangles that point the same way as the face, those at (0,
                        // 0), (2, 0) and (0, 2) touch its corners.
                        bool isCorner = i + j == 0 || i == 2 || j == 2;
                        glm::vec3 p = at(i, j), q = at(i + 1, j), r = at(i, j + 1);
                        LowPoly::AddFace(*ball, {p, q, r}, p + q + r, isCorner ? dark : white);
                        // The three triangles that fill the gaps between those six, at (0, 0), (0,
                        // 1) and (1, 0).
                        if (i + j < 2) LowPoly::AddFace(*ball, {q, at(i + 1, j + 1), r}, q + r, white);
                    }
            }
    for (Mesh::Vertex& vertex : ball->vertices)
        vertex.uv = {0, 1}; // no colour slot, open to the sky
    return ball;
}

// A flat disc of twelve sides in the plane y = 0, black with an opacity of 112 / 255.
std::shared_ptr<Mesh> MakeBallShadow() {
    auto disc = std::make_shared<Mesh>();
    std::vector<glm::vec3> rim;
    constexpr int sides = 12;
    for (int i = 0; i < sides; i++) {
        float angle = glm::two_pi<float>() * static_cast<float>(i) / sides;
        rim.emplace_back(std::cos(angle), 0, std::sin(angle));
    }
    // The rim runs clockwise as seen from above, so AddFace reverses it to face up.
    LowPoly::AddFace(*disc, rim, {0, 1, 0}, 0x70000000);
    return disc;
}

}

MODEL("MatchBall", MakeMatchBall)
MODEL("BallShadow", MakeBallShadow)
