// The banner with the club's emblem in front of the stadium's gate.

#include "stadium/LowPoly.h"

using namespace LowPoly;

namespace {

constexpr float half = 6, foot = 4, top = 22; // metres

// The cloth is a part of its own, with a material that shows the emblem.
std::shared_ptr<Mesh> MakeEmblemBanner() {
    auto mesh = std::make_shared<Mesh>();
    for (float side : {-1.0f, 1.0f})
        AddBlock(*mesh, {side * (half + 0.4f) - 0.3f, 0, -0.3f}, {side * (half + 0.4f) + 0.3f, top + 1, 0.3f},
                 steel);
    size_t first = mesh->vertices.size();
    mesh->AddFace({{-half, foot, 0}, {-half, top, 0}, {half, top, 0}, {half, foot, 0}}, white, 1);
    for (size_t i = first; i < mesh->vertices.size(); i++) {
        auto& corner = mesh->vertices[i];
        corner.uv = {corner.position.x / (2 * half) + 0.5f, (corner.position.y - foot) / (top - foot)};
    }
    return mesh;
}

MODEL("EmblemBanner", MakeEmblemBanner)

}
