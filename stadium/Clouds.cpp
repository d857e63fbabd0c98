/*
 * Draws a ring of low-poly clouds that slowly turns around the stadium. MakeClouds builds the ring
 * once as a single mesh, registered under the name by which Draw fetches it. Draw first asks
 * CanSeeAny whether the ring is in view, then draws the mesh once, or three times with different
 * turns and scales if the sky is overcast.
 */
#include "stadium/Clouds.h"

#include "platform/base/Clock.h"
#include "platform/base/SeededRandom.h"
#include "stadium/LowPoly.h"

#include <glm/common.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/gtc/constants.hpp>

COMPONENT_TYPE(Clouds)

namespace {

constexpr int clouds = 26;
constexpr float nearest = 800, farthest = 1100; // metres around the stadium
constexpr float lowest = 60, highest = 330;

// Each is a row of flat lumps, the largest in its middle; their undersides are in the shade.
std::shared_ptr<Mesh> MakeClouds() {
    constexpr int lumps = 5;
    constexpr Colour32 top = LowPoly::Rgb(0xFFFFFF), side = LowPoly::Rgb(0xA0A0A0),
                       below = LowPoly::Rgb(0x000000);
    auto mesh = std::make_shared<Mesh>();
    // The fixed seed gives the same clouds each time. One more or one fewer draw changes all that
    // follow.
    SeededRandom random(5);
    auto draw = [&](float from, float to) {
        return glm::mix(from, to, static_cast<float>(random.NextDouble()));
    };
    for (int i = 0; i < clouds; i++) {
        // Each cloud keeps to its own slot of 360 / 26, about 13.8 degrees. The first lies between
        // 2.8 and 11.1 degrees, so neighbours' middles never coincide.
        float angle = (static_cast<float>(i) + draw(0.2f, 0.8f)) / clouds * glm::two_pi<float>();
        float distance = draw(nearest, farthest), height = draw(lowest, highest);
        glm::vec3 outwards(std::sin(angle), 0, std::cos(angle)), along(outwards.z, 0, -outwards.x);
        float size = draw(16, 38);
        for (int lump = 0; lump < lumps; lump++) {
            float fromMiddle = static_cast<float>(lump) - (lumps - 1) / 2.0f;
            // fromMiddle runs from -2 to 2. A size of 20 gives radii of 24 in the middle, then
            // 17.6 and 11.2, with lumps 18 apart along the row, so they overlap.
            float radius = size * (1.2f - 0.32f * std::abs(fromMiddle));
            glm::vec3 foot =
                outwards * (distance + draw(-0.4f, 0.4f) * size) + along * (fromMiddle * size * 0.9f);
            foot.y = height;
            LowPoly::AddColumn(*mesh, foot, radius * 0.22f, radius * 0.8f, radius, 7, below);
            // Starts at 0.22 of the radius, where the underside ends; the top follows at 0.22 +
            // 0.4 = 0.62.
            LowPoly::AddColumn(*mesh, foot + glm::vec3(0, radius * 0.22f, 0), radius * 0.4f, radius,
                               radius * 0.62f, 7, side);
            LowPoly::AddColumn(*mesh, foot + glm::vec3(0, radius * 0.62f, 0), radius * 0.16f, radius * 0.62f,
                               radius * 0.2f, 7, top);
        }
    }
    return mesh;
}

// A camera that looks down at a match sees none.
bool CanSeeAny(const View& inView) {
    constexpr int parts = 12;
    // Middles of neighbouring parts are about 490 apart and each box is 640 wide, so the boxes
    // leave no gap.
    constexpr float half = 320; // of a part of their ring
    for (int i = 0; i < parts; i++) {
        float angle = static_cast<float>(i) / parts * glm::two_pi<float>();
        glm::vec3 middle = glm::vec3(std::sin(angle), 0, std::cos(angle)) * ((nearest + farthest) / 2);
        Mesh::Bounds part{middle + glm::vec3(-half, lowest, -half),
                          middle + glm::vec3(half, 2 * highest, half)};
        if (inView.CanSee(part, glm::mat4(1))) return true;
    }
    return false;
}

MODEL("Clouds", MakeClouds)

}

void Clouds::Draw(View& ioView) {
    if (!ioView.isTransparentRound || !CanSeeAny(ioView)) return;
    // Divided by the mean radius of 950, speed becomes an angle per second.
    float round = glm::two_pi<float>(), turn = speed / ((nearest + farthest) / 2);
    auto angle = static_cast<float>(std::fmod(Clock::RealSeconds() * turn, round));
    auto draw = [&](float inAngle, glm::vec3 inScale) {
        ioView.buffer.Draw(Mesh::Get("Clouds"), 0,
                           glm::scale(glm::rotate(glm::mat4(1), inAngle, {0, 1, 0}), inScale),
                           Material::Get("Clouds"));
    };
    draw(angle, glm::vec3(1));
    // Height scales with overcast, so the extra layers rise from flat at the horizon instead of
    // popping up. At 0.5 their factors are 0.75 and 1.1.
    if (overcast <= 0) return;
    // More clouds come up from the horizon.
    draw(angle + round / clouds / 2, {0.97f, 1.5f * overcast, 0.97f});
    // Turns the other way, so the layers drift past each other.
    draw(-angle, {0.94f, 2.2f * overcast, 0.94f});
}
