// The ground between a stadium and the roads around it, at its final place for the stands of the north and
// east.

#include "stadium/LowPoly.h"

namespace {

std::shared_ptr<Mesh> MakeGround(glm::vec3 inLow, glm::vec3 inHigh) {
    auto mesh = std::make_shared<Mesh>();
    LowPoly::AddFace(*mesh, {inLow, {inLow.x, 0, inHigh.z}, inHigh, {inHigh.x, 0, inLow.z}}, {0, 1, 0},
                     LowPoly::paving);
    for (Mesh::Vertex& vertex : mesh->vertices)
        vertex.uv = {0, 1};
    return mesh;
}
std::shared_ptr<Mesh> MakeSide() { return MakeGround({-60, 0, 40}, {60, 0, 120}); }
std::shared_ptr<Mesh> MakeEnd() { return MakeGround({60, 0, -40}, {140, 0, 40}); }
std::shared_ptr<Mesh> MakeLeftCorner() { return MakeGround({60, 0, 40}, {140, 0, 120}); }
std::shared_ptr<Mesh> MakeRightCorner() { return MakeGround({60, 0, -120}, {140, 0, -40}); }

MODEL("ground_side", MakeSide)
MODEL("ground_end", MakeEnd)
MODEL("ground_corner_left", MakeLeftCorner)
MODEL("ground_corner_right", MakeRightCorner)

}
