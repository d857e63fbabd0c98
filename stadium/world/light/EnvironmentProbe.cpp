/*
 * Draws the land around one point onto six square faces, one for each call of Advance, and makes
 * light for walls and a picture for shaders from it. Both read mSeen through At and GetColour,
 * which puts mSky wherever a pixel is transparent, so a new sky shows at once over land captured
 * earlier. Refresh marks a capture as due, CaptureCubemap begins it, and Step carries it on but
 * begins none by itself.
 */
#include "stadium/world/light/EnvironmentProbe.h"

#include "platform/device/Host.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Screen.h"
#include "platform/scene/World.h"

#include <algorithm>
#include <cmath>
#include <glm/common.hpp>
#include <glm/exponential.hpp>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <utility>

COMPONENT_TYPE(EnvironmentProbe)

namespace {

constexpr int side = EnvironmentProbe::resolutionSize, faceCount = EnvironmentProbe::Cubemap::faceCount;

struct Face {
    glm::vec3 forward, up;
    glm::vec3 Right() const { return glm::cross(up, forward); } // left-handed, as the world is
};
// The order here is that of the faces in Cubemap::pixels and in the render target. The faces that
// look up and down need an up along z, since with y Right() would be zero.
constexpr Face faces[] = {{{1, 0, 0}, {0, 1, 0}},  {{-1, 0, 0}, {0, 1, 0}}, {{0, 1, 0}, {0, 0, -1}},
                          {{0, -1, 0}, {0, 0, 1}}, {{0, 0, 1}, {0, 1, 0}},  {{0, 0, -1}, {0, 1, 0}}};

glm::vec3 ToVector(const Colour& inColour) { return {inColour.r, inColour.g, inColour.b}; }

glm::vec3 GetColour(uint32_t inPixel, glm::vec3 inWay, const EnvironmentProbe::Sky& inSky) {
    if (inPixel >> 24 == 0)
        return glm::mix(ToVector(inSky.horizon), ToVector(inSky.top), glm::smoothstep(0.0f, 0.8f, inWay.y));
    return glm::vec3(inPixel & 255, inPixel >> 8 & 255, inPixel >> 16 & 255) / 255.0f;
}

}

glm::vec3 EnvironmentProbe::Cubemap::GetWay(size_t inFace, int inColumn, int inRow) {
    auto along = [](int inPixel) { return (static_cast<float>(inPixel) + 0.5f) * 2 / side - 1; };
    const Face& face = faces[inFace];
    return glm::normalize(face.forward + face.Right() * along(inColumn) - face.up * along(inRow));
}

uint32_t EnvironmentProbe::Cubemap::At(glm::vec3 inWay) const {
    if (pixels.empty()) return 0;
    const Face* face =
        std::ranges::max_element(faces, {}, [&](const Face& each) { return glm::dot(each.forward, inWay); });
    // Now the part along forward is 1 and the other two lie between -1 and 1, as the chosen face
    // has the largest part. A way from GetWay thus comes back to its own pixel. A place of exactly
    // 1 would give pixel 32, so it is clamped to 31.
    inWay /= glm::dot(face->forward, inWay);
    auto pixel = [](float inPlace) {
        return static_cast<size_t>(std::clamp(static_cast<int>((inPlace + 1) / 2 * side), 0, side - 1));
    };
    size_t row = pixel(-glm::dot(face->up, inWay)), column = pixel(glm::dot(face->Right(), inWay));
    return pixels[(static_cast<size_t>(face - faces) * side + row) * side + column];
}

void EnvironmentProbe::SetSky(const Sky& inSky) {
    if (std::exchange(mSky, inSky) == inSky) return;
    Refresh();
    ShowSeen();
}

void EnvironmentProbe::ShowSeen() {
    // Under a dark sky this stays without a value, while the radiance is still shown.
    sun->surroundings.reset();
    if (!mSky.isDark) sun->surroundings = GetIrradiance(mSeen, mSky);
    ShowRadiance(mSeen);
}

void EnvironmentProbe::Refresh() {
    mIsDue = true;
    // Drops a capture that is half done, so that faces from before and after the change don't mix.
    mFaces = nullptr;
}

void EnvironmentProbe::CaptureCubemap() {
    if (!std::exchange(mIsDue, false)) return;
    mNextFace = 0;
    // With samples, like all views: drivers then have what they need.
    mFaces = std::make_shared<RenderTarget>(side, side * faceCount,
                                            RenderTarget::Options{.hasDepth = true, .samples = 4});
}

void EnvironmentProbe::Step() {
    if (const Host* host = Host::Find(); host && !host->drawsEachFrame) return;
    if (World::Get().HasTime()) Advance();
}

