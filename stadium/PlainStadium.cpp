// A first ground with a town and hills around it: what lies behind the screens as long as nobody has built
// anything.

#include "platform/base/SeededRandom.h"
#include "platform/draw/Mesh.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <glm/trigonometric.hpp>
#include <numbers>

namespace {

constexpr Colour32 Rgb(uint32_t inRgb) {
    return 0xFF000000 | (inRgb & 0xFF) << 16 | (inRgb & 0xFF00) | inRgb >> 16;
}
constexpr Colour32 concrete = Rgb(0xEFE2C8), roof = Rgb(0xE6DAC1), paving = Rgb(0xE2D4B5),
                   tiles = Rgb(0xC9643F), steel = Rgb(0x5B6A66), seats = Rgb(0x2C6FB0), water = Rgb(0x4F9DA6),
                   trunk = Rgb(0x8D7B5E);
constexpr Colour32 land[] = {Rgb(0xA9B562), Rgb(0x95A656), Rgb(0xBFBF74)};
constexpr Colour32 trees[] = {Rgb(0x4F8A45), Rgb(0x6E9C3F), Rgb(0xC98B3C)};

// Turns the corners so that the face is seen from where `inOutwards` points to.
void AddFace(Mesh& outMesh, std::vector<glm::vec3> inCorners, glm::vec3 inOutwards, Colour32 inColour) {
    glm::vec3 normal = glm::cross(inCorners[1] - inCorners[0], inCorners[2] - inCorners[0]);
    if (glm::dot(normal, inOutwards) < 0) std::reverse(inCorners.begin(), inCorners.end());
    outMesh.AddFace(inCorners, inColour);
}

// North of the pitch, from the touchline outwards; its middle is at x = 0.
std::shared_ptr<Mesh> MakeStand(float inLength, int inRows) {
    constexpr float depth = 1.3f, step = 0.8f, block = 8.5f, aisle = 1.2f;
    auto mesh = std::make_shared<Mesh>();
    float half = inLength / 2, back = depth * static_cast<float>(inRows),
          top = 1 + step * static_cast<float>(inRows);
    for (int row = 0; row < inRows; row++) {
        float z = depth * static_cast<float>(row), y = 1 + step * static_cast<float>(row);
        AddFace(*mesh, {{-half, y, z}, {-half, y, z + depth}, {half, y, z + depth}, {half, y, z}}, {0, 1, 0},
                concrete);
        AddFace(*mesh, {{-half, y - step, z}, {-half, y, z}, {half, y, z}, {half, y - step, z}}, {0, 0, -1},
                concrete);
        for (float x = -half + aisle / 2; x + aisle < half; x += block + aisle) {
            float end = std::min(x + block, half - aisle / 2);
            mesh->AddBox({x, y, z + 0.5f}, {end, y + 0.5f, z + 1}, row % 5 == 2 ? concrete : seats);
        }
    }
    AddFace(*mesh, {{-half, 0, back}, {-half, top, back}, {half, top, back}, {half, 0, back}}, {0, 0, 1},
            concrete);
    for (float x : {-half, half})
        AddFace(*mesh, {{x, 0, 0}, {x, 1, 0}, {x, top, back}, {x, 0, back}}, {x, 0, 0}, concrete);

    float eaves = top + 5, front = back * 0.35f;
    mesh->AddBox({-half, eaves, front}, {half, eaves + 0.5f, back + 1}, roof);
    mesh->AddBox({-half, eaves - 0.5f, front - 0.3f}, {half, eaves + 0.7f, front}, seats);
    for (float x = -half + 2; x < half; x += (inLength - 4) / 6)
        mesh->AddBox({x - 0.3f, 0, back}, {x + 0.3f, eaves, back + 0.6f}, steel);
    return mesh;
}

std::shared_ptr<Mesh> MakeHouse() {
    auto mesh = std::make_shared<Mesh>();
    mesh->AddBox({-4, 0, -3}, {4, 5, 3}, concrete);
    for (float side : {-1.0f, 1.0f}) {
        AddFace(*mesh, {{-4.5f, 4.8f, side * 3.6f}, {-4.5f, 8, 0}, {4.5f, 8, 0}, {4.5f, 4.8f, side * 3.6f}},
                {0, 1, side}, tiles);
        AddFace(*mesh, {{side * 4, 5, -3}, {side * 4, 7.6f, 0}, {side * 4, 5, 3}}, {side, 0, 0}, concrete);
    }
    return mesh;
}

std::shared_ptr<Mesh> MakeTree(Colour32 inColour) {
    auto mesh = std::make_shared<Mesh>();
    mesh->AddBox({-0.3f, 0, -0.3f}, {0.3f, 2, 0.3f}, trunk);
    constexpr int sides = 6;
    auto corner = [](int inSide, float inRadius, float inHeight) {
        float angle = 2 * std::numbers::pi_v<float> * static_cast<float>(inSide) / sides;
        return glm::vec3(std::cos(angle) * inRadius, inHeight, std::sin(angle) * inRadius);
    };
    for (int side = 0; side < sides; side++) {
        glm::vec3 a = corner(side, 2.2f, 3), b = corner(side + 1, 2.2f, 3), outwards = a + b;
        AddFace(*mesh, {a, b, {0, 7, 0}}, outwards, inColour);
        AddFace(*mesh, {a, b, {0, 1.5f, 0}}, {0, -1, 0}, inColour);
    }
    return mesh;
}

// Land that rises to hills in the distance, with a bay in the north-east.
std::shared_ptr<Mesh> MakeLand(SeededRandom& ioRandom) {
    constexpr int side = 25;
    constexpr float cell = 50;
    auto mesh = std::make_shared<Mesh>();
    std::vector<glm::vec3> points;
    for (int z = 0; z < side; z++)
        for (int x = 0; x < side; x++) {
            glm::vec3 point((static_cast<float>(x) - side / 2) * cell, -0.4f,
                            (static_cast<float>(z) - side / 2) * cell);
            float away = glm::length(point);
            bool isBay = glm::distance(point, glm::vec3(330, 0, 420)) < 230;
            if (isBay) point.y = -6;
            if (away > 330 && !isBay)
                point.y += (away - 330) * (0.06f + 0.14f * static_cast<float>(ioRandom.NextDouble()));
            points.push_back(point);
        }
    for (int z = 0; z + 1 < side; z++)
        for (int x = 0; x + 1 < side; x++) {
            auto at = [&](int inX, int inZ) {
                return points[static_cast<size_t>((z + inZ) * side + x + inX)];
            };
            AddFace(*mesh, {at(0, 0), at(0, 1), at(1, 1)}, {0, 1, 0}, land[ioRandom.Next(3)]);
            AddFace(*mesh, {at(0, 0), at(1, 1), at(1, 0)}, {0, 1, 0}, land[ioRandom.Next(3)]);
        }
    AddFace(*mesh, {{-620, -3, 180}, {-620, -3, 620}, {620, -3, 620}, {620, -3, 180}}, {0, 1, 0}, water);
    mesh->AddBox({-95, -1, -75}, {95, -0.1f, 75}, paving);
    return mesh;
}

std::shared_ptr<Mesh> MakePlainStadium() {
    SeededRandom random(7);
    std::vector<Mesh::Piece> pieces;
    std::vector<std::shared_ptr<Mesh>> meshes;
    auto add = [&](std::shared_ptr<Mesh> inMesh) {
        meshes.push_back(std::move(inMesh));
        return meshes.back().get();
    };
    auto turned = [](float inDegrees) {
        return glm::rotate(glm::mat4(1), glm::radians(inDegrees), glm::vec3(0, 1, 0));
    };

    pieces.push_back({add(MakeLand(random)), 0, glm::mat4(1)});
    const Mesh* main = add(MakeStand(105, 14));
    const Mesh* end = add(MakeStand(66, 9));
    for (float angle : {0.0f, 180.0f})
        pieces.push_back({main, 0, glm::translate(turned(angle), glm::vec3(0, 0, 41))});
    for (float angle : {90.0f, 270.0f})
        pieces.push_back({end, 0, glm::translate(turned(angle), glm::vec3(0, 0, 61))});

    const Mesh* house = add(MakeHouse());
    const Mesh* kinds[] = {add(MakeTree(trees[0])), add(MakeTree(trees[1])), add(MakeTree(trees[2]))};
    auto anywhere = [&] {
        float away = 120 + 190 * static_cast<float>(random.NextDouble());
        float angle = 360 * static_cast<float>(random.NextDouble());
        return glm::translate(turned(angle), glm::vec3(0, -0.4f, away));
    };
    for (int i = 0; i < 130; i++)
        pieces.push_back({house, 0, anywhere()});
    for (int i = 0; i < 160; i++)
        pieces.push_back({kinds[i % 3], 0, anywhere()});
    return Mesh::Combine(pieces);
}

MODEL("PlainStadium", MakePlainStadium)

}
