#include "stadium/Clouds.h"

#include "platform/base/Clock.h"
#include "platform/base/SeededRandom.h"
#include "stadium/LowPoly.h"

#include <glm/common.hpp>
#include <glm/ext/matrix_transform.hpp>

COMPONENT_TYPE(Clouds)

namespace {

constexpr float fieldLength = 1800; // then the same clouds come again

// Each is a row of flat lumps, the largest in its middle; their undersides are in the shade.
std::shared_ptr<Mesh> MakeClouds() {
    constexpr int clouds = 20, lumps = 5;
    constexpr Colour32 top = LowPoly::Rgb(0xF4F6F3), side = LowPoly::Rgb(0xE3EAEC),
                       below = LowPoly::Rgb(0xC4D2D9);
    auto mesh = std::make_shared<Mesh>();
    SeededRandom random(5);
    auto draw = [&](float from, float to) {
        return glm::mix(from, to, static_cast<float>(random.NextDouble()));
    };
    for (int i = 0; i < clouds; i++) {
        glm::vec3 place(draw(800, 1100) * (i % 2 ? 1.0f : -1.0f), draw(26, 46),
                        (static_cast<float>(i) + 0.5f) * fieldLength / clouds);
        float size = draw(14, 26);
        for (int lump = 0; lump < lumps; lump++) {
            float fromMiddle = static_cast<float>(lump) - (lumps - 1) / 2.0f;
            float radius = size * (1.2f - 0.32f * std::abs(fromMiddle));
            glm::vec3 foot = place + glm::vec3(fromMiddle * size * 0.9f, 0, draw(-0.4f, 0.4f) * size);
            LowPoly::AddColumn(*mesh, foot, radius * 0.22f, radius * 0.8f, radius, 7, below);
            LowPoly::AddColumn(*mesh, foot + glm::vec3(0, radius * 0.22f, 0), radius * 0.4f, radius,
                               radius * 0.62f, 7, side);
            LowPoly::AddColumn(*mesh, foot + glm::vec3(0, radius * 0.62f, 0), radius * 0.16f, radius * 0.62f,
                               radius * 0.2f, 7, top);
        }
    }
    return mesh;
}

MODEL("Clouds", MakeClouds)

}

void Clouds::Draw(View& ioView) {
    if (!ioView.isTransparentRound) return;
    auto passed = static_cast<float>(std::fmod(Clock::RealSeconds() * speed, fieldLength));
    for (float field : {-1.0f, 0.0f}) {
        glm::vec3 start(0, 0, passed + (field - 0.5f) * fieldLength);
        ioView.buffer.Draw(Mesh::Get("Clouds"), 0, glm::translate(glm::mat4(1), start),
                           Material::Get("Plain"));
    }
}
