// What a club can put on the centre spot of its pitch.

#include "stadium/LowPoly.h"

using namespace LowPoly;

namespace {

constexpr Colour32 gold = Rgb(0xE9B43C), darkGold = Rgb(0xC98F24), stone = Rgb(0xB9AE96);

// Open to the sky, and without a colour of a club.
std::shared_ptr<Mesh> Finish(std::shared_ptr<Mesh> ioMesh) {
    // Overwrites the uv of the whole mesh, so it has to run after the last part is added.
    for (Mesh::Vertex& vertex : ioMesh->vertices)
        vertex.uv = {0, 1};
    return ioMesh;
}

std::shared_ptr<Mesh> MakeCup() {
    auto mesh = std::make_shared<Mesh>();
    AddBlock(*mesh, {-3, 0, -3}, {3, 0.8f, 3}, stone);
    AddBlock(*mesh, {-2, 0.8f, -2}, {2, 2, 2}, white);
    // From here up, each column starts at the height where the one below ends: the bowl's lower
    // part goes from 4.2 to 6.6, where the upper one takes over.
    AddColumn(*mesh, {0, 2, 0}, 0.6f, 1.6f, 0.6f, 10, darkGold);
    AddColumn(*mesh, {0, 2.6f, 0}, 1.6f, 0.5f, 0.5f, 8, darkGold);
    AddColumn(*mesh, {0, 4.2f, 0}, 2.4f, 0.7f, 2.3f, 10, gold);
    AddColumn(*mesh, {0, 6.6f, 0}, 1.2f, 2.3f, 2.5f, 10, gold);
    for (float side : {-1.0f, 1.0f}) {
        // Three blocks a side form a handle: an upright, and two arms that reach back to the bowl.
        AddBlock(*mesh, {side * 3 - 0.25f, 5, -0.25f}, {side * 3 + 0.25f, 7.2f, 0.25f}, darkGold);
        AddBlock(*mesh, {side * 2.6f - 0.6f, 7, -0.25f}, {side * 2.6f + 0.6f, 7.4f, 0.25f}, darkGold);
        AddBlock(*mesh, {side * 2.4f - 0.7f, 4.8f, -0.25f}, {side * 2.4f + 0.7f, 5.2f, 0.25f}, darkGold);
    }
    return Finish(mesh);
}

std::shared_ptr<Mesh> MakeBall() {
    Mesh foot;
    AddBlock(foot, {-2.4f, 0, -2.4f}, {2.4f, 0.8f, 2.4f}, stone);
    AddColumn(foot, {0, 0.8f, 0}, 0.7f, 1.7f, 1.3f, 10, gold);
    auto ball = Mesh::Get("MatchBall");
    constexpr float radius = 3.2f;
    // The pieces only point to `foot` and `ball`, so both must live until Combine returns. A ball
    // of radius 1 would become 3.2 and reach down to 1.1, sinking into the foot, which ends at
    // 1.5.
    const Mesh::Piece pieces[] = {{&foot, 0, glm::mat4(1)}, {ball.get(), 0, Place({0, 4.3f, 0}, 20, radius)}};
    return Finish(Mesh::Combine(pieces));
}

MODEL("showpiece_cup", MakeCup)
MODEL("showpiece_ball", MakeBall)

}
