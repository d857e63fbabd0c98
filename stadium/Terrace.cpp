// Where a club has built no stand behind a goal, its fans stand on a few steps below a tin roof. It lies on
// the bank there, and looks along z, away from the pitch.

#include "stadium/LowPoly.h"

using namespace LowPoly;

namespace {

constexpr float half = 21, firstStep = 3.2f, stepDepth = 1.1f, stepHeight = 0.42f,
                roofHeight = 5.4f; // metres
constexpr int steps = 5;

std::shared_ptr<Mesh> MakeTerrace() {
    constexpr Colour32 shade = Rgb(0xD8C9A9), wood = Rgb(0xA97F55);
    constexpr float firstColour = 1, secondColour = 2, open = 1; // as the shader World takes them
    auto mesh = std::make_shared<Mesh>();
    auto add = [&](glm::vec3 inLow, glm::vec3 inHigh, Colour32 inColour, float inSlot = 0) {
        size_t first = mesh->vertices.size();
        AddBlock(*mesh, inLow, inHigh, inColour);
        for (size_t i = first; i < mesh->vertices.size(); i++)
            mesh->vertices[i].uv = {inSlot, open};
    };
    constexpr float back = firstStep + steps * stepDepth;
    for (int step = 0; step < steps; step++) {
        float depth = firstStep + static_cast<float>(step) * stepDepth;
        add({-half, 0, depth}, {half, 0.3f + static_cast<float>(step + 1) * stepHeight, back},
            step % 2 ? concrete : shade);
    }
    add({-half, 0, back}, {half, roofHeight, back + 0.25f}, wood);
    for (float side : {-half - 0.25f, half})
        add({side, 0, firstStep + 1.5f}, {side + 0.25f, roofHeight, back + 0.25f}, wood);
    for (float x = -half + 0.2f; x <= half; x += (2 * half - 0.4f) / 6)
        add({x - 0.12f, 0, firstStep + 0.3f}, {x + 0.12f, roofHeight, firstStep + 0.54f}, white);
    // The boards of its edge are painted alternately in the club's two colours.
    add({-half - 0.8f, roofHeight, firstStep - 0.5f}, {half + 0.8f, roofHeight + 0.2f, back + 0.8f}, steel);
    constexpr int boards = 14;
    constexpr float width = 2 * (half + 0.8f) / boards;
    for (int board = 0; board < boards; board++) {
        float x = -half - 0.8f + static_cast<float>(board) * width;
        add({x, roofHeight - 0.35f, firstStep - 0.65f}, {x + width, roofHeight + 0.55f, firstStep - 0.5f},
            white, board % 2 ? secondColour : firstColour);
    }
    return mesh;
}

MODEL("Terrace", MakeTerrace)

}
