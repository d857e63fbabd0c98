// The main entrance: doors below a roof in the club's colour, with its emblem on top. It stands before the
// outer wall of a stand, which is at the origin, and looks along z.

#include "stadium/LowPoly.h"

using namespace LowPoly;

namespace {

constexpr float half = 8, roof = 5.2f, ahead = 5; // metres

std::shared_ptr<Mesh> MakeMainEntrance() {
    constexpr Colour32 glass = Rgb(0x86B0BC);
    constexpr float noSlot = 0, firstColour = 1, open = 1, shining = 3; // as the shader World takes them
    auto mesh = std::make_shared<Mesh>();
    auto add = [&](glm::vec3 inLow, glm::vec3 inHigh, Colour32 inColour, float inSlot, float inSky) {
        size_t first = mesh->vertices.size();
        AddBlock(*mesh, inLow, inHigh, inColour);
        for (size_t i = first; i < mesh->vertices.size(); i++)
            mesh->vertices[i].uv = {inSlot, inSky};
    };
    add({-half - 1, 0, -2}, {half + 1, 0.3f, ahead + 1.5f}, paving, noSlot, open);
    add({-half, 0.3f, -2}, {half, roof, 0.4f}, wall, noSlot, open);
    for (float x = -6; x < 7; x += 3)
        add({x - 1.1f, 0.3f, 0.4f}, {x + 1.1f, 3.6f, 0.5f}, glass, noSlot, shining);
    for (float x : {-half + 0.4f, half - 0.4f})
        add({x - 0.4f, 0.3f, ahead - 0.8f}, {x + 0.4f, roof, ahead}, white, noSlot, open);
    add({-half - 0.6f, roof, -2}, {half + 0.6f, roof + 0.9f, ahead + 0.6f}, white, firstColour, open);

    constexpr float emblemHalf = 3, emblemFoot = roof + 1.3f, emblemTop = emblemFoot + 9,
                    emblemAt = ahead - 1;
    for (float x : {-emblemHalf - 0.2f, emblemHalf + 0.2f})
        add({x - 0.2f, roof + 0.9f, emblemAt - 0.3f}, {x + 0.2f, emblemTop + 0.3f, emblemAt - 0.05f}, steel,
            noSlot, open);
    size_t first = mesh->vertices.size();
    // Seen from outside, left and right change places.
    mesh->AddFace({{emblemHalf, emblemFoot, emblemAt},
                   {emblemHalf, emblemTop, emblemAt},
                   {-emblemHalf, emblemTop, emblemAt},
                   {-emblemHalf, emblemFoot, emblemAt}},
                  white, 1);
    for (size_t i = first; i < mesh->vertices.size(); i++) {
        auto& corner = mesh->vertices[i];
        corner.uv = {0.5f - corner.position.x / (2 * emblemHalf),
                     (corner.position.y - emblemFoot) / (emblemTop - emblemFoot)};
    }
    return mesh;
}

MODEL("MainEntrance", MakeMainEntrance)

}
