/*
 * Works out the light that reaches surfaces from the surroundings: the sky's colours, with a
 * picture of the scene drawn over them. SetSky applies a new sky to the last picture at once and
 * marks that picture as due; CaptureCubemap then starts a new one. Step spreads the work over
 * frames through Advance: one face at a time, then reading the pixels, then taking over the
 * finished radiance.
 */
#include "stadium/world/light/BrackwellEnvironmentProbe.h"

#include "platform/device/Host.h"
#include "platform/draw/MeshRenderer.h"
#include "platform/draw/Screen.h"
#include "platform/scene/Object.h"
#include "platform/scene/Transform.h"
#include "platform/scene/World.h"

#include <glm/common.hpp>
#include <glm/ext/matrix_clip_space.hpp>
#include <glm/ext/matrix_transform.hpp>
#include <glm/geometric.hpp>
#include <utility>

COMPONENT_TYPE(BrackwellEnvironmentLighting)
COMPONENT_TYPE(BrackwellEnvironmentProbe)

namespace {

constexpr int side = BrackwellEnvironmentProbe::resolutionSize;

glm::vec3 ToLight(const Colour& inColour) { return Cubemap::ToLight({inColour.r, inColour.g, inColour.b}); }

}

// Plain maps until the first ones are worked out: without any, drivers would later compile all shaders again.
void BrackwellEnvironmentLighting::Created() {
    constexpr int size = 8;
    auto grey = Cubemap::Make(size, [](glm::vec3) { return glm::vec3(0.5f); });
    if (Screen::Find()) settings.SetRadiance(EnvironmentalLightSettings::ProcessCubemap(grey));
}

void BrackwellEnvironmentProbe::SetSky(const Sky& inSky) {
    // An unchanged sky costs nothing, so callers may set it as often as they like.
    if (std::exchange(mSky, inSky) == inSky) return;
    Refresh();
    ShowSeen();
}

// Only notes that a new picture is due and drops a half-drawn one, which would mix old light with
// new. Drawing begins with CaptureCubemap.
void BrackwellEnvironmentProbe::Refresh() {
    mIsDue = true;
    mFaces = nullptr;
}

void BrackwellEnvironmentProbe::CaptureCubemap() {
    if (!std::exchange(mIsDue, false)) return;
    // The faces go into one target, stacked in a column, and are drawn from the first again.
    mNextFace = 0;
    // With samples, like all views, so that drivers needn't compile anything new.
    mFaces = std::make_shared<RenderTarget>(side, side * static_cast<int>(Cubemap::faceCount),
                                            RenderTarget::Options{.hasDepth = true, .samples = 4});
}

void BrackwellEnvironmentProbe::Step() {
    const Host* host = Host::Find();
    // Without regular frames the work isn't spread: any radiance is taken over in the next step,
    // without asking whether it is done.
    if (host && !host->drawsEachFrame) {
        if (mRadiance) TakeRadiance();
        return;
    }
    // Faces still to draw or read come first; only when there are none is it worth waiting for the
    // radiance.
    bool isWaiting = !mFaces && mRadiance && !mRadiance->IsDone(std::chrono::steady_clock::now());
    if (!isWaiting && World::Get().HasTime()) Advance();
}

// Does one piece of work and returns whether more is to follow. With six faces, calls 1 to 6 draw,
// the 7th reads the pixels and starts on the radiance, and the 8th takes that over and returns
// false.
bool BrackwellEnvironmentProbe::Advance() {
    if (mFaces && mNextFace < Cubemap::faceCount) {
        DrawFace(mNextFace++);
        return true;
    }
    if (mFaces) {
        mSeen = std::exchange(mFaces, nullptr)->Read().pixels;
        ShowSeen();
        return true;
    }
    if (mRadiance) TakeRadiance();
    return false;
}

void BrackwellEnvironmentProbe::DrawFace(size_t inFace) {
    constexpr float nearest = 1, farthest = 3000;
    const Cubemap::Face& face = Cubemap::faces[inFace];
    // Six square views of 90 degrees meet at their edges and cover every direction once.
    glm::mat4 projection = glm::perspective(glm::radians(90.0f), 1.0f, nearest, farthest);
    glm::vec3 place(0, height, 0);
    glm::mat4 view = glm::lookAt(place, place + face.forward, face.up);
    CommandBuffer buffer;
    // The first of six faces lands at 5 * side and the last at 0.
    int below = static_cast<int>(Cubemap::faceCount - 1 - inFace); // pictures begin at the top
    buffer.SetTarget(mFaces, {0, below * side, side, side});
    // Alpha 0 marks pixels where nothing is drawn; ShowSeen fills those with sky.
    buffer.ClearColour({0, 0, 0, 0});
    buffer.ClearDepth();
    buffer.SetCamera(view, projection);
    View seen{buffer, projection * view, glm::inverse(view), true, false};
    for (MeshRenderer* each : MeshRenderer::FindCasters())
        each->Draw(seen);
    buffer.Execute();
}

