// What a club can put on the centre spot of its pitch.

#include "stadium/LowPoly.h"

using namespace LowPoly;

namespace {

constexpr Colour32 gold = Rgb(0xE9B43C), darkGold = Rgb(0xC98F24), stone = Rgb(0xB9AE96);

// Open to the sky, and without a colour of a club.
std::shared_ptr<Mesh> Finish(std::shared_ptr<Mesh> ioMesh) {
    for (Mesh::Vertex& vertex : ioMesh->vertices)
        vertex.uv = {0, 1};
    return ioMesh;
}

std::shared_ptr<Mesh> MakeCup() {
    auto mesh = std::make_shared<Mesh>();
    AddBlock(*mesh, {-3, 0, -3}, {3, 0.8f, 3}, stone);
    AddBlock(*mesh, {-2, 0.8f, -2}, {2, 2, 2}, white);
    AddColumn(*mesh, {0, 2, 0}, 0.6f, 1.6f, 0.6f, 10, darkGold);
    AddColumn(*mesh, {0, 2.6f, 0}, 1.6f, 0.5f, 0.5f, 8, darkGold);
    AddColumn(*mesh, {0, 4.2f, 0}, 2.4f, 0.7f, 2.3f, 10, gold);
    AddColumn(*mesh, {0, 6.6f, 0}, 1.2f, 2.3f, 2.5f, 10, gold);
    for (float side : {-1.0f, 1.0f}) {
        AddBlock(*mesh, {side * 3 - 0.25f, 5, -0.25f}, {side * 3 + 0.25f, 7.2f, 0.25f}, darkGold);
        AddBlock(*mesh, {side * 2.6f - 0.6f, 7, -0.25f}, {side * 2.6f + 0.6f, 7.4f, 0.25f}, darkGold);
        AddBlock(*mesh, {side * 2.4f - 0.7f, 4.8f, -0.25f}, {side * 2.4f + 0.7f, 5.2f, 0.25f}, darkGold);
    }
    return Finish(mesh);
}

std::shared_ptr<Mesh> MakeBall() {
    auto mesh = std::make_shared<Mesh>();
    AddBlock(*mesh, {-2.4f, 0, -2.4f}, {2.4f, 0.8f, 2.4f}, stone);
    // Rings from below
    constexpr float radii[] = {0.9f, 2.1f, 2.6f, 2.1f, 0.9f};
    constexpr float heights[] = {0.9f, 1.5f, 3.4f, 5.1f, 6.0f};
    for (int i = 0; i < 4; i++)
        AddColumn(*mesh, {0, heights[i], 0}, heights[i + 1] - heights[i], radii[i], radii[i + 1], 12,
                  i % 2 ? white : Rgb(0x3A4A43));
    return Finish(mesh);
}

MODEL("showpiece_cup", MakeCup)
MODEL("showpiece_ball", MakeBall)

}