bool EnvironmentProbe::Advance() {
    if (!mFaces) return false;
    if (mNextFace < faceCount) {
        DrawFace(mNextFace++);
        return true;
    }
    // The seventh call gets here, after six that drew a face each. It returns false although it
    // has done work, so a loop that runs while Advance is true also finishes the capture.
    mSeen = {std::exchange(mFaces, nullptr)->Read().pixels};
    ShowSeen();
    return false;
}

void EnvironmentProbe::DrawFace(int inFace) {
    constexpr float nearest = 1, farthest = 3000;
    glm::mat4 projection = glm::perspective(glm::radians(90.0f), 1.0f, nearest, farthest);
    glm::vec3 place(0, height, 0);
    glm::mat4 view = glm::lookAt(place, place + faces[inFace].forward, faces[inFace].up);
    CommandBuffer buffer;
    // Face 0 goes to y = 160 and face 5 to 0, so that face 0 comes first in the pixels that Read
    // returns, as At expects.
    buffer.SetTarget(mFaces, {0, (faceCount - 1 - inFace) * side, side, side}); // pictures begin at the top
    buffer.ClearColour({0, 0, 0, 0});
    buffer.ClearDepth();
    buffer.SetCamera(view, projection);
    View seen{buffer, projection * view, glm::inverse(view), false};
    for (MeshRenderer* each : MeshRenderer::FindCasters())
        each->Draw(seen);
    buffer.Execute();
}

// Sums up the light on four walls and on a surface that faces down. The number of pixels needn't
// be divided out: the brightness contains it too, and it cancels.
Light::Surroundings EnvironmentProbe::GetIrradiance(const Cubemap& inCubemap, const Sky& inSky) {
    constexpr glm::vec3 ways[] = {{1, 0, 0}, {-1, 0, 0}, {0, 0, 1}, {0, 0, -1}, {0, -1, 0}};
    glm::vec3 light[std::size(ways)]{};
    for (size_t face = 0; face < Cubemap::faceCount; face++)
        for (int row = 0; row < side; row++)
            for (int column = 0; column < side; column++) {
                glm::vec3 way = Cubemap::GetWay(face, column, row);
                glm::vec3 shown = GetColour(inCubemap.At(way), way, inSky);
                // Pixels in the corners of a face are smaller, as seen from the middle.
                float size = std::pow(glm::dot(way, faces[face].forward), 3.0f);
                for (size_t i = 0; i < std::size(ways); i++)
                    light[i] +=
                        glm::pow(shown, glm::vec3(2.2f)) * size * std::max(0.0f, glm::dot(way, ways[i]));
            }
    auto getBrightness = [](glm::vec3 inLight) { return glm::dot(inLight, {0.3f, 0.59f, 0.11f}); };
    glm::vec3 around = (light[0] + light[1] + light[2] + light[3]) / 4.0f;
    float brightness = std::max(getBrightness(around), 1e-3f);
    constexpr float ground = 0.5f; // so much it gives back
    // Colour plus east is the light on a wall that faces east, as long as east and west together
    // average the same as all four. With 3 from the east, 1 from the west and 2 from the others,
    // around is 2, colour 1 and east 0.5, and 1.5 is indeed 3 / 2.
    return {.colour = around / brightness,
            .east = (light[0] - light[1]) / 2.0f / brightness,
            .north = (light[2] - light[3]) / 2.0f / brightness,
            .ground = light[4] * ground / std::max(getBrightness(light[4]), 1e-3f)};
}

void EnvironmentProbe::ShowRadiance(const Cubemap& inCubemap) {
    Picture dome{side, side, {}};
    for (int row = 0; row < side; row++)
        for (int column = 0; column < side; column++) {
            auto along = [](int inPixel) {
                return ((static_cast<float>(inPixel) + 0.5f) / side - 0.5f) / 0.48f;
            };
            glm::vec2 place(along(column), -along(row));
            place /= std::max(1.0f, glm::length(place));
            float square = glm::dot(place, place);
            // The middle of the disc looks straight up and its rim at the horizon, so nothing
            // below that is in the picture. The place (0.5, 0) has a square of 0.25 and gives
            // (0.8, 0.6, 0). Whatever reads the texture has to use the same mapping, with the same
            // 0.48.
            glm::vec3 way = glm::vec3(2 * place.x, 1 - square, 2 * place.y) / (1 + square);
            glm::vec3 colour = GetColour(inCubemap.At(way), way, mSky);
            dome.pixels.push_back(Colour{colour.r, colour.g, colour.b, 1}.Packed());
        }
    if (Screen* screen = Screen::Find()) {
        screen->values.Set("_RadianceTex",
                           std::make_shared<Texture>(dome, Texture::Options{.isSmooth = false}));
        screen->values.Set("_HasRadiance", 1.0f);
    }
}