// Combines the last picture with the current sky. The irradiance is worked out here and now; the
// costlier radiance is left to mRadiance, and until it is taken over the old one stays in use.
void BrackwellEnvironmentProbe::ShowSeen() {
    glm::vec3 top = ToLight(mSky.top), horizon = ToLight(mSky.horizon);
    // Clouds leave nothing of the sun's disc.
    float glare = mSky.isDark ? 0 : 2 * std::max(0.0f, sun->intensity - 0.7f);
    // A clear midday sun gives a glare of 2 * (1.34 - 0.7) = 1.28; in heavy rain its strength is
    // 0.59, below the threshold, so there is none.
    glm::vec3 sunlight = glare * ToLight(sun->colour), toSun = -sun->GetObject().GetTransform().Forward();
    Cubemap seen = Cubemap::Make(side, [&](glm::vec3 way) {
        // Before the first picture has been read, every direction counts as sky.
        uint32_t pixel = mSeen.empty() ? 0 : mSeen[Cubemap::Find(way, side)];
        if (pixel >> 24)
            return Cubemap::ToLight(glm::vec3(pixel & 255, pixel >> 8 & 255, pixel >> 16 & 255) / 255.0f);
        // Directions below the horizon keep its colour. The glow around the sun begins about 32
        // degrees from its middle, where the cosine is 0.85.
        return glm::mix(horizon, top, glm::smoothstep(0.0f, 0.8f, way.y)) +
               sunlight * glm::smoothstep(0.85f, 1.0f, glm::dot(way, toSun));
    });
    auto& settings = GetObject().Get<BrackwellEnvironmentLighting>().settings;
    settings.SetIrradiance(EnvironmentalLightSettings::PrefilterCubemap(seen, 1, 1));
    // Cleared first, so that at night the sun doesn't keep the surroundings of the day.
    sun->surroundings.reset();
    if (!mSky.isDark) sun->surroundings = GetSurroundings(settings.Irradiance);
    // Replaces work on an older sky. It moves the map away, so nothing after it may use that.
    mRadiance.emplace([seen = std::move(seen)] { return EnvironmentalLightSettings::ProcessCubemap(seen); });
}

void BrackwellEnvironmentProbe::TakeRadiance() {
    if (Screen::Find())
        GetObject().Get<BrackwellEnvironmentLighting>().settings.SetRadiance(mRadiance->Take());
    // Dropped even if there is no screen to show it on, or Step would find it again each time.
    mRadiance.reset();
}

// Reduces the irradiance to a mean colour and its change towards east and north, relative to the
// mean brightness. With brightness 0.6 in the east, 0.2 in the west and 0.4 to both other sides,
// the mean is 0.4 and the change to the east 0.2 / 0.4 = 0.5.
Light::Surroundings BrackwellEnvironmentProbe::GetSurroundings(const Cubemap& inIrradiance) {
    auto getBrightness = [](glm::vec3 light) { return glm::dot(light, {0.3f, 0.59f, 0.11f}); };
    glm::vec3 west = inIrradiance.At({-1, 0, 0}), east = inIrradiance.At({1, 0, 0});
    glm::vec3 south = inIrradiance.At({0, 0, -1}), north = inIrradiance.At({0, 0, 1});
    glm::vec3 around = (west + east + south + north) / 4.0f, below = inIrradiance.At({0, -1, 0});
    // The lower bound avoids a division by zero in a black scene.
    float brightness = std::max(getBrightness(around), 1e-3f);
    constexpr float ground = 0.5f; // the share of the light that it reflects
    // The ground is divided by its own brightness, so it keeps only the hue of the light from
    // below, at a brightness of 0.5.
    return {.colour = around / brightness,
            .east = (east - west) / 2.0f / brightness,
            .north = (north - south) / 2.0f / brightness,
            .ground = below * ground / std::max(getBrightness(below), 1e-3f)};
}
