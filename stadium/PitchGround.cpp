#include "stadium/PitchGround.h"

#include "platform/draw/Screen.h"

#include <glm/ext/matrix_transform.hpp>
#include <glm/trigonometric.hpp>

COMPONENT_TYPE(PitchGround)

namespace {

constexpr Colour32 grass[] = {0xFF44A56F, 0xFF4CB37D};
constexpr Colour32 white = 0xD8EAF6F7;
constexpr int stripes = 14; // between the goal lines
constexpr float lineWidth = 0.18f;

// Draws in metres from the centre spot.
class Mower {
public:
    explicit Mower(Painter& inPainter) : mPainter(inPainter) {}

    void Rectangle(glm::vec2 inLow, glm::vec2 inHigh, Colour32 inColour) {
        Strip({{{inLow.x, inHigh.y}, inLow}, {inHigh, {inHigh.x, inLow.y}}}, inColour);
    }

    void Line(glm::vec2 inFrom, glm::vec2 inTo) {
        glm::vec2 half(lineWidth / 2);
        Rectangle(glm::min(inFrom, inTo) - half, glm::max(inFrom, inTo) + half, white);
    }

    void Outline(glm::vec2 inLow, glm::vec2 inHigh) {
        glm::vec2 corners[] = {inLow, {inLow.x, inHigh.y}, inHigh, {inHigh.x, inLow.y}, inLow};
        for (int i = 0; i < 4; i++)
            Line(corners[i], corners[i + 1]);
    }

    // Degrees from east towards north.
    void Arc(glm::vec2 inCentre, float inRadius, float inFrom, float inTo) {
        std::vector<std::pair<glm::vec2, glm::vec2>> strip;
        constexpr int steps = 64;
        for (int i = 0; i <= steps; i++) {
            float angle = glm::radians(inFrom + (inTo - inFrom) * static_cast<float>(i) / steps);
            glm::vec2 way(std::cos(angle), std::sin(angle));
            strip.emplace_back(inCentre + way * (inRadius - lineWidth / 2),
                               inCentre + way * (inRadius + lineWidth / 2));
        }
        Strip(strip, white);
    }

    void Spot(glm::vec2 inCentre) {
        std::vector<std::pair<glm::vec2, glm::vec2>> strip;
        for (int angle = 0; angle <= 360; angle += 30)
            strip.emplace_back(
                inCentre, inCentre + 0.25f * glm::vec2(std::cos(glm::radians(static_cast<float>(angle))),
                                                       std::sin(glm::radians(static_cast<float>(angle)))));
        Strip(strip, white);
    }

private:
    void Strip(const std::vector<std::pair<glm::vec2, glm::vec2>>& inPairs, Colour32 inColour) {
        Atlas::Place plain = Screen::Get().GetAtlas().White();
        std::vector<PaintVertex> vertices;
        std::vector<uint16_t> indices;
        for (auto& [first, second] : inPairs) {
            auto next = static_cast<uint16_t>(vertices.size());
            vertices.push_back({first, plain.uvMin, inColour});
            vertices.push_back({second, plain.uvMin, inColour});
            if (next == 0) continue;
            for (int offset : {-2, -1, 0, 0, -1, 1})
                indices.push_back(static_cast<uint16_t>(next + offset));
        }
        mPainter.Triangles(plain.texture, vertices, indices);
    }

    Painter& mPainter;
};

void Draw(Painter& inPainter) {
    Mower mower(inPainter);
    glm::vec2 ground = PitchGround::groundSize / 2.0f, pitch = PitchGround::pitchSize / 2.0f;
    float stripe = PitchGround::pitchSize.x / stripes;
    mower.Rectangle(-ground, ground, grass[0]);
    for (int i = 0; i < stripes; i += 2) {
        float left = -pitch.x + stripe * static_cast<float>(i);
        mower.Rectangle({left, -ground.y}, {left + stripe, ground.y}, grass[1]);
    }

    mower.Outline(-pitch, pitch);
    mower.Line({0, -pitch.y}, {0, pitch.y});
    mower.Arc({0, 0}, 9.15f, 0, 360);
    mower.Spot({0, 0});
    for (float side : {-1.0f, 1.0f}) {
        glm::vec2 goal(side * pitch.x, 0);
        auto area = [&](float inDepth, float inWidth) {
            glm::vec2 corner = goal + glm::vec2(-side * inDepth, inWidth / 2), other(goal.x, -inWidth / 2);
            mower.Outline(glm::min(corner, other), glm::max(corner, other));
        };
        area(16.5f, 40.32f);
        area(5.5f, 18.32f);
        glm::vec2 spot = goal - glm::vec2(side * 11, 0);
        mower.Spot(spot);
        // The part of the circle about the spot that lies outside the area.
        float middle = side > 0 ? 180.0f : 0.0f, half = glm::degrees(std::acos(5.5f / 9.15f));
        mower.Arc(spot, 9.15f, middle - half, middle + half);
        for (float end : {-1.0f, 1.0f}) {
            float start = side > 0 ? (end > 0 ? 180.0f : 90.0f) : (end > 0 ? 270.0f : 0.0f);
            mower.Arc({goal.x, end * pitch.y}, 1, start, start + 90);
        }
    }
}

std::shared_ptr<Texture> Mow() {
    constexpr int width = 2048, height = width * 2 / 3;
    RenderTarget target(width, height, {.samples = 4, .texture = {.hasMipmaps = true}});
    target.Begin();
    BatchPainter painter;
    glm::vec2 half = PitchGround::groundSize / 2.0f;
    painter.Begin(glm::scale(glm::mat4(1), glm::vec3(1.0f / half, 1)));
    Draw(painter);
    painter.Finish();
    target.Finish();
    return target.GetTexture();
}

}

void PitchGround::Draw(View& ioView) {
    // Mown when it is first seen.
    if (!GetMesh()) {
        auto ground = std::make_shared<Mesh>();
        glm::vec2 half = groundSize / 2.0f;
        ground->AddFace(
            {{-half.x, 0, -half.y}, {-half.x, 0, half.y}, {half.x, 0, half.y}, {half.x, 0, -half.y}},
            0xFFFFFFFF);
        for (Mesh::Vertex& corner : ground->vertices)
            corner.uv = glm::vec2(corner.position.x, corner.position.z) / groundSize + 0.5f;
        SetMesh(ground);
        auto material = Material::Get("Textured: Pitch");
        if (!material->values.Find("_BaseMap")) material->values.Set("_BaseMap", Mow());
        SetMaterials({material});
    }
    MeshRenderer::Draw(ioView);
}
